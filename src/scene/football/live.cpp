/*
 * Works out a match from its teams and final score, and answers questions about the replay.
 * runTest spreads the chances, has the goals placed among them and hands both the goals and the
 * period's end to its callback. goalsUntil and lengthOf read such a replay, and playOf makes the
 * moving match from it with the same seed.
 */
#include "scene/football/live.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/stages.h"

namespace football::live {
namespace {
constexpr int mostGoals = 99;

// Puts day, red and blue side by side in groups of three digits: day 2, red 3 and blue 7 give
// 2003007. Ids are kept within 0 and 999, so one cannot spill into the next group. Changing this
// changes when the goals fall.
std::int64_t seedOf(const Value& match) {
    constexpr int teams = 1000;
    const auto teamOf = [&](const char* side) { return match[side]["TeamId"].within(0, teams - 1); };
    return (getDayOfActivity() * teams + teamOf("Red")) * teams + teamOf("Blue");
}

Formation formationOf(const Value& match) {
    const Value slots = footballMatchMod().setAndGetPlayerCfg(match, FootballMatchMod::bothTeams);
    Formation places;
    for (int player = 0; player < playersOnPitch; player++)
        places[player] = {slots[player + 1]["x"].number(), slots[player + 1]["y"].number()};
    return places;
}
}

void runTest(const Value& match, const Callback<Value, Value>& done) {
    // There are at least as many chances for a side as the higher score, so that each goal has one
    // to fall in. Both sides get the same count: at 7 : 2, with fewestChances below 7, each has 7.
    const int red = match["Red"]["TeamScore"].within(0, mostGoals),
              blue = match["Blue"]["TeamScore"].within(0, mostGoals), count = std::max({fewestChances, red, blue});
    const std::int64_t duration = getRegularMatchDuration();
    const Value chances = Value::list({chanceFrames(1, count, duration), chanceFrames(2, count, duration)});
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

// frameRecord holds the frames at which the periods end, so its last entry is the length of the
// match.
std::int64_t lengthOf(const Value& replay) { return replay["frameRecord"][replay["frameRecord"].length()].integer(); }

std::vector<std::string> namesOf(const Value& match) {
    std::vector<std::string> names;
    const Value slots = footballMatchMod().setAndGetPlayerCfg(match, FootballMatchMod::bothTeams);
    for (int player = 1; player <= playersOnPitch; player++)
        names.push_back(haremMod().getConcubineName(slots[player]["concubineId"]));
    return names;
}

MatchPlay playOf(const Value& match, const Value& replay) {
    return MatchPlay({chancesOf(replay), lengthOf(replay), formationOf(match), std::uint32_t(seedOf(match))});
}
}
