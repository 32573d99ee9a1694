/*
 * Describes the tower to the hub of cross-server events: its button, type, glyph and scene.
 * Whatever can change, such as id, phase, red dot and rank, is given as a function that asks
 * crossTowerMod() when called, so no state is fixed at start-up.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"

namespace {
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_TOWER,
    .activityType = 2028,
    .glyph = "glyph_tower",
    .scene = "scene.crossTower.crossTowerScene",
    .id = [] { return crossTowerMod().eventId(); },
    .exists = [] { return crossTowerMod().checkTowerExist(); },
    .inProgress = [] { return crossTowerMod().checkTowerInProgress(); },
    .inAward = [] { return crossTowerMod().checkTowerInAward(); },
    .isRed = [] { return crossTowerMod().getTowerRedDotData()["ShowRed"]; },
    .ownRank = [] { return crossTowerMod().getCrossTowerRoleData()["Rank"]; },
    .way = {.go = [](Callback<> entered, const Value&) { crossTowerMod().enterCrossTowerScene(entered); }}});
}
