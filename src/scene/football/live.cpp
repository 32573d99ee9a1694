#include "scene/football/live.h"

#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/stages.h"

#include <algorithm>

namespace football::live {
namespace {
constexpr int fewestChances = 12, mostGoals = 99;

// The sides take turns, so that no two goals share a moment.
Value chancesOf(int side, int count, std::int64_t duration) {
    const Value frames = Value::table();
    for (int chance = 0; chance < count; chance++) frames.push(duration / (2 * count + 1) * (2 * chance + side));
    return frames;
}

std::int64_t seedOf(const Value& match) {
    constexpr int teams = 1000;
    const auto teamOf = [&](const char* side) { return match[side]["TeamId"].within(0, teams - 1); };
    return (getDayOfActivity() * teams + teamOf("Red")) * teams + teamOf("Blue");
}
}

void runTest(const Value& match, const Callback<Value, Value>& done) {
    const int red = match["Red"]["TeamScore"].within(0, mostGoals),
              blue = match["Blue"]["TeamScore"].within(0, mostGoals), count = std::max({fewestChances, red, blue});
    const std::int64_t duration = getRegularMatchDuration();
    const Value chances = Value::list({chancesOf(1, count, duration), chancesOf(2, count, duration)});
    done(Value::list({FootballLiveMod::calculateGoalRecord(seedOf(match), chances, red, blue)}),
        Value::list({duration}));
}

int goalsUntil(const Value& replay, int side, std::int64_t frame) {
    int goals = 0;
    for (int period = 1; period <= replay["goalRecord"].length(); period++)
        for (const Value& goal : replay["goalRecord"][period][side].items())
            goals += FootballLiveMod::startOfPeriod(replay, period) + goal[2].integer() <= frame;
    return goals;
}
}
