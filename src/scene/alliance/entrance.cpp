/*
 * Places the alliance's entrance at the bottom, third in order, and locks it by the ALLIANCE scene
 * lock.
 */
#include "scene/placeMap/Entrance.h"
#include "enum/SCENE.h"
#include "scene/page/words.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "ALLIANCE"},
    .glyph = "glyph_alliance",
    .order = 3,
    .scene = "scene.alliance.allianceMapScene",
    .locked = [] { return page::sceneLock(SCENE::ALLIANCE); },
    .redDot = "alliance"});
}
