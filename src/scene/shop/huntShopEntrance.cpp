/*
 * Registers the bottom entrance to the hunt's shop, which shows only while there is a current hunt
 * type and names the event that concerns it.
 */
#include "modules/court/hunt/HuntMod.h"
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf huntShopEntrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "HUNT_SHOP"},
    .glyph = "glyph_coin",
    .order = 7,
    .scene = "scene.shop.huntShopScene",
    .isShown = [] { return bool(huntMod().getCurHuntType()); },    // without a hunt nobody earns its points
    .events = {"ui_update_hunt_btn_visible"}});
}
