/*
 * Describes the bottom entrance to the scene of the ministers, with its red dot.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "MINISTER"},
    .glyph = "glyph_minister",
    .order = 5,
    .scene = "scene.minister.ministerScene",
    .redDot = "minister"});
}
