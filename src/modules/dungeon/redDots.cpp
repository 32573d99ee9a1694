#include "modules/redDot/RedDots.h"
#include "modules/dungeon/DungeonMod.h"

namespace {
const RedDots dots{{"emperorRoad", {.actionListener = [] { return dungeonMod().canGetEmperorRoadAwardsNum() > 0; }}}};
}
