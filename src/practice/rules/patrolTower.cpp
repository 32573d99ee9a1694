// The patrol's tower. What the ministers are worth at first leads to its seventh floor, and whoever cultivates them comes
// further.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

#include <cmath>

namespace {
std::int64_t guardsOf(const Court& court, std::int64_t floor) {
    const Value tower = court.state("Patrol")["Tower"];
    return saturated(tower["FirstFloor"].number() * std::pow(tower["Growth"].number(), double(floor - 1)));
}

// As the player's page tells it.
std::int64_t strengthOf(Court& court) { return PracticeRule::find(22760)(court, {})["CurDamage"].integer(); }

// As many floors as fall, up to so many.
Value climb(Court& court, const Value& fields, std::int64_t most) {
    const std::int64_t strength = strengthOf(court), reached = court.block("PatrolRole")["Floor"].integer();
    std::int64_t fallen = 0;
    while (fallen < most && guardsOf(court, reached + fallen + 1) <= strength) fallen++;
    fields.merge({{"Floors", fallen}});
    return fixedReplies::booked(court, 22721, fields);
}

const PracticeRule climbFloor(22721, [](Court& court, const Value& fields) { return climb(court, fields, 1); });

const PracticeRule climbSeveral(22723, [](Court& court, const Value& fields) {
    const Value settings = court.tables()["ConfigEnvSet"],
                most = findRecord(settings, {{"EnvKey", "CrossPatrolAutoProcessNums"}})["EnvValue"];
    return climb(court, fields, most.integer());
});
}
