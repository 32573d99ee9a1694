/*
 * Searches a picture for a box of opaque pixels by growing it from the middle pixel, one row or
 * column a side at a time. The result is in parts of the picture's size, drawn in by a pixel where
 * smoothing could let something through. It is a large box, not surely the largest.
 */
#include "engine/display/opaqueBox.h"

#include "engine/display/Pixels.h"

#include <algorithm>

// Grows from the middle for as long as its sides are opaque.
Bounds opaqueBox(const Pixels& pixels) {
    const auto isOpaque = [](std::uint32_t colour) { return colour >> 24 == 255; };
    if (std::ranges::all_of(pixels.colours, isOpaque)) return {0, 0, 1, 1};
    const auto areOpaque = [&](int fromX, int fromY, int toX, int toY) {
        for (int y = fromY; y < toY; y++)
            for (int x = fromX; x < toX; x++)
                if (!isOpaque(pixels.at(x, y))) return false;
        return true;
    };
    const int width = pixels.width, height = pixels.height;
    int left = width / 2, right = left + 1, top = height / 2, bottom = top + 1;
    if (!areOpaque(left, top, right, bottom)) return {};
    // Width and height together are at least 2, so the first round always runs; a round that adds
    // nothing ends the search.
    for (int before = 0; before != right - left + bottom - top;) {
        before = right - left + bottom - top;
        if (left > 0 && areOpaque(left - 1, top, left, bottom)) left--;
        if (right < width && areOpaque(right, top, right + 1, bottom)) right++;
        if (top > 0 && areOpaque(left, top - 1, right, top)) top--;
        if (bottom < height && areOpaque(left, bottom, right, bottom + 1)) bottom++;
    }
    // Smooth drawing mixes each pixel with its neighbours, at the edge of a picture only with itself.
    const auto inner = [](int at, int edge, int by, int size) {
        return float(at == edge ? at : at + by) / float(size);
    };
    const Bounds box{inner(left, 0, 1, width), inner(top, 0, 1, height), inner(right, width, -1, width),
        inner(bottom, height, -1, height)};
    // Drawing in can use up a narrow box: sides at 10 and 12 both become 11.
    return box.xMin < box.xMax && box.yMin < box.yMax ? box : Bounds{};
}
