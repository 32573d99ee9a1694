// What several screens of the boss activity write alike.
#pragma once
#include "value/value.h"

struct Edition;

namespace reusable {
// The places in the texts OTHER_TXT.
enum class HubText {
    eventOver = 6,
    opensIn,
    isOpen,
    closedForToday,
    time,    // stands before the hours in the hub, and before the dates among the rules;
    open,    // this one the other way round, so both have to fit either
    possibleAwards
};
std::string hubText(HubText text);

std::string themeName(const Edition& edition);
std::string periodText(const Edition& edition);    // from the first day to the last
std::string hoursText(const Edition& edition);     // "10:00:00-22:00:00"

// A field of the server's, in the player's language if it comes in that.
std::string translated(const Value& record, const std::string& field);
}
