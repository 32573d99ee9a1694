/*
 * Holds the registered events, sorted by their place in the hub, and finds them by activity type.
 * A type that no event has registered is passed on to crossRanking.
 */
#include "modules/expeditions/crossSet/hubEvents.h"

#include "scene/page/news.h"

#include <algorithm>

namespace crossSet {
namespace {
// Filled before `main` begins, and not changed any more.
std::vector<HubEvent>& registeredEvents() {
    // Created on first use, so it is ready for a registration from any file, whichever is
    // initialised first.
    static std::vector<HubEvent> all;
    return all;
}

const HubEvent* findEvent(const Value& activityType) {
    const auto found = std::ranges::find(registeredEvents(), activityType.integer(), &HubEvent::activityType);
    return found == registeredEvents().end() ? nullptr : &*found;
}
}

HubEventOf::HubEventOf(HubEvent event) {
    // Keeps the list sorted whatever the order of registration: member 3 goes between 1 and 4.
    // Equal members stay in the order they came.
    const auto place = std::ranges::upper_bound(registeredEvents(), event.member, {}, &HubEvent::member);
    registeredEvents().insert(place, std::move(event));
}

const std::vector<HubEvent>& hubEvents() { return registeredEvents(); }

HubEvent hubEventOfType(const Value& activityType) {
    const HubEvent* event = findEvent(activityType);
    return event ? *event : crossRanking(activityType);
}

Value runningEvent(const Value& activityType) {
    const HubEvent* event = findEvent(activityType);
    return event ? event->id() : crossRanking(activityType).id();
}

// The event's own answer comes first, and its page is looked at only if that is no.
bool HubEvent::hasNews() const { return isRed() || (scene && page::hasNewsAt(scene)); }
}
