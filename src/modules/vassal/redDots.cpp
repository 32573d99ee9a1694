/*
 * Registers the "vassal" dot, whose listener asks for a recent tribute vassal.
 */
#include "modules/redDot/RedDots.h"
#include "modules/vassal/VassalMod.h"

namespace {
const RedDots dots{{"vassal", {.listener = [] { return bool(vassalMod().getRecentTributeVassalId()); }}}};
}
