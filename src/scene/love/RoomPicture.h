// A palace's room, seen from its near corner: the floor, the left wall with its window, the back wall, and what stands,
// lies and hangs there. Its origin is the far corner on the floor.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "modules/social/love/Room.h"

#include <map>

namespace loveUi {
class RoomPicture : public Group {
public:
    RoomPicture();

    void show(const love::Room& room);
    // People and other things that stand on a cell; they are drawn between the furniture.
    void setGuests(std::vector<std::pair<love::Spot, DisplayPtr>> standing);
    void settle(const Bounds& place);    // fits it into this part of the screen, and glides there from another one

    static GroupPtr pictureOf(const love::Piece& piece);    // its origin is its far corner, or its upper left one
    static Point placeOf(love::Layer layer, const love::Spot& cell);    // the same corner of a cell
    static std::vector<Point> outlineOf(const love::Piece& piece);      // around its picture
    // The cell whose corner is there; any cell. A piece of a wall stays on its own one.
    static love::Spot nearest(const love::Piece& piece, Point corner);

    // Of a piece by its number; null if it does not stand.
    GroupPtr viewOf(int number) const;
    const GroupPtr& ground() const { return grid; }       // below what stands there
    const GroupPtr& marks() const { return markings; }    // over it
    const GroupPtr& names() const { return labels; }      // over that, too
    const GroupPtr& above() const { return front; }       // over all

private:
    void drawShell(const love::Room& room);
    void drawFloor(const std::string& picture);
    void drawWalls(const std::string& picture, int window);
    void arrange();

    GroupPtr shell, hangings, carpets, grid, things, markings, labels, front;
    std::string shownShell;
    bool isSettled = false;
    int width = 0, length = 0;
    std::map<int, GroupPtr> views;
    std::vector<love::Piece> pieces;
    std::vector<std::pair<love::Spot, DisplayPtr>> guests;
};
}
