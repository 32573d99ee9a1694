// How a match is played out: in one period, over which the chances of both sides are spread evenly. The seed comes from
// the day and the teams, so every client sees the server's goals fall at the same moments.
#pragma once
#include "engine/Callback.h"
#include "modules/games/football/MatchPlay.h"

namespace football::live {
// `done` is given the goals of each period, and the frames at which the periods end.
void runTest(const Value& match, const Callback<Value, Value>& done);
int goalsUntil(const Value& replay, int side, std::int64_t frame);    // 1 red, 2 blue

std::int64_t lengthOf(const Value& replay);    // in frames
MatchPlay playOf(const Value& match, const Value& replay);
std::vector<std::string> namesOf(const Value& match);    // the players in their order; empty for one who is not known
void watch(const Value& match);                          // while it runs
}
