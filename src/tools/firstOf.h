#pragma once
#include "value/value.h"

// The first that is on: `firstOf({fields["Lv"], row["StartLv"], 1})`.
inline Value firstOf(std::initializer_list<Value> choices) {
    for (const Value& choice : choices)
        if (choice) return choice;
    return {};
}
