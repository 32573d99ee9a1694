#include "modules/session/login/listeners.h"
#include "modules/social/dinner/DinnerMod.h"

namespace {
const MadeAtLogin news(dinnerMod);    // asks whether a banquet is over
}
