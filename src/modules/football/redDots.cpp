/*
 * Ties the dot "cross_soccer" to a listener that asks footballMod() anew.
 */
#include "modules/redDot/RedDots.h"
#include "modules/football/FootballMod.h"

namespace {
const RedDots dots{{"cross_soccer", {.listener = [] { return footballMod().getSoccerBtnRedPointStatus(); }}}};
}
