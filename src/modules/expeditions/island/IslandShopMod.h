// What the island sells: goods for gems, in tiers that open with the player's score, and gifts for money.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandShopMod : public island::Subject {
public:
    Value getSortIsLandShopCfg();                        // the tiers, kept from the first time that there are any
    static int getIslandShopNum(const Value& groups);    // lines
    Value getIslandGemNum() const { return role()["Gem"]; }
    Value getIslandShopItemLockStatus(const Value& shopId) const;    // its limit; none while it is locked
    std::int64_t getIslandShopItemBuyCount(const Value& shopId) const;
    Value getIslandShopItemTotalLimitCount(const Value& shopId) const { return getIslandShopRow(shopId)["BuyLimit"]; }
    std::int64_t getIslandShopItemLeftLimitCount(const Value& shopId) const;

    void getIsLandShopData(Reply done);
    void getIsLandShopBuyItemData(const Value& shopId, const Value& itemList, Reply done);    // {type, id, count}

    bool checkIslandShopRed() const;    // a tier has opened since the player last looked
    void setIslandShopRed() const;      // he has looked

    // Gems are lost with the event: whether its end is near, and whether they would then still buy something.
    static bool checkExchangeTime();
    bool checkExchange();

    static Value getIslandCashCfg(const Value& giftId);    // a copy; with `ShowPrice` and `TcRecharge` if it is on sale

private:
    void init() override { tiers.clear(); }
    static Value getIslandShopRow(const Value& shopId);
    static void takePurchases(const Value& reply);
    int getIslandShopLevel() const;

    KeptForEvent<Value> tiers{*this};
};

inline IslandShopMod& islandShopMod() { return module<IslandShopMod>(); }
