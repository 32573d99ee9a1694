// What a feast gives: its pass, its two rankings, and what other players have sent.
#pragma once
#include "modules/games/manHanFeast/FeastEvent.h"
#include "modules/timed/PagedList.h"

class FeastAwards {
public:
    explicit FeastAwards(FeastEvent& ofEvent) : event(ofEvent) {}
    void reset() { interactions = {}; }

    std::int64_t getManHanFeastLevel(const Value& passValue) const;
    Value getManHanSpecialAwardlist() const;
    static Value getManHanchargeInfo(const Value& amount);
    void getManHanFeastActiveAward(const Value& stageId, Reply done = {});    // on both tracks

    void getManHanRankListData(int kind, Reply done = {}, int lastPlace = 99);
    Value getRankAwardData(int kind) const;    // for the rank-award popup
    void getManHanFeastRankAward(int kind, Reply done = {});

    static constexpr int blessingsPerPage = 8;
    void getHeadAwardRecord(int page, Reply done = {});    // 0: the next one
    Value getManhanHeadAwardHistory() const { return interactions.firstPage(); }
    static Value manHanFeasjudgeIfNewInfo(const Value& entries);    // {y, its id if a day begins with it} for each

private:
    FeastEvent& event;
    PagedList interactions;
};
