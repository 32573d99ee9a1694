// A finger on the board of the page that is open. Each touch waits for its replies.
#pragma once
#include "engine/Loop.h"
#include "scene/page/view/PlayGridView.h"
#include "ui/Finger.h"
#include "ui/shown.h"

#include <gtest/gtest.h>

namespace gridTouches {
inline void swipe(int row, int column, int down, int right) {
    const auto grids = shown<page::PlayGridView>();
    ASSERT_FALSE(grids.empty()) << "no board is shown";
    drag(grids.back()->middleOf(row, column), grids.back()->middleOf(row + down, column + right));
    for (int frame = 0; frame < 5; frame++) loop().advance(50);
}

inline void tapTile(int row, int column) { swipe(row, column, 0, 0); }
}
