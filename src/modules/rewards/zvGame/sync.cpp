#include "modules/rewards/zvGame/ZvGameMod.h"
#include "modules/session/login/listeners.h"

namespace {
const MadeAtLogin membership(zvGameMod);    // tells the server of the membership
}
