// The map of the mansions. While it is closed nothing is moved, and there is nothing to redraw.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

namespace mansionMapDialog {
// How far the map is moved at a mansion
inline double getMoveX(const Value& /*orderId*/) { return unbuilt(); }
inline double getMoveY(const Value& /*orderId*/) { return unbuilt(); }
inline void updateBuildingImg(const Value& /*orderId*/) { unbuilt(); }
}
