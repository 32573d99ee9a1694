/*
 * Joins the local date and the five-minute slot, rounded up: 10:01 to 10:05 all give 121.
 */
#include "tools/timeSlot.h"

#include "engine/DeviceClock.h"

std::string timeSlot() {
    const std::time_t now = deviceSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    char day[16];
    std::strftime(day, sizeof day, "%Y%m%d", &local);
    return day + std::to_string((local.tm_hour * 60 + local.tm_min + 4) / 5);
}
