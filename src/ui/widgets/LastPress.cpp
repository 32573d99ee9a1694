/*
 * Remembers the last press that counted and ignores the next when it comes quickly, at nearly the
 * same place, on something of another meaning. meant wraps a touch listener: at the start begin
 * decides whether the object is ignored, every event then asks counts, and the end of a counted
 * touch is noted for the next comparison. Tap listeners ask counts too, so their object also needs
 * a touch listener wrapped by meant, as onMeantTap gives it.
 */
#include "ui/widgets/LastPress.h"

#include "engine/display/Screens.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "ui/widgets/ScrollView.h"

#include <cctype>
#include <cmath>

namespace {
// Without numbers: a price rises, and a stock falls, from one press to the next.
std::string wordsOf(const DisplayObject& object) {
    if (!object.isVisible) return {};
    std::string words;
    if (const auto* text = dynamic_cast<const Text*>(&object)) {
        words = text->text() + "\n";
        // "Buy 1,200" and "Buy 1,350" both become "Buy ", so they compare as equal.
        std::erase_if(
            words, [](unsigned char letter) { return std::isdigit(letter) || letter == '.' || letter == ','; });
    } else if (const auto* group = dynamic_cast<const Group*>(&object)) {
        for (const DisplayPtr& child : group->children()) words += wordsOf(*child);
    }
    return words;
}

// The row of a list in which it stands, if any.
const DisplayObject* rowAround(const DisplayObject& object) {
    std::vector<const DisplayObject*> way;
    for (const DisplayObject* at = &object; at; at = at->parent()) {
        if (const auto* list = dynamic_cast<const ScrollView*>(at)) {
            // `way` leads from the object up to just below the list, so the entry whose parent is
            // the list's content is the row.
            const auto row = std::ranges::find(way, list->content().get(), &DisplayObject::parent);
            return row == way.end() ? nullptr : *row;
        }
        way.push_back(at);
    }
    return nullptr;
}
}

LastPress::Meaning LastPress::Meaning::of(const DisplayObject& pressed) {
    const DisplayObject* row = rowAround(pressed);
    return {screens().around(pressed), wordsOf(pressed), row ? wordsOf(*row) : ""};
}

bool LastPress::isSecondHalf(const DisplayObject& pressed) const {
    constexpr float samePlace = 40;    // points by which the two halves may lie apart
    const Point now = stage().lastTouch();
    // All four must hold. Pressing the same button twice counts both times, and so does one made
    // anew with the same screen, words and row. 30 across and 30 down is about 42 apart, too far
    // for a second half.
    return timer().uptime() < endedAt + doubleTap && std::hypot(now.x - place.x, now.y - place.y) <= samePlace &&
           last.lock().get() != &pressed && Meaning::of(pressed) != meaning;
}

void LastPress::begin(const DisplayObject& pressed) {
    // The object stays ignored until the next begin, so a tap reported after its touch is refused
    // as well.
    ignored.reset();
    if (isSecondHalf(pressed)) ignored = pressed.weak_from_this();
}

bool LastPress::counts(const DisplayObject& pressed) const { return ignored.lock().get() != &pressed; }

void LastPress::note(const DisplayObject& pressed) {
    last = pressed.weak_from_this();
    meaning = Meaning::of(pressed);
    place = stage().lastTouch();
    endedAt = timer().uptime();
}

TouchListener meant(TouchListener listener) {
    return [listener = std::move(listener)](const TouchEvent& event) {
        LastPress& last = lastPress();
        if (event.phase == TouchEvent::began) last.begin(*event.target);
        if (!last.counts(*event.target)) return true;
        // Noted before the listener runs, since that may change the words or remove the object
        // from its screen.
        if (event.phase == TouchEvent::ended) last.note(*event.target);
        return listener(event);
    };
}

void onMeantTap(DisplayObject& target, std::function<void(const TapEvent&)> tapped) {
    // This listener has nothing to do itself; it is there so that meant calls begin and note for
    // the target.
    target.onTouch(meant([](const TouchEvent&) { return true; }));
    target.onTap([tapped = std::move(tapped)](const TapEvent& tap) {
        if (lastPress().counts(*tap.target)) tapped(tap);
        return true;
    });
}
