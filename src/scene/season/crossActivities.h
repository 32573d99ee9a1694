// The cross-server events as a season lists them: their image, who may enter, and the way in.
#pragma once
#include "modules/expeditions/crossSet/hubEvents.h"

#include <optional>

struct CrossActivityEntry : crossSet::WayIn {
    std::string imgPath;    // a frame of "cross_set3"
    std::int64_t sortId;
};

// None for a type that no season lists.
std::optional<CrossActivityEntry> crossActivityEntry(const Value& activityType);

// Whether the season's second stage of an event has begun. Most events ask for nothing.
bool hasSecondStageBegun(const Value& activityType);
