/*
 * Makes the contest known to the hub of cross events through one static object. Its entries are
 * functions, so the contest's modules are asked when the hub calls and not while static objects
 * are being built. Stage, red mark and rank come from those modules, and entering leads to the
 * map's main scene.
 */
#include "configs/CfgManager.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"

namespace {
// Has to equal CrossContendMod::activityType.
constexpr int contestType = 2008;

Value contestRank() {
    const Value rank = crossContendMod().getCrossContendActivity()["PersonRank"];
    // forgetEvent() removes PersonRank from the activity; without it the personal ranking, number
    // 1, answers.
    return rank ? rank : crossContendMod().getCrossContendRankListRankData(1)["PersonalRank"];
}

bool mayCompete() {
    // Ten listed ministers are needed as well as the level.
    const bool hasMinisters = contendMinisterMod().getCrossContendRankMeetMinisterList().size() >= 10;
    return hasMinisters && crossSet::hasLevel(crossSet::levelLimit(contestType));
}

const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_CONTEND,
    .activityType = contestType,
    .glyph = "glyph_book",
    .scene = ContendMapMod::scene,
    .id = [] { return crossContendMod().eventId(); },
    .exists = [] { return crossContendMod().checkActivityExist(); },
    .inProgress = [] { return crossContendMod().checkActivityInProgress(); },
    .inSignUp = [] { return crossContendMod().checkActivityInApply(); },
    .inAward = [] { return crossContendMod().checkActivityInAward(); },
    .isRed = [] { return contendRedMod().getSetDialogRedStatus(); },
    .ownRank = contestRank,
    .way = {.go = [](Callback<> entered, const Value&) { contendMapMod().enterMainScene(entered); },
        .limit = mayCompete,
        .tips = [] { Module::toast(cfgManager().contents("CROSS_CONTEND")["MAIN_SCENE_BTN_TEXT"][6].text()); }}});
}
