/*
 * Boxes become triangles in a Drawing, grouped into batches by texture and cut to the current
 * clip. An object's points go through toContent to content points and through the view to pixels,
 * in which clips, grounds and lids are kept. Clips nest: each one narrows the outline and puts the
 * former back when it ends, so they have to end in reverse order. Grounds are noted as things are
 * drawn and searched from the latest back, so a text must ask after what lies under it has been
 * added.
 */
#include "engine/display/Painter.h"

#include "engine/display/Awaited.h"
#include "engine/display/Picture.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::array<Point, 4> cornersOf(const Bounds& box) {
    return {Point{box.xMin, box.yMin}, {box.xMax, box.yMin}, {box.xMax, box.yMax}, {box.xMin, box.yMax}};
}

// More than 0 on the inner side of an edge.
float sideOf(Point from, Point to, Point p) {
    // With y running down and corners going clockwise, the inner side is positive: for the edge
    // from (0, 0) to (10, 0), the point (5, 3) gives 30.
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
}

Point between(Point a, Point b, float part) { return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part}; }

Vertex between(const Vertex& a, const Vertex& b, float part) {
    const auto mix = [=](auto from, auto to) { return from + (to - from) * part; };
    const auto mixed = [=](std::uint8_t from, std::uint8_t to) { return std::uint8_t(std::lround(mix(from, to))); };
    return {mix(a.x, b.x), mix(a.y, b.y),
        {mixed(a.ink.r, b.ink.r), mixed(a.ink.g, b.ink.g), mixed(a.ink.b, b.ink.b), mixed(a.ink.a, b.ink.a)},
        mix(a.u, b.u), mix(a.v, b.v)};
}

// What of a polygon lies inside another one: cut along each of its edges in turn.
template <class Corner> std::vector<Corner> shared(std::vector<Corner> polygon, const std::vector<Point>& outline) {
    std::vector<Corner> kept;
    // The outline has to be convex and clockwise. One without corners cuts nothing.
    for (std::size_t edge = 0; edge < outline.size() && !polygon.empty(); edge++) {
        const Point from = outline[edge], to = outline[(edge + 1) % outline.size()];
        kept.clear();
        for (std::size_t i = 0; i < polygon.size(); i++) {
            const Corner &corner = polygon[i], &next = polygon[(i + 1) % polygon.size()];
            const float here = sideOf(from, to, {corner.x, corner.y}), there = sideOf(from, to, {next.x, next.y});
            if (here >= 0) kept.push_back(corner);
            // Where the edge is crossed: with 30 here and -10 there, it is 30 / 40, or 0.75 of the
            // way. The signs differ, so the divisor is not 0.
            if ((here >= 0) != (there >= 0)) kept.push_back(between(corner, next, here / (here - there)));
        }
        std::swap(polygon, kept);
    }
    return polygon;
}

bool isUpright(const Transform& transform) { return transform.b == 0 && transform.c == 0; }

bool isOutside(const Bounds& box, const Bounds& of) {
    // An empty clip has everything outside it. This has to be tested before its corners are looked
    // at, because having none of them otherwise means that nothing is cut.
    return of.xMin >= of.xMax || of.yMin >= of.yMax || box.xMax <= of.xMin || box.xMin >= of.xMax ||
           box.yMax <= of.yMin || box.yMin >= of.yMax;
}
}

float enlargement(const Transform& toContent) {
    const float scale = std::hypot(toContent.a, toContent.b);
    // Powers of two, so that a growing group changes it only in steps: 1.3 gives 1, 1.5 gives 2
    // and 3 gives 4.
    return scale > 1.4f ? std::exp2(std::round(std::log2(scale))) : 1;
}

Ink inkOf(Rgb colour, float alpha, bool isAdded) {
    // Colours are multiplied by alpha beforehand: 200 at 0.5 becomes 100, with an alpha of 128.
    // Added ink has alpha 0, so that it does not dim what lies below.
    const auto part = [=](std::uint8_t value) { return std::uint8_t(float(value) * std::min(alpha, 1.f) + 0.5f); };
    return {part(colour.r), part(colour.g), part(colour.b), isAdded ? std::uint8_t(0) : part(255)};
}

