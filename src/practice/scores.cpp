#include "practice/scores.h"

#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "tools/time.h"
#include "value/lists.h"

Value practiceScores::among(const Court& court, const Value& rivals, std::int64_t score) {
    const Value rows = tableOr(rivals.copy()),
                own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    own.set("Score", score);
    rows.push(own);
    sortBy(rows, [](const Value& row) { return -row["Score"].integer(); });
    return {{"RankList", rows}, {"Rank", positionOf(rows, {{"RoleGuid", own["RoleGuid"]}})}, {"Score", score}};
}

Value practiceScores::powerRanking(const Court& court) {
    return among(court, court.state("Rankings")[LEARDERBOARD_TYPE::COMPREHENSIVE]["Rivals"],
        court.block("TbIndicators")["Comprehensive"].integer());
}

void practiceScores::addToBoard(const Court& court, int leaderBoardType, std::int64_t points) {
    court.state("Rankings").make(leaderBoardType).add("Score", points);
}

void practiceScores::count(const Court& court, Deed deed, std::int64_t amount) {
    const Value event = findRecord(court.state("Activities")["TimeLimited"], {{"ActivityType", int(deed)}});
    if (!event || dateToSec(event["EndTime"].text()) < Court::now()) return;
    const std::int64_t score = event.add("Score", amount).integer();
    for (const auto& [step, goal] : event["ConfigData"].fields())
        if (score >= goal[1].integer() && event["AchieveStatus"][step] != achieveStatus::claimed)
            event["AchieveStatus"].set(step, achieveStatus::claimable);
}
