/*
 * Lights the "naval" red dot by the naval battle's award flag.
 */
#include "modules/redDot/RedDots.h"
#include "modules/navalBattle/NavalBattleMod.h"

namespace {
const RedDots dots{{"naval", {.listener = [] { return navalBattleMod().getServerAwardGetFlag(); }}}};
}
