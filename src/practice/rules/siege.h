// What the preparation of the city siege and its battles share.
#pragma once
#include "practice/Court.h"

namespace practiceSiege {
constexpr int ownServer = 1;

inline Value siege(const Court& court) { return court.block("CrossSiegeActivityData"); }
Value entries(const Court& court);    // the siege's copies of the player's ministers

bool hasTarget(const Court& court);    // a wall of another server that stands
std::int64_t strengthOfBrigands(const Court& court);

// None if the minister is not in the siege, or has too little.
Value changeVitality(const Court& court, const Value& ministerId, int by);
void goOn(const Court& court);    // after each deed, and as each period begins: what follows comes soon
}
