#pragma once
// Whom a recruit item brings.
#include "engine/Callback.h"
#include "value/unbuilt.h"

namespace owlUi {
inline void recruitOwlDialog(const Value& /*itemId*/, Callback<> closed) {
    closed();
    unbuilt();
}
}
