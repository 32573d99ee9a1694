// The shop in which the board's coupons buy goods, and the figures that a token may wear.
#pragma once
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"
#include "modules/timed/KeptForEvent.h"

class MonopolyShopMod : public MonopolySubject {
public:
    // Goods are {ShopId, Score: that unlocks them, CostNum, LimitType, Discount, BuyLimit, AwardList}.
    void initShopCfgData();                         // once there are goods, they stay for the login
    Value getSortCrossMonopolyShopCfg() const;      // in tiers by their score
    Value getShopCfg(const Value& shopId) const;    // all goods if there is none of that id
    std::int64_t getShopItemBuyCount(const Value& productId) const;
    std::int64_t getCrossMonopolyShopItemLeftLimitCount(const Value& productId) const;
    bool checkExchange() const;    // the event draws to its end, and the coupons would still buy something

    void enterShop(Callback<> done = {});
    void buyShopItem(const Value& productId, std::int64_t count, Callback<> done = {});
    void updateShopRecord(const Value& record);

    bool getMonopolyImageUnlocked(const Value& figureId) const;
    Value getMonopolyWearingItemId() const { return role()["CharacterId"]; }
    void selectMonopolyCharacter(const Value& characterId, Reply done = {});
    void initMonopolyImageAmount();
    Value getMonopolyImageAmount(const Value& figureId) const;    // the cash gift that sells it
    static Value getCharacterTcCfg(const Value& itemId);

private:
    struct Shelves {
        Value goods = Value::table();
    };
    void init() override { shelves.clear(); }
    bool ownsImage(const Value& award) const;

    KeptForEvent<Shelves> shelves{*this};
};

inline MonopolyShopMod& monopolyShopMod() { return module<MonopolyShopMod>(); }
