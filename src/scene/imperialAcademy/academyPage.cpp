/*
 * Registers the academy's page under one scene name, with its music and two entrances, a building
 * and a button at the bottom, which share the red dot `minister`. The page holds the roster, the
 * spare equipment and the handbook.
 */
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/SceneMusic.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using academy::text;

namespace {
Page academyPage(const Value& params) {
    // An id for which the player has a minister leads straight to that minister's page; otherwise
    // the tabs below are built.
    if (const Value id = params["selectMinisterId"]; ministerMod().getMinisterInfo(id))
        return academy::ministerPage(id);
    return {.title = words("ENTRANCES", "ACADEMY"),
        .tabs = {academy::roster(),
            {.label = academy::equipText("SPARE"),
                .show = academy::showArmory,
                .isShown = [] { return equipMod().checkEquipSystemWork(); }},
            academy::handbook()}};
}

constexpr const char* scene = "scene.imperialAcademy.academyOverlay";
const PageName name(scene, academyPage);
const SceneMusic music(scene, 9);

const EntranceOf building(
    {.way = Entrance::building, .label = {"ENTRANCES", "ACADEMY"}, .order = 2, .scene = scene, .redDot = "minister"});
const EntranceOf button({.way = Entrance::bottom,
    .label = {"ENTRANCES", "MINISTER"},
    .glyph = "glyph_minister",
    .order = 5,
    .scene = scene,
    .redDot = "minister"});
}
