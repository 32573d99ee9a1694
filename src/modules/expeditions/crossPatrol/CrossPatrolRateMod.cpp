/*
 * Scales the rating table by the event's feat base to find the player's level, and runs the
 * awards, bubble shop and presents that go with the rating. The scaled rows are built anew on each
 * call and feed the level lookups, so a change of base or total feat shows at once. What was
 * claimed, bought or given is read from the role record. Requests pass the server's reply on to
 * the shared stores first and only then call back, so that callers read the new state.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/BubbleMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/numbers.h"
#include "value/lists.h"

#include <algorithm>

using namespace crossPatrol;

namespace {
const AwardFields ofRateExchange{{{22718}, {"AwardList", "ItemAward"}}};
}

// Each row is copied before its threshold is added, which keeps the shared table as it was loaded.
// The threshold is the feat base times the row's ratio: a base of 2000 and a ratio of 1.5 give
// 3000.
Value CrossPatrolRateMod::getPatrolRateAwardCfg() const {
    const Value levels = Value::table();
    for (const Value& row : getCrossPatrolTbData("TbCrossPatrolRateAwardCfg").items()) {
        // The product is held between zero and largestInteger, so neither a negative factor nor a
        // huge one can give a threshold outside that range.
        const double feat = std::clamp(featBase() * row["TotalFeatRatio"].number(), 0.0, double(largestInteger));
        const Value level = tableOr(row.copy());
        level.set("NeedRateValue", getSignificantValue(feat, 3));
        levels.push(level);
    }
    // The lookups below search by position and treat neighbouring rows as consecutive levels, so
    // the rows must stand in ascending order whatever order the table has.
    sortBy(levels, [](const Value& level) { return level["RateLv"].integer(); });
    return levels;
}

// The level is that of the last row whose threshold the feat has reached. With thresholds 1000,
// 3000 and 6000, a feat of 3500 stops at the second row.
std::int64_t CrossPatrolRateMod::getRateLvByRateValue(const Value& feat) const {
    const Value levels = getPatrolRateAwardCfg();
    return levels[lastReached(levels, "NeedRateValue", feat ? feat : role()["TotalFeat"])]["RateLv"].integer();
}

// Gives the thresholds on both sides of a level. With rows at 1000, 3000 and 6000, level 2 gives
// 3000 and 6000. At the last row only the flags are set and both totals stay zero, so check isMax
// before dividing by thisLvNeedValue.
CrossPatrolRateMod::Need CrossPatrolRateMod::getRateNeedValueCfg(const Value& level) const {
    const Value levels = getPatrolRateAwardCfg();
    if (levels.size() == 0) return {};
    const std::int64_t reached = levelOr(level);
    // Lists count from 1, so position 0 stands before the first row: a player below level 1 is
    // measured towards the first threshold.
    const int at = reached < 1 ? 0 : lastReached(levels, "RateLv", reached);
    if (at == levels.size()) return {.isMax = true, .isValid = true};
    return {.lastLvTotalValue = levels[at]["NeedRateValue"].number(),
        .thisLvTotalValue = levels[at + 1]["NeedRateValue"].number(),
        .isValid = true};
}

// Relies on the ascending rows to meet the lowest unclaimed level first. At level 5 with 1, 2 and
// 4 claimed it gives 3; with all five claimed it gives 6, which may lie beyond the last row.
std::int64_t CrossPatrolRateMod::getNeedShowRateLv(const Value& level) const {
    const std::int64_t reached = levelOr(level);
    for (const Value& row : getPatrolRateAwardCfg().items())
        if (const std::int64_t one = row["RateLv"].integer(); one <= reached && !getCultivateGetStatus(one)) return one;
    return reached + 1;
}

bool CrossPatrolRateMod::getCultivateGetStatus(const Value& level) const {
    return containsId(role()["RateAwardStatus"], level);
}

// Until the patrol is entered the feat base is unknown, and every level would count as reached.
bool CrossPatrolRateMod::getRateAwardRedStatus() const {
    // When all reached levels are claimed, the level to show is one above the player's, so the
    // comparison fails. At level 4 that is 5 <= 4.
    return activity()["ActivityFeatBase"] && getNeedShowRateLv() <= getRateLvByRateValue();
}

std::string CrossPatrolRateMod::getRateLvName(const Value& level) {
    return getCrossPatrolCfg("TcCrossPatrolRateLv", level)["Name"].text();
}

// The reply is taken in and the award saved before the event is told, so its listeners don't read
// the state from before the claim.
void CrossPatrolRateMod::requestGetAppraiseAward(const Value& level, Reply done, Callback<> failed) {
    const auto claimed = [this, done](const Value& reply) {
        crossPatrolMod().takeReply(reply);
        save(reply["AwardList"]);
        tell("update_cross_patrol_cultivate_exchange");
        done(reply);
    };
    sendFailingFirst(22717, {{"RateLv", level}}, claimed, [failed](Value) { failed(); });
}

Value CrossPatrolRateMod::getCrossPatrolBubbleCfg(const Value& bubbleId) {
    return tableOr(findRecord(bubbleMod().getCanSeeBubbleCfg(), {{"BubbleId", bubbleId}}));
}

// Keeps only products whose first award is a bubble that is among those the player can see; an
// empty bubble row drops the product.
Value CrossPatrolRateMod::getPatrolRateShopCfg() {
    const Value entries = Value::table();
    for (const Value& product : getCrossPatrolTbData("TbCrossPatrolRateShopCfg").items()) {
        const Value goods = product["AwardList"][1];
        if (goods[1] != ITEMTYPE::BUBBLE_ITEM) continue;
        if (const Value bubble = getCrossPatrolBubbleCfg(goods[2]); bubble.size() > 0)
            entries.push({{"shopCfg", product}, {"bubbleCfg", bubble}});
    }
    return entries;
}

// The record is keyed by the product id as text, so the id has to be converted before the lookup.
Value CrossPatrolRateMod::getBubbleAwardExchangeStatus(const Value& productId) const {
    const Value counts = role()["RateShopBuyStat"][productId.text()];
    return {{"BuyNum", counts["BuyNum"].integer()}, {"GiveNum", counts["GiveNum"].integer()}};
}

// Copies bought but not yet given away: 3 bought and 1 given leave 1 fewer than 3, that is 2.
std::int64_t CrossPatrolRateMod::getCanSendTime(const Value& productId) const {
    const Value counts = getBubbleAwardExchangeStatus(productId);
    return counts["BuyNum"].integer() - counts["GiveNum"].integer();
}

// The price is the amount in the first cost entry, and having exactly that much is enough. The
// limit is strict: with a limit of 3, two purchases pass and three do not. A bubble already owned
// is refused even if both other conditions hold.
bool CrossPatrolRateMod::isCanExchangeBubble(const Value& product, const Value& bubble, std::int64_t held) const {
    return product["Cost"][1][3].integer() <= held &&
           product["BuyLimit"].integer() > getBubbleAwardExchangeStatus(product["ProductId"])["BuyNum"].integer() &&
           !bubbleMod().getBubbleDataByBubbleId(bubble["BubbleId"], bubble)["IsGet"];
}

// Stops at the first product that can be bought. Without exchange items it answers at once, before
// the shop list is built.
bool CrossPatrolRateMod::getRateShopRedStatus() const {
    const std::int64_t held = getCrossPatrolItemActivityCount(getCrossPatrolConstantValue("EXCHANGE_ITEM")[2]);
    if (held <= 0) return false;
    for (const Value& entry : getPatrolRateShopCfg().items())
        if (isCanExchangeBubble(entry["shopCfg"], entry["bubbleCfg"], held)) return true;
    return false;
}

void CrossPatrolRateMod::requestExchangeAppraiseAward(const Value& productId, Callback<> done) {
    sendAndTake(22718, {{"ProductId", productId}}, [this, done](const Value& reply) {
        // The single ItemAward is saved apart from the AwardList, and only if it names an item
        // type.
        if (const Value bubble = reply["ItemAward"]; bubble["ItemType"]) itemMod().saveAward(bubble);
        itemMod().updateItemUnlockTime(reply["ItemUnlockTimes"]);
        takeLeft(reply["RemainItemList"]);
        save(reply["AwardList"]);
        tell("update_cross_patrol_cultivate_exchange");
        done();
    });
}

void CrossPatrolRateMod::setBubbleSendStatus(Key name, const Value& value) { commonMod().setNativeData(name, value); }
Value CrossPatrolRateMod::getBubbleSendStatus(Key name) { return commonMod().getNativeData(name); }

// A present lacking its product, receiver or server is dropped without a request, and then neither
// callback is called.
void CrossPatrolRateMod::requestSendAppraiseAward(const Present& present, Callback<> done, Callback<> failed) {
    if (!present.productId || !present.roleId || !present.serverId) return;
    const auto given = [done](const Value& reply) {
        crossPatrolMod().takeReply(reply);
        done();
    };
    sendFailingFirst(22719,
        {{"ProductId", present.productId}, {"GiveRid", present.roleId}, {"GiveSrvId", present.serverId}}, given,
        [failed](Value) { failed(); });
}

void CrossPatrolRateMod::requestGiveHistoryList(Reply done) {
    send(22740, {}, [done](const Value& reply) { done(reply["GiveHistoryList"]); });
}

// Puts the closest friends first by sorting on the negated intimacy, and takes the player out of
// the allies' list, since one cannot give to oneself. Pages below 1 are asked for as page 1.
void CrossPatrolRateMod::requestSendList(int targetType, int page, Reply done, Callback<> failed) {
    const auto listed = [done](const Value& reply) {
        sortBy(tableOr(reply["FriendList"]), [](const Value& one) { return -one["IntimacyNum"].integer(); });
        const Value members = reply["AlliesMemberList"];
        for (const auto& [position, member] : members.fields())
            if (isSameId(member["Rid"], roleMod().getRid())) {
                // Removing an entry changes the list being walked, so the loop must end right
                // after it.
                members.remove(position);
                break;
            }
        done(reply);
    };
    sendFailingFirst(22741, {{"Page", std::max(page, 1)}, {"PageSize", 10}, {"TargetType", targetType}}, listed,
        [failed](Value) { failed(); });
}
