#pragma once
#include "value/value.h"

namespace chat {
// What the player has just posted, as a message: the reply to these fields, and how the player looks. The level in the
// publisher's club and its yearly flag go under the two names.
Value echoOf(const Value& reply, const Value& sent, const char* clubLevel, const char* clubYear);
}
