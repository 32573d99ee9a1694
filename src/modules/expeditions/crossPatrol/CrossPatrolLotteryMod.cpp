/*
 * Draws and recycling mirror each other: a draw spends tickets and saves features, recycling
 * spends features and saves tickets. Both replies are handled in the same order, first what is
 * left of the items spent, then the awards, then `done`, so that the caller finds the new counts.
 * One conversion gives the award lists their item type, here and in the two constants tied to the
 * message numbers.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolLotteryMod.h"

#include "modules/expeditions/crossPatrol/CrossPatrolFeatureMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/passCard.h"
#include "tools/firstOf.h"

namespace {
// The lists of these replies are of one kind each, whatever type their entries name.
Value allOfType(int itemType, const Value& entries) {
    // An entry may name its fields or be a plain list: {x, 7, 2} becomes item 7 with count 2, and
    // x is ignored. One without an id in either form is dropped.
    const Value items = Value::table();
    for (const Value& entry : entries.items())
        if (const Value itemId = firstOf({entry["ItemId"], entry[2]}))
            items.push({{"ItemType", itemType}, {"ItemId", itemId}, {"Count", firstOf({entry["Count"], entry[3]})}});
    return items;
}

// Number and item type have to agree with those in `getLotteryAward` and `recycleCrossPatrolItem`,
// or one award would be read as two kinds of item.
const AwardFields ofFeatures(
    {22714}, [](const Value& reply) { return allOfType(ITEMTYPE::CROSS_PATROL_FEATURE, reply["AwardList"]); });
const AwardFields ofTickets(
    {22716}, [](const Value& reply) { return allOfType(ITEMTYPE::ITEM_ACTIVITY, reply["AwardList"]); });
}

Value CrossPatrolLotteryMod::getTcCrossPatrolActivityLottery(int poolType) {
    return crossPatrol::getCrossPatrolCfg("TcCrossPatrolLotteryPool", poolType);
}

// The tickets must cover one price. A pool without a price gives false, and every `poolType` but 1
// is paid with tickets of the second pool.
bool CrossPatrolLotteryMod::canDraw(int poolType) const {
    const Value price = getTcCrossPatrolActivityLottery(poolType)["Cost"][1][3];
    return price && getCrossPatrolItemActivityCount(poolType == 1 ? ofFirstPool : ofSecondPool) >= price.integer();
}

Value CrossPatrolLotteryMod::mergeAwardList(const Value& awards) { return summedAwards(awards); }

// Only the first `RecycleItem` of a feature counts, and only if it is an activity item. With 3
// pieces held that yield 2 tickets of item 35 each, the first sum grows by 6. A feature listed
// twice counts twice.
std::pair<std::int64_t, std::int64_t> CrossPatrolLotteryMod::getKeyCount(const Value& featureIds) const {
    double first = 0, second = 0;
    for (const Value& featureId : featureIds.items()) {
        const Value yield = CrossPatrolFeatureMod::getCrossPatrolFeatureCfg(featureId)["RecycleItem"][1];
        if (yield[1] != ITEMTYPE::ITEM_ACTIVITY) continue;
        const double tickets =
            yield[3].number() * double(getCrossPatrolItemActivityCount(featureId, ITEMTYPE::CROSS_PATROL_FEATURE));
        if (yield[2] == ofFirstPool) first += tickets;
        if (yield[2] == ofSecondPool) second += tickets;
    }
    return {saturated(first), saturated(second)};
}

void CrossPatrolLotteryMod::getLotteryAward(std::int64_t draws, int poolType, Reply done, Callback<> failed) {
    const auto drawn = [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        save(allOfType(ITEMTYPE::CROSS_PATROL_FEATURE, reply["AwardList"]));
        done(reply);
    };
    // On failure no count is changed, and `failed` runs without the reason.
    send(22714, {{"LotteryCount", draws}, {"PoolType", poolType}}, drawn, [failed](Value) { failed(); });
}

void CrossPatrolLotteryMod::recycleCrossPatrolItem(const Value& features, Reply done) {
    send(22716, {{"ItemIdDict", features}}, [this, done](const Value& reply) {
        // The types are the reverse of a draw's: features are left over, tickets are won.
        takeLeft(allOfType(ITEMTYPE::CROSS_PATROL_FEATURE, reply["RemainItemList"]));
        save(allOfType(ITEMTYPE::ITEM_ACTIVITY, reply["AwardList"]));
        done(reply);
    });
}
