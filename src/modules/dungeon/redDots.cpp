/*
 * Shows the `emperorRoad` dot while the number of collectable awards is above zero.
 */
#include "modules/redDot/RedDots.h"
#include "modules/dungeon/EmperorRoadMod.h"

namespace {
const RedDots dots{
    {"emperorRoad", {.actionListener = [] { return emperorRoadMod().canGetEmperorRoadAwardsNum() > 0; }}}};
}
