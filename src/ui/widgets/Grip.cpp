#include "ui/widgets/Grip.h"

#include "engine/display/Stage.h"
#include "ui/widgets/ScrollView.h"

#include <cmath>

namespace {
constexpr Point nowhere{-1000, -1000};    // where a touch drops things that the system took away

struct Hold {
    Grip grip;
    bool isLifted = false;

    bool touch(const TouchEvent& event) {
        if (event.phase == TouchEvent::began) {
            isLifted = false;
            stage().setFocus(event.target);
            return true;
        }
        if (!stage().hasFocus(*event.target)) return true;
        if (event.phase == TouchEvent::moved) return move(event), true;
        stage().setFocus(nullptr);
        if (std::exchange(isLifted, false))
            grip.drop(event.phase == TouchEvent::ended ? Point{event.x, event.y} : nowhere);
        return true;
    }

    void move(const TouchEvent& event) {
        constexpr float reach = 12;
        const float across = event.x - event.xStart, down = event.y - event.yStart;
        if (!isLifted) {
            if (!grip.lift || std::hypot(across, down) < reach) return;
            if (grip.list && std::abs(down) > std::abs(across)) return grip.list->takeFocus(event);
            isLifted = true;
            grip.lift({event.xStart, event.yStart});
        }
        grip.drag({event.x, event.y});
    }
};
}

void offerGrip(DisplayObject& target, Grip grip) {
    target.onTap([tap = grip.tap](const TapEvent&) {
        tap();
        return true;
    });
    target.onTouch(
        [hold = std::make_shared<Hold>(Hold{std::move(grip)})](const TouchEvent& event) { return hold->touch(event); });
}
