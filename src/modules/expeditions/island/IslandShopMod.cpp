/*
 * Works out what the player can unlock, afford and still buy in the shop, and sends his purchases.
 * Goods come from the event's config rows, while score, gems and purchase counts come from the
 * role record, which `takePurchases` refreshes from a reply before its `done` runs. The red mark
 * compares the number of open tiers with the one stored when he last looked.
 */
#include "modules/expeditions/island/IslandShopMod.h"

#include "modules/expeditions/island/tables.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "modules/timed/shopTiers.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// What has no id cannot be bought.
Value tiersOf(const Value& rows) {
    return shopTiersOf(filter(rows, [](const Value& row) { return bool(row["ShopId"]); }));
}
}

Value IslandShopMod::getIslandShopRow(const Value& shopId) {
    return findRecord(tables()["ShopCfg"], {{"ShopId", shopId}});
}

Value IslandShopMod::getSortIsLandShopCfg() {
    // An empty result is not final: until the config rows are there, each call tries again.
    if (tiers->size() == 0) *tiers = tiersOf(tables()["ShopCfg"]);
    return *tiers;
}

int IslandShopMod::getIslandShopNum(const Value& groups) { return shopLinesOf(groups); }

Value IslandShopMod::getIslandShopItemLockStatus(const Value& shopId) const {
    const Value row = getIslandShopRow(shopId);
    return role()["Score"].integer() >= row["Score"].integer() ? row["BuyLimit"] : Value();
}

std::int64_t IslandShopMod::getIslandShopItemBuyCount(const Value& shopId) const {
    return role()["ShopBuyStat"][shopId.text()].integer();
}

// A row without a limit counts as 10, so after 3 purchases 7 are left.
std::int64_t IslandShopMod::getIslandShopItemLeftLimitCount(const Value& shopId) const {
    constexpr int usualLimit = 10;
    return getIslandShopRow(shopId)["BuyLimit"].integer(usualLimit) - getIslandShopItemBuyCount(shopId);
}

void IslandShopMod::takePurchases(const Value& reply) {
    role().merge(picked(reply["IslandRoleInfo"], {"ShopBuyStat", "Gem"}));
}

void IslandShopMod::getIsLandShopData(Reply done) {
    send(19348, {}, [done](const Value& reply) {
        takePurchases(reply);
        islandMod().takeIslandReply(reply);
        done(reply);
    });
}

void IslandShopMod::getIsLandShopBuyItemData(const Value& shopId, const Value& itemList, Reply done) {
    send(19349, {{"ShopId", shopId}, {"ItemList", itemList.json()}}, [done, this](const Value& reply) {
        receive(reply["AwardList"]);
        takePurchases(reply);
        done(reply);
    });
}

// The first row's score stands for its whole tier. With tiers at 0, 100 and 300 and a score of 150
// the level is 2.
int IslandShopMod::getIslandShopLevel() const {
    const auto isOpen = [](const Value& tier) { return tier[1]["Score"].integer() <= role()["Score"].integer(); };
    return filter(tiersOf(tables()["ShopCfg"]), isOpen).size();
}

bool IslandShopMod::checkIslandShopRed() const {
    return activity()["IsOnRoster"] && getIslandShopLevel() > marks("islandShopRed").get("level").integer();
}

void IslandShopMod::setIslandShopRed() const { marks("islandShopRed").set("level", getIslandShopLevel()); }

bool IslandShopMod::checkExchangeTime() { return isToday(activity()["EndTime"]) || islandMod().checkActivityInAward(); }

// One row is enough, if it is unlocked, within its limit and the player's gems pay for a single
// piece.
bool IslandShopMod::checkExchange() {
    if (!checkExchangeTime()) return false;
    for (const Value& row : flattened(getSortIsLandShopCfg()).items())
        if (getIslandShopItemLeftLimitCount(row["ShopId"]) > 0 && row["CostNum"].integer() <= role()["Gem"].integer() &&
            row["Score"].integer() <= role()["Score"].integer())
            return true;
    return false;
}

Value IslandShopMod::getIslandCashCfg(const Value& giftId) {
    // Copied because the price is merged into it below, which must not end up in the event's
    // config.
    const Value gift = findById(tables()["CashGiftCfg"], "GiftId", giftId).copy();
    if (!gift) return {};
    if (const Value row =
            cashMod().getCashGiftRechargeInfo(gift["Amount"], island::getIslandConstant("gift_product_id")))
        gift.merge({{"ShowPrice", rechargeMod().getTcRechargeAmount(row)}, {"TcRecharge", row}});
    return gift;
}
