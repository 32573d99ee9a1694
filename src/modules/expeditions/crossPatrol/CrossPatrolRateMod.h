// The player's rating in the patrol, which rises with the total feat and gives an award for each level; and the shop
// beside it, whose chat bubbles can be kept or given away.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolRateMod : public crossPatrol::Subject {
public:
    // Levels. Where none is given, it is the player's.
    std::int64_t getCrossPatrolTotalFeat() const { return role()["TotalFeat"].integer(); }
    Value getPatrolRateAwardCfg() const;    // copies of the rows with the feat that each needs, `NeedRateValue`
    std::int64_t getRateLvByRateValue(const Value& feat = {}) const;
    struct Need {
        double lastLvTotalValue = 0, thisLvTotalValue = 0;    // for the level, and for the next one
        bool isMax = false, isValid = false;                  // not valid without rows

        double thisLvNeedValue() const { return thisLvTotalValue - lastLvTotalValue; }
    };
    Need getRateNeedValueCfg(const Value& level = {}) const;
    std::int64_t getNeedShowRateLv(const Value& level = {}) const;    // the lowest unclaimed one, or else the next
    bool getCultivateGetStatus(const Value& level) const;             // its award was claimed
    bool getRateAwardRedStatus() const;
    static std::string getRateLvName(const Value& level);
    void requestGetAppraiseAward(const Value& level, Reply done, Callback<> failed = {});    // the caller shows it

    // The shop
    static Value getCrossPatrolBubbleCfg(const Value& bubbleId);
    static Value getPatrolRateShopCfg();                                 // {shopCfg, bubbleCfg}
    Value getBubbleAwardExchangeStatus(const Value& productId) const;    // {BuyNum, GiveNum}
    std::int64_t getCanSendTime(const Value& productId) const;
    bool isCanExchangeBubble(const Value& product, const Value& bubble, std::int64_t held) const;
    bool getRateShopRedStatus() const;
    void requestExchangeAppraiseAward(const Value& productId, Callback<> done);

    // Giving
    static void setBubbleSendStatus(Key name, const Value& value);    // kept on this device
    static Value getBubbleSendStatus(Key name);
    struct Present {
        Value productId, roleId, serverId;
    };
    void requestSendAppraiseAward(const Present& present, Callback<> done, Callback<> failed = {});
    void requestGiveHistoryList(Reply done);                                               // gets the list
    void requestSendList(int targetType, int page, Reply done, Callback<> failed = {});    // whom one can give to

private:
    std::int64_t levelOr(const Value& level) const { return level ? level.integer() : getRateLvByRateValue(); }
};

inline CrossPatrolRateMod& crossPatrolRateMod() { return module<CrossPatrolRateMod>(); }
