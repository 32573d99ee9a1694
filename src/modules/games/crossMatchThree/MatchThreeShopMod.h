// The shop in which points of the match-three event buy heads, to keep or to give to other players.
#pragma once
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/timed/EventSubject.h"

class MatchThreeShopMod : public EventSubject<crossMatchThreeMod> {
public:
    // {ShopId, AwardList, CostNum, BuyNum}
    static Value rows() { return crossMatchThreeMod().getCfgData()["ShopCfg"]; }
    static std::int64_t points() { return crossMatchThreeMod().getRoleData()["HighestLevelCost"].integer(); }
    static Value getExchangeHeadInfo(const Value& shopId);         // {BuyNum, GiveNum}
    static bool canBeGiven(const Value& row);                      // once for each time that it was bought
    std::int64_t getTotalExchageNum(const Value& headId) const;    // in all events
    bool isWanted(const Value& row) const;                         // its head is not yet the player's for good
    bool checkExchange() const;                                    // the points end soon, and would still buy something
    bool hasRed() const;

    void requestHeadExchange(const Value& activityId, const Value& row, Callback<> done = {});
    void requestHeadExchangeSend(
        const Value& activityId, const Value& shopId, const Value& giveRid, Callback<> done = {});
    void requestSendList(const Value& activityId, Reply done);
    void requestHeadExchangeSendList(const Value& activityId, Reply done);
};

inline MatchThreeShopMod& matchThreeShopMod() { return module<MatchThreeShopMod>(); }
