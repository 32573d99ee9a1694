#include "scene/manHanFeast/Brook.h"

#include <array>
#include <cmath>

namespace brook {
namespace {
// A ring round the tray that winds, and narrows so that its end passes inside its beginning.
Point ringAt(double part) {
    const double turn = -2.86 + 6.5 * part, narrowing = std::pow(part, 1.6),
                 wave = 1 + 0.045 * std::sin(5 * turn + 0.9);
    return {float(tray.x + (418 - 112 * narrowing) * wave * std::cos(turn)),
        float(tray.y + (274 - 84 * narrowing) * wave * std::sin(turn))};
}

// Points at equal steps of the way.
const std::vector<Point>& steps() {
    static const std::vector<Point> even = [] {
        constexpr int samples = 8000;
        std::vector<Point> found{ringAt(0)};
        double way = 0;
        for (int sample = 1; sample <= samples; sample++) {
            const Point from = ringAt(double(sample - 1) / samples), to = ringAt(double(sample) / samples);
            way += std::hypot(to.x - from.x, to.y - from.y);
            if (way >= double(found.size())) found.push_back(to);
        }
        return found;
    }();
    return even;
}

double dot(Point a, Point b) { return double(a.x) * b.x + double(a.y) * b.y; }
Point between(Point from, Point to) { return {to.x - from.x, to.y - from.y}; }
}

Point pointAt(double way) {
    const double last = double(steps().size() - 1), at = std::clamp(way, 0., last);
    const Point from = steps()[std::size_t(at)], to = steps()[std::size_t(std::min(std::floor(at) + 1, last))];
    const auto part = float(at - std::floor(at));
    const auto behind = float(std::min(way, 0.));    // the hatch stands below the first point
    return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part - behind};
}

std::optional<Target> aim(Point towards, const std::vector<Point>& dishes) {
    constexpr double touching = 0.82 * apart;    // so that it does not slip between two
    const Point way = between(tray, towards);
    const double length = std::hypot(way.x, way.y);
    if (length == 0) return std::nullopt;
    const Point ahead{float(way.x / length), float(way.y / length)};

    std::optional<Target> nearest;
    double shortest = 0;
    for (int dish = 0; dish < int(dishes.size()); dish++) {
        const Point there = between(tray, dishes[std::size_t(dish)]);
        const double along = dot(there, ahead), aside = std::abs(there.x * ahead.y - there.y * ahead.x);
        if (along <= 0 || aside >= touching) continue;
        const double flown = along - std::sqrt(touching * touching - aside * aside);
        if (nearest && flown >= shortest) continue;
        shortest = flown;
        nearest = {dish, dish, {float(tray.x + ahead.x * flown), float(tray.y + ahead.y * flown)}, {}};
    }
    if (!nearest) return std::nullopt;
    // It takes the side of the dish on which it arrives.
    const double at = wayOf(nearest->dish);
    const Point downstream = between(pointAt(at - 8), pointAt(at + 8));
    if (dot(between(dishes[std::size_t(nearest->dish)], nearest->stop), downstream) > 0) nearest->place++;
    nearest->gap = pointAt(wayOf(nearest->place) - apart / 2);
    return nearest;
}
}
