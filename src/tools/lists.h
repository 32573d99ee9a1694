// Choosing from lists by a test of one's own; `filtered` in value/lists.h chooses by fields.
#pragma once
#include "value/value.h"

template <class Test> Value filter(const Value& list, Test passes) {
    Value chosen = Value::table();
    for (const Value& item : list.items())
        if (passes(item)) chosen.push(item);
    return chosen;
}
