/*
 * Declares a building as the entrance to the pavilion scene; its lock is looked up when asked for.
 */
#include "scene/placeMap/Entrance.h"
#include "enum/SCENE.h"
#include "scene/page/words.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "PAVILION"},
    .order = 6,
    .scene = "scene.lingSmokePavilion.lingSmokePavilionScene",
    .locked = [] { return page::sceneLock(SCENE::LING_SMOKE_PAVILLION); }});
}
