// An event waits for nobody: what the player does moves its own clock on, so that he sees its battle, its result and its
// prizes in one sitting.
#pragma once
#include "value/value.h"

namespace practiceClock {
// What is still to come in this record of an event comes so much sooner; nothing passes by but what it is about. The
// last of its times, the end of the awards, stays as far from the end of the event as it was.
void moveOn(const Value& event, std::int64_t seconds);
void pass(const Value& event, const Value& hours);    // the same, as data tell it
// The same for whoever is not to be cut off: as long as something is left to be done, the last five minutes before this end
// run by themselves. Tells whether they have just begun.
bool passFor(const Value& event, const Value& end, std::int64_t hours, bool isAnythingLeft);
void begin(const Value& event, Key moment);    // it moves on until this one comes in a minute
}
