/*
 * Registers the `grandCouncil` dot, whose listener asks the module at each call.
 */
#include "modules/redDot/RedDots.h"
#include "modules/grandCouncil/GrandCouncilMod.h"

namespace {
const RedDots dots{{"grandCouncil", {.listener = [] { return grandCouncilMod().getRedStatus(); }}}};
}
