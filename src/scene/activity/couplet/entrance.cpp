/*
 * Lists the couplet activity among the event entrances, shown only while the festival is switched
 * on and its coupletActivity is open, and entered through enterCoupletActivity.
 */
#include "scene/placeMap/Entrance.h"
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"
#include "scene/activity/couplet/CoupletActivityOverlay.h"

namespace {
bool isFestivalOn() {
    const SpringFestivalActivityPosterMod& festival = springFestivalActivityPosterMod();
    return festival.isSwitchedOn() && festival.ifActivityOpen("coupletActivity", true);
}

const EntranceOf entrance({.way = Entrance::event,
    .label = {"ENTRANCES", "COUPLET"},
    .glyph = "glyph_brush",
    .order = 4,
    .open = enterCoupletActivity,
    .isShown = isFestivalOn,
    .events = {"ui_update_twisted_egg_btn_visible"}});
}
