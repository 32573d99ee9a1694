/*
 * Puts the academy among the buildings, with the red dot `school`.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "ACADEMY"},
    .order = 2,
    .scene = "scene.imperialAcademy.academyScene",
    .redDot = "school"});
}
