#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/session/login/listeners.h"

namespace {
const MadeAtLogin showdownMarks(crossTalentPowerMod);    // reads its marks before a sync replaces the event's record
}
