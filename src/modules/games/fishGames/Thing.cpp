/*
 * Makes things from the board's records, moves them to and fro, and works out the boxes for where
 * they are, where they can be and what a bomb reaches. Swimming changes only x, around a fixed
 * home, which lets the whole range be told without following the movement.
 */
#include "modules/games/fishGames/Thing.h"

#include <cmath>

namespace fishGames {
namespace {
// Rows of things that lie apart from each other.
Point placeByNumber(int number) {
    constexpr int inRow = 7, rows = 4;
    constexpr Point first{110, 300}, apart{150, 90};
    // Number 9 stands in row 1, column 2, at (410, 390). After 28 places the rows start again, so
    // number 28 shares the place of number 0.
    const int row = number / inRow % rows;
    return {first.x + apart.x * float(number % inRow), first.y + apart.y * float(row)};
}
}

Thing Thing::of(std::string uuid, const Value& record, const Value& row, int number) {
    const auto length = [](const Value& units) { return float(units.within(1, 12)) * unit; };
    Thing thing{.uuid = std::move(uuid),
        .elementId = record["Id"].integer(),
        .place = placeByNumber(number),
        .size = {length(row["Width"]), length(row["Length"])},
        .range = float(record["SwimRange"].within(0, int(contentWidth))),
        .weight = row["Weight"].number(),
        .isBomb = row["IsBomb"] == 1};
    // Only a record with both coordinates replaces the place by number.
    if (record["x"] && record["y"])
        thing.place = {
            float(record["x"].within(0, int(contentWidth))), float(record["y"].within(0, int(contentHeight)))};
    // Must follow the final choice of place, or the thing would swim around the wrong middle.
    thing.home = thing.place.x;
    return thing;
}

Bounds Thing::everywhere() const { return around({home, place.y}, {size.width + 2 * range, size.height}); }

void Thing::swim(double ms) {
    constexpr double fastest = 0.11, byWeight = 0.35;    // points a ms
    if (range <= 0) return;
    place.x += float(direction * ms * fastest / (1 + byWeight * std::max(weight, 0.0)));
    if (std::abs(place.x - home) <= range) return;
    direction = place.x > home ? -1 : 1;
    // Past the edge it turns and is set exactly on it: with home 300 and range 50, an x of 353
    // becomes 350, heading left.
    place.x = home - float(direction) * range;
}

Bounds Thing::around(Point middle, Size size) {
    return {
        middle.x - size.width / 2, middle.y - size.height / 2, middle.x + size.width / 2, middle.y + size.height / 2};
}

bool isInBlast(const Bounds& thing, Point bomb) {
    // The blast reaches 90 points sideways and 105 up and down, so a bomb at (500, 400) covers x
    // 410 to 590 and y 295 to 505.
    const Bounds covered = Thing::around(bomb, {2 * blastReach.width * unit, 2 * blastReach.height * unit});
    return std::floor(covered.xMin) <= thing.xMax && thing.xMin <= std::floor(covered.xMax) &&
           std::floor(covered.yMin) < thing.yMax && thing.yMin < std::floor(covered.yMax);
}
}
