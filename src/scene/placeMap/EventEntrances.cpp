#include "scene/placeMap/EventEntrances.h"

void EventEntrances::init() {
    login = {};
    hear("ui_update_timelimit_btn_visible", onActivities);
    hear("ui_update_timelimit_btn_point", onActivityNews);
    hear("ui_update_rank_btn", onRankings);
    hear("ui_update_cash_gift_btn_visible", onGifts);
}

// A sync tells the flag alone, a screen the record it is part of.
bool EventEntrances::flagOf(const Value& told, int place) {
    return bool(told["ShowActivity"] ? told["ShowActivity"][place] : told);
}
