#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using academy::text;

namespace {
Cell ministerCell(const Value& id) {
    return {.icon = Icon::minister(id),
        .label = ministerName(id),
        .note = common("LEVEL", {{"{num}", ministerMod().getMinisterInfo(id)["Lv"]}}),
        .tap = [id] { open(academy::ministerPage(id)); },
        .hasDot = academy::hasNews(id)};
}

void showRoster(Sheet& sheet) {
    sheet.status(words("ENTRANCES", "MINISTER"), amount(ministerMod().getRoster().size()));
    sheet.status(text("TOTAL_FIGHT_POWER"), amount(ministerMod().getMinisterTotalFightPower()));
    sheet.cells(ministerMod().getAllMinistersId(), ministerCell);
    academy::showNewcomers(sheet);
    sheet.button({.label = academy::equipText("TITLE"),
        .run = [] { sceneManager().goTo("scene.minister.ministerScene"); },
        .style = Action::plain});
}

Page academyPage(const Value& params) {
    if (const Value id = params["selectMinisterId"]; ministerMod().getMinisterInfo(id))
        return academy::ministerPage(id);
    return {.title = words("ENTRANCES", "ACADEMY"),
        .tabs = {{.label = words("ENTRANCES", "MINISTER"), .show = showRoster},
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
