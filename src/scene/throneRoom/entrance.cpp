/*
 * Adds the throne room to the building entrances, with a red dot while BuildingTips has its tip
 * on.
 */
#include "scene/placeMap/Entrance.h"
#include "classes/mainMap/BuildingTips.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "THRONE_ROOM"},
    .order = 1,
    .scene = "scene.throneRoom.throneRoomScene",
    .hasRedDot = [] { return BuildingTips::isOn(BuildingTips::throneRoom); }});
}
