// Lists made of other lists. `filtered` in value/lists.h chooses by fields, `filter` by a test of one's own.
#pragma once
#include "value/lists.h"

// The first record with this id in the field, whether either is written as a number or as a text.
inline Value findById(const Value& records, Key field, const Value& id) {
    for (const Value& record : records.items())
        if (isSameId(record[field], id)) return record;
    return {};
}

template <class Test> Value filter(const Value& list, Test passes) {
    Value chosen = Value::table();
    for (const Value& item : list.items())
        if (passes(item)) chosen.push(item);
    return chosen;
}

// The items of all lists that a list or a record holds.
inline Value flattened(const Value& lists) {
    Value all = Value::table();
    for (const Value& list : lists.items())
        for (const Value& item : list.items()) all.push(item);
    return all;
}
