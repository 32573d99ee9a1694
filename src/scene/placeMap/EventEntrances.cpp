#include "scene/placeMap/EventEntrances.h"

void EventEntrances::init() {
    login = {};
    const Listener* listeners[]{&onActivities, &onActivityNews, &onRankings, &onGifts};
    for (std::size_t i = 0; i < std::size(events); i++) hear(events[i], *listeners[i]);
}

// A sync tells the flag alone, a screen the record it is part of.
bool EventEntrances::flagOf(const Value& told, int place) {
    return bool(told["ShowActivity"] ? told["ShowActivity"][place] : told);
}
