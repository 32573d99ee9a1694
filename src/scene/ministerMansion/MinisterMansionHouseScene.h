// The houses of one mansion.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

namespace mansionHouseScene {
inline Value getmansionId1() { return unbuilt(); }    // the `OrderId` of the mansion that it shows
}
