// The outstanding prizes in a list of awards, also inside its packages and boxes, in the order in which to show them.
#pragma once
#include "value/value.h"

#include <vector>

namespace welfare {
struct Prize {
    int kind;    // a SEASON_RANK_SHOW
    Value id, costumeId = {};
};

std::vector<Prize> getGuardByAwardlist(const Value& awards);
std::vector<Prize> getTreasureByAwardlist(const Value& awards);
std::vector<Prize> getDragonByAwardlist(const Value& awards);    // one for each award, so the same may come twice
}
