/*
 * Shows an alliance building with a level badge and opens its details on a tap. The level picks
 * the config row, and the row picks the picture. An event for this very grid and building rebuilds
 * the whole drawing, so the picture, the badge and the data handed to the view change together.
 * The tap first asks for the building's details and shows the view when the reply comes.
 */
#include "classes/grid/Building.h"

#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/UiCommon.h"

namespace grid {
BuildingState stateOfBuilding(const Value& buildingId) {
    const std::int64_t level = monopolyAllianceMod().getAllianceBuildLvData(buildingId)["BuildingLv"].integer(1);
    return {level, crossMonopoly::getBuildingLvCfg(buildingId, level)};
}

Building::Building(const Cell& ofCell) : cell(ofCell) {
    redraw();
    // The name carries both ids, so grid 7 with building 2 listens for
    // "update_build_grid_decorate_7_2" and other buildings are not redrawn.
    hearWhileShown(*this, "update_build_grid_decorate_" + cell.mapCfgData["GridId"].text() + "_" + cell.kind().text(),
        [this](const Value&) { redraw(); });
}

void Building::redraw() {
    // Everything is rebuilt below, and without this each update would stack another picture and
    // badge on the old ones.
    clear();
    const auto [level, row] = stateOfBuilding(cell.kind());
    const std::string path = cell.pathOf("build_" + cell.kind().text() + "_" + row["Show"].text("1"), "decorate");
    // Made anew with each redraw, so a tap passes on the level that is shown.
    const Value extraParams = {{"address", path}, {"mapCfgData", cell.mapCfgData}, {"buildId", cell.kind()},
        {"buildLv", level}, {"buildName", row["BuildingName"]}, {"buildCfg", row}, {"grid", cell.mapCfgData["GridId"]}};
    addTouchLight(*this, path, [this, extraParams] { openView(extraParams); });
    addLevel(level);
}

void Building::addLevel(std::int64_t level) {
    constexpr float digitSize = 30, badgeHeight = 24;
    const auto badge = add<Group>();
    badge->xScale = cell.xScale;    // mirrored twice, it reads from the left
    badge->setXY(10, 20);
    const auto ground = packImg().create(badge, "cross_monopoly_second", "build_level_bg");
    ground->setSize({48, badgeHeight});
    ground->x = 20;
    const auto label = packImg().create(badge, "minister_mansion", "minister_mansion_lv");
    label->anchorX = 0;
    const auto number = uiCommon().numberUsingPackImage(level, digitSize);
    number->setScale(0.55f);
    number->anchorX = 0;
    // The digits start where the label ends, which needs both to be anchored at their left edge.
    number->x = label->x + label->width();
    badge->insert(number);
    // Only now are label and number in the badge, so the ground can be sized to its full width
    // plus 5.
    ground->setSize({badge->width() + 5, badgeHeight});
}

void Building::openView(const Value& extraParams) {
    // Further taps are ignored while a request is under way, so impatient tapping opens one view.
    if (asking.isOpen()) return;
    monopolyAllianceMod().getBuildDetails(cell.kind(), asking.answer([extraParams](const Value& reply) {
        // The reply is added to the parameters before the view gets them.
        extraParams.set("buildingFlow", reply["BuildingFlow"]);
        crossMonopolyUi().createMonopolyGridView("build_grid", extraParams);
    }));
}
}
