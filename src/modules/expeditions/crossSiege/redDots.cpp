#include "modules/player/redDot/RedDots.h"
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"

namespace {
const RedDots dots{{"cross_siege", {.listener = [] { return crossSiegeMod().checkShowActivityRedDot(); }}}};
}
