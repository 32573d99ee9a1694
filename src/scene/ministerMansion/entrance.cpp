/*
 * Describes the building that leads to the scene of the mansions.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "MANSIONS"},
    .order = 5,
    .scene = "scene.ministerMansion.ministerMansionScene"});
}
