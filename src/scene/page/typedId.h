// The id or number of a player, a team or an alliance that one player has told another.
#pragma once
#include "value/value.h"

namespace page {
// As the server's records have it, so a number wherever only digits were typed.
inline Value typedId(const std::string& typed) {
    const bool isNumber = typed.find_first_not_of("0123456789") == std::string::npos;
    return isNumber ? Value(Value(typed).integer()) : Value(typed);
}
}
