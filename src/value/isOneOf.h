#pragma once
#include "value/value.h"

#include <algorithm>

// Whether a number, which may come as a text, is one of these.
inline bool isOneOf(const Value& number, std::initializer_list<std::int64_t> these) {
    return std::ranges::count(these, number.integer()) > 0;
}
