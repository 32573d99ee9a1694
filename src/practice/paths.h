// Where "Block.Field" leads in a table.
#pragma once
#include "tools/text.h"
#include "value/value.h"

#include <utility>

namespace practicePaths {
// Inner tables that are missing are made on the way.
inline std::pair<Value, std::string> placeIn(Value table, const std::string& path) {
    const std::vector<std::string> steps = split(path, ".");
    for (std::size_t i = 0; i + 1 < steps.size(); i++) table = table.make(steps[i]);
    return {table, steps.back()};
}

inline Value valueAt(Value table, const std::string& path) {
    for (const std::string& step : split(path, ".")) table = table[step];
    return table;
}
}
