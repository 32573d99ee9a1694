/*
 * Tells apart, within one stream of touch events, a drag of the thing and a scroll of the list it
 * lies in; taps go their own way. offerGrip gives each target a Hold, which lives in its touch
 * listener and keeps the state. A touch begins as touched, and enough movement makes it scrolling
 * or lifted; scrolling turns into lifted when the finger leaves the list sideways.
 */
#include "ui/widgets/Grip.h"

#include "engine/display/Stage.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/ScrollView.h"

#include <cmath>

namespace {
constexpr Point nowhere{-1000, -1000};    // where a touch drops things that the system took away

class Hold {
public:
    explicit Hold(Grip offered) : grip(std::move(offered)) {}

    bool touch(const TouchEvent& event) {
        if (event.phase == TouchEvent::began) {
            state = touched;
            stage().setFocus(event.target);
            return true;
        }
        if (!stage().hasFocus(*event.target)) return true;
        // leavesList is true only for a move, so that same event goes on to move() and lifts the
        // thing at once.
        if (state == scrolling && !leavesList(event)) return scroll(event), true;
        if (event.phase == TouchEvent::moved) return move(event), true;
        stage().setFocus(nullptr);
        // Only a lifted thing is dropped; a touch that never moved far enough, or has no `lift`,
        // ends here without a call.
        if (std::exchange(state, touched) == lifted)
            grip.drop(event.phase == TouchEvent::ended ? Point{event.x, event.y} : nowhere);
        return true;
    }

private:
    void move(const TouchEvent& event) {
        constexpr float reach = 12;
        const float across = event.x - event.xStart, down = event.y - event.yStart;
        if (state == touched) {
            if (!grip.lift || std::hypot(across, down) < reach) return;
            // 5 across and 11 down is a way of about 12.1 and steep, so the list scrolls; 11
            // across and 5 down lifts the thing. Without a list every direction lifts.
            if (grip.list && std::abs(down) > std::abs(across)) return beginScrolling(event);
        }
        // `lift` runs once, with the starting point, before the first `drag`.
        if (std::exchange(state, lifted) != lifted) grip.lift({event.xStart, event.yStart});
        grip.drag({event.x, event.y});
    }

    void beginScrolling(const TouchEvent& event) {
        state = scrolling;
        grip.list->takeFocus(event);
        // Takes the focus back, so that the next events still come to this Hold, which passes them
        // on.
        stage().setFocus(event.target);
    }

    // The list only follows a finger that is its own.
    void scroll(const TouchEvent& event) const {
        stage().setFocus(grip.list);
        grip.list->dispatch(event);
        // Not after the last event, or the target would keep the focus with no finger down.
        if (event.phase == TouchEvent::moved) stage().setFocus(event.target);
    }

    // At its side: the thing goes along, and the list comes to rest.
    bool leavesList(TouchEvent event) const {
        const Bounds list = grip.list->contentBounds();
        if (event.phase != TouchEvent::moved || (event.x >= list.xMin && event.x <= list.xMax)) return false;
        // Changes only the copy: the list sees its touch cancelled, while touch() goes on with the
        // move.
        event.phase = TouchEvent::cancelled;
        scroll(event);
        stage().setFocus(event.target);
        return true;
    }

    const Grip grip;
    enum { touched, scrolling, lifted } state = touched;
};
}

void offerGrip(DisplayObject& target, Grip grip) {
    target.onTap([tap = grip.tap](const TapEvent& event) {
        if (lastPress().counts(*event.target)) tap();
        return true;
    });
    target.onTouch(meant(
        [hold = std::make_shared<Hold>(std::move(grip))](const TouchEvent& event) { return hold->touch(event); }));
}
