/*
 * Puts the climb on the hub: its stage, red dot, rank and way in, all answered by crossChessMod
 * and chessEntryMod.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"

namespace {
void enterClimb(Callback<> entered, const Value&) {
    chessEntryMod().enterCrossChessScene(crossSet::tracked("DIAMOND_CUT_DIAMOND", 3, entered));
}

// This object is built during static initialisation, so the lambdas put off reaching the module
// until the hub asks. The answers then follow the current records, and the rank is that of the
// last sync.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_CHESS,
    .activityType = 2004,
    .glyph = "glyph_chess",
    .scene = ChessEntryMod::scene,
    .id = [] { return crossChessMod().eventId(); },
    .exists = [] { return crossChessMod().checkChessActivityExist(); },
    .inProgress = [] { return crossChessMod().checkActivityInProgress(); },
    .inAward = [] { return crossChessMod().checkActivityInAward(); },
    .isRed = [] { return crossChessMod().getEntranceRedStatus(); },
    .ownRank = [] { return crossChessMod().getTbCrossChessActivity()["Rank"]; },
    .way = {.go = enterClimb,
        .limit = [] { return crossChessMod().getCrossChessLimit(); },
        .tips = [] { Module::toast("CROSS_CHESS", "LACK_OF_MINISTER_TIP"); }}});
}
