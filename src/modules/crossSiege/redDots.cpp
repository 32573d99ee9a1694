/*
 * Ties the `cross_siege` red dot to the siege module's own check.
 */
#include "modules/redDot/RedDots.h"
#include "modules/crossSiege/CrossSiegeMod.h"

namespace {
const RedDots dots{{"cross_siege", {.listener = [] { return crossSiegeMod().checkShowActivityRedDot(); }}}};
}
