/*
 * Ties the red dot `cross_soccer` to the status of the football button.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/games/football/FootballMod.h"

namespace {
const RedDots dots{{"cross_soccer", {.listener = [] { return footballMod().getSoccerBtnRedPointStatus(); }}}};
}
