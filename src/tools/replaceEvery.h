#pragma once
#include "value/lists.h"

// Puts a record in the place of every one that has the same id in this field, or at the end.
inline void replaceEvery(const Value& records, Key field, const Value& record) {
    bool isPut = false;
    for (const auto& [position, old] : records.fields()) {
        if (!isSameId(old[field], record[field])) continue;
        records.set(position, record);
        isPut = true;
    }
    if (!isPut) records.push(record);
}
