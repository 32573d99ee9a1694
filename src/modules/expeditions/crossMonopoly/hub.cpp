/*
 * Enters the board event in the hub of cross-server events, with its way in and the questions the
 * hub may ask about it.
 */
#include "configs/CfgManager.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"

namespace {
// Existence is asked again on entering, since the event may have ended while the hub was open; the
// player then gets a toast instead of the scene.
void enterMonopoly(Callback<> entered, const Value&) {
    if (crossMonopolyMod().checkMonopolyExist())
        crossMonopolyMod().enterCrossMonopolyScene(crossSet::tracked("CROSS_MONOPOLY_ENTER", 1, entered));
    else Module::toast(cfgManager().contents("CROSS_MONOPOLY")["MAIN_UI_BTN_TIME_TYPE"][7].text());
}

// The answers are functions, so they follow the module's present state. Stages below `awards`
// count as in progress.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_MONOPOLY,
    .activityType = 2018,
    .glyph = "glyph_dice",
    .scene = "scene.crossMonopoly.crossMonopolyScene",
    .id = [] { return crossMonopolyMod().eventId(); },
    .exists = [] { return crossMonopolyMod().checkMonopolyExist(); },
    .inProgress = [] { return crossMonopolyMod().getCrossMonopolyBtnStage().stage < CrossMonopolyMod::awards; },
    .inAward = [] { return crossMonopolyMod().checkMonopolyInAward(); },
    .isRed = [] { return crossMonopolyMod().getCrossMonopolyRedPoint(); },
    .ownRank = [] { return crossMonopolyMod().getCrossMonopolyRoleDate()["Rank"]; },
    .way = {.go = enterMonopoly}});
}
