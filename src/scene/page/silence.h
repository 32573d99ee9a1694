// Questions that the player doesn't want to hear again today, each with the cost to which he has agreed: an item with its
// count, or none.
#pragma once
#include "value/value.h"

#include <string>

namespace page {
bool isSilenced(const std::string& question, const Value& cost);    // until it costs more
void silence(const std::string& question, const Value& cost);
}
