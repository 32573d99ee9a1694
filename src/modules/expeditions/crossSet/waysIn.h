// Steps that many ways into the hub's events have in common.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

namespace crossSet {
Callback<> toScene(const char* scene, Callback<> entered);    // goes there before `entered` runs

// The steps are members of AD_EXT_BURIED.
void track(const char* step, int value);
Callback<> tracked(const char* step, int value, Callback<> entered);

bool hasLevel(const Value& level);
Value levelLimit(int activityType);
void tellLevel(const char* table, const Value& level);    // by its text JOIN_TIPS
}
