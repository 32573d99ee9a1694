// Buttons that cost items, each written {type, id, count}.
#pragma once
#include "scene/page/Page.h"

namespace page {
std::string lackOf(const Value& costs);    // names the first of which the player has too few; empty if there is none

// It shows the first of the costs, and is grey while one is lacking. A `refusal` that it has already goes first.
Action priced(Action action, const Value& costs);
inline Action priced(Action action, const Value& type, const Value& id, const Value& count) {
    return priced(std::move(action), Value::list({Value::list({type, id, count})}));
}
}
