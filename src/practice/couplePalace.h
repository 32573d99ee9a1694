// What others say of the couple's palace.
#pragma once
#include "practice/Court.h"

namespace couplePalace {
Value peopleAtHome(const Court& court);    // its owners and visitors, by role id
// Whoever marries the player lives there until they part.
void moveIn(const Court& court, const Value& roleId);
void moveOut(const Court& court, const Value& roleId);
}
