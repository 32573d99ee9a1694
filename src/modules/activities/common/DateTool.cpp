/*
 * Counts days and weekdays with the chrono calendar, cutting days straight from the seconds
 * without shifting for a time zone.
 */
#include "modules/activities/common/DateTool.h"

#include "modules/session/data/DataMod.h"
#include "tools/time.h"

#include <chrono>

using namespace std::chrono;

int DateTool::getDayByYear(int ofYear) { return ofYear <= 0 ? 0 : year(ofYear).is_leap() ? 366 : 365; }

int DateTool::getDayByYearMonth(int ofYear, int ofMonth) {
    if (ofYear <= 0 || ofMonth <= 0) return 0;
    // Months past 12 run on into later years: month 14 of 2023 is February 2024, with 29 days.
    const year_month date = year(ofYear) / January + months(ofMonth - 1);
    return int(unsigned((date / last).day()));
}

int DateTool::getDayOfWeek(int ofYear, int ofMonth, int ofDay) {
    return int(weekday(year(ofYear) / ofMonth / ofDay).iso_encoding());
}

std::int64_t DateTool::getLastTimeBySec(Span span, const Value& moment) {
    const seconds time(moment ? momentOf(moment) : dataMod().getNowTime());
    const sys_days today(floor<days>(time));
    const year_month_day date = today;
    sys_days lastDay = today;
    if (span == Span::week) lastDay += days(7 - weekday(today).iso_encoding());
    if (span == Span::month) lastDay = date.year() / date.month() / last;
    if (span == Span::year) lastDay = date.year() / December / last;
    // The end is the next midnight, so a moment at midnight has a full day left. On a Wednesday at
    // 10:00 the week has 396000 seconds left.
    return ((lastDay + days(1)).time_since_epoch() - time) / seconds(1);
}
