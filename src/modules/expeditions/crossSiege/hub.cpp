/*
 * Enters the siege in the hub of cross-server events by building one static descriptor. The hub
 * gets functions instead of values, so each answer about the siege's state is asked of
 * crossSiegeMod at the moment it is needed.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"

namespace {
void enterSiege(Callback<> entered, const Value&) { crossSiegeEntryMod().enterCrossSiegeScene(false, {}, entered); }

// Built during static initialisation; the lambdas put off reaching for the modules until the hub
// calls them.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_SIEGE,
    .activityType = 2001,
    .glyph = "glyph_wall",
    .scene = CrossSiegeEntryMod::mainScene,
    .id = [] { return crossSiegeMod().eventId(); },
    .exists = [] { return crossSiegeMod().checkActivityOpen(); },
    .inProgress = [] { return crossSiegeMod().checkActivityInProgress(); },
    .inSignUp = [] { return crossSiegeMod().checkActivityInApply(); },
    .inAward = [] { return crossSiegeMod().checkActivityInAward(); },
    .isRed = [] { return crossSiegeMod().checkShowActivityRedDot(); },
    .ownRank = [] { return crossSiegeMod().getSelfDamageRank(); },
    .way = {.go = enterSiege},
    .secondStage = [] { return crossSiegeMod().getCrossSiegeStatus().integer() >= 4; }});
}
