/*
 * Adds the entrance to the task scene at the bottom.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "TASK"},
    .glyph = "glyph_task",
    .order = 6,
    .scene = "scene.task.taskScene"});
}
