/*
 * Reads the loosely typed fields of a script and raises the events by which tutorials speak to
 * other code. The readers all go through `number`, so a place may be a plain number or a function.
 * The senders raise named events and know nothing of who listens.
 */
#include "classes/guide/script.h"

#include "engine/Timer.h"
#include "event/EventManager.h"

float script::number(const Value& field, float otherwise) {
    // The function is called at each reading, so the place is the one that holds at that moment.
    if (const GuidePlace* place = field.as<GuidePlace>()) return (*place)();
    return float(field.number(otherwise));
}

Point script::placeOf(const Value& element, Point otherwise) {
    return {number(element["x"], otherwise.x), number(element["y"], otherwise.y)};
}

Bounds script::areaOf(const Value& area) {
    // Missing parts count as 100: [300, 200, 80] reaches from 260 to 340 across and from 150 to
    // 250 down.
    constexpr float unset = 100;
    const float x = number(area[1], unset), y = number(area[2], unset);
    const float halfWidth = number(area[3], unset) / 2, halfHeight = number(area[4], unset) / 2;
    return {x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight};
}

void script::dispatchEvent(const Value& events) {
    if (events && !events.isTable()) return eventManager().dispatchEvent(events.text());
    for (const Value event : events.items()) {
        // Listeners get a copy of the parameters, so that they can't change the script.
        const auto raise = [event] { eventManager().dispatchEvent(event["name"].text(), event["params"].copy()); };
        // Also after the tutorial's end: its last step may hand over to a screen in this way.
        if (const Value delay = event["delay"]) timer().performWithDelay(delay.number(), raise);
        else raise();
    }
}

void script::nextStep() { eventManager().dispatchEvent("guide_next_step"); }

void script::relayTap(Point at, const Value& targetId) {
    eventManager().dispatchEvent("__handleGuideObj", {{"x", at.x}, {"y", at.y}, {"targetId", targetId}});
}
