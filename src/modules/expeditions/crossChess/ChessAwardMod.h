// The rankings of the climb, their awards, and its pass.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"
#include "modules/timed/KeptForEvent.h"
#include "modules/timed/passCard.h"

class ChessAwardMod : public crossChess::Subject {
public:
    enum Ranking { personal = 1, team };
    static constexpr PassUnlocks passUnlocks{27, 28};

    void getLeaderboardData(int ranking, Reply done, bool notLoading = false);
    static std::int64_t getMyRoleRank() { return ranks()["RoleRankInfo"]["Rank"].integer(); }
    static Value getRoleRankList() { return tableOr(ranks()["RoleRankInfo"]["RankList"]); }
    static std::int64_t getMyTeamRank() { return ranks()["TeamRankInfo"]["Rank"].integer(); }
    static Value getTeamRankList() { return tableOr(ranks()["TeamRankInfo"]["RankList"]); }
    static std::int64_t getTeamScore() { return ranks()["TeamRankInfo"]["Score"].integer(); }
    static std::string getConversionNum(const Value& number);

    // What the rank-award popup is given. The first two are as the last data of the scene told them.
    void setRankAwardData(const Value& activityInfo);
    Value getRankAwardData(int ranking) const { return (*rankAwards)[ranking]; }
    Value getRankAwardDataDetails(int ranking) const;    // the final award, which only `personal` has
    bool hasRankAward() const;                           // that of the champion counts as well
    void getRankAward(int ranking, Reply done);
    void getCrossChessModFinaltAward(Reply done);

    static std::int64_t getCrossChessLevel(const Value& score);
    static Value getCrossChessActiveFuncData();
    static std::int64_t getBuyLevel() { return role()["IsUnlockSpecialAward"].integer(); }
    static void setCrossChessActiveRed();
    void updateHubMark() const;    // by what a visit has left to claim, until the server tells it anew
    void getCrossChessActiveAward(const Value& stageId, Reply done) { claimPass(16580, {{"StageId", stageId}}, done); }
    void getCrossChessActiveOneKeyAward(Reply done) { claimPass(16581, {}, done); }

private:
    static Value ranks() { return crossChessMod().visit().ranks; }
    void claimPass(int action, Value fields, Reply done);

    KeptForEvent<Value> rankAwards{*this};
};

inline ChessAwardMod& chessAwardMod() { return module<ChessAwardMod>(); }
