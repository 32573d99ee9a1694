// What the hub knows of a cross-server event. Each registers itself in the file hub.cpp beside its module:
//     const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_TEA,
//         .activityType = 2040,
//         .glyph = "glyph_tea",
//         .scene = "scene.tea.teaScene",
//         .id = [] { return teaMod().eventId(); },
//         ...
//         .way = {.go = [](Callback<> entered, const Value&) { teaMod().enterTeaScene(entered); }}});
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <functional>
#include <string>
#include <vector>

namespace crossSet {
struct WayIn {
    // `entered` runs once the event let the player in. Ranked events ask which activity is meant.
    void (*go)(Callback<> entered, const Value& activityId) = nullptr;
    bool (*limit)() = nullptr;    // whether the player may enter; null if everyone may
    void (*tips)() = nullptr;     // tells the others why not

    bool isOpen() const { return !limit || limit(); }
};

struct HubEvent {
    using Question = std::function<Value()>;    // only none and false mean no: 0 is a yes

    int member;    // a CROSS_ACTIVITY_BTN: its place in the hub
    std::int64_t activityType;
    const char* glyph;
    const char* scene = nullptr;    // its page; a ranking has none
    Question id;                    // of the event that runs, or ran last
    Question exists;                // the others are asked only of an event that exists
    Question inProgress;
    Question inSignUp = [] { return false; };
    Question inAward;
    Question isRed;      // what the syncs and its module say
    Question ownRank;    // a number or its text; 0 or none for a player without a rank
    WayIn way;

    // For the season, which most events leave as it is:
    Question secondStage = [] { return true; };    // whether that has begun
    Question theme = [] { return Value(); };       // the end of its image's name

    bool hasNews() const;    // that, or a tab of its page is marked: no mark inside is without one outside
};

struct HubEventOf {
    explicit HubEventOf(HubEvent event);
};

const std::vector<HubEvent>& hubEvents();              // in the hub's order
HubEvent crossRanking(const Value& activityType);      // without a type: all cross-server rankings as one
HubEvent hubEventOfType(const Value& activityType);    // any other type is a ranking's
Value runningEvent(const Value& activityType);         // its id
}
