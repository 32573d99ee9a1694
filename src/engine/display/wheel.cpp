/*
 * Finds the object under the pointer with a trial touch that the first object offered takes, then
 * climbs its parents to the nearest Wheeled one.
 */
#include "engine/display/wheel.h"

#include "engine/display/Stage.h"

void turnWheel(Point at, float points) {
    DisplayObject* under = nullptr;
    bool isHit = false;
    const auto takeFirst = [&](DisplayObject& object) {
        under = &object;
        return true;
    };
    stage().whole()->touchAt(at, takeFirst, isHit);
    for (; under; under = under->parent())
        if (auto* list = dynamic_cast<Wheeled*>(under)) return list->wheel(points);
}
