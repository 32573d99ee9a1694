/*
 * Works out which balls are on the field, compares that field with the one a shot was played on,
 * and looks up how far a combo pushes the line back. `check` and `specialPlaces` both build on
 * `field`, so their places count from 1 at the newest ball. The line geometry at the end stands
 * apart from the queue.
 */
#include "modules/games/manHanFeast/BallQueue.h"

#include "tools/lists.h"

#include <algorithm>
#include <cmath>

namespace feast {
Value BallQueue::field() const {
    const Value onField = Value::table();
    // `startIndex` counts from 0 and `balls` from 1: an index of 2 gives balls 3, 2, 1. An index
    // past the end starts at the last ball.
    for (std::int64_t at = std::min<std::int64_t>(startIndex + 1, balls.length()); at >= 1; at--)
        if (const Value ball = balls[at]) onField.push(ball);
    return onField;
}

Value BallQueue::specialPlaces() const {
    const Value places = Value::table();
    for (const auto& [place, ball] : field().fields())
        if (isSpecialFood(ball)) places.push(place);
    return places;
}

std::optional<Mismatch> BallQueue::check(const Value& played, int released) const {
    const Value own = field();
    if (played.length() != own.length() - released) return Mismatch::length;
    // The released balls are the newest, so they are skipped: with 5 own balls and 2 released,
    // `played[1]` is compared with `own[3]`.
    for (int at = 1; at <= played.length(); at++)
        if (colourOf(played[at]) != colourOf(own[released + at])) return Mismatch::colour;
    return std::nullopt;
}

std::int64_t retreatAfter(std::int64_t combo, const Value& rows) {
    const Value last = rows[rows.length()];
    // Combos beyond the table use its last row, which must therefore hold the highest combo. A
    // lower combo without a row gives 0.
    if (combo >= last["ComboTimes"].integer()) return last["RetreatCount"].integer();
    std::int64_t retreat = 0;
    for (const Value& row : rows.items())
        if (row["ComboTimes"].integer() == combo) retreat = row["RetreatCount"].integer();
    return retreat;
}

int getSpecFoodNum(const Value& shownBalls) {
    return filter(shownBalls, [](const Value& ball) { return bool(ball["specFlag"]); }).size();
}

std::optional<Spot> getTwoLineIntersection(const Line& a, const Line& b) {
    // Each line as rise * x - run * y + offset = 0.
    const auto termsOf = [](const Line& line) {
        const auto [from, to] = line;
        return std::array{to.y - from.y, to.x - from.x, to.x * from.y - from.x * to.y};
    };
    const auto [riseA, runA, offsetA] = termsOf(a);
    const auto [riseB, runB, offsetB] = termsOf(b);
    const double crossing = riseA * runB - runA * riseB;
    // `riseA` divides below, and so does `crossing`, which is 0 for parallel lines. The lines
    // count as endless, so the spot may lie outside the given points.
    if (riseA == 0 || crossing == 0) return std::nullopt;
    const double y = (riseA * offsetB - offsetA * riseB) / crossing;
    return Spot{(y * runA - offsetA) / riseA, y};
}
}
