// Lists of which the player reads a part at a time.
#pragma once
#include "value/value.h"

namespace practiceRecords {
// So many records from this position on.
inline Value part(const Value& records, int first, int count) {
    const Value told = Value::table();
    for (int at = first; at < first + count && at <= records.length(); at++) told.push(records[at]);
    return told;
}

// Page 1 is the first.
inline Value page(const Value& records, const Value& number, const Value& size) {
    constexpr int most = 1000;
    const int count = size.within(1, most);
    return part(records, (number.within(1, most) - 1) * count + 1, count);
}

// Puts the newest first, and forgets what is older than the last so many.
inline void note(const Value& records, const Value& newest, int kept) {
    records.insert(1, newest);
    if (records.length() > kept) records.remove(records.length());
}
}
