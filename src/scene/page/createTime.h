// When something on record happened.
#pragma once
#include "tools/time.h"

namespace page {
inline std::string createTimeOf(const Value& record) {    // empty if the record does not tell
    const Value time = record["CreateTime"];
    return time ? dateToString2(time, DateForm::dateAndTime) : "";
}
}
