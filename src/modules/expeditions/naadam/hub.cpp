/*
 * Describes the festival to the hub of cross-server events as a set of callbacks, so that its
 * stage, red mark, rank and entrance are read when the hub asks for them. The object is built
 * during static initialization, and the lambdas put off the calls to the modules until later.
 */
#include "configs/CfgManager.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"

namespace {
constexpr int naadamType = 2007;

Value naadamRank() {
    // The rank in the activity record goes first, and the one from the personal rank list is the
    // fallback.
    const Value rank = naadamMod().getCrossNaadamActivity()["PersonRank"];
    return rank ? rank : naadamMod().getPersonRankData()["PersonalRank"];
}

// The stage checks return an empty optional when no stage is current, and value_or(false) turns
// that into "not in progress" and "not in award".
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_NAADAM,
    .activityType = naadamType,
    .glyph = "glyph_horse",
    .scene = NaadamVisitMod::scene,
    .id = [] { return naadamMod().eventId(); },
    .exists = [] { return naadamMod().checkActivityExist().has_value(); },
    .inProgress = [] { return naadamMod().checkActivityInProgress().value_or(false); },
    .inAward = [] { return naadamMod().checkActivityInAward().value_or(false); },
    .isRed = [] { return naadamVisitMod().getMainRedStatus(); },
    .ownRank = naadamRank,
    .way = {.go = [](Callback<> entered, const Value&) { naadamVisitMod().enterMainScene(entered); },
        .limit = [] { return crossSet::hasLevel(crossSet::levelLimit(naadamType)); },
        .tips = [] { Module::toast(cfgManager().contents("NAADAM")["MAIN_SCENE_BTN_TEXT"][6].text()); }}});
}
