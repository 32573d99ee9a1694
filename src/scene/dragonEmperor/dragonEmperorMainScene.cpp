/*
 * Puts together the dragon emperors' page: the list of ministers who are or may become emperors,
 * beside the tabs for study and achievements that other files supply. Each row compares the
 * emperor's own data with the table of levels to offer the next raise, and leads on to his legend
 * and skills. The page's fetch fills the role data that the tabs read, and on closing the red
 * point is renewed from what was learned. The entrance opens the same page by its scene name.
 */
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorRequestMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using dragonTabs::text;

namespace {
// Level 0 makes him a dragon emperor.
Row emperorRow(const Value& listed) {
    const Value id = listed["MinisterId"], emperor = dragonEmperorMod().getSingleDragonEmperorData(id);
    // The row of the level to be reached: 0 for a minister who is no emperor yet, 4 for an emperor
    // at level 3. Past the last level there is none, and the row ends without a button to raise
    // him.
    const Value next = dragonEmperorMod().getTcDragonEmperorStrengthen(id, emperor ? emperor["Lv"].integer() + 1 : 0);
    const bool isOwn = bool(ministerMod().getMinisterInfo(id)), isEmperor = bool(emperor);
    Row row{.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = isEmperor ? text("SANCTIFIED", {{"{num}", emperor["Lv"]}}) : text(isOwn ? "ASLEEP" : "NOT_AT_COURT")};
    if (isOwn && dragonEmperorMod().getTcDragonEmperorLegendSection(id).size() > 0)
        row.actions.push_back({.label = text("LEGEND"),
            .run = [id] { dragonTabs::openLegend(id); },
            .style = Action::plain,
            .hasDot = bool(dragonEmperorMod().getDragonEmperorRedData("LegendTaskRed")[id])});
    if (isOwn) row.tap = [id] { dragonTabs::openEmperor(id); };
    if (!next || !isOwn) return row;
    // Lists here count from 1, so this is the first item needed. Only its stock is noted in the
    // row, while the price on the button covers the whole of `NeedItem`.
    const Value cost = next["NeedItem"][1];
    row.note = text("HELD", {{"{name}", itemName(cost)}, {"{num}", amount(itemMod().getItemNum(cost[1], cost[2]))}});
    const auto raise = [id, isEmperor, cost](const Done& done) {
        crossTalentPowerMod().setLocalData("itemInfo", cost);    // which the showdown's question names
        // This may complete an achievement, whose mark only the server tells.
        dragonEmperorRequestMod().recruitOrStrengthenDragonEmperor(id, isEmperor, done.thenFetch());
    };
    // The first text is for raising an emperor, the second for making one.
    const std::string label = textsOf("DRAGON_EMPEROR")["STRENGTHEN"][20][isEmperor ? 1 : 2].text();
    row.actions.push_back(priced({label, raise}, next["NeedItem"]));
    return row;
}

void worship(const Done& done) { dragonEmperorRequestMod().worshipDragonEmperor(withAwardBox(done)); }

void showEmperors(Sheet& sheet) {
    sheet.status(text("EMPERORS"), amount(dragonEmperorMod().getDragonEmperorData().size()));
    sheet.rows(dragonEmperorMod().getSortTcDragonEmperor(), emperorRow);
    sheet.paragraph(text("RAISES"));    // no table tells by how much
    if (dragonEmperorMod().getDragonEmperorRoleData()["WorshipAble"])
        sheet.button({.label = text("WORSHIP"), .run = worship, .hasDot = true});
}

Page dragonPage() {
    // The flag is shared by `fetch` and `closed`, which both outlive this function, and starts as
    // false. A page closed before its first reply therefore leaves the red point as it was.
    const auto isTold = std::make_shared<bool>();    // until then the server knows better what is new
    const auto fetch = [isTold](const Done& done) {
        dragonEmperorRequestMod().enterDragonEmperorMainScene(done.after([isTold] { *isTold = true; }));
    };
    const auto closed = [isTold] {
        if (*isTold) dragonEmperorMod().renewDragonEmperorRedPoint();
    };
    return {.title = text("ENTRANCE"),
        .tabs = {{.label = text("EMPERORS"), .show = showEmperors}, dragonTabs::study(), dragonTabs::achievements()},
        .fetch = fetch,
        // The server tells of the reward for a lesson with a friend only when it is asked.
        .dependsOn = [] { return dragonTabs::isLessonWithFriendOver(); },
        .closed = closed};
}

constexpr const char* scene = "scene.dragonEmperor.dragonEmperorMainScene";
const PageName name(scene, dragonPage);

const EntranceOf entrance({.label = {"DRAGON_EMPEROR", "ENTRANCE"},
    .glyph = "glyph_dragon",
    .scene = scene,
    .isShown = [] { return dragonEmperorMod().checkDragonEmperorIsOpen(); },
    .hasRedDot = [] { return dragonEmperorMod().getDragonEmperorRedPoint(); },
    .events = {"ui_update_dragon_emperor_btn_point"}});
}
