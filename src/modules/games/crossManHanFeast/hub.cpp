/*
 * Describes the feast to the hub by functions that ask the module anew on each call, so the entry
 * holds no copy of the state. The way in checks the level limit, has a tip for it, and loads the
 * main data before the scene.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"

namespace {
constexpr const char* scene = "scene.manHanFeast.crossManHanFeastMainScene";

// The scene is entered from the answer to the data request, not next to it.
void enterFeast(Callback<> entered, const Value&) {
    crossManHanFeastMod().getMainSceneData([arrive = crossSet::toScene(scene, entered)](const Value&) { arrive(); });
}

// Everything before `awards` counts as in progress, so this depends on the order of the
// `buttonStage` values.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_MANHAN,
    .activityType = 2014,
    .glyph = "glyph_bowl",
    .scene = scene,
    .id = [] { return crossManHanFeastMod().eventId(); },
    .exists = [] { return crossManHanFeastMod().checkActivityExist(); },
    .inProgress = [] { return crossManHanFeastMod().getCrossManHanBtnStage().stage < buttonStage::awards; },
    .inAward = [] { return crossManHanFeastMod().getCrossManHanBtnStage().stage == buttonStage::awards; },
    .isRed = [] { return crossManHanFeastMod().getCrossSetRedStatus(); },
    .ownRank = [] { return crossManHanFeastMod().getManHanFeastRoleDate()["AllRank"]; },
    .way = {.go = enterFeast,
        .limit = [] { return crossSet::hasLevel(crossManHanFeastMod().getLvLimitStatus()); },
        .tips = [] { crossSet::tellLevel("MAN_HAN_FEAST", crossManHanFeastMod().getLvLimitStatus()); }}});
}
