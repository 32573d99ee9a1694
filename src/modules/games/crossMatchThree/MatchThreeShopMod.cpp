/*
 * Sells heads for event points and lets bought ones be given away. The checks read the shop rows,
 * the player's points and the counts in `ShopBuyStat`, and the replies to buying and giving write
 * those counts back. Whether a head is still wanted depends on its unlock record, which outlasts
 * the event's own counts.
 */
#include "modules/games/crossMatchThree/MatchThreeShopMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/headUnlocks.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"

namespace {
const AwardFields ofHeads{{{19832}, {"ItemAward"}}};

// The row's first award names the head in its second field; lists count from 1. Without a matching
// head entry the result is empty, which isWanted and hasRed test for.
Value headOf(const Value& row) { return configRow("TcItemHead", {{"ItemId", row["AwardList"][1][2]}}); }

// A head that already has a record just takes the new UnlockTimes. A first unlock needs a whole
// record, and its item type is put in here before the reply's fields are merged.
void takeUnlocks(const Value& record) {
    if (const Value known = unlocksOfHead(record["ItemId"])) return takePresent(known, record, {"UnlockTimes"});
    const Value first = {{"ItemType", ITEMTYPE::HEAD_ITEM}};
    first.merge(record);
    itemMod().updateItemUnlockTime(first);
}
}

Value MatchThreeShopMod::getExchangeHeadInfo(const Value& shopId) {
    return tableOr(crossMatchThreeMod().getRoleData()["ShopBuyStat"][shopId.text()]);
}

// Bought twice and given once leaves one to give; equal counts leave none.
bool MatchThreeShopMod::canBeGiven(const Value& row) {
    const Value bought = getExchangeHeadInfo(row["ShopId"]);
    return bought["GiveNum"].integer() < bought["BuyNum"].integer();
}

std::int64_t MatchThreeShopMod::getTotalExchageNum(const Value& headId) const {
    return unlocksOfHead(headId)["UnlockTimes"].integer();
}

// Two limits apply: the head must not be owned for good, and its unlocks so far must be fewer than
// ForeverUnlockTimes.
bool MatchThreeShopMod::isWanted(const Value& row) const {
    const Value head = headOf(row);
    return head && !isHeadOwnedForGood(head["ItemId"]) &&
           getTotalExchageNum(head["ItemId"]) < head["ForeverUnlockTimes"].integer();
}

// Needs one row that passes three tests together: the head is wanted, the row's own BuyNum is not
// used up, and the points cover its cost.
bool MatchThreeShopMod::checkExchange() const {
    if (!crossMatchThreeMod().getMatchThressPointDay()) return false;
    for (const Value& row : rows().items())
        if (isWanted(row) && getExchangeHeadInfo(row["ShopId"])["BuyNum"].integer() < row["BuyNum"].integer() &&
            row["CostNum"].integer() <= points())
            return true;
    return false;
}

bool MatchThreeShopMod::hasRed() const {
    for (const Value& row : rows().items()) {
        if (!headOf(row)) return false;
        // A bought head that can still be given lights the dot even if the player no longer wants
        // one or lacks the points.
        if ((isWanted(row) && row["CostNum"].integer() <= points()) || canBeGiven(row)) return true;
    }
    return false;
}

void MatchThreeShopMod::requestHeadExchange(const Value& activityId, const Value& row, Callback<> done) {
    send(19832, {{"ActivityId", activityId}, {"ShopId", row["ShopId"]}}, [row, done](const Value& reply) {
        takePresent(crossMatchThreeMod().getRoleData(), reply, {"ShopBuyStat"});
        // The new balance is worked out here from the row's price: 500 points less a cost of 120
        // leave 380.
        crossMatchThreeMod().getRoleData().set("HighestLevelCost", points() - row["CostNum"].integer());
        takeHead(reply["ItemAward"]);
        takeUnlocks(reply["ItemUnlockTimes"]);
        done();
    });
}

// Giving costs no points and adds no head; it just brings the new counts, on which canBeGiven
// relies.
void MatchThreeShopMod::requestHeadExchangeSend(
    const Value& activityId, const Value& shopId, const Value& giveRid, Callback<> done) {
    const Value fields = {{"ActivityId", activityId}, {"ShopId", shopId}, {"GiveRid", giveRid}};
    send(19833, fields, [done](const Value& reply) {
        toast("CROSS_MATCH_THREE", "SEND_SUCCESS");
        takePresent(crossMatchThreeMod().getRoleData(), reply, {"ShopBuyStat"});
        done();
    });
}

void MatchThreeShopMod::requestSendList(const Value& activityId, Reply done) {
    send(19837, {{"ActivityId", activityId}}, std::move(done));
}

void MatchThreeShopMod::requestHeadExchangeSendList(const Value& activityId, Reply done) {
    send(19838, {{"ActivityId", activityId}}, std::move(done));
}
