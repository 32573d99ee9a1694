// Awards as things that fly: a coin for so much silver, an icon for each one of anything else.
#pragma once
#include "engine/display/Group.h"
#include "scene/activity/reusable/inside/looks.h"

#include <deque>

namespace reusable {
struct PieceRule {
    std::int64_t silverPerCoin = 2000;
    int mostGold = most;
    static constexpr int most = 50;    // of one award
};
int piecesOf(const Award& award, const PieceRule& rule = {});

bool isSilver(const Award& award);
DisplayPtr createCoin(float scale);
DisplayPtr createPiece(const Award& award);

float anywhere(float low, float high);    // a whole number

// The pieces that lie on the floor. The oldest make room.
class Heap {
public:
    void add(const DisplayPtr& landed);

private:
    std::deque<DisplayPtr> pieces;
};

// Pieces fall one after another, each on a way of its own, bounce, and stay. Without any, `allLanded` runs at once.
struct Fall {
    Point from;
    float floorY;
};
void dropPieces(Group& floor, Heap& heap, const Value& reply, const PieceRule& rule,
    const std::function<Fall()>& nextFall, const Callback<>& allLanded = {});
}
