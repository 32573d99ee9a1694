/*
 * Keeps the buttons that a tutorial may press and presses one when a hit comes in. Objects are
 * held weakly, so entries whose object is gone or removed are dropped before the list is used. The
 * press lands in the object's middle, wherever the hit was.
 */
#include "modules/player/guide/GuideTargets.h"

#include "engine/display/Stage.h"

namespace {
void press(DisplayObject& object, GuideTarget::Event event) {
    const auto [x, y] = object.contentBounds().middle();
    if (event == GuideTarget::Event::tap) {
        object.dispatch(TapEvent{x, y});
        return;
    }
    stage().setFocus(&object);    // a button acts only on the end of a touch that it holds
    object.dispatch(
        TouchEvent{.phase = TouchEvent::ended, .x = x, .y = y, .xStart = x, .yStart = y, .time = timer().uptime()});
    // The handler may have given the focus to another object, which then keeps it.
    if (stage().hasFocus(object)) stage().setFocus(nullptr);
}
}

void GuideTargets::addGuideObj(const DisplayPtr& object, const GuideTarget& target) {
    if (!running && !target.isAlways) return;
    forgetRemoved();
    entries.push_back({object, target});
}

void GuideTargets::handleGuideObj(const Value& hit) {
    forgetRemoved();
    const Point at{float(hit["x"].number()), float(hit["y"].number())};
    const Value targetId = hit["targetId"];
    // Searched from the newest, so of two that overlap the later one is pressed. The locks rely on
    // forgetRemoved having just dropped the expired objects.
    const auto found = std::find_if(entries.rbegin(), entries.rend(), [&](const Entry& entry) {
        return entry.object.lock()->contentBounds().contains(at) && (!targetId || entry.target.targetId == targetId);
    });
    if (found == entries.rend()) return;
    // What the press opens may add or empty entries, so they are settled first.
    const Entry pressed = *found;
    // The base of the next reverse iterator is the found entry itself.
    if (--found->target.count <= 0) entries.erase(std::next(found).base());
    press(*pressed.object.lock(), pressed.target.event);
}

void GuideTargets::forgetRemoved() {
    std::erase_if(
        entries, [](const Entry& entry) { return entry.object.expired() || entry.object.lock()->isRemoved(); });
}
