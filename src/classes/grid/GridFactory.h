// Builds the board of the board event: a loop of cells and the secret paths beside it, as the theme places them.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

#include <vector>

namespace grid {
struct Cell;

struct BoardParams {
    Value themeId = {}, mapId = {};    // none: theme 1, and the event's map
    Group& scrollview;                 // what is scrolled with the board. Cells put there what flies over it,
    Group& viewGroup;                  // and here what must stay on the screen. Both outlast the board
};

// Every ground lies under the effects, and these under every decoration. Removing it takes away all that its cells made.
class GridFactory : public Group {
public:
    explicit GridFactory(const BoardParams& params);

    GroupPtr effectGroup;    // for the caller; its points are those of the board's parent

    // In those points, too.
    std::vector<Point> loop;    // cell 1 first
    std::vector<std::vector<Point>> secretPaths;

private:
    std::vector<GroupPtr> addLayers();
    Point place(const Cell& cell, const Value& sortId);

    std::vector<GroupPtr> cellLayers, decorationLayers;
};
}
