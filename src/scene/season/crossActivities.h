// The cross-server events as a season lists them: their image, who may enter, and the way in.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <optional>

struct CrossActivityEntry {
    std::string imgPath;    // a frame of "cross_set3"
    std::int64_t sortId;
    bool (*limit)();    // whether the player may enter; null if everyone may
    void (*tips)();     // tells the others why not
    // `entered` runs once the event let the player in. Ranked events ask which activity is meant.
    void (*go)(Callback<> entered, const Value& activityId);
};

// None for a type that no season lists.
std::optional<CrossActivityEntry> crossActivityEntry(const Value& activityType);

// Whether the season's second stage of an event has begun. Most events ask for nothing.
bool hasSecondStageBegun(const Value& activityType);
