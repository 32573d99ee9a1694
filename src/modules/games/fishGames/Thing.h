// Something in the water of the fishing game, as the rules of play see it. Places are content points.
#pragma once
#include "engine/display/geometry.h"
#include "value/value.h"

#include <string>

namespace fishGames {
inline constexpr float unit = 30;             // in which the tables give sizes
inline constexpr Size blastReach{3, 3.5f};    // of a bomb to each side, in units
inline constexpr float hookSize = 7;          // so far beside a thing the hook still takes it

struct Thing {
    std::string uuid;
    std::int64_t elementId = 0;
    Point place;    // of its middle
    Size size;
    float range = 0;    // how far it swims to either side of its home
    double weight = 0;
    bool isBomb = false;
    std::int64_t power = 1;    // that it still takes to bring it up
    float home = 0;            // the x around which it swims
    int direction = 1;         // -1: to the left

    // From the board's record and the element's row of the table. What has no place there gets one by its number.
    static Thing of(std::string uuid, const Value& record, const Value& row, int number = 0);

    Bounds box() const { return around(place, size); }
    Bounds catchBox() const { return around(place, {size.width + 2 * hookSize, size.height + 2 * hookSize}); }
    Bounds everywhere() const;    // where it can be
    void swim(double ms);
    static Bounds around(Point middle, Size size);
};

// Touching it from the side is enough; touching it from above or below is not.
bool isInBlast(const Bounds& thing, Point bomb);
}
