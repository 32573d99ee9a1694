// A finger on the board of the page that is open. Each touch waits for its replies.
#pragma once
#include "engine/Loop.h"
#include "engine/display/Stage.h"
#include "scene/page/view/PlayGridView.h"
#include "ui/Finger.h"

#include <gtest/gtest.h>

namespace gridTouches {
inline const page::PlayGridView* gridIn(const Group& group) {
    if (const auto* grid = dynamic_cast<const page::PlayGridView*>(&group)) return grid;
    for (const DisplayPtr& child : group.children())
        if (const auto* inner = dynamic_cast<const Group*>(child.get()))
            if (const auto* grid = gridIn(*inner)) return grid;
    return nullptr;
}

inline void swipe(int row, int column, int down, int right) {
    const auto* grid = gridIn(*stage().root());
    if (!grid) grid = gridIn(*stage().scenes());
    ASSERT_TRUE(grid) << "no board is shown";
    drag(grid->middleOf(row, column), grid->middleOf(row + down, column + right));
    for (int frame = 0; frame < 5; frame++) loop().advance(50);
}

inline void tapTile(int row, int column) { swipe(row, column, 0, 0); }
}
