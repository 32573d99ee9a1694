// The fishing trip of the practice account. The player is on one trip at a time.
// Sources: fishCasts.cpp
#pragma once
#include "practice/Court.h"
#include "value/lists.h"

namespace practiceFishing {
inline Value own(const Court& court) { return court.block("CrossFishRole"); }
inline Value trip(const Court& court) { return court.block("CrossFishTrip"); }
inline Value elementRow(const Court& court, const Value& elementId) {
    return findRecord(court.tables()["TcCrossFishElement"], {{"ElementId", elementId}});
}

// What the player has caught: its points are counted, and the rest goes into these lists.
struct Catch {
    Value coins = Value::table(), carried = Value::table();

    void land(const Court& court, const std::string& uuid);
    Value given(const Court& court, const Value& activityId) const;    // as a reply tells it
};

inline Value standing(const Court& court) { return {{"FishRole", own(court)}, {"FishMapRole", trip(court)}}; }
}
