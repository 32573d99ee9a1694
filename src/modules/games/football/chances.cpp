/*
 * Merges evenly spread missed shots with the goals of a replay, period by period, into one list.
 * The map sorts it by frame and keeps one chance for each frame.
 */
#include "modules/games/football/chances.h"

#include "modules/games/football/FootballLiveMod.h"

#include <map>

namespace football {
Value chanceFrames(int side, int count, std::int64_t duration) {
    const Value frames = Value::table();
    // For 12 chances in 2500 frames the step is 2500 / 25 = 100: red gets 100, 300 and so on to
    // 2300, blue 200 to 2400.
    for (int chance = 0; chance < count; chance++) frames.push(duration / (2 * count + 1) * (2 * chance + side));
    return frames;
}

std::vector<Chance> chancesOf(const Value& replay) {
    const Value periods = replay["goalRecord"], ends = replay["frameRecord"];
    std::map<std::int64_t, Chance> byFrame;
    for (int period = 1; period <= periods.length(); period++) {
        const std::int64_t start = FootballLiveMod::startOfPeriod(replay, period);
        const Value sides = periods[period];
        const int count = std::max({fewestChances, sides[1].length(), sides[2].length()});
        for (const int side : {1, 2}) {
            const auto add = [&](const Value& frame, bool isGoal) {
                const std::int64_t at = start + frame.integer();
                byFrame.insert_or_assign(at, Chance{pitch::Side(side - 1), at, isGoal});
            };
            for (const Value& frame : chanceFrames(side, count, ends[period].integer() - start).items())
                add(frame, false);
            // Goals are added after the misses, so that at the same frame the goal replaces the
            // miss.
            for (const Value& goal : sides[side].items()) add(goal[2], true);
        }
    }
    std::vector<Chance> chances;
    for (const auto& [frame, chance] : byFrame) chances.push_back(chance);
    return chances;
}
}
