/*
 * Answers who won, lost and was supported by joining the match results with the draw and the ranks
 * of the grades. `resultOf` finds a match, `winnerOf` builds on it, and the functions for the
 * knockout and the final build on that. Lists count from 1, and where several entries fit, the
 * last one often decides.
 */
#include "modules/games/football/bracket.h"

#include "modules/games/football/FootballRankMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

namespace football {
namespace {
constexpr int beforeKnockout = 2, finalMatch = 5, finalDay = 3;

Value lastOf(const Value& list) { return list[list.length()]; }
Value supportedOn(int day) { return lastOf(footballRankMod().entriesOfDay(day))["TeamId"]; }
Value knockoutGrades() { return dataMod().getEnvCfg("CrossSoccerKnockoutMatch"); }

Value teamsAt(const Value& grades) {
    const Value teams = Value::table();
    // Takes the first of each grade. Grades without one are skipped, so the list can be shorter
    // than `grades` and its indexes need not match.
    for (const Value& grade : grades.items())
        if (const Value team = footballRankMod().getFootBallGradeRankStat()[grade.text()][1]) teams.push(team);
    return teams;
}
}

Value getFootBallBattleTeam(int type, int match, int side) {
    return FootballMod::getCrossSoccerTeamCfgWithTeamId(dataMod().getEnvCfg("CrossSoccerTeamMatch")[type][match][side]);
}

Value resultOf(int marchId) { return lastOf(filtered(footballRankMod().matchResults(), {{"MarchId", marchId}})); }
Value winnerOf(int marchId) { return resultOf(marchId)["WinTeamId"]; }

Win getFootBallWinTeam(int marchId, int type) {
    const Value result = resultOf(marchId);
    if (!result) return {};
    Win win{.score = result["RedTeamScore"].text() + ":" + result["BlueTeamScore"].text()};
    int place = 0;
    for (const auto& [ofType, matches] : dataMod().getEnvCfg("CrossSoccerTeamMatch").fields())
        for (const Value& teamId : flattened(matches).items()) {
            // Counts through the other types too, so the number is one within the whole draw: if 4
            // places come before the wanted type, its first is 5. A winner outside that type
            // leaves 0, but the score stays.
            place++;
            if (ofType == type && isSameId(teamId, result["WinTeamId"])) win.place = place;
        }
    return win;
}

Knockout getFootBallDailyLostTeam(int knockoutMatch) {
    // Knockout match 1 is match 3 of the event.
    const Value winner = winnerOf(beforeKnockout + knockoutMatch);
    const auto hasLost = [&](const Value& team) { return !isSameId(team, winner); };
    return {lastOf(filter(teamsAt(knockoutGrades()[knockoutMatch]), hasLost)), winner};
}

Final getFootBallFinalBattleResult() {
    const Value finalists = Value::table(), winner = winnerOf(finalMatch);
    for (const int match : {1, 2})
        if (const Value team = winnerOf(beforeKnockout + match)) finalists.push(team);
    // The champion is given only if she is one of the two knockout winners.
    return {supportedOn(finalDay), containsId(finalists, winner) ? winner : Value(), finalists};
}

// The teams come from the grades for matches 3 and 4, from the finalists for 5, and from the draw
// for 1 and 2. Outside the knockout, a winner who is not among them gives no loser, since the
// other team could not be told.
Value loserOf(int marchId) {
    const Value winner = winnerOf(marchId);
    if (marchId > beforeKnockout && marchId < finalMatch)
        return getFootBallDailyLostTeam(marchId - beforeKnockout).loser;
    const Value teams = marchId == finalMatch ? getFootBallFinalBattleResult().finalists : Value::table();
    if (marchId <= beforeKnockout)
        for (const int side : {1, 2}) teams.push(getFootBallBattleTeam(1, marchId, side)["TeamId"]);
    if (!containsId(teams, winner)) return {};
    return filter(teams, [&](const Value& team) { return !isSameId(team, winner); })[1];
}

Pairings getFootBallVsTeam() {
    const Value grades = flattened(knockoutGrades());
    return {grades, teamsAt(grades)};
}

bool getFootBallSupportStatus(int day, int marchId) { return isSameId(winnerOf(marchId), supportedOn(day)); }
}
