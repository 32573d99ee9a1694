#pragma once
// How the ministers that events award are strengthened.
#include "value/unbuilt.h"

namespace emperorMinisterUi {
inline void createIntensificationBox(const Value& /*ministerId*/) { unbuilt(); }
}
