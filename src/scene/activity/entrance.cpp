/*
 * Describes the two entrances that lead to the time-limited activities and to the rankings, as
 * constants whose lambdas put off reading eventEntrances() until visibility or red dot is asked
 * for, so nothing is read from it while the constants themselves are being built.
 */
#include "scene/placeMap/Entrance.h"
#include "scene/activity/activityEntrances.h"
#include "scene/placeMap/EventEntrances.h"

namespace {
const EntranceOf activities({.way = Entrance::event,
    .label = {"ENTRANCES", "ACTIVITY"},
    .glyph = "glyph_activity",
    .order = 1,
    .open = enterTimeLimitActivities,
    .isShown = [] { return eventEntrances().activities().isShown; },
    .hasRedDot = [] { return eventEntrances().activities().hasNews; },
    .events = {"ui_update_timelimit_btn_visible", "ui_update_timelimit_btn_point"}});

const EntranceOf rankings({.way = Entrance::event,
    .label = {"ENTRANCES", "RANK"},
    .glyph = "glyph_rank",
    .order = 2,
    .open = enterRankActivities,
    .isShown = [] { return eventEntrances().rankings().isShown; },
    .hasRedDot = [] { return eventEntrances().rankings().hasNews; },
    .events = {"ui_update_rank_btn"}});
}
