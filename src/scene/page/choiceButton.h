// A button that tells what is chosen, and asks for another choice.
#pragma once
#include "scene/page/pickers.h"
#include "value/lists.h"

namespace page {
struct Choosing {
    std::string label;    // with "{name}" for what is chosen
    Value choices, chosen;
    std::function<std::string(const Value& choice)> nameOf;
};

inline Action choiceButton(const Choosing& choosing, const std::function<void(const Value& choice, Done)>& take) {
    const auto ask = [=](const Done& done) {
        const auto cellOf = [=](const Value& choice) {
            return Cell{.label = choosing.nameOf(choice), .isMarked = isSameId(choice, choosing.chosen)};
        };
        pickOne({.among = choosing.choices}, cellOf, [=](const Value& choice) { take(choice, done); });
    };
    return {filled(choosing.label, {{"{name}", choosing.nameOf(choosing.chosen)}}), ask, Action::plain};
}
}
