// The state of one subject of an event: `KeptForEvent<Shop> shop{*this};`. It is empty once another event has begun,
// and for another player. What a login of the same player resets, the subject's `init` empties with `clear()`.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

template <class State> class KeptForEvent {
public:
    // The event's id must not come out of this very state.
    explicit KeptForEvent(const EventModule& ofEvent) : event(ofEvent) {}

    State* operator->() { return &own(); }
    const State* operator->() const { return &own(); }
    State& operator*() { return own(); }
    const State& operator*() const { return own(); }
    void clear() { kept.clear(); }

private:
    State& own() const {
        const Value id = event.eventId();    // none while a sync has brought no event: the last one may come back
        if (id && !isSameId(id, kept->owner)) *kept = {id, {}};
        return kept->state;
    }

    struct Owned {
        Value owner;
        State state;
    };
    const EventModule& event;
    mutable KeptForRole<Owned> kept;
};
