// A board on the screen. Its place is its upper left corner.
#pragma once
#include "scene/page/PlayGrid.h"
#include "scene/page/view/LineView.h"

namespace page {
class PlayGridView : public Group {
public:
    PlayGridView(float sideLength, Press toPage);

    const float length;
    void show(PlayGrid newer);                    // draws the tiles that look different
    Point middleOf(int row, int column) const;    // on the screen

private:
    struct Drawn {
        GroupPtr group;
        std::string look = {}, piece = {};
    };

    float pitch() const { return length / float(grid.side); }
    void drawTile(const Tile& tile, Group& into) const;
    void drawPart(const std::string& picture, Group& into) const;
    bool feel(const TouchEvent& event);
    void play(Point from, Point to);

    const Press press;
    PlayGrid grid{1, {}, {}, {}};
    std::vector<Drawn> drawn;
};
}
