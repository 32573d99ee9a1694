/*
 * Lists the treasures found by the player and others, to be claimed by their finder or bought by
 * the rest. The rows come from the treasure module, which a fetch empties and fills from page 1,
 * while MORE goes on from there. The buy button is also used outside this tab, so the caller says
 * how it ends.
 */
#include "modules/expeditions/island/IslandTreasureMod.h"
#include "modules/expeditions/island/tables.h"
#include "scene/island/islandTabs.h"
#include "scene/page/price.h"

using namespace page;

namespace islandPage {
namespace {
Row treasureRow(const Value& entry) {
    const auto [gains, share] = IslandTreasureMod::getTreasureAward(entry);
    const Value id = entry["AffairId"];
    Row row{.icon = Icon::picture("glyph_gem"),
        .title = entry["isSelf"] ? text("OWN_FIND")
                                 : text("FOUND_BY", {{"{name}", entry["NickName"].text(common("NAMELESS"))}}),
        .detail = gainsText(gains),
        .isMarked = bool(entry["isSelf"])};
    // The prize is shown in addition to the fetch that renews the row.
    const auto claim = [id](Done done) {
        islandTreasureMod().getIslandEventStoreFindAward(id, done.thenFetch().after([] { showPrizeInHand(); }));
    };
    // The finder's share is tested first, so his claim button shows whatever "IsBuy" says. Of the
    // others, those who have bought are done and the rest may buy.
    if (share == IslandTreasureMod::Share::finder) row.actions = {claimButton(claim)};
    else if (entry["IsBuy"] == 1) row.isDone = true;
    else row.actions = {treasureButton(id, entry["TreasureCfgId"], Done::Then::fetch)};
    return row;
}

void showTreasures(Sheet& sheet) {
    sheet.status(text("TREASURES_LEFT"), amount(IslandTreasureMod::getIslandTreasureRemainNum()));
    sheet.whenEmpty(text("NO_TREASURE"));
    sheet.rows(IslandTreasureMod::getEventAwardData(IslandTreasureMod::Whose::all), treasureRow);
    if (own()["awardPage"] != "end")
        sheet.button({text("MORE"), [](Done done) { islandTreasureMod().getIslandEventStoreAwardList({}, done); },
            Action::plain});
}

void fetchTreasures(Done done) {
    // Has to come before the request, so that page 1 is not added to entries from earlier.
    IslandTreasureMod::cleanAssistData();
    islandTreasureMod().getIslandEventStoreAwardList(1, done);
}
}

Action treasureButton(const Value& affairId, const Value& treasureId, Done::Then then) {
    constexpr int onTheSpot = 1, fromTheList = 2;    // `BuyType`
    const Value price = island::getTcCrossIslandCfg("TcCrossIslandTreasureAffair", treasureId)["NeedGoldNum"];
    // One choice settles two things: closing means buying on the spot, sent as 1, and fetching
    // means buying from the list, sent as 2.
    const auto buy = [affairId, isInBox = then == Done::Then::close](Done done) {
        const Done ended = isInBox ? done.thenClose() : done.thenFetch();
        // When the purchase succeeds, the ending waits for the prize box to close; the last
        // argument ends it at once, without a prize.
        islandTreasureMod().getIslandEventStoreAward(
            affairId, isInBox ? onTheSpot : fromTheList, [ended](const Value&) { showPrizeInHand(ended); }, ended);
    };
    return withPrice({.label = common("BUY"),
                         .run = buy,
                         .refusal = IslandTreasureMod::getIslandTreasureRemainNum() > 0 ? "" : common("SOLD_OUT"),
                         .question = text("TREASURE_FOR")},
        goldPrice(price));
}

Tab treasureTab() { return {text("TREASURE"), showTreasures, fetchTreasures}; }
}
