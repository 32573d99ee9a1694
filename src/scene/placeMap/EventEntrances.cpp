/*
 * Remembers for the main scene what events and replies have told since the login: whether
 * activities and rankings are on, what each entrance's events brought last, and which blocks have
 * something waiting. The login's data sets the first state, and later replies go through the same
 * readBlocks().
 */
#include "scene/placeMap/EventEntrances.h"

#include "modules/session/data/DataMod.h"
#include "scene/placeMap/Entrance.h"

void EventEntrances::init() {
    // The listeners of the login before go with its state, and so do not pile up.
    login = {};
    hear("ui_update_timelimit_btn_visible", onActivities);
    hear("ui_update_timelimit_btn_point", onActivityNews);
    hear("ui_update_rank_btn", onRankings);
    hear("http", onReply);
    hear("page_shows_nothing_marked", onNothingMarked);
    readBlocks(dataMod().getTbData()["RoleData"]);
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

void EventEntrances::readBlocks(const Value& blocks) {
    for (const ::Entrance& entrance : allEntrances()) {
        // A reply without the block says nothing about it, so the flag stays as it was.
        if (!entrance.block || !blocks[entrance.block]) continue;
        if (blocks[entrance.block]["ShowRed"]) login.announced.insert(entrance.block);
        else login.announced.erase(entrance.block);
    }
}

void EventEntrances::putOut(const std::string& scene) {
    for (const ::Entrance& entrance : allEntrances())
        if (entrance.block && entrance.scene && entrance.scene == scene) login.announced.erase(entrance.block);
}

// A sync tells the flag alone, a screen the record it is part of.
bool EventEntrances::flagOf(const Value& told, int place) {
    return bool(told["ShowActivity"] ? told["ShowActivity"][place] : told);
}
