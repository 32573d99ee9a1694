/*
 * Puts the campaign among the entrances at the bottom; its red dot also heeds news of side roads.
 */
#include "scene/placeMap/Entrance.h"
#include "scene/dungeon/campaignPages.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "DUNGEON"},
    .glyph = "glyph_campaign",
    .order = 4,
    .scene = "scene.dungeon.dungeonScene",
    .redDot = "emperorRoad",
    .hasRedDot = dungeon::hasNewsOfCheckpoints});
}
