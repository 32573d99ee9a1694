/*
 * Ties the `vassal` red dot to whether a state is ready to send tribute.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/court/vassal/VassalMod.h"

namespace {
const RedDots dots{{"vassal", {.listener = [] { return bool(vassalMod().getRecentTributeVassalId()); }}}};
}
