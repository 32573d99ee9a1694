// What the board gives besides items, and the buffs that double it.
#pragma once
#include "value/value.h"

namespace crossMonopoly {
// A new list with score and coupons behind the awards, as far as they are above 0. None without a list.
Value getExtraAwardList(const Value& awards, const Value& score, const Value& coupons);

Value getPersonBuffType(const Value& buffId);    // what it doubles: "Item", "Score" or nothing
Value getRoleBuffType(const Value& slot);        // the player's buff there, an empty record if he has none
// The same for the buff that an affair on such a cell has used up. The buff's view is told later, whatever the cell.
Value checkUseBuffType(const Value& usedBuffs, const Value& cellType);
}
