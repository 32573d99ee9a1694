/*
 * Lights the red dot "grandCouncil" whenever the council reports a waiting seat.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/court/grandCouncil/GrandCouncilMod.h"

namespace {
const RedDots dots{{"grandCouncil", {.listener = [] { return grandCouncilMod().getRedStatus(); }}}};
}
