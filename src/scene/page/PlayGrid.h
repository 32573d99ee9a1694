// A square board on which a game is played. It is always wholly in sight; the list and the foot stand beside it.
#pragma once
#include "scene/page/Done.h"

#include <string>
#include <vector>

namespace page {
struct Tile {
    std::string ground = {}, picture = {};    // none: the place is empty
    std::string label = {}, badge = {};       // at its lower edge, and in its corner
    bool isMarked = false;
    bool isPart = false;    // of one picture that covers the whole board
};

struct PlayGrid {
    int side;
    std::vector<Tile> tiles;    // row by row

    // Rows and columns count from 1. A swipe tells where it began, and its way: one of the two is 1 or -1.
    struct Touch {
        int row, column;
        int down = 0, right = 0;
    };
    std::function<void(Touch, Done)> tap, swipe;
};
}
