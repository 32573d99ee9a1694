/*
 * Ties the "minister" red dot to the academy's build status, asked for through a listener.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/ministers/minister/MinisterMarksMod.h"

namespace {
const RedDots dots{{"minister", {.actionListener = [] { return ministerMarksMod().getAcademyBuildRedStatus(); }}}};
}
