#pragma once
#include "value/value.h"

// What stands in this field of the records that have it.
inline Value column(const Value& records, Key field) {
    const Value found = Value::table();
    for (const Value& record : records.items())
        if (const Value held = record[field]) found.push(held);
    return found;
}
