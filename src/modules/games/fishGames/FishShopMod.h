// The two shops in which the fishing coins are spent, and the figures that the angler can wear.
#pragma once

#include "modules/games/fishGames/Subject.h"

class FishShopMod : public fishGames::Subject {
public:
    enum ShopType { normal = 1, senior };
    enum BuyType { ordinaryCoins = 1, seniorCoins, gold, cash, superCoins };

    static Value coinOf(const Value& buyType);    // the id of its item; none for what is not paid in coins
    static Value getCoinName();                   // of the ordinary, the senior and the super coin

    static Value getFishGamesShopCfg();                 // three lists: for ordinary coins, for senior coins, the rest
    Value getFishGamesSeniorShopCfg() const;            // copies with their `buyStatus`, the sold-out ones last
    Value getFishGamesShopData(ShopType shop) const;    // how many were bought, by shop id
    Value getFishGamesShopBuyStat(ShopType shop, const Value& row) const;
    bool getIsEnoughCoin(bool withOrdinary) const;                 // for some row of the normal shop, sold out or not
    static Value getCashRechargeInfo(const Value& amount = {});    // the product of that price; else all of them
    static bool getHeadIsPermanent(const Value& row);

    void entryShopScene(Reply done = {}) { sendAndApply(21328, {}, std::move(done)); }
    void fishGamesShopBuyItem(const Value& purchase, Reply done = {});    // {ShopType, ShopId, Count}

    void initFishImageAmount();
    Value getFishImageAmount(const Value& figureId) const;    // the gift pack that sells it
    bool getFishImageUnlocked(const Value& figureId) const;
    Value getFishWearingItemId() const { return role()["CharacterId"]; }
    void selectFishGamesCharacter(const Value& characterId, Reply done = {});
};

inline FishShopMod& fishShopMod() { return module<FishShopMod>(); }
