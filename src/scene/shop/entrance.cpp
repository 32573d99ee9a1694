/*
 * Registers the shop's entrance at the bottom, leading to its scene.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "SHOP"},
    .glyph = "glyph_shop",
    .order = 1,
    .scene = "scene.shop.shopScene"});
}
