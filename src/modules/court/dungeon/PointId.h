// A battle point of the campaign. Its id is the number of the scene, then two digits each for the level and the point.
#pragma once
#include "value/value.h"

#include <compare>

struct PointId {
    std::int64_t scene = 0, level = 0, point = 0;

    static PointId of(const Value& id) {
        const std::int64_t number = id.integer();
        return {number / 10000, number / 100 % 100, number % 100};
    }
    std::int64_t id() const { return (scene * 100 + level) * 100 + point; }
    bool isSameLevel(const PointId& other) const { return scene == other.scene && level == other.level; }
    auto operator<=>(const PointId&) const = default;
};
