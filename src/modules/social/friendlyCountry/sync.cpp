/*
 * Names the friends' module among those made at login.
 */
#include "modules/session/login/listeners.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"

namespace {
const MadeAtLogin gifts(friendlyCountryMod);    // hears of gifts
}