Painter::Painter(Drawing& kept, const Transform& toPixels, Size pixels, const Painter* outer, const Transform& outward)
    : drawing(kept), view(toPixels), around(outer), outwards(outward), clip{{}, {0, 0, pixels.width, pixels.height}} {}

void Painter::use(const std::shared_ptr<const Texture>& texture, bool isMask) {
    // Only the last batch may be continued; joining an earlier one would change the order in which
    // things cover each other.
    if (!drawing.batches.empty() && drawing.batches.back().texture == texture &&
        drawing.batches.back().isMask == isMask)
        return;
    drawing.batches.push_back({texture, isMask, int(drawing.vertices.size()), int(drawing.indices.size())});
}

void Painter::addPolygon(const Vertex* corners, int count) {
    // Indices count from the first vertex of their batch. Four corners make the fan 0, 1, 2 and 0,
    // 2, 3, which holds for convex polygons only.
    const int first = int(drawing.vertices.size()) - drawing.batches.back().firstVertex;
    drawing.vertices.insert(drawing.vertices.end(), corners, corners + count);
    for (int i = 2; i < count; i++) drawing.indices.insert(drawing.indices.end(), {first, first + i - 1, first + i});
}

void Painter::addCut(const std::array<Vertex, 4>& corners) {
    const auto inside = shared(std::vector(corners.begin(), corners.end()), clip.corners);
    addPolygon(inside.data(), int(inside.size()));
}

void Painter::fill(const Bounds& box, const Region& region, const Transform& toContent, Ink top, Ink bottom) {
    const Transform toPixels = view * toContent;
    const auto places = cornersOf(box), parts = cornersOf(region.part);
    std::array<Vertex, 4> corners;
    Bounds pixels;
    for (int i = 0; i < 4; i++) {
        const Point at = toPixels * places[i];
        pixels.add(at);
        corners[i] = {at.x, at.y, i < 2 ? top : bottom, parts[i].x, parts[i].y};
    }
    if (isOutside(pixels, clip.box)) return;
    use(region.texture);
    // An upright clip equals its box, so a fill that lies within it needs no cutting.
    const bool isWhole = clip.corners.empty() || (clip.isUpright && clip.box.covers(pixels));
    if (isWhole) addPolygon(corners.data(), 4);
    else addCut(corners);
}

void Painter::fillPlain(const Bounds& box, const Region& white, const Transform& toContent, Ink ink) {
    const Transform toPixels = view * toContent;
    // Dropping all that came before is right only if the ink is opaque, nothing cuts it, and no
    // outer drawing shows around it.
    const bool hidesAll = ink.a == 255 && !around && clip.corners.empty() && isUpright(toPixels) &&
                          boundsThrough(toPixels, box).covers(clip.box);
    if (!hidesAll) {
        // Noted before the fill, since a lid holds the number of vertices under it and must not
        // count the box itself.
        if (ink.a == 255) hideBelow(box, toContent);
        return fill(box, white, toContent, ink);
    }
    drawing.clear();
    // These lids count vertices that have just been dropped.
    hiding.clear();
    drawing.backdrop = ink;
}

// Pixels at its edges may show what lies below.
void Painter::hideBelow(const Bounds& box, const Transform& toContent) {
    constexpr float smallest = 100 * 50;    // pixels; less is not worth the cutting
    const Transform toPixels = view * toContent;
    if (around || box.xMin >= box.xMax || box.yMin >= box.yMax || !isUpright(toPixels) || !clip.isUpright) return;
    const Bounds pixels = boundsThrough(toPixels, box).sharedWith(clip.box);
    // Rounded inwards, so that only fully covered pixels count: 10.2 to 89.7 becomes 11 to 89.
    const Bounds whole{
        std::ceil(pixels.xMin), std::ceil(pixels.yMin), std::floor(pixels.xMax), std::floor(pixels.yMax)};
    if (whole.xMin < whole.xMax && whole.yMin < whole.yMax && whole.width() * whole.height() >= smallest)
        hiding.push_back({whole, int(drawing.vertices.size())});
}

