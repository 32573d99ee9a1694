/*
 * Draws the tree of groups with the raised text fields above it, and sends touches to the focused
 * object or, without one, to the fields first and then the tree. A touch has to start with began,
 * which sets the start and the flags that later phases read; without it they are dropped. A touch
 * that ended without slipping is offered again as a tap, and the focus has no say in that.
 */
#include "engine/display/Stage.h"

#include "engine/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float tapReach = 10;    // points that a finger may slip
}

// The group of all, and the text fields above it.
class Stage::Top : public Group {
public:
    std::vector<std::weak_ptr<TextField*>> fields;

    void draw(Painter& painter, const Transform& toPixels, float shownAlpha) const override {
        Group::draw(painter, toPixels, shownAlpha);
        for (const TextField* field : seenFields()) field->drawAbove(painter, seenAlpha(*field));
    }

    bool touchAt(Point content, const Offer& offer, bool& isHit) override {
        const auto seen = seenFields();
        // Searched from the end, as the field raised last is drawn last and lies on top.
        const auto touched = std::find_if(seen.rbegin(), seen.rend(),
            [=](const TextField* field) { return field->localBounds().contains(field->contentToLocal(content)); });
        // A field under the finger is the only one asked: even if it declines, the groups below
        // get no offer.
        return touched == seen.rend() ? Group::touchAt(content, offer, isHit) : offer(**touched);
    }

private:
    std::vector<TextField*> seenFields() const {
        std::vector<TextField*> seen;
        for (const auto& known : fields)
            if (const auto field = known.lock(); field && seenAlpha(**field) > 0) seen.push_back(*field);
        return seen;
    }

    // 0 for what is hidden, or in no group of the stage.
    float seenAlpha(const DisplayObject& object) const {
        if (!object.isVisible) return 0;
        if (&object == this) return alpha;
        // Fields are drawn apart from their groups, so the alphas of all parents are multiplied
        // here: 0.5 in a group of 0.5 gives 0.25 if the top has 1.
        return object.parent() ? object.alpha * seenAlpha(*object.parent()) : 0;
    }
};

Stage::Stage() : top(std::make_shared<Top>()), back(top->add<Group>()), front(top->add<RootGroup>()) {}

Stage::~Stage() { top->removeSelf(); }

GroupPtr Stage::whole() const { return top; }

std::shared_ptr<void> Stage::raise(TextField& field) {
    std::erase_if(top->fields, [](const auto& known) { return known.expired(); });
    // The list holds this pointer weakly, so the field leaves the stage when it drops its copy.
    auto raised = std::make_shared<TextField*>(&field);
    top->fields.push_back(raised);
    return raised;
}

void Stage::setFocus(DisplayObject* object) {
    focus.reset();
    if (object) focus = object->weak_from_this();
}

void Stage::touch(TouchEvent::Phase phase, float x, float y) {
    if (phase == TouchEvent::began) {
        start = {x, y};
        isDown = true;
        hasMoved = false;
    }
    if (!isDown) return;
    lastTouched = timer().uptime();
    // Once slipped, a touch stays so, even if the finger returns. 6 across and 8 down make exactly
    // 10, which is still a tap.
    hasMoved = hasMoved || std::hypot(x - start.x, y - start.y) > tapReach;
    const TouchEvent event{
        .phase = phase, .x = x, .y = y, .xStart = start.x, .yStart = start.y, .time = timer().uptime()};
    // Held until the end of the call, so that the object outlives its own listener.
    const DisplayPtr focused = focus.lock();
    bool isHit = false;
    if (focused && !focused->isRemoved()) focused->dispatch(event);
    else
        top->touchAt(
            {x, y}, [&](DisplayObject& object) { return object.dispatch(event); }, isHit);
    if (phase == TouchEvent::began || phase == TouchEvent::moved) return;
    isDown = false;
    if (phase == TouchEvent::ended && !hasMoved) offerTap({x, y});
}

double Stage::touchedAt() const { return isDown ? timer().uptime() : lastTouched; }

void Stage::offerTap(Point at) {
    bool isHit = false;
    top->touchAt(
        at,
        [&](DisplayObject& object) {
            return object.dispatch(TapEvent{at.x, at.y});
        },
        isHit);
}
