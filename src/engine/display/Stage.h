// What stands on the screen, and where touches go.
#pragma once
#include "engine/display/RootGroup.h"
#include "engine/registry.h"

class TextField;

class Stage {
public:
    Stage();
    ~Stage();

    // From the back: the scene; above every scene the root group with boxes, toasts and effects, which a logout empties;
    // and what the start put above both for good.
    const GroupPtr& scenes() const { return back; }
    const std::shared_ptr<RootGroup>& root() const { return front; }
    GroupPtr whole() const;

    // One object may take all touches until it lets go, or is removed.
    void setFocus(DisplayObject* object);
    bool hasFocus(const DisplayObject& object) const { return focus.lock().get() == &object; }

    // A finger, from the window or from a test. A touch that ended near where it began is a tap as well.
    void touch(TouchEvent::Phase phase, float x, float y);
    Point lastTouch() const { return start; }    // where it began
    double touchedAt() const;                    // the uptime at which a finger last touched: now, while one does

    // Text fields stand above everything else, as long as they keep what this gives.
    [[nodiscard]] std::shared_ptr<void> raise(TextField& field);

private:
    class Top;
    void offerTap(Point at);

    std::shared_ptr<Top> top;
    GroupPtr back;
    std::shared_ptr<RootGroup> front;
    std::weak_ptr<DisplayObject> focus;
    Point start;
    bool isDown = false, hasMoved = false;
    double lastTouched = 0;
};

inline Stage& stage() { return process<Stage>(); }
