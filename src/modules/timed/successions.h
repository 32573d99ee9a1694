// How often since the program's start an event has followed another of its kind, or an answer has come on the day after its
// request. What was fetched before the last time may be that of an event or of a day which is over.
#pragma once
#include "engine/registry.h"

struct Successions {
    int count = 0;
};

inline Successions& successions() { return module<Successions>(); }
