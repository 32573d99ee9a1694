/*
 * Makes one button for each event entrance at the start, and on any event they name shows those
 * that are on, without gaps between them. The rows refer to the caller's entrances and do not copy
 * them, so these must outlive the view.
 */
#include "scene/placeMap/EventButtons.h"

#include "configs/CfgManager.h"
#include "runtime/Switches.h"

#include <set>

namespace {
constexpr int inColumn = 3;
constexpr float fromEdge = 60, columnWidth = 112, firstY = 140, lineHeight = 108;

// Number 4 is the second in column 1, so it stands 60 from the left edge, at 140 + 108 = 248.
Point placeOf(int number) {
    const int column = number / inColumn;
    const float inwards = fromEdge + columnWidth * float(column / 2);
    return {column % 2 == 0 ? SCREEN_W - inwards : inwards, firstY + lineHeight * float(number % inColumn)};
}
}

EventButtons::EventButtons(Group& scene, const std::vector<EventEntrance>& entrances) : View(scene.add<Group>()) {
    const Value labels = cfgManager().contents("MIAN_SCENCE")["ENTRANCES"];
    // A set, as an event that several entrances name needs only one listener.
    std::set<std::string> events;
    for (const EventEntrance& entrance : entrances) {
        const ButtonLook look{.label = {.text = labels[entrance.label].text(), .width = columnWidth - 4},
            .glyph = entrance.glyph,
            .onRelease = entrance.open};
        rows.push_back({entrance, group()->add<Button>(look)});
        events.insert(entrance.events.begin(), entrance.events.end());
    }
    show();
    for (const std::string& event : events) hear(event, [this](Value) { show(); });
}

void EventButtons::show() {
    // Counts the visible ones alone: when one goes, those after it move up.
    int shown = 0;
    for (const auto& [entrance, button] : rows) {
        button->isVisible = entrance.isShown();
        if (!button->isVisible) continue;
        const Point at = placeOf(shown++);
        button->setXY(at.x, at.y);
        button->setBadge(entrance.hasRedDot && entrance.hasRedDot() ? -1 : 0);
    }
}
