/*
 * Registers the jewellery game with the cross-server hub as one constant record of callbacks. Its
 * state is asked of crossQueenJewelryMod at every call, so nothing is kept here that could go
 * stale. The way in tests the level with limit, tells it with tips and opens the map with go.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"

namespace {
constexpr const char* scene = "scene.queenJewelry.crossQueenJewelryMap";

// 15 is the fallback for a setting that holds no number.
Value jewelleryLevel() { return dataMod().getEnvCfg("CrossQueenLvLimit").integer(15); }

// The overlay waits for the answer to play.enter, and entered is called after it.
void enterJewellery(Callback<> entered, const Value&) {
    crossQueenJewelryMod().play.enter([entered](const Value&) {
        sceneManager().showOverlay(scene);
        entered();
    });
}

// A stage beyond buttonStage::awards counts neither as in progress nor as in award.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_QUEENJEWELRY,
    .activityType = 2012,
    .glyph = "glyph_necklace",
    .scene = scene,
    .id = [] { return crossQueenJewelryMod().eventId(); },
    .exists = [] { return crossQueenJewelryMod().checkActivityExist(); },
    .inProgress = [] { return crossQueenJewelryMod().getCrossQueenJewlryBtnStage().stage < buttonStage::awards; },
    .inAward = [] { return crossQueenJewelryMod().getCrossQueenJewlryBtnStage().stage == buttonStage::awards; },
    .isRed = [] { return crossQueenJewelryMod().getCrossSetRedStatus(); },
    .ownRank = [] { return Value(crossQueenJewelryMod().ranks.getAllRank()); },
    .way = {.go = enterJewellery,
        .limit = [] { return crossSet::hasLevel(jewelleryLevel()); },
        .tips = [] { crossSet::tellLevel("QUEENJEWLRY", jewelleryLevel()); }}});
}
