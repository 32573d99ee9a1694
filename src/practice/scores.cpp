/*
 * Adds the points of the player's deeds to the boards, running rankings and time-limited events in
 * the state of the court. Places are not worked out here: the power ranking leaves that to the
 * standings.
 */
#include "practice/scores.h"

#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

Value practiceScores::powerRanking(const Court& court) {
    return practiceStandings::among(court, court.state("Rankings")[LEARDERBOARD_TYPE::COMPREHENSIVE]["Rivals"],
        court.block("TbIndicators")["Comprehensive"].integer());
}

void practiceScores::addToBoard(const Court& court, int leaderBoardType, std::int64_t points) {
    court.state("Rankings").make(leaderBoardType).add("Score", points);
}

// One deed may count in several rankings. Without a subject those about a single minister or
// consort are included; with one, only the rankings of that subject get points.
void practiceScores::addToRanking(const Court& court, int activityType, std::int64_t points, const Value& subject) {
    for (const Value& ranking : court.state("Activities")["Ranked"].items())
        if (ranking["ActivityType"] == activityType && (!subject || isSameId(ranking["SpecificId"], subject)) &&
            dateToSec(ranking["EndTime"]) > Court::now())
            ranking.add("Score", points);
}

void practiceScores::count(const Court& court, Deed deed, std::int64_t amount) {
    const Value event = findRecord(court.state("Activities")["TimeLimited"], {{"ActivityType", int(deed)}});
    if (!event || dateToSec(event["EndTime"].text()) < Court::now()) return;
    const std::int64_t score = event.add("Score", amount).integer();
    // From 40 points, 15 more open a goal of 50 but not one of 100. Claimed steps stay claimed,
    // however far the score goes on.
    for (const auto& [step, goal] : event["ConfigData"].fields())
        if (score >= goal[1].integer() && event["AchieveStatus"][step] != achieveStatus::claimed)
            event["AchieveStatus"].set(step, achieveStatus::claimable);
}
