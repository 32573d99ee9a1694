#include "engine/display/shapes.h"

#include <cmath>

Size Line::size() const { return {std::abs(end.x), std::abs(end.y)}; }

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
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) isInside = !isInside;
    }
    return isInside && DisplayObject::touchAt(content, offer, isHit);
}
