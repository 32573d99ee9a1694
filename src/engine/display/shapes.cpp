/*
 * Draws rectangles and lines, and finds whether a touch lies inside an outline. Both draw methods
 * ask the palette for the colour that suits the ground below, make an ink of it with the alpha and
 * blend mode, and fill boxes with the atlas's white region. A rectangle that covers enough then
 * becomes ground itself for what is drawn later.
 */
#include "engine/display/shapes.h"

#include "engine/display/Atlas.h"
#include "engine/display/Painter.h"
#include "engine/display/Palette.h"

#include <cmath>

void Rect::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    constexpr float unseen = 0.011f;    // as of masks that only take touches: to blend them in would cost much
    if (shownAlpha < unseen) return;
    const Bounds outer = localBounds();
    // Asked before this rectangle adds its own ground, and only if one of its colours has an id.
    const Ground below = fill.id || stroke.id ? painter.groundAt(toContent * outer.middle()) : Ground::none;
    const auto ink = [&](Colour colour) {
        return inkOf(palette().on(below, colour), shownAlpha, blendMode == Blend::add);
    };
    painter.fillPlain(outer, atlas().white(), toContent, ink(fill));
    // A faint rectangle, or one that adds its light, leaves the ground as it was.
    if (shownAlpha >= 0.5f && blendMode == Blend::normal)
        painter.addGround(groundOfBrightness(brightness(palette().on(below, fill))), outer, toContent);
    if (strokeWidth <= 0) return;
    const float half = strokeWidth / 2;    // on both sides of the edge
    // A stroke of 2 around 0 to 100 gives -1, 1, 99 and 101. The upper and lower sides take the
    // full width and the other two only the height between them, so no corner is painted twice,
    // which would show in a translucent stroke.
    const float xs[]{outer.xMin - half, outer.xMin + half, outer.xMax - half, outer.xMax + half};
    const float ys[]{outer.yMin - half, outer.yMin + half, outer.yMax - half, outer.yMax + half};
    for (const Bounds side : {Bounds{xs[0], ys[0], xs[3], ys[1]}, {xs[0], ys[2], xs[3], ys[3]},
             {xs[0], ys[1], xs[1], ys[2]}, {xs[2], ys[1], xs[3], ys[2]}})
        painter.fill(side, atlas().white(), toContent, ink(stroke));
}

void Line::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    const float length = std::hypot(end.x, end.y);
    // Without a length there is no direction, and the divisions below would be by 0.
    if (length == 0) return;
    const float cosine = end.x / length, sine = end.y / length;
    // Turns the x axis along the line, so that it can be filled as an upright box from 0 to
    // length.
    const Transform along = toContent * Transform{cosine, sine, -sine, cosine, 0, 0};
    const Ground below = colour.id ? painter.groundAt(along * Point{length / 2, 0}) : Ground::none;
    const Ink ink = inkOf(palette().on(below, colour), shownAlpha, blendMode == Blend::add);
    // Both edges fade over one pixel, so that a slanting line has no steps.
    const float soft = 0.5f / painter.scale(), half = std::max(thickness / 2, soft);
    const Region& white = atlas().white();
    painter.fill({0, -half - soft, length, -half + soft}, white, along, {0, 0, 0, 0}, ink);
    painter.fill({0, -half + soft, length, half - soft}, white, along, ink);
    painter.fill({0, half - soft, length, half + soft}, white, along, ink, {0, 0, 0, 0});
}

Size Line::size() const { return {std::abs(end.x), std::abs(end.y)}; }

// Reaches to the side where the end lies: an end at -30, 10 gives x from -30 to 0, while size has
// 30.
Bounds Line::localBounds() const {
    Bounds box;
    box.add({});
    box.add(end);
    return box;
}

Size TouchArea::size() const { return {localBounds().width(), localBounds().height()}; }

Bounds TouchArea::localBounds() const {
    Bounds box;
    for (const Point corner : corners) box.add(corner);
    return box;
}

bool TouchArea::touchAt(Point content, const Offer& offer, bool& isHit) {
    const Point at = contentToLocal(content);
    bool isInside = false;    // a ray from the point crosses the outline an odd number of times
    for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
        const Point a = corners[i], b = corners[before];
        // An edge counts if its ends lie on different sides of the ray's height. That leaves out
        // level edges, so the division is never by 0, and a corner exactly at that height is not
        // counted twice where the outline passes through.
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) isInside = !isInside;
    }
    return isInside && DisplayObject::touchAt(content, offer, isHit);
}
