/*
 * Fills in what the cross-server edition does differently from the shared request flow in
 * ReusableMod. Login data arrives through init, and later replies pass through the shared
 * handlers, which call the overrides here for used items and ranks. Bosses come from the client's
 * own table and shop products from the reply, so the exchange list is empty until
 * enterReusableActivityOutside has brought products.
 */
#include "modules/activities/reusable/CrossReusableMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"

// Action ids are the block plus the place in `Action`: `outside` is 21601 and `enter` 21602.
CrossReusableMod::CrossReusableMod()
    : ReusableMod({.actionBlock = 21600,
          .itemType = ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM,
          .eventPrefix = "cross_",
          .syncBlock = "CrossReusableActivity",
          .itemTable = "TcItemCrossReusableActivity",
          .themeTable = "TcCrossReusableActivityType"}) {}

void CrossReusableMod::init() {
    login = {};
    login.block = dataMod().getRoleData(names.syncBlock);
    forgetEvent();
    // forgetEvent clears only the activity and the role record, so the bosses need a line of their
    // own.
    kept->bosses = Value::table();
    // The copy keeps the login block apart from the activity, whose records change with later
    // replies. As the activity was just emptied, earlier kills are not announced as new.
    setReusableActivity(login.block.copy());
    setReusableActivityChooseTimes(1);
}

void CrossReusableMod::enterReusableActivityOutside(Reply done) {
    send(actionId(outside), {}, [=, this](const Value& reply) {
        // Has to come first: theme() below reads the `ActivityType` that this merges in.
        takeOutside(reply);
        // `BossCfgList` serves only as a signal here; the rows are taken from the table.
        if (reply["BossCfgList"])
            kept->bosses = filtered(dataMod().getTcData("TcCrossReusableActivityBoss"), {{"ActivityType", theme()}});
        if (const Value products = reply["ShopCfgList"]) login.products = products;
        done(reply);
    });
}

void CrossReusableMod::takeUsedItem(const Value& reply, const Value& sent) {
    itemMod().updateItemNum(names.itemType, sent["ItemId"], reply["LeftItem"], false, picked(sent, {"ActivityId"}));
}

void CrossReusableMod::takeRanksOfBossState(const Value& reply) {
    // Without this check, a reply that has no ranks would clear the ones already known.
    if (reply["PersonalRank"]) setReusableRankData(reply);
}

void CrossReusableMod::takeOwnRanks(const Value& reply) {
    setReusableActivity(reply["ActivityCfg"]);
    setReusableRankData(reply);
}

Value CrossReusableMod::getReusableExchangeCfg() const {
    const Value rows = Value::table();
    for (const Value& product : login.products.items()) {
        // Only the first award of a product is shown. `Id` is the row's place from 1, while
        // `ProductId` is kept for the exchange request.
        const Value row = picked(product, {"LimitType", "ProductId", "Discount"}), item = product["AwardList"][1];
        row.merge({{"ItemType", item[1]}, {"ItemId", item[2]}, {"Id", rows.size() + 1},
            {"ScoreLimitTimes", product["LimitTimes"]}, {"Price", product["CostNum"]}});
        rows.push(row);
    }
    return rows;
}

// If the event ends at 22:00, 21:00 on that day is `lastDay`, and 23:00 is `claiming` if the award
// period runs longer. The day before is neither.
CrossReusableMod::AwardPeriod CrossReusableMod::duringawardPeriod() const {
    const Value end = kept->activity["EndTime"];
    if (isToday(end) && dataMod().getNowTime() < dateToSec(end)) return AwardPeriod::lastDay;
    return isNowBetween(end, kept->activity["AwardEndTime"], Edges::none) ? AwardPeriod::claiming : AwardPeriod::none;
}
