/*
 * Registers the building that leads from the map to the harem scene, with its place, its lock and
 * its red dot.
 */
#include "scene/placeMap/Entrance.h"
#include "classes/mainMap/BuildingTips.h"
#include "enum/SCENE.h"
#include "scene/page/words.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "HAREM"},
    .order = 3,
    .scene = "scene.harem.haremScene",
    .locked = [] { return page::sceneLock(SCENE::HAREM); },
    .redDot = "harem",
    .hasRedDot = [] { return BuildingTips::isOn(BuildingTips::harem); }});
}
