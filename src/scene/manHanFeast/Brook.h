// The brook of the feast's table, on which the dishes drift from the kitchen's hatch round the garden to the throne, and
// what a dish meets that is served from the middle. The picture "scene_feast" shows the same brook.
#pragma once
#include "engine/display/geometry.h"

#include <optional>
#include <vector>

namespace brook {
inline constexpr Point tray{568, 326}, hatch{176, 274}, throne{296, 234};
inline constexpr float apart = 50, dishSize = 54;

inline double wayOf(int place) { return 34 + double(apart) * place; }    // from the hatch, of the dish on this place
Point pointAt(double way);                                               // before 0 it lies behind the hatch

struct Target {
    int place;     // from 0: the one that the served dish will take
    int dish;      // that it meets
    Point stop;    // where it touches that one
    Point gap;     // where the line will part for it
};
// None if a dish that is served towards this point passes all of them, which are given from the hatch on.
std::optional<Target> aim(Point towards, const std::vector<Point>& dishes);
}
