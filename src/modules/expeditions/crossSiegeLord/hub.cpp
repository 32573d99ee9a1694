/*
 * Enters the conquest in the hub of cross events, with its state, red point, rank and way in. The
 * hub gets functions instead of values, so the answers are those of the moment when it asks.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"

namespace {
// The hub's callback is wrapped by tracked() before the entry module receives it.
void enterConquest(Callback<> entered, const Value&) {
    siegeLordEntryMod().enterCrossSiegeLordScene(crossSet::tracked("ENTER_SIEGE_LORD_SCENE", 4, entered));
}

// This object is constructed at start-up, so nothing may be read from the module here. The lambdas
// put that off until they are called.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_SIEGE_LORD,
    .activityType = 2022,
    .glyph = "glyph_helmet",
    .scene = SiegeLordEntryMod::scene,
    .id = [] { return crossSiegeLordMod().eventId(); },
    .exists = [] { return crossSiegeLordMod().checkActivityExist(); },
    .inProgress = [] { return crossSiegeLordMod().checkActivityInProgress(); },
    .inSignUp = [] { return crossSiegeLordMod().checkActivityInApply(); },
    .inAward = [] { return crossSiegeLordMod().checkActivityInAward(); },
    .isRed = [] { return crossSiegeLordMod().getSiegeRedPointStatus("Cross_set"); },
    .ownRank = [] { return crossSiegeLordMod().getRoleData()["PersonRank"]; },
    .way = {.go = enterConquest},
    .secondStage = [] { return crossSiegeLordMod().getActivityData()["IsOnRoster"] == 1; }});
}
