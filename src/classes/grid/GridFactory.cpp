/*
 * Turns the theme's position tables and the map's rows into cells, and passes each through one
 * placing step that puts its ground and decorations into two stacks of layers. The constructor
 * does all the work, first the layers and then the cells. The cells themselves are temporary: what
 * stays is the display objects and the two lists of points.
 */
#include "classes/grid/GridFactory.h"

#include "classes/grid/Cell.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "tools/firstOf.h"

namespace grid {
namespace {
constexpr int layerCount = 50;

Point pointOf(const Value& entry) { return {float(entry["x"].number()), float(entry["y"].number())}; }
}

GridFactory::GridFactory(const BoardParams& params) {
    y = -groundLift;
    // The order of these groups is the drawing order: grounds, then effects, then decorations. The
    // effect group is lowered by as much as the board is raised, which cancels the lift for it.
    cellLayers = addLayers();
    effectGroup = add<Group>();
    effectGroup->y = groundLift;
    decorationLayers = addLayers();

    const Value theme = firstOf({params.themeId, 1});
    const auto cellAt = [&](const Value& position, const Value& decoration) {
        return Cell{.themeId = theme,
            .ground = pointOf(position),
            .offset = pointOf(decoration),
            .xScale = float(decoration["xScale"].number(1)),
            .scrollview = params.scrollview,
            .viewGroup = params.viewGroup};
    };
    const Value rows = crossMonopoly::getTcCrossMonopolySceneMap(params.mapId);
    const Value positions = ofTheme("GRID_POS_CFG", theme), offsets = ofTheme("DECORATE_POS_CFG", theme);
    // The shorter table ends the loop: 40 positions with 36 rows give 36 cells. Both are counted
    // from 1.
    for (int number = 1; number <= std::min(positions.size(), rows.size()); number++) {
        Cell cell = cellAt(positions[number], offsets[number]);
        cell.mapCfgData = rows[number];
        cell.type = rows[number]["AffairClass"].integer();
        loop.push_back(place(cell, positions[number]["sortId"]));
    }
    for (const auto& [secretId, stages] : ofTheme("SECRET_GRID_POS_CFG", theme).fields()) {
        secretPaths.emplace_back();
        for (const auto& [stageId, position] : stages.fields()) {
            // Cells on secret paths share a single decoration offset, while those of the loop have
            // one each.
            Cell cell = cellAt(position, ofTheme("SECRET_DECORATE_POS_CFG", theme));
            cell.awardInfo = crossMonopoly::getSecretAwardCfg(secretId, stageId);
            cell.type = CROSS_MONOPOLY_ACTIVITY::GRID_TYPE::SECRET;
            secretPaths.back().push_back(place(cell, position["sortId"]));
        }
    }
}

std::vector<GroupPtr> GridFactory::addLayers() {
    std::vector<GroupPtr> layers;
    for (int layer = 0; layer < layerCount; layer++) layers.push_back(add<Group>());
    return layers;
}

Point GridFactory::place(const Cell& cell, const Value& sortId) {
    // A sort id of 1 is index 0 and one of 50 is index 49. Higher layers are drawn later, and so
    // in front.
    const auto layer = std::size_t(sortId.within(1, layerCount) - 1);
    const auto [groundX, groundY] = cell.ground;
    const GroupPtr ground = cell.init();
    ground->setXY(groundX, groundY);
    cellLayers[layer]->insert(ground);

    const auto stand = [&](const GroupPtr& decoration, Point at) {
        if (!decoration) return;
        decoration->xScale = cell.xScale;
        decoration->setXY(at.x, at.y);
        decorationLayers[layer]->insert(decoration);
    };
    stand(cell.showDecorate(), cell.decorationPoint());
    // The extra decoration stands twice as far out, and higher by the lift. With the ground at
    // (100, 200) and an offset of (10, -30), the first goes to (110, 170) and this one to (120,
    // 126).
    stand(cell.showExtraDecorate(), {groundX + 2 * cell.offset.x, groundY - groundLift + 2 * cell.offset.y});
    return {groundX, groundY - groundLift};
}
}
