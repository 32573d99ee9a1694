// The lucky draw of the feast: a pond of hidden awards, opened cell by cell, that rises through four tiers.
#pragma once
#include "modules/games/manHanFeast/FeastEvent.h"
#include "modules/timed/PagedList.h"

class FeastDraw {
public:
    static constexpr int coreAwards = 4, ordinaryAwards = 12, topTier = 4, recordsPerPage = 15;

    explicit FeastDraw(FeastEvent& ofEvent) : event(ofEvent) {}
    void reset() { state = {}; }

    // If the server answers that this pond has ended, the present one is loaded and `done` does not run.
    void getLuckyDraw(Reply done = {});
    void getLuckyDrawReward(int cell, Reply done = {});    // cells count from 1
    void restLuckyDrawReward(Reply done = {});
    void upgradeLuckyDrawReward(Reply done = {});
    void getLuckyDrawRecord(int page, Reply done = {});    // 0: the next one

    std::int64_t getManhanLuckyDrawTimes() const;    // -1 before the pond was loaded
    void setManhanLotteryRed(bool keepsDrawRed = false);
    Value getGrideLottery(int cell) const;    // {type, id, count, is a core award}; none while it is closed

    struct Left {
        std::int64_t core, ordinary;
    };
    Left getRewardLeftNum() const;
    Value getManHanFeastlotteryReward(const Value& pondId) const;
    Value getManHanFeastCoreAwardList(const Value& pondId) const;    // {award} each, and {award, 1} once it is open

    Value getTcBanquetPond(const Value& pondId) const;
    std::int64_t getUpgradeBanquetPondTimes(const Value& pondId) const;    // draws until that tier opens
    std::int64_t getManHanNowSelect() const;
    bool tcBanquetPondUpgradeFlag() const;    // the last draw opened a tier
    std::int64_t getTcBanquetScoreLottery() const;

    Value getLotteryHistory() const { return state.records.firstPage(); }
    Value judgeIfChangeInfo() const;    // {offset below it, height} for each of these

private:
    struct State {
        Value drawsBefore, drawsAfter;
        PagedList records;
    };

    Value lottery() const { return event.getManHanFeastlotteryData(); }
    void send(feast::Action action, const Value& fields, Reply agreed, Callback<> failed = {});
    void changePond(feast::Action action, Reply done);
    void reloadEndedPond();

    FeastEvent& event;
    State state;
};
