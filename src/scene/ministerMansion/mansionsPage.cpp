/*
 * Lists the mansions with their bonuses, and lets the player build, name and enter them. The
 * page's fetch asks for the main data through the request module, and showMansions draws from what
 * the mansion and guest modules hold. PageName and the entrance share one scene name, which links
 * the two.
 */
#include "enum/ITEMTYPE.h"
#include "modules/ministers/ministerMansion/MansionGuestMod.h"
#include "modules/ministers/ministerMansion/MansionRequestMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/ministerMansion/MinisterMansionHouseScene.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;
using mansionHouseScene::text;

namespace {
// Names the rank set in MinisterHouseRank, or says just LOCKED if there is no such setting. It
// explains both the refused BUILD button and the locked entrance.
std::string whoMayOwn() {
    const Value rank = dataMod().getEnvCfg("MinisterHouseRank");
    return rank ? text("OWNERS", {{"{rank}", academy::rankName(rank)}}) : common("LOCKED");
}

void build(const Done& done) {
    const Value ids = Value::table();
    for (const Value& minister : ministerMansionMod().getCanBuildMinisterList().items()) ids.push(minister["Id"]);
    pickMinister({.among = ids}, [done](const Value& id) {
        // Finds the lowest free place, counting from 1: with 1, 2 and 4 taken, the loop stops at
        // 3. It runs after the pick, so it goes by the list as it stands then.
        int place = 1;
        while (ministerMansionMod().getMinisterMansionBuildingList()[place]) ++place;
        mansionRequestMod().ministerMansionBuildBuilding(id, place, done);
    });
}

void chooseName(const Value& orderId) {
    Choice choice{.title = text("BESTOW")};
    for (const Value& name : ministerMansionMod().ministerMansionRandomHouseName().items()) {
        // The id is captured by value, because the press comes long after the loop has moved on.
        const auto bestow = [orderId, id = name["Id"]](const Done& done) {
            mansionRequestMod().ministerMansionBestowingWord(orderId, id, done.thenClose());
        };
        choice.rows.push_back({.title = ministerMansionMod().getMinisterMansionBuildName(name["Id"]).text(),
            .actions = {{common("CHOOSE"), bestow}}});
    }
    choiceBox(std::move(choice));
}

Row mansionRow(const Value& mansion) {
    const Value orderId = mansion["OrderId"];
    Row row{.icon = Icon::minister(mansion["MinisterCfgId"]),
        .title = mansionHouseScene::nameOf(mansion),
        .detail = mansionHouseScene::bonusOf(orderId)};
    if (mansionGuestMod().awaitsName(orderId))
        row.actions.push_back({.label = text("BESTOW"),
            .run = [orderId] { chooseName(orderId); },
            .style = Action::plain,
            .hasDot = true});
    row.actions.push_back({.label = common("ENTER"),
        .run = [orderId] { mansionHouseScene::open(orderId); },
        .hasDot = mansionGuestMod().awaitsGuest(orderId)});
    return row;
}

void showMansions(Sheet& sheet) {
    const Value mansions = joined({ministerMansionMod().getMinisterMansionBuildingList()});
    // Rows follow OrderId and not the place, which is the key that build looks up in the building
    // list.
    sortBy(mansions, [](const Value& mansion) { return mansion["OrderId"].integer(); });
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken);
    sheet.whenEmpty(text("NONE"));
    sheet.rows(mansions, mansionRow);
    if (ministerMansionMod().getMinisterMansionItemReturnNum().integer() > 0)
        sheet.button({.label = text("RETURNED_ITEMS"),
            .run = [](Done done) { mansionRequestMod().ministerMansionItemReturn(done); },
            .hasDot = true});
    // One test decides both the dot and the refusal. If nobody can build, the button remains and
    // tells who may own a mansion.
    const bool canBuild = ministerMansionMod().getCanBuildMinisterList().size() > 0;
    sheet.button({.label = text("BUILD"), .run = build, .refusal = canBuild ? "" : whoMayOwn(), .hasDot = canBuild});
}

Page mansionsPage() {
    const auto fetch = [](Done done) { mansionRequestMod().getMansionMainData(done); };
    return {.title = words("ENTRANCES", "MANSIONS"), .tabs = {{.show = showMansions}}, .fetch = fetch};
}

// The page is registered under this name and the entrance leads to it, so both must use the same
// constant.
constexpr const char* scene = "scene.ministerMansion.ministerMansionMapDialog";
const PageName name(scene, mansionsPage);

// An empty text from locked means open, and any other is the reason for the lock. Lock and dot are
// functions, so they are worked out when asked for, not when this object is made.
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "MANSIONS"},
    .order = 5,
    .scene = scene,
    .locked = [] { return ministerMansionMod().ministerMansionLockFlag() ? std::string() : whoMayOwn(); },
    .hasRedDot = [] { return ministerMansionMod().getMinisterMansionMapRed(); }});
}
