// What others do by themselves while the player goes about his day: they ask to join, visit, call for help. Any file of the
// practice folder may add to it:
//     "State": {"Others": {"naadamCall": {"Minutes": 20, "$needs": {"NaadamCalls": false}, "$adds": {"NaadamCalls": {…}}}}}
// Every so many minutes it is booked as fixedReply.h tells, as if somebody had asked for it. What needs a rule registers a
// `PracticeDeed`. Whoever was away for a night finds that each has happened once.
#pragma once
#include "practice/Court.h"

struct PracticeDeed {
    using Happen = void (*)(const Court& court);
    PracticeDeed(const char* name, int minutes, Happen happen);
};

namespace practiceOthers {
void act(const Court& court);    // before each request
// Whoever is next in this list, which he leaves; none if it is empty.
Value next(const Value& callers);
}
