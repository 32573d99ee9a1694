// The boxes that friends cause.
#pragma once
#include "value/value.h"

namespace friendlyCountryUi {
void createCrossFriendlySpecialGiftDialog(const Value& push);    // tells of a gift that has come
void showOpenGift2(const Value& visit);                          // offers the gift of a holiday visit
}
