// A time of day as players read it, "20:00", taken from a date-time text or from "20:00:00".
#pragma once
#include "value/value.h"

inline std::string clockTime(const Value& moment) {
    const std::string text = moment.text();
    const std::size_t begin = text.find(' ') + 1;    // 0 if there is no date before it
    return text.substr(begin, text.find(':', text.find(':', begin) + 1) - begin);
}

inline std::string clockTimes(const Value& opening, const Value& closing) {
    return clockTime(opening) + "-" + clockTime(closing);
}
