/*
 * Lights the "emperorRoad" dot while awards are open; asking also updates their lists.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/court/dungeon/EmperorRoadMod.h"

namespace {
const RedDots dots{
    {"emperorRoad", {.actionListener = [] { return emperorRoadMod().canGetEmperorRoadAwardsNum() > 0; }}}};
}
