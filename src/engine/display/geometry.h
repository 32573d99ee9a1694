// Points, boxes and transforms. The content area is 1136 by 640 points, y down.
#pragma once
#include <algorithm>
#include <compare>
#include <limits>

inline constexpr float contentWidth = 1136, contentHeight = 640;

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size&) const = default;
};

struct Bounds {
    float xMin = std::numeric_limits<float>::max(), yMin = xMin, xMax = -xMin, yMax = -xMin;    // empty
    auto operator<=>(const Bounds&) const = default;

    bool isEmpty() const { return xMin > xMax; }
    float width() const { return isEmpty() ? 0 : xMax - xMin; }
    float height() const { return isEmpty() ? 0 : yMax - yMin; }
    bool contains(Point p) const { return p.x >= xMin && p.x <= xMax && p.y >= yMin && p.y <= yMax; }    // edges too
    bool covers(const Bounds& b) const { return b.xMin >= xMin && b.xMax <= xMax && b.yMin >= yMin && b.yMax <= yMax; }
    Point middle() const { return {(xMin + xMax) / 2, (yMin + yMax) / 2}; }
    void add(Point p) {
        xMin = std::min(xMin, p.x), xMax = std::max(xMax, p.x);
        yMin = std::min(yMin, p.y), yMax = std::max(yMax, p.y);
    }
    Bounds sharedWith(const Bounds& other) const {
        return {std::max(xMin, other.xMin), std::max(yMin, other.yMin), std::min(xMax, other.xMax),
            std::min(yMax, other.yMax)};
    }
};

// Turns a point of an object into one of its group.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator*(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Transform operator*(const Transform& inner) const {
        const Point origin = *this * Point{inner.x, inner.y};
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b, a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, origin.x, origin.y};
    }
    // Of a transform that flattens everything, as a scale of 0 does, nothing can be turned back.
    bool canInvert() const { return a * d - b * c != 0; }
    Transform inverse() const {
        const float size = a * d - b * c;
        return {d / size, -b / size, -c / size, a / size, (c * y - d * x) / size, (b * x - a * y) / size};
    }
};

// The upright box around a box that was turned.
inline Bounds boundsThrough(const Transform& transform, const Bounds& box) {
    Bounds around;
    if (box.isEmpty()) return around;
    for (const Point corner :
        {Point{box.xMin, box.yMin}, {box.xMax, box.yMin}, {box.xMin, box.yMax}, {box.xMax, box.yMax}})
        around.add(transform * corner);
    return around;
}
