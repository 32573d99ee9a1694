// A tutorial's script is a record of configurations by guide id: {step: [...], goTo: {overlay}}. Each step names what it
// shows and what ends it. Unless an element's layer says otherwise, an absent field keeps what earlier steps have shown.
#pragma once
#include "engine/display/geometry.h"
#include "engine/display/touch.h"
#include "value/value.h"

#include <functional>

class Guide;

// Functions stand in a script as handles: `Value::handle(GuidePlace([] { return 300.f; }))`.
using GuidePlace = std::function<float()>;          // a hole's or a finger's x or y
using GuideAction = std::function<void(Guide&)>;    // `exeListener`, `tapCrossListener`, a scene's `global`
using GuideDrag = std::function<void(const TouchEvent&, bool outOfRange, Guide&)>;    // `hollowListener`

namespace script {
inline constexpr float unseen = 0.01f;    // an alpha that still takes touches

float number(const Value& field, float otherwise = 0);        // also of a `GuidePlace`
Point placeOf(const Value& element, Point otherwise = {});    // its x and y
Bounds areaOf(const Value& area);                             // [x, y, width, height], around its middle
inline bool isOff(const Value& field) { return field == Value(false); }

// A name, or a list of {name, params, delay}.
void dispatchEvent(const Value& events);
void nextStep();
void relayTap(Point at, const Value& targetId);    // to the button under the tutorial
}
