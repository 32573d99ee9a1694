// An event waits for nobody: what the player does moves its own clock on, so that he sees its battle, its result and its
// prizes in one sitting.
#pragma once
#include "value/value.h"

class Court;

namespace practiceClock {
// What is still to come in this record of an event comes so much sooner; nothing passes by but what it is about. The
// last of its times, the end of the awards, stays as far from the end of the event as it was.
void moveOn(const Value& event, std::int64_t seconds);
void pass(const Value& event, const Value& hours);    // the same, as data tell it
// The same for what the player does in an event with this end. Its last five minutes run by themselves, so that he can use up
// what he has. Tells whether anything has moved.
bool passFor(const Value& event, const Value& end, std::int64_t hours);
constexpr std::int64_t lastMinutes = 300;    // in seconds
// It moves on until this one comes in so many seconds.
void begin(const Value& event, Key moment, std::int64_t seconds = 60);
void tellAtOnce(const Court& court);    // the pages count down to times that have just changed
}
