// The skins that awards hold, often only inside boxes or as vouchers. Each is named once.
#pragma once
#include "value/value.h"

namespace skinPreview {
Value idsIn(const Value& awards, int itemType);    // boxes are opened two levels deep

// Costumes come as `costumesOf` gives them, clothes and heads as their configurations, other kinds as ids. Clothes
// descend by the given field. Boxes are opened two levels deep.
Value skinsIn(const Value& awards, int itemType, const char* clothesOrder);

// Costumes and their fragments, also in boxes that leave the player a choice.
Value exclusiveCostumesIn(const Value& awards);

// Copies of the rows of TcCostume with `RoleType`, `sex` and `Gear`, the finest first.
Value costumesOf(const Value& costumeIds);
}
