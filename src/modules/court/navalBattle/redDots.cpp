/*
 * Lights the "naval" red dot while a server award waits.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/court/navalBattle/NavalBattleMod.h"

namespace {
const RedDots dots{{"naval", {.listener = [] { return navalBattleMod().getServerAwardGetFlag(); }}}};
}
