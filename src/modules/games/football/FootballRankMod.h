// The rankings of the football event and their awards: of each day, of all who trained ("devote"), and of those who
// supported the champion.
#pragma once

#include "modules/games/football/Subject.h"
#include "modules/timed/KeptForEvent.h"

class FootballRankMod : public football::Subject {
public:
    void takeRankInfo(const Value& info);
    void takeStandings(const Value& reply);
    Value getRankInfo() const { return ranks->info; }
    Value matchResults() const { return ranks->results; }    // {MarchId, WinTeamId, RedTeamScore, BlueTeamScore}
    Value getFootBallGradeRankStat() const { return tableOr(ranks->grades); }

    // The days
    void getFootBallDailyRankData(Reply done = {}) { sendAndStore(16820, {}, std::move(done)); }
    void getFootBallDailyRankAward(int day, Reply done = {});
    Value entriesOfDay(int day) const;                        // {DayNum, TeamId, Rank}
    Value getFootBallSupportInfo(int day) const;              // the player's, if its rank earns an award
    std::optional<bool> getDailyWardStatus(int day) const;    // whether it is claimed; none if he supported no team
    bool isDailyAwardDue(int day) const;
    static std::optional<double> getSoccerDailyAwardPercent(int day, std::int64_t rank);    // what a win adds

    // The two rankings of the whole event: their last replies, and what the rank-award popup is given.
    void getFootBallDevoteRankData(Reply done = {});
    void getFootBallDevoteRankAward(Reply done = {});
    void keepDevoteRank(const Value& reply);
    Value getFootBallDevoteRankInfo() const { return ranks->devote; }
    Value footBallRankActivityDate() const;

    void getFootBallChampRankData(Reply done = {});
    void getFootBallChampRankAward(Reply done = {});
    Value getFootBallChampRankInfo() const { return ranks->champion; }
    Value footBallChampRankActivityDate() const;

    void getTotalTeamRoleRankData(Reply done = {});
    Value getTotalTeamRoleRank() const { return ranks->ofAllTeams; }

private:
    struct Ranks {
        Value info, days, results, grades, devote, champion, ofAllTeams;
    };

    static Value awardRecord(const Value& awards, const Value& standing, const Value& claim);

    KeptForEvent<Ranks> ranks{*this};
};

inline FootballRankMod& footballRankMod() { return module<FootballRankMod>(); }
