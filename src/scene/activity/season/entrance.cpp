/*
 * Registers the season's entrance through an object built at program start. Visibility and the red
 * dot are functions, so the modules are asked when needed and not during start-up.
 */
#include "scene/placeMap/Entrance.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "scene/activity/season/SeasonContinuousReward.h"

namespace {
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ENTRANCES", "SEASON"},
    .glyph = "glyph_medal",
    .order = 7,
    .open = enterSeasonRewards,
    .isShown = [] { return seasonMod().mayEnter(); },
    .hasRedDot = [] { return seasonConstantMod().getConstantAwardStat(); },
    .events = {"ui_update_season_btn", "update_season_constant_red"}});
}
