/*
 * Fetches the rankings of the event, keeps the replies in `ranks`, and works out from them which
 * awards the player can claim. Standings come in through the `take` methods and `keepDevoteRank`
 * or through the requests here, and the getters read what was stored last. A claim is noted on the
 * client too, in the player's record or in the kept reply, because the checks and the popup
 * records read it there. After a claim the red points are brought up to date and told before the
 * caller's `done` runs.
 */
#include "modules/games/football/FootballRankMod.h"

#include "modules/games/football/stages.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/rankAward.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/quotient.h"

using namespace football;

namespace {
Value awardRowsOf(int day) { return filtered(configTable("TcCrossSoccerDailyAward"), {{"Day", day}}); }

// So that the popup does not offer the award again before the ranking is fetched anew.
void noteClaim(const Value& rankReply, const char* flag) {
    if (!rankReply) return;
    const Value own = tableOr(rankReply["SoccerRoleInfo"]);
    own.set(flag, 1);
    // Put back because `own` can be a new table, if the reply had no such record.
    rankReply.set("SoccerRoleInfo", own);
}
}

void FootballRankMod::takeRankInfo(const Value& info) {
    if (!info) return;
    ranks->info = info;
    activity().merge(picked(info, {"Rank"}));
    tell("football_update_rank_info");
}

// Each part replaces the stored one only if the reply has it, so match results alone leave days
// and grades as they were. A list of 3 has size 3 and length 3 and is taken; a record of 3 named
// fields has size 3 but length 0 and is passed over.
void FootballRankMod::takeStandings(const Value& reply) {
    // Other replies have the devote ranking, a record, under the same name.
    if (const Value days = reply["RoleRankData"]; days.isTable() && days.size() <= days.length()) ranks->days = days;
    if (const Value results = reply["MatchInfo"]) ranks->results = results;
    if (const Value grades = reply["GradeRankStat"]) ranks->grades = grades;
}

Value FootballRankMod::entriesOfDay(int day) const {
    return filter(ranks->days, [day](const Value& entry) { return entry["DayNum"].integer() == day; });
}

// The ranges of the day's last award row decide whether a rank earns anything; the first entry of
// the day that fits them is returned.
Value FootballRankMod::getFootBallSupportInfo(int day) const {
    const Value rows = awardRowsOf(day);
    for (const Value& entry : entriesOfDay(day).items())
        if (isRanked(entry["Rank"], rows[rows.size()]["RangeList"])) return entry;
    return {};
}

std::optional<bool> FootballRankMod::getDailyWardStatus(int day) const {
    if (entriesOfDay(day)[1]["TeamId"].integer() == 0) return {};
    return role()["DailyHadAwardList"][day].integer() != 0;
}

// A past day is due at once, the current one from its `matches` stage on. On day 3, day 2 can be
// due all day, day 3 only once that stage is reached, and day 4 not yet.
bool FootballRankMod::isDailyAwardDue(int day) const {
    const std::int64_t today = getDayOfActivity();
    return role()["DailyHadAwardList"][day] == 0 && getFootBallSupportInfo(day) &&
           (day < today || (day == today && getDailyStage() >= matches));
}

std::optional<double> FootballRankMod::getSoccerDailyAwardPercent(int day, std::int64_t rank) {
    for (const Value& row : awardRowsOf(day).items())
        for (const auto& [place, range] : row["RangeList"].fields()) {
            // Both ends of a range belong to it. Its place in `RangeList` also picks the points,
            // so the three lists of a row must run in parallel.
            if (rank < range[1].integer() || rank > range[2].integer()) continue;
            const double won = row["PointWin"][place][1].number(), lost = row["PointLost"][place][1].number();
            // The gain of a win relative to a defeat: 150 points against 100 give 50 percent.
            return quotient(won - lost, lost) * 100;
        }
    return {};
}

