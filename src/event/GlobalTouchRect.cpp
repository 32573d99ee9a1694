/*
 * Lays a nearly transparent rectangle over the whole stage, stores the position of each touch
 * event it gets, and announces the start of a touch to the other modules.
 */
#include "event/GlobalTouchRect.h"

#include "config/Switches.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "event/EventManager.h"

GlobalTouchRect::GlobalTouchRect() {
    auto catcher = stage().whole()->add<Rect>(SCREEN_W, SCREEN_H);
    catcher->setXY(HALF_W, HALF_H);
    catcher->alpha = 0.01f;
    catcher->onTouch([this](const TouchEvent& event) {
        touchX = event.x;
        touchY = event.y;
        if (event.phase == TouchEvent::began)
            eventManager().dispatchEvent("__tap_screen", {{"touchX", touchX}, {"touchY", touchY}});
        return false;
    });
}
