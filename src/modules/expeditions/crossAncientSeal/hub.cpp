/*
 * Enters the ruins in the hub of cross-server events, as a set of callbacks that ask the module
 * anew at each call.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "scene/crossAncientSeal/CrossAncientSealUi.h"

namespace {
// Sign-up is checkActivityInApply() and not checkSign(), which still holds in the first second of
// play; the hub would then see sign-up and play at once.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_ANCIENT,
    .activityType = 2002,
    .glyph = "glyph_key",
    .scene = "scene.crossAncientSeal.crossAncientSealScene",
    .id = [] { return crossAncientSealMod().eventId(); },
    .exists = [] { return crossAncientSealMod().checkActivityOpen(); },
    .inProgress = [] { return crossAncientSealMod().checkActivityInProgress(); },
    .inSignUp = [] { return crossAncientSealMod().checkActivityInApply(); },
    .inAward = [] { return crossAncientSealMod().checkActivityInAward(); },
    .isRed = [] { return crossAncientSealMod().getEntranceRedStatus(); },
    .ownRank = [] { return crossAncientSealMod().getCrossRuinsData()["Rank"]; },
    .way = {.go = [](Callback<> entered, const Value&) { crossAncientSealUi().enterCrossRuins(entered); }}});
}
