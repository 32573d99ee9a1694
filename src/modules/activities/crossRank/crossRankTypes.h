#pragma once
// The cross-server rankings that have rules of their own.
#include "value/value.h"

namespace crossRankType {
enum : int { fruit = 1, intimacy = 12, wuxing = 2010, equipment = 2023, talentPower = 2026 };
}

// Whether the player's level is enough to sign up for a ranking of this type.
bool hasSignUpLevel(const Value& activityType);
