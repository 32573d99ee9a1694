/*
 * Enters the match-three event into the hub of cross-server activities: how its stage, red dot and
 * rank are asked for, and how a player gets in. The stages come from the event module's activity
 * status.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"

namespace {
constexpr const char* scene = "scene.crossMatchThree.crossMatchThreeScene";

// The main dialog is requested first and the scene opens from its reply, so `entered` is handed on
// through `arrive` and not called here.
void enterMatchThree(Callback<> entered, const Value&) {
    crossSet::track("ENTER_MATCH_THREE", 3);
    crossMatchThreeMod().requestMainDialog([arrive = crossSet::toScene(scene, entered)](const Value&) { arrive(); });
}

// This object is built at program start. The states are lambdas so that they are read when the hub
// asks, not at that moment.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_MATCH_THREE,
    .activityType = 2016,
    .glyph = "glyph_tiles",
    .scene = scene,
    .id = [] { return crossMatchThreeMod().eventId(); },
    .exists = [] { return !crossMatchThreeMod().getActivityStatus("NoIsExist"); },
    .inProgress = [] { return crossMatchThreeMod().getActivityStatus("Apply"); },
    .inSignUp = [] { return crossMatchThreeMod().getActivityStatus("List"); },
    .inAward = [] { return crossMatchThreeMod().getActivityStatus("Award"); },
    .isRed = [] { return crossMatchThreeMod().getRedPointStatus("Cross_set"); },
    .ownRank = [] { return crossMatchThreeMod().getRoleData()["PersonRank"]; },
    .way = {.go = enterMatchThree},
    .theme = [] { return crossMatchThreeMod().getActivityData("ActivityThemeId").text("1"); }});
}
