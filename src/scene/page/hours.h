// The countdown of an event that is played in daily hours.
#pragma once
#include "modules/timed/phases.h"
#include "scene/page/Sheet.h"

namespace page {
struct HoursWords {
    std::string opensIn = {}, closesIn = {};    // in place of the common ones
};
struct Countdown {
    std::string label;
    Value end;    // a date-time text or seconds
};
// To when the play opens, closes for the night or ends. After its last hours there is no countdown until the awards are
// given; then it counts to their end.
std::optional<Countdown> countdownOf(const PlayTimes& times, const HoursWords& words = {});
void showHours(Sheet& sheet, const PlayTimes& times, const HoursWords& words = {});

// Why nothing is done or bought any more that only serves the play; empty until that is over, also at night.
std::string whyTooLate(const PlayTimes& times);

// What a purchase asks first if it brings items of an event whose play is over, as only some of them, such as its coins,
// can still be used. Else empty.
std::string askIfLate(const PlayTimes& times, const Value& awards);
}
