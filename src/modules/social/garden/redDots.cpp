/*
 * Lights the garden's red dot while the activity runs and a consort can still be sent, or whenever
 * a contest's award is waiting for the player.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/social/garden/GardenMod.h"

namespace {
bool hasWork() {
    return (gardenMod().checkAcitvityOpen() && gardenMod().checkHaveNotDispatchConcubine()) ||
           gardenMod().checkCanGetFightAward();
}

bool saysWork(const Value& reply) { return bool(reply["ImperialGardenRedDot"]); }

const RedDots dots{
    {"garden_award_dispatch", {.actionListener = hasWork, .syncListener = saysWork}},
    {"garden_achieve_award", {.listener = [] { return false; }}},    // its awards are shown on their own
};
}
