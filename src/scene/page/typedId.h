// The id or number of a player, a team or an alliance that one player has told another.
#pragma once
#include "value/value.h"

namespace page {
// As the server's records have it, so a number wherever one was typed.
inline Value typedId(const std::string& typed) {
    const Value number = Value(typed).integer();
    return number.text() == typed ? number : Value(typed);    // too long for a number, or "007"
}
}
