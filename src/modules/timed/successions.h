// How many events have followed others of their kind since the program's start. What was fetched before the last time may
// be that of an event which is over.
#pragma once
#include "engine/registry.h"

struct Successions {
    int count = 0;
};

inline Successions& successions() { return module<Successions>(); }
