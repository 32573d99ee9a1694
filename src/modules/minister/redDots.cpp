/*
 * Registers the "minister" red dot, answered by the academy's marks.
 */
#include "modules/redDot/RedDots.h"
#include "modules/minister/MinisterMarksMod.h"

namespace {
const RedDots dots{{"minister", {.actionListener = [] { return ministerMarksMod().getAcademyBuildRedStatus(); }}}};
}
