/*
 * Makes the event known to the hub through one static object, which holds its fixed data and the
 * ways to ask for its state.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"

namespace {
// The state is given as functions, so the module is asked when the hub wants an answer and not
// while static objects are being built.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_CELADON,
    .activityType = 2024,
    .glyph = "glyph_vase",
    .scene = "scene.crossCeladon.crossCeladonScene",
    .id = [] { return crossCeladonMod().eventId(); },
    .exists = [] { return crossCeladonMod().checkCeladonExist(); },
    .inProgress = [] { return crossCeladonMod().checkCeladonInProgress(); },
    .inAward = [] { return crossCeladonMod().checkCeladonInAward(); },
    .isRed = [] { return crossCeladonMod().getCeladonRedDotData()["ShowRed"]; },
    .ownRank = [] { return crossCeladonMod().getCrossCeladonRoleDate()["Rank"]; },
    .way = {.go = [](Callback<> entered, const Value&) { crossCeladonMod().enterCrossCeladonScene(entered); }}});
}
