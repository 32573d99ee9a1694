// The floor of the tower on which the player stands.
#pragma once
#include "value/unbuilt.h"

namespace crossTower {
inline void openSecondDialog() { unbuilt(); }
}
