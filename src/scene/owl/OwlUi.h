// Whom a recruit item brings.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

namespace owlUi {
void recruitOwlDialog(const Value& itemId, Callback<> closed);    // of a special item
}
