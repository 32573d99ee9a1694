/*
 * Rebuilds a drawing without what later lids cover. Remover goes through the batches in drawing
 * order, splits their indices back into polygons and holds each against the lids that come after
 * it. A polygon under one lid is dropped, a plain box is cut down to the pieces that still show,
 * and everything else is kept whole. What stays is appended to a new drawing, which replaces the
 * old one at the end. The search among the lids only moves forward, so lids and polygons must both
 * come in the order of their vertices.
 */
#include "engine/display/hidden.h"

#include <array>
#include <span>

namespace {
using Corners = std::span<const Vertex>;

Bounds boxAround(Corners corners) {
    Bounds box;
    for (const Vertex& corner : corners) box.add({corner.x, corner.y});
    return box;
}

// An upright box of one colour, the only shape that is cut without a trace.
bool isPlainBox(Corners corners) {
    if (corners.size() != 4) return false;
    const auto& [a, b, c, d] = std::array{corners[0], corners[1], corners[2], corners[3]};
    // The corners go round starting either along x or along y. Both ways corners 0 and 2 are
    // opposite, which keepPart relies on.
    const bool isUpright = (a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x) ||
                           (a.x == b.x && b.y == c.y && c.x == d.x && d.y == a.y);
    return isUpright && a.ink == b.ink && b.ink == c.ink && c.ink == d.ink;
}

// What is left of a box around a lid: above, below, at the left and at the right of it.
std::array<Bounds, 4> around(const Bounds& lid, const Bounds& box) {
    // Held within the box, so that the side pieces are only as high as the part shared with the
    // lid. A lid of x 2 to 4 and y 3 to 5 in a box from 0 to 10 leaves y 0 to 3 and y 5 to 10 at
    // full width, and between them x 0 to 2 and x 4 to 10. Where the lid sticks out, the piece has
    // no area and cut drops it.
    const float top = std::max(lid.yMin, box.yMin), bottom = std::min(lid.yMax, box.yMax);
    return {Bounds{box.xMin, box.yMin, box.xMax, top}, {box.xMin, bottom, box.xMax, box.yMax},
        {box.xMin, top, lid.xMin, bottom}, {lid.xMax, top, box.xMax, bottom}};
}

// Stricter than isEmpty: a box of no width or height has no area either, so a lid that merely
// touches an edge cuts nothing.
bool hasArea(const Bounds& box) { return box.xMin < box.xMax && box.yMin < box.yMax; }

class Remover {
public:
    Remover(const Drawing& drawing, const std::vector<Lid>& fromTheLowest) : all(drawing), lids(fromTheLowest) {}

    Drawing seen() {
        kept.backdrop = all.backdrop;
        kept.vertices.reserve(all.vertices.size());
        kept.indices.reserve(all.indices.size());
        for (std::size_t i = 0; i < all.batches.size(); i++) {
            batch = &all.batches[i];
            takeBatch(i + 1 < all.batches.size() ? all.batches[i + 1].firstIndex : int(all.indices.size()));
        }
        // Moves the result out, so a Remover serves for one call.
        return std::move(kept);
    }

private:
    // Each polygon is a fan of triangles around its first corner.
    void takeBatch(int endIndex) {
        // A polygon of n corners has n - 2 triangles, all starting with the same index. Indices 0
        // 1 2, 0 2 3 are two triangles, so count goes from 2 to 4. Its corners must be consecutive
        // vertices.
        for (int at = batch->firstIndex; at < endIndex;) {
            const int first = all.indices[at];
            int count = 2;
            for (; at < endIndex && all.indices[at] == first; at += 3) count++;
            takePolygon(batch->firstVertex + first, count);
        }
    }

    void takePolygon(int first, int count) {
        while (lid < lids.size() && lids[lid].firstVertex <= first) lid++;
        const Corners corners(&all.vertices[first], std::size_t(count));
        const std::span above(lids.begin() + std::ptrdiff_t(lid), lids.end());
        const Bounds box = boxAround(corners);
        // The box around it stands for a polygon of any shape, so one lid has to cover that whole
        // box.
        if (std::ranges::any_of(above, [&](const Lid& one) { return one.pixels.covers(box); })) return;
        if (!isPlainBox(corners)) return keep(corners);
        std::vector<Bounds> parts{box};
        for (const Lid& one : above) cut(parts, one.pixels);
        // An untouched box keeps its own vertices. If the lids together left no parts, nothing is
        // kept.
        if (parts.size() == 1 && parts.front() == box) return keep(corners);
        for (const Bounds& part : parts) keepPart(corners, part);
    }

    static void cut(std::vector<Bounds>& parts, const Bounds& lid) {
        // Backwards, because erasing moves only parts already dealt with, and the pieces added at
        // the end lie outside this lid and need no second look.
        for (std::size_t i = parts.size(); i-- > 0;) {
            const Bounds part = parts[i];
            if (!hasArea(part.sharedWith(lid))) continue;
            parts.erase(parts.begin() + std::ptrdiff_t(i));
            for (const Bounds& rest : around(lid, part))
                if (hasArea(rest)) parts.push_back(rest);
        }
    }

    void keep(Corners corners) {
        // Compared with the last batch kept, not the last one read: batches that lost everything
        // vanish, and equal neighbours become one.
        if (kept.batches.empty() || kept.batches.back().texture != batch->texture ||
            kept.batches.back().isMask != batch->isMask)
            kept.batches.push_back(
                {batch->texture, batch->isMask, int(kept.vertices.size()), int(kept.indices.size())});
        // Indices count from the firstVertex of their batch, not from the start of the drawing.
        const int first = int(kept.vertices.size()) - kept.batches.back().firstVertex;
        kept.vertices.insert(kept.vertices.end(), corners.begin(), corners.end());
        for (int i = 2; i < int(corners.size()); i++)
            kept.indices.insert(kept.indices.end(), {first, first + i - 1, first + i});
    }

    void keepPart(Corners corners, const Bounds& part) {
        // Texture places follow in proportion, u from x and v from y: with u from 0.2 to 0.6 over
        // x from 0 to 10, a cut at 5 gets 0.4. The divisors are not 0, since only a box with area
        // is ever cut.
        const Vertex &from = corners[0], &to = corners[2];    // opposite ones
        const auto at = [&](float x, float y) -> Vertex {
            return {x, y, from.ink, from.u + (x - from.x) / (to.x - from.x) * (to.u - from.u),
                from.v + (y - from.y) / (to.y - from.y) * (to.v - from.v)};
        };
        keep(std::array{
            at(part.xMin, part.yMin), at(part.xMax, part.yMin), at(part.xMax, part.yMax), at(part.xMin, part.yMax)});
    }

    const Drawing& all;
    const std::vector<Lid>& lids;
    const Drawing::Batch* batch = nullptr;
    std::size_t lid = 0;    // the first that lies above the polygon
    Drawing kept;
};
}

void removeHidden(Drawing& drawing, const std::vector<Lid>& lids) {
    if (!lids.empty()) drawing = Remover(drawing, lids).seen();
}
