#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "THRONE_ROOM"},
    .order = 1,
    .scene = "scene.throneRoom.throneRoomScene"});
}
