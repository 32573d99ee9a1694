// The calendar in which date-time texts are read.
#pragma once
#include "value/value.h"

struct DateTool {
    static int getDayByYear(int year);    // how many days it has
    static int getDayByYearMonth(int year, int month);
    static int getDayOfWeek(int year, int month, int day);    // 1 Monday to 7 Sunday

    // Seconds from a moment (a date-time text or server seconds; without one, now) to the end of its span.
    enum class Span { day, week, month, year };
    static std::int64_t getLastTimeBySec(Span span, const Value& moment = {});
};
