#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf huntShopEntrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "HUNT_SHOP"},
    .glyph = "glyph_coin",
    .order = 7,
    .scene = "scene.shop.huntShopScene"});
}
