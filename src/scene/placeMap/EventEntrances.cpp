#include "scene/placeMap/EventEntrances.h"

#include "scene/placeMap/Entrance.h"

void EventEntrances::init() {
    login = {};
    hear("ui_update_timelimit_btn_visible", onActivities);
    hear("ui_update_timelimit_btn_point", onActivityNews);
    hear("ui_update_rank_btn", onRankings);
    for (const ::Entrance& entrance : allEntrances())
        for (const std::string event : entrance.events)
            if (login.told.emplace(event, Value()).second)
                hear(event, login.listeners.emplace_back([this, event](const Value& told) {
                    login.told[event] = told.isNone() ? Value(true) : told;
                }));
}

Value EventEntrances::lastTold(const char* event) const {
    const auto found = login.told.find(event);
    return found == login.told.end() ? Value() : found->second;
}

// A sync tells the flag alone, a screen the record it is part of.
bool EventEntrances::flagOf(const Value& told, int place) {
    return bool(told["ShowActivity"] ? told["ShowActivity"][place] : told);
}
