/*
 * Enters the fishing event in the hub of cross-server events, with its scene, stages, red dot,
 * rank and way in. The answers are functions, so each question reads the current state of
 * fishGamesMod.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/games/fishGames/FishGamesMod.h"

namespace {
constexpr int fishingAward = 3;    // the stages of the day come before it

// Stages below 3 count as in progress and 3 as award time; a later stage is neither.
const crossSet::HubEventOf inHub({.member = CROSS_ACTIVITY_BTN::CROSS_FISH_GAME,
    .activityType = 2031,
    .glyph = "glyph_hook",
    .scene = FishGamesMod::scene,
    .id = [] { return fishGamesMod().eventId(); },
    .exists = [] { return fishGamesMod().checkActivityExist(); },
    .inProgress = [] { return fishGamesMod().getCrossFishGamesStage().stage < fishingAward; },
    .inAward = [] { return fishGamesMod().getCrossFishGamesStage().stage == fishingAward; },
    .isRed = [] { return fishGamesMod().getFishRedPointStatus("Cross_set"); },
    .ownRank = [] { return fishGamesMod().getRoleData()["ActiveRank"]; },
    .way = {.go = [](Callback<> entered, const Value&) {
        fishGamesMod().enterCrossFishGamesScene(crossSet::tracked("FISH_GAMES_ENTER_SCENE", 3, entered));
    }}});
}
