/*
 * Registers the patrol with the hub of cross events, giving it the event's state, red point, rank
 * and way in. The hub asks through functions, so each answer reflects the records at the time of
 * asking and no module is needed when this object is constructed.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"

namespace {
// The caller's callback is wrapped for tracking before it is passed on to the scene's entry.
void enterPatrol(Callback<> entered, const Value&) {
    crossPatrolEntryMod().enterCrossPatrolScene(crossSet::tracked("CROSS_PATROL_ENTER_ACTIVITY", 3, entered));
}

// The way in has its own condition and message: `limit` asks the join flag, and `tips` shows the
// entry module's text as a toast.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_PATROL,
    .activityType = 2037,
    .glyph = "glyph_mountain",
    .scene = CrossPatrolEntryMod::scene,
    .id = [] { return crossPatrolMod().eventId(); },
    .exists = [] { return crossPatrolMod().checkActivityExist(); },
    .inProgress = [] { return crossPatrolMod().checkActivityInProgress(); },
    .inAward = [] { return crossPatrolMod().checkActivityInAward(); },
    .isRed = [] { return crossPatrolMod().getCrossPatrolRedPointStatus("Cross_set"); },
    .ownRank = [] { return crossPatrolMod().getActivityData()["PersonRank"]; },
    .way = {.go = enterPatrol,
        .limit = [] { return crossPatrolEntryMod().getCrossPatrolJoinFlag(); },
        .tips = [] { Module::toast(crossPatrolEntryMod().getCrossPatrolActivityTips()); }}});
}
