// The boxes that friends cause.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

namespace friendlyCountryUi {
inline void createCrossFriendlySpecialGiftDialog(const Value& /*push*/) { unbuilt(); }
inline void showOpenGift2(const Value& /*visit*/) { unbuilt(); }
}
