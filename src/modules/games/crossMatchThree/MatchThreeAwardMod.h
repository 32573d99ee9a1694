// What the match-three event gives for ranks, along its pass and for the grade of a game.
#pragma once
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/passCard.h"

class MatchThreeAwardMod : public EventSubject<crossMatchThreeMod> {
public:
    enum Ranking { personal = 1, alliance, champion };
    Value getRankAwardData(Ranking kind) const;                       // for the rank-award popup
    void requestRankListData(const Value& query, Reply done = {});    // {RankType, StartIndex, GetNum}
    void requestRankListAward(int kind, Reply done = {});
    void requestGetFinalAward(Reply done = {});
    bool hasRankRed() const;
    bool hasFinalAwardRed() const;

    static constexpr PassUnlocks passUnlocks{11, 12};
    static Value passRows() { return crossMatchThreeMod().getCfgData()["ScoreStageCfg"]; }
    Value getActiveFuncData(const Value& rows = passRows()) const;
    Value getPassCardAward() const;    // all that the special track gives
    bool hasPassRed() const;
    // The awards are saved; the screen shows them.
    void requestActiveAward(const Value& stageId, Reply done = {}) { claimPass(19836, {{"StageId", stageId}}, done); }
    void requestAllActiveAward(Reply done = {}) { claimPass(19840, {}, done); }

    Value getGradeReachAwardByLv(const Value& grade) const;    // {Lv, SeasonScore}

    // The last award of a reply that has an `Extra` is shown first, and that as the reply's `ExtraDestinyAward`.
    static void bringDestinyToFront(const Value& reply);

private:
    void claimRank(int action, const Value& fields, const char* claimFlag, Reply done);
    void claimPass(int action, const Value& fields, Reply done);
};

inline MatchThreeAwardMod& matchThreeAwardMod() { return module<MatchThreeAwardMod>(); }
