// As `askQuietly` of quietRequest.h, for an event: its id goes with the request, and an answer that comes after the next
// event has begun counts as lost.
#pragma once
#include "modules/quietRequest.h"
#include "modules/timed/lateReplies.h"

inline void askQuietly(
    const EventModule& event, const Life& owner, int action, const Value& fields, const Reply& ended) {
    fields.set("ActivityId", event.eventId());
    askQuietly(owner, action, fields, answersOfSameEvent(event, ended, [ended] { ended({}); }));
}
