// Where "Block.Field" leads in a table, whose inner tables are made on the way.
#pragma once
#include "tools/text.h"
#include "value/value.h"

#include <utility>

namespace practicePaths {
inline std::pair<Value, std::string> placeIn(Value table, const std::string& path) {
    const std::vector<std::string> steps = split(path, ".");
    for (std::size_t i = 0; i + 1 < steps.size(); i++) table = table.make(steps[i]);
    return {table, steps.back()};
}

inline Value valueAt(const Value& table, const std::string& path) {
    const auto [inner, key] = placeIn(table, path);
    return inner[key];
}
}