// Those that were read go to the graphics card a few at a time, as that takes a good part of a frame as well.
bool Painter::leavesOut(const Picture& picture, int halvings) {
    constexpr float mostTaken = contentWidth * contentHeight;
    const auto* awaited = mayLeaveOut ? dynamic_cast<const Awaited*>(&picture) : nullptr;
    const auto state = awaited ? awaited->state(halvings, readAtOnce) : Awaited::State::shown;
    if (state == Awaited::State::shown) return false;
    // Each halving leaves a quarter of the pixels: two of them divide by 16.
    const float pixels = awaited->pixelsSent() / float(1 << 2 * halvings);
    // The first picture goes through whatever its size, or one above the limit would be left out
    // every time.
    if (state == Awaited::State::unread || (taken > 0 && taken + pixels > mostTaken)) return hasLeftOut = true;
    taken += pixels;
    return false;
}

void Painter::mask(const Region& region) {
    use(region.texture, true);
    // Spans the clip's box, which is the whole drawing only while no Clip lives.
    const auto places = cornersOf(clip.box), parts = cornersOf(region.part);
    std::array<Vertex, 4> corners;
    for (int i = 0; i < 4; i++) corners[i] = {places[i].x, places[i].y, {}, parts[i].x, parts[i].y};
    addPolygon(corners.data(), 4);
}

Painter::Clip::Clip(Painter& of, const Transform& toContent, const Bounds& box) : painter(of), before(of.clip) {
    const Transform toPixels = painter.view * toContent;
    std::vector<Point> corners;
    for (const Point corner : cornersOf(box)) corners.push_back(toPixels * corner);
    // A mirrored box runs round the other way.
    if (sideOf(corners[0], corners[1], corners[2]) < 0) std::ranges::reverse(corners);
    // The outermost clip has no corners to cut with, so the box is limited to the drawing
    // separately below.
    Outline inside{shared(std::move(corners), before.corners), {}, isUpright(toPixels) && before.isUpright};
    for (const Point corner : inside.corners) inside.box.add(corner);
    inside.box = inside.box.sharedWith(before.box);
    painter.clip = std::move(inside);
}

void Painter::addGround(Ground ground, const Bounds& box, const Transform& toContent) {
    const Bounds pixels = boundsThrough(view * toContent, box).sharedWith(clip.box);
    if (ground != Ground::none && !pixels.isEmpty()) grounds.push_back({pixels, ground});
}

Ground Painter::groundAt(Point content) const {
    const Point pixel = view * content;
    const auto top = std::find_if(
        grounds.rbegin(), grounds.rend(), [=](const GroundBox& one) { return one.pixels.contains(pixel); });
    if (top != grounds.rend()) return top->ground;
    // Nothing found here means that the surroundings show through, so the outer painter is asked
    // at the matching point.
    return around ? around->groundAt(outwards * content) : Ground::none;
}

Ground Painter::groundUnder(const Bounds& box, const Transform& toContent) const {
    const Bounds seen = boundsThrough(view * toContent, box).sharedWith(clip.box);
    // Back to content points, as groundAt applies the view itself.
    return groundAt(view.canInvert() ? view.inverse() * seen.middle() : toContent * box.middle());
}

void Painter::addGroundsOf(const Painter& inner) {
    if (!inner.view.canInvert()) return;
    // From the inner pixels to the inner content points, then outwards into this painter's own.
    for (const auto& [pixels, ground] : inner.grounds)
        addGround(ground, boundsThrough(inner.view.inverse(), pixels), inner.outwards);
}

float Painter::scale() const { return std::hypot(view.a, view.b); }

bool Painter::sees(const Bounds& box, const Transform& toContent) const {
    return !isOutside(boundsThrough(view * toContent, box), clip.box);
}

Transform Painter::onPixel(const Transform& toContent, Point corner) const {
    if (!isUpright(view) || !isUpright(toContent) || toContent.a != 1 || toContent.d != 1) return toContent;
    const Point at = view * (toContent * corner);
    Transform moved = toContent;
    // The shift is found in pixels and divided back into points: 10.3 at two pixels to a point
    // moves by -0.15.
    moved.x += (std::round(at.x) - at.x) / view.a;
    moved.y += (std::round(at.y) - at.y) / view.d;
    return moved;
}
