/*
 * Loads the two shops, places orders, and tells the screens what can be bought. Replies here do
 * not pass through the router: the goods go into the shop store, where they are grouped by tier,
 * and takeShopRole stores the purchase counts and coin totals. The queries then join goods, counts
 * and the player's tier, so they need enterCrossFightShopScene to have been answered first.
 */
#include "modules/expeditions/crossFight/CrossFightShopMod.h"

#include "modules/expeditions/crossFight/schedule.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/purchases.h"
#include "modules/timed/tableRows.h"

namespace {
const ResourcesLeft ofFightPurchases(20622, [](const Value& reply) -> Value {
    // Remain is taken as gold only for an order paid in gold; for another BuyType it gives no
    // amount of gold.
    return {{"Golds", reply["BuyType"] == CrossFightShopMod::gold ? reply["Remain"] : Value()}};
});

Value shop() { return crossFightMod().getFightShopCfg(); }
}

void CrossFightShopMod::enterCrossFightShopScene(Reply done) {
    sendWithoutId(20621, withIds(fightId), [=, this](const Value& reply) {
        crossFightMod().setFightShopCfg(
            {{"ShopList", reply["CommonShopCfg"]}, {"ShopGiftList", reply["SeniorShopCfg"]}});
        takeShopRole(reply["ShopRole"]);
        eventManager().dispatchEvent("cross_siege_lord_update_coin_red");
        done(reply);
    });
}

void CrossFightShopMod::crossFightBuyItemShop(const Value& order, Reply done) {
    const auto bought = [=, this](const Value& reply) {
        // Counts and coins are stored before the awards are received and done is called, so a
        // screen that redraws then reads the new state.
        takeShopRole(reply["ShopRole"]);
        receive(reply["AwardList"]);
        crossFight::getVoteRed();
        done(reply);
    };
    sendWithoutId(20622, withIds(fightId, picked(order, {"ShopType", "ShopId", "Count"})), bought);
}

void CrossFightShopMod::takeShopRole(const Value& shopRole) {
    crossFightMod().setFightShopCfg(
        {{"RoleShopBuyStat", shopRole["CommonShopStat"]}, {"RoleShopGiftBuyStat", shopRole["SeniorShopStat"]}});
    crossFightMod().updateRoleCoin(shopRole["ScoreStat"]);
}

// An entry without a ShopId counts as sold out. The purchase counts of the two shops are kept
// apart, so the kind must match the shop the item is from; an item never bought counts as 0.
Value CrossFightShopMod::getCrossFightShopBuyStat(Kind kind, const Value& item) const {
    const std::int64_t limitType = item["LimitType"].integer();
    if (!item["ShopId"])
        return {{"limitType", limitType}, {"remainNum", 0}, {"buyNum", 0}, {"statusId", BuyStatus::limited}};
    const Value bought = shop()[kind == common ? "RoleShopBuyStat" : "RoleShopGiftBuyStat"][item["ShopId"]];
    return buyState(limitType, item["LimitTimes"].integer(), bought.integer());
}

// With tier 2 an item of tier 3 is locked and one of tier 2 is open. Open goods come first, then
// the order goes by buying status, BuyType and ShopId. The statuses are written into copies, which
// keeps them out of the stored goods.
Value CrossFightShopMod::getSortShopGiftList(const Value& matchType) const {
    const std::int64_t tier = (matchType ? matchType : role()["MatchType"]).integer();
    const Value goods = Value::table();
    for (const Value& group : shop()["ShopGiftList"].items())
        for (int at = 1; at <= group.length(); at++) {
            const Value item = group[at].copy();
            item.merge({{"lockStatus", tier < item["Ext"]["MatchType"].integer()},
                {"buyStatus", getCrossFightShopBuyStat(senior, item)}});
            goods.push(item);
        }
    sortBy(goods, [](const Value& item) {
        return std::tuple(bool(item["lockStatus"]), item["buyStatus"]["statusId"].integer(), item["BuyType"].integer(),
            item["ShopId"].integer());
    });
    return goods;
}

// The groups count by their place, not by their tier.
bool CrossFightShopMod::getIsEnoughCoin(bool ofBothCoins) const {
    const Value groups = shop()["ShopList"];
    // The tier is held within the number of groups: tier 5 with three groups looks at all three,
    // and tier 0 at none. Prices are compared for a single piece, and purchase limits play no
    // part.
    for (int place = 1; place <= role()["MatchType"].within(0, groups.size()); place++)
        for (const Value& item : groups[place].items()) {
            const auto isPaidBy = [&](BuyType type, const char* coin) {
                return item["BuyType"] == type && item["CostNum"].number() <= role()[coin].number();
            };
            if (isPaidBy(seniorCoins, "SeniorCoin") || (ofBothCoins && isPaidBy(ordinaryCoins, "OrdinaryCoin")))
                return true;
        }
    return false;
}

Value CrossFightShopMod::getCoinName() {
    const Value names = Value::table();
    for (const Value& row : configTable("TcItemShopCoin").items()) names.push(row["Name"]);
    return names;
}

Value CrossFightShopMod::getCashRechargeInfo(const Value& amount) {
    const Value rows = filtered(configTable("TcRecharge"), {{"ProductId", "23"}});
    const Value row = findRecord(rows, {{"Amount", amount}});
    // An amount that no row has also gives the whole list, so a caller must be ready for a list
    // instead of a row.
    return row ? row : rows;
}
