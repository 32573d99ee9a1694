/*
 * Enters the rehearsal into the hub. The entry holds callbacks, not values, so id, stage, red dot
 * and rank are asked of MinisterRehearseMod at each call.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"

namespace {
constexpr const char* scene = "scene.ministerRehearse.ministerRehearseMainScene";

// The scene is handed over as the callback of the request, so the role record is up to date by
// then.
void enterRehearsal(Callback<> entered, const Value&) {
    ministerRehearseMod().getMinisterRehearseSceneData(crossSet::toScene(scene, entered));
}

void tellQualification() { Module::toast("MINISTER_REHEARSE", "UN_LOCK_TIPS"); }

// `inProgress` relies on the order of the stages: whatever is declared before `awards` counts.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_REHEARSE,
    .activityType = 2006,
    .glyph = "glyph_steps",
    .scene = scene,
    .id = [] { return ministerRehearseMod().eventId(); },
    .exists = [] { return ministerRehearseMod().checkMinisterRehearseExist(); },
    .inProgress =
        [] { return ministerRehearseMod().getMinisterRehearseBtnStage().stage < MinisterRehearseMod::awards; },
    .inAward = [] { return ministerRehearseMod().checkMinisterRehearseInAward(); },
    .isRed = [] { return ministerRehearseMod().updateMinisterRehearseRedStatus(); },
    .ownRank = [] { return ministerRehearseMod().getAllRank(); },
    .way = {.go = enterRehearsal,
        .limit = MinisterRehearseMod::getMinisterRehearseQualifications,
        .tips = tellQualification}});
}
