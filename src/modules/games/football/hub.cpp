/*
 * Describes the football event to the hub of expeditions in one static record: its button, scene,
 * state, rank and way in. The functions ask `footballMod()` whenever they are run, so the answers
 * follow the event's current state.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/games/football/FootballMod.h"

namespace {
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_SOCCER,
    .activityType = 2005,
    .glyph = "glyph_ball",
    .scene = FootballMod::scene,
    .id = [] { return footballMod().eventId(); },
    .exists = [] { return footballMod().checkSoccerActivityExist(); },
    .inProgress = [] { return footballMod().checkActivityInProgress(); },
    .inAward = [] { return footballMod().checkActivityInAward(); },
    .isRed = [] { return footballMod().getSoccerBtnRedPointStatus(); },
    .ownRank = [] { return footballMod().getCrossSoccerActivity()["Rank"]; },
    .way = {.go = [](Callback<> entered, const Value&) { footballMod().goToMainScene(entered); }}});
}