void FootballRankMod::getFootBallDailyRankAward(int day, Reply done) {
    sendAndStore(16821, {{"DayRank", day}}, [this, day, done](const Value& reply) {
        // The claim must be in the player's record before the loop below, since `isDailyAwardDue`
        // reads it there and would otherwise find this same day still due.
        const Value claims = tableOr(role()["DailyHadAwardList"]);
        claims.set(day, 1);
        role().set("DailyHadAwardList", claims);

        bool isAnotherDue = false;
        for (int other = 1; other <= claims.length() && !isAnotherDue; other++) isAnotherDue = isDailyAwardDue(other);
        // The red point stays lit while another day waits to be claimed.
        if (!isAnotherDue) {
            footballMod().setFootBallDailyRed(0);
            activity().set("DailyRed", 0);
        }
        tell("update_foot_ball_daily_redPoint", int(footballMod().getFootBallDailyRed()));
        done(reply);
    });
}

// Adds to the table it is given, which both callers build afresh, so no stored reply is changed.
// The award can be claimed between `EndTime` and `AwardEndTime`.
Value FootballRankMod::awardRecord(const Value& awards, const Value& standing, const Value& claim) {
    awards.merge(picked(standing, {"RankList", "Rank", "Score"}));
    return rankAward(activity(), awards, isNowBetween(activity()["EndTime"], activity()["AwardEndTime"]), claim == 1);
}

// The event's main data come under the same names, but without the list of players.
void FootballRankMod::keepDevoteRank(const Value& reply) {
    // Merged into a copy, so that whoever holds the earlier reply does not see it change. Fields
    // that the new reply lacks, such as the list of players, survive.
    const Value known = tableOr(ranks->devote).copy();
    known.merge(reply);
    ranks->devote = known;
}

void FootballRankMod::getFootBallDevoteRankData(Reply done) {
    send(16822, {}, [this, done](const Value& reply) {
        ranks->devote = reply;
        takeRankInfo(reply["RoleRankData"]);
        done(reply);
    });
}

void FootballRankMod::getFootBallDevoteRankAward(Reply done) {
    send(16823, {}, [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        noteClaim(ranks->devote, "TotalHadAward");
        footballMod().setFootBallAllTeamRed(0);
        activity().set("AllTeamRank", 0);
        tell("update_foot_ball_support_redPoint", 0);
        done(reply);
    });
}

Value FootballRankMod::footBallRankActivityDate() const {
    const Value reply = ranks->devote;
    const auto listed = [&](const char* name) {
        // The lists can stand under either name, because `keepDevoteRank` also merges the event's
        // main data into this reply.
        return firstOf({reply["RankInfo"][name], reply["SoccerActivity"][name]});
    };
    return awardRecord({{"AwardList", listed("DonateAwardList")}, {"Range", listed("DonateRangeList")},
                           {"ExtraAwardList", listed("ExtraAwardList")}, {"ExtraScoreList", listed("ExtraScoreList")}},
        reply["RoleRankData"], reply["SoccerRoleInfo"]["TotalHadAward"]);
}

void FootballRankMod::getFootBallChampRankData(Reply done) {
    send(16824, {}, [this, done](const Value& reply) {
        // A reply without the list of players is still stored as the champion ranking, but does
        // not touch the event's main data.
        if (reply["ChampionRoleRankData"]["RankList"]) footballMod().updateData(reply);
        ranks->champion = reply;
        done(reply);
    });
}

void FootballRankMod::getFootBallChampRankAward(Reply done) {
    sendAndStore(16825, {}, [this, done](const Value& reply) {
        activity().set("TeamRed", 0);
        receive(reply["AwardList"]);
        noteClaim(ranks->champion, "ChampionHadAward");
        footballMod().setFootBallChampTeamRed(0);
        tell("update_foot_ball_champ_redPoint", 0);
        done(reply);
    });
}

Value FootballRankMod::footBallChampRankActivityDate() const {
    const Value reply = ranks->champion, info = reply["ChampionRankInfo"];
    return awardRecord({{"AwardList", info["ChampionAwardList"]}, {"Range", info["ChampionRangeList"]}},
        reply["ChampionRoleRankData"], reply["SoccerRoleInfo"]["ChampionHadAward"]);
}

void FootballRankMod::getTotalTeamRoleRankData(Reply done) {
    sendAndStore(16827, {}, [this, done](const Value& reply) {
        ranks->ofAllTeams = reply;
        // What this reply awards is received with the fetch itself; there is no separate claim.
        receive(reply["AwardList"]);
        done(reply);
    });
}
