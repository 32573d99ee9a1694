// The mountain spots, fought over in their own hours of each day. A player holds at most one, and earns its award for
// every whole period on guard.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/KeptForEvent.h"
#include "modules/timed/PagedList.h"

class CrossPatrolSpotMod : public crossPatrol::Subject {
public:
    enum Request { protectSpot = 22711 };

    // Spots. The record of one is that of its holder; a free one has none.
    static Value getCrossPatrolSpotCfg(const Value& spotId, const Value& spotType = {});    // the row of its type
    Value getCrossPatrolSpotData(const Value& spotId) const;
    // Without a record, the spot of that id becomes free. With `clear` the record goes to the end of the list.
    void setCrossPatrolSpotData(const Value& spot, bool clear = false, const Value& spotId = {});
    enum class Holder { player = 1, ally, rival, nobody };
    Holder getCrossPatrolOccupyRelation(const Value& spot) const;
    Holder getCrossPatrolOccupyStatus(const Value& spot) const;
    bool getCrossPatrolOccupySpotFlag() const { return pvp()["OccupySpot"].integer() != 0; }
    Value getCrossPatrolMountainPoint() const;        // where the player's spot lies on the map
    Value getCrossPatrolPvpRuleReplaceTxt() const;    // for the placeholders of the rules

    // Protection. Whoever takes a spot gets the common one, except near the ends of the day's hours.
    enum Protection { unprotected, common, byGuardItem };
    enum ProtectionPeriod { beforeIt = 1, insideIt, afterIt };
    bool getCrossPatrolCommonProtectEffectFlag(const Value& takenAt) const;
    struct Protected {
        std::int64_t until, left;
    };
    std::optional<Protected> getCrossPatrolCommonProtectTimes(const Value& takenAt) const;
    Phase getCrossPatrolMinisterProtectStatus(const Value& spotId) const;    // a `Protection`
    Phase getCrossPatrolProtectTimeStatus() const;                           // a `ProtectionPeriod`
    bool getCrossPatrolUseGuardItemTipFlag(std::int64_t seconds) const;      // they would reach past today's close

    // Awards. In the lists made here, coins are the entry {PVP_MONEY, amount}.
    static Value getCrossPatrolGuardAward(const Value& spotType);    // of one period
    std::int64_t getCrossPatrolHaveGuardAwardFlag() const;           // how many periods can be claimed
    std::int64_t getCrossPatrolAwardShowTime() const;                // the seconds that the last claim paid for
    // What a reply gave, to be shown. Its coins are credited by this if they were not yet.
    Value getCrossPatrolAwardList(const Value& reply, std::optional<std::int64_t> coins = {});
    static Value affairAwrdSort(const Value& awards);
    static bool getCrossPatrolIsSpecial(const Value& itemType);    // it stands for the coins

    // Why the player can do nothing about the spots now, or cannot fight for one; empty if he can.
    static std::string whyClosed();
    static std::string whyNoFight();

    // Requests. A lost attack is agreed to like a won one.
    void getCrossPatrolPvpOccupyPointData(const Value& spotId, const Value& holderId, Reply done);
    void getCrossPatrolPvpGetOccupyPointAward(Reply done);
    void getCrossPatrolPvpClearCountDown(Reply done);
    void getCrossPatrolPvpUseGuardItem(std::int64_t count, Reply done);
    void getCrossPatrolGetSpotInfo(const Value& spotId, Reply done);
    void getCrossPatrolPvpGetReportData(int page, int historyType, Reply done);    // page 0: the next
    void getCrossPatrolRealTimeSituation(int last, Reply done);

private:
    void init() override { reports.clear(); }
    void takeOccupation(const Value& reply, const Value& askedSpot);
    void creditCoins(const Value& reply, std::int64_t coins);

    KeptForEvent<PagedList> reports{*this};
};

inline CrossPatrolSpotMod& crossPatrolSpotMod() { return module<CrossPatrolSpotMod>(); }
