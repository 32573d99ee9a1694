// The player's hand in his room. Furniture is dragged, and the cells below it show whether it can stand there; dropped
// where it cannot, it goes back. A tap offers to turn it or to put it away.
#pragma once
#include "modules/social/love/Furnishing.h"
#include "scene/love/RoomPicture.h"

namespace loveUi {
class RoomEditor : public Group {
public:
    RoomEditor(love::Furnishing& furnishing, RoomPicture& inRoom);

    // What comes from the store
    void take(std::int64_t furnitureId);    // to a place beside the store
    void lift(const love::Piece& piece, Point finger);
    void drag(Point finger);
    void drop(Point finger);

    void select(int number);    // 0: nothing
    Bounds store = {};          // what is dropped here is put away
    Callback<> changed = {};

private:
    void show();
    void offerPiece(const love::Piece& piece);
    std::shared_ptr<Image> markCell(Group& marks, const love::Spot& cell) const;
    void showGrid();
    void markCells();
    void showInHand();
    void changeWall(Point at);
    void holdByMiddle();
    void land(int number);
    void turn();
    void putAway();

    love::Furnishing& editing;
    RoomPicture& picture;
    int selected = 0;
    GroupPtr offers;

    std::optional<love::Piece> held;    // with the place where it would be put
    GroupPtr ghost;
    Point grasp;    // from the finger to the piece's corner, in the room's points
};
}
