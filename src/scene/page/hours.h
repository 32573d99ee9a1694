// The countdown of an event that is played in daily hours.
#pragma once
#include "modules/timed/phases.h"
#include "scene/page/Sheet.h"

namespace page {
struct HoursWords {
    std::string opensIn = {}, closesIn = {};    // in place of the common ones
};
// Until the play opens, closes for the night, or ends. Once it will not open again there is none before the awards, whose
// end comes last.
void showHours(Sheet& sheet, const PlayTimes& times, const HoursWords& words = {});

// What a purchase asks first if it brings items of an event whose play is over, as only some of them, such as its coins,
// can still be used. Else empty.
std::string askIfLate(const PlayTimes& times, const Value& awards);
}
