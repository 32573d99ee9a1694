/*
 * Registers the poster and sign-up entrances of the cross-server rankings, which differ only in
 * label, glyph, order and CrossEntrance value. Each passes the same value to isShown, hasRedDot
 * and enter, so what it shows and where it leads rest on one choice.
 */
#include "scene/placeMap/Entrance.h"
#include "scene/activity/cross/crossEntrances.h"

namespace {
const EntranceOf poster({.way = Entrance::event,
    .label = {"ENTRANCES", "CROSS_RANK"},
    .glyph = "glyph_cup",
    .order = 8,
    .open = [] { enter(CrossEntrance::poster); },
    .isShown = [] { return isShown(CrossEntrance::poster); },
    .hasRedDot = [] { return hasRedDot(CrossEntrance::poster); },
    .events = {"cross_rank_data_sync", "__main_dialog_show_effect"}});

const EntranceOf signUp({.way = Entrance::event,
    .label = {"ENTRANCES", "CROSS_SIGN_UP"},
    .glyph = "glyph_court",
    .order = 9,
    .open = [] { enter(CrossEntrance::signUp); },
    .isShown = [] { return isShown(CrossEntrance::signUp); },
    .hasRedDot = [] { return hasRedDot(CrossEntrance::signUp); },
    .events = {"cross_rank_data_sync", "__main_dialog_show_effect"}});
}
