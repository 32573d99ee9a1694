/*
 * Describes the two buttons that lead to the boss activity, one for each edition. They are objects
 * at namespace scope, built at static initialisation; their lambdas fetch the module when called
 * and not before.
 */
#include "scene/placeMap/Entrance.h"
#include "scene/activity/reusable/BossEntrance.h"

namespace {
const EntranceOf festival({.way = Entrance::event,
    .label = {"ENTRANCES", "BOSS"},
    .glyph = "glyph_lantern",
    .order = 5,
    .open = [] { bossEntrance().open(); },
    .isShown = [] { return bossEntrance().isShown(); },
    .hasRedDot = [] { return bossEntrance().hasNews(); },
    .events = {"ui_update_punish_corrupt_btn_visible", "ui_update_punish_corrupt_btn_point"}});

// The event names are written out here with their prefix, while BossEntrance builds its own
// through Edition::event(). Both have to name the same events for the button to follow the state.
const EntranceOf raid({.way = Entrance::event,
    .label = {"ENTRANCES", "CROSS_BOSS"},
    .glyph = "glyph_beast",
    .order = 6,
    .open = [] { crossBossEntrance().open(); },
    .isShown = [] { return crossBossEntrance().isShown(); },
    .hasRedDot = [] { return crossBossEntrance().hasNews(); },
    .events = {"cross_ui_update_punish_corrupt_btn_visible", "cross_ui_update_punish_corrupt_btn_point"}});
}
