// What a returning player can buy for money: cash gifts, and limited gifts that tasks unlock for a while.
#pragma once
#include "modules/Module.h"

class PlayerRegressGiftMod : public Module {
public:
    Value getPlayerRegressCashBuyTimes(const Value& giftId) const;
    void updatePlayerRegressCashBuyTimes(const Value& purchase);    // {GiftId, GiftType, BuyCount}
    // The product's row of that amount, or else all its rows.
    Value getPlayerRegressCashGiftRechargeInfo(const Value& amount, const Value& productId) const;

    Value getPlayerRegressLimitGiftCfg(const Value& giftId) const;
    Value getPlayerRegressRoleLimitGiftCfg(const Value& giftId) const;
    Value getPlayerRegressTimeLimitExpire() const;
    void updatePlayerRegressRoleLimitGiftimes(const Value& purchase);
    std::int64_t getPlayerRegressRoleLimitGifLetfTimes(const Value& giftId) const;
    bool getPlayerRegressLimitGiftEndFlag(const Value& giftId) const;         // true while it is offered
    std::string getPlayerRegressLimitGiftEndTime(const Value& time) const;    // no later than the event's end
    Value getPlayerRegressSortRoleLimitGift();    // those that can still be bought; the others are forgotten

    void setNewestLimitGift(const Value& definition, const Value& record);    // an empty definition: none
    bool getPlayerRegressNewLimitFlag() const;
    void setPlayerRegressNewLimitFlag(bool flag);
};

inline PlayerRegressGiftMod& playerRegressGiftMod() { return module<PlayerRegressGiftMod>(); }
