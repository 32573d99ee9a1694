/*
 * Declares an entrance at the bottom that opens the leaderboard scene.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "LEADERBOARD"},
    .glyph = "glyph_crown",
    .order = 8,
    .scene = "scene.leaderBoard.leaderBoardScene"});
}
