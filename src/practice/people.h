// One person is the same wherever he appears: people.json tells the face, levels, power and alliance of each.
#pragma once
#include "practice/Court.h"

namespace practicePeople {
// Writes into each record that names a player his face, and what else of him the record tells.
void introduce(const Court& court, const Value& reply);
Value faceOf(const Court& court, const Value& name);    // a SmallHeadId; none of a stranger
Value find(const Court& court, const Value& roleId);    // whoever was named with this id last; none if nobody was
}
