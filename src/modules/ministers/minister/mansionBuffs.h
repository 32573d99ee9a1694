// What the houses of mansions add to the attributes of the mansions' owners.
#pragma once
#include "value/value.h"

#include <array>
#include <unordered_map>

Value mansionsById();                                                      // `TbMinisterBuilding` by `BuildingId`
std::unordered_map<std::int64_t, std::array<double, 4>> mansionBuffs();    // percentages by minister
