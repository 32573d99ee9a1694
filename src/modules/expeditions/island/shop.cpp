/*
 * Answers what the island shop offers, what is unlocked and how much may still be bought, from the
 * configuration and the player's purchase counts, and sends the purchases.
 */
#include "modules/expeditions/island/IslandMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/shopTiers.h"
#include "value/lists.h"

Value IslandMod::shopRow(const Value& shopId) const {
    return findRecord(login.tables["ShopCfg"], {{"ShopId", shopId}});
}

Value IslandMod::getSortIsLandShopCfg() {
    // Built at the first request and kept in `login`, so it lasts until `init` resets that.
    if (login.shopTiers.size() == 0) login.shopTiers = shopTiersOf(login.tables["ShopCfg"]);
    return login.shopTiers;
}

int IslandMod::getIslandShopNum(const Value& tiers) { return shopLinesOf(tiers); }

Value IslandMod::getIslandShopItemLockStatus(const Value& shopId) const {
    const Value row = shopRow(shopId);
    // Below the required score the result is none, which stands for locked; otherwise it is the
    // row's limit.
    return login.role["Score"].integer() >= row["Score"].integer() ? row["BuyLimit"] : Value();
}

std::int64_t IslandMod::getIslandShopItemBuyCount(const Value& shopId) const {
    return login.role["ShopBuyStat"][shopId.text()].integer();
}

std::int64_t IslandMod::getIslandShopItemLeftLimitCount(const Value& shopId) const {
    constexpr int usualLimit = 10;
    // A limit of 10 with 4 bought leaves 6.
    return shopRow(shopId)["BuyLimit"].integer(usualLimit) - getIslandShopItemBuyCount(shopId);
}

void IslandMod::getIsLandShopBuyItemData(const Value& shopId, const Value& itemList, Reply done) {
    send(19349, {{"ShopId", shopId}, {"ItemList", itemList.json()}}, [done, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // Counts and gems are updated before `done` runs, so the caller already sees the new
        // state.
        setIslandRoleData(picked(reply["IslandRoleInfo"], {"ShopBuyStat", "Gem"}));
        done(reply);
    });
}
