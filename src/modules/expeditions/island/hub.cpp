/*
 * Registers the island as an entry of the shared event hub. The entry keeps no state: its
 * questions go to the island module when they are asked, so the answers follow the current stage
 * and role data.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/expeditions/island/IslandMod.h"

namespace {
constexpr const char* scene = "scene.island.islandScene";

const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_ISLAND,
    .activityType = 2013,
    .glyph = "glyph_island",
    .scene = scene,
    .id = [] { return islandMod().eventId(); },
    .exists = [] { return islandMod().checkActivityExist(); },
    .inProgress = [] { return islandMod().checkActivityInProgress(); },
    .inSignUp = [] { return islandMod().checkActivityInApply(); },
    .inAward = [] { return islandMod().checkActivityInAward(); },
    .isRed = [] { return islandMod().getRedPointStatus("main_red"); },
    .ownRank = [] { return islandMod().getIslandRoleData()["Rank"]; },
    .way = {.go = [](Callback<> entered, const Value&) {
        // The scene change is handed to the data request as its callback, with `entered` inside
        // it, instead of being run here directly.
        islandMod().getIslandMainData(crossSet::toScene(scene, entered));
    }}});
}
