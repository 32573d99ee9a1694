// The fishing trip of the practice account. The player is on one trip at a time.
#pragma once
#include "practice/Court.h"

namespace practiceFishing {
inline Value own(const Court& court) { return court.block("CrossFishRole"); }
inline Value trip(const Court& court) { return court.block("CrossFishTrip"); }
inline Value standing(const Court& court) { return {{"FishRole", own(court)}, {"FishMapRole", trip(court)}}; }
}
