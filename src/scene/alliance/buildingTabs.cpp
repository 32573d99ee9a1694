/*
 * Provides the alliance's building and shop tabs, and the experience line that building shares
 * with other tabs. Donations and purchases go through AllianceHallMod, and both tabs show the
 * contribution held from CanUseDonate. The calls for help with training form a loop: fetching them
 * dispatches trainingEvent with their number, and isHelpWanted reads the number last told to
 * decide on the red dot.
 */
#include "enum/ITEMTYPE.h"
#include "event/EventManager.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceHallMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/page/experience.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace allianceTabs {
namespace {
Row buildRow(const Value& kind) {
    // The item's id is passed on only when the cost is a special item; for any other cost it stays
    // empty.
    const Value cost = kind["Cost"], itemId = cost[1] == ITEMTYPE::SPECIAL_ITEM ? cost[2] : Value();
    // 0 means that nothing has been built yet. Any other type closes all rows, and the row of that
    // type is marked as done: after type 2, types 1 and 3 are refused as well.
    const std::int64_t built = allianceHallMod().getBuildType();
    return {.icon = Icon::item(cost[1], cost[2]),
        .title = kind["Name"].text(),
        .detail = text("BUILD_GAINS", {{"{exp}", amount(kind["AddExp"])}, {"{num}", amount(kind["AddDonate"])}}),
        .actions = {{.label = text("DONATE"),
            .run = [=](Done done) { allianceHallMod().buildForAlliance(kind["Type"], itemId, done); },
            .refusal = built != 0 ? text("BUILT_TODAY") : "",
            .cost = cost}},
        .isDone = kind["Type"] == built};
}

bool isHelpWanted() { return lastTold(trainingEvent).integer() > 0; }

void openTrainingHelp() {
    const auto show = [](Sheet& sheet) {
        constexpr int helpAll = 1;
        const Value asking = sheet.fetched["HelpList"];
        sheet.whenEmpty(text("NO_HELP_ASKED"));
        sheet.rows(asking,
            [](const Value& member) { return Row{.icon = Icon::player(member), .title = member["NickName"].text()}; });
        // Fetches again after helping, which passes the new list through count and so brings the
        // red dot up to date.
        const auto help = [](const Done& done) { allianceHallMod().helpTraining(helpAll, done.thenFetch()); };
        sheet.button(
            {.label = text("HELP_ALL"), .run = help, .refusal = asking.size() > 0 ? "" : text("NO_HELP_ASKED")});
    };
    const auto count = [](const Value& reply) {
        // Dispatched even when the list is empty, since the 0 is what puts the red dot out.
        eventManager().dispatchEvent(trainingEvent, reply["HelpList"].size());
    };
    const auto fetch = [count](const Done& done) { allianceHallMod().getAllianceHelpData(done.after(count)); };
    openBox({.title = text("TRAINING"), .tabs = {{.show = show, .fetch = fetch}}});
}

void showBuilding(Sheet& sheet) {
    showExperience(sheet);
    sheet.status(text("CONTRIBUTION"), amount(allianceMod().getAllianceMember()["CanUseDonate"]));
    sheet.heading(text("ONE_GIFT"));
    sheet.rows(allianceHallMod().getTcAllianceDonate(), buildRow);
    // hasDot is a plain value here, fixed when the row is built, whereas the tab below gets the
    // function itself. The row therefore changes only when the page is shown anew.
    sheet.row({.icon = Icon::picture("glyph_helmet"),
        .title = text("TRAINING"),
        .detail = text("TRAINING_ABOUT"),
        .actions = {{.label = text("HELP"), .run = openTrainingHelp, .hasDot = isHelpWanted()}}});
}

Goods goodsOf(const Value& row) {
    const Value id = row["ItemId"], limit = allianceMod().getAllianceLvCfg()["ItemExchangeTime"][id];
    Goods goods{.awards = Value::list({row["ItemType"], id, 1}), .price = row["Cost"]};
    // A limit in the alliance's level table means that the item is on sale: with a limit of 5 and
    // 2 bought, 3 are left. Without one it is locked, and the level that unlocks it is named if
    // there is such a level.
    if (limit) goods.left = limit.integer() - allianceHallMod().getBuyNum(id);
    else if (const Value level = allianceHallMod().getItemUnlockLv(id))
        goods.locked = text("SOLD_FROM", {{"{num}", level}});
    else goods.locked = common("LOCKED");
    return goods;
}

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, Done done) {
        // The shop's entry, the item's type and its id all go into the request, so the whole row
        // is passed along and not just the id.
        allianceHallMod().allianceBuyItem(row["ShopId"], count, row["ItemType"], row["ItemId"], done);
    };
    showShop(sheet, {.rows = dataMod().getTcData("TcAllianceShop"),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("CONTRIBUTION"),
                        .held = allianceMod().getAllianceMember()["CanUseDonate"].integer()});
}
}

// Stands outside the unnamed namespace because allianceTabs.h offers it to the other tabs. The
// experience needed is that of the alliance's present level.
void showExperience(Sheet& sheet) {
    sheet.status(text("EXPERIENCE"),
        experienceText(allianceMod().getAlliance()["Exp"], allianceMod().getAllianceLvCfg()["NeedExp"]));
}

Tab building() { return {.label = text("BUILD"), .show = showBuilding, .hasDot = isHelpWanted}; }

Tab shop() { return {common("SHOP"), showGoods}; }
}
