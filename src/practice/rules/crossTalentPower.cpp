// The talent showdown is running, and the player takes part.
#include "modules/activities/crossRank/crossRankTypes.h"
#include "practice/PracticeRule.h"
#include "practice/ministers.h"
#include "practice/scores.h"
#include "value/lists.h"

namespace {
constexpr int ofShowdown = 1;       // Scene
constexpr int hoursOfAStep = 20;    // there are only four, and three of them lead to its prizes

// Empty once it is over: then nothing counts or is asked any more.
Value showdown(const Court& court) {
    return tableOr(practiceScores::runningCrossRank(court, crossRankType::talentPower));
}

const PracticeRule designate(15307, [](Court& court, const Value& fields) {
    const Value event = showdown(court);
    event.set("CfgId", fields["CfgId"]);
    return event["ActivityId"] ? Value::table() : Court::refusal("This event has ended.");
});
}

bool practiceMinisters::isAskedBack(const Court& court, const Value& fields) {
    return fields["ParagonCheck"] == 1 && isSameId(fields["MinisterId"], showdown(court)["CfgId"]);
}

void practiceMinisters::countForShowdown(const Court& court, const Value& fields, int taskType, std::int64_t count) {
    const Value event = showdown(court), task = findRecord(event["TaskList"], {{"TaskType", taskType}});
    if (fields["Scene"] != ofShowdown || !task) return;
    const std::int64_t used = task.add("TaskData", count).integer();
    std::int64_t score = 0;
    int steps = 0;
    for (const Value& step : filtered(court.tables()["TcCrossRankAchieve"], {{"TaskType", taskType}}).items())
        if (step["CountData"].integer() <= used && !containsId(task["TaskStatus"], step["TaskIndex"])) {
            task.make("TaskStatus").push(step["TaskIndex"]);
            score += step["Score"].integer();
            steps++;
        }
    // At once, as the event may end with the time that the first of them takes.
    if (steps > 0) practiceScores::addToCrossRank(court, crossRankType::talentPower, score, steps * hoursOfAStep);
}
