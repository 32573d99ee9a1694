#include "modules/festivals/cateActivity/CateActivityMod.h"
#include "modules/session/login/listeners.h"

namespace {
const MadeAtLogin news(cateActivityMod);    // asks what waits there
}
