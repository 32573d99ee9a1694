/*
 * Puts the settings scene among the corner entrances, with its label and glyph.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::corner,
    .label = {"ENTRANCES", "SET"},
    .glyph = "glyph_settings",
    .order = 1,
    .scene = "scene.set.setScene"});
}
