// The score rises from the boss, and the awards leap out of him onto a ring on the floor, where coins heap up.
#pragma once
#include "scene/activity/reusable/play/pieces.h"

namespace reusable {
struct BurstShape {
    Point origin;
    float floorY;
    float outerHalfWidth, innerHalfWidth;    // of the ring
    double coinShowsAfter, coinFadeTime;     // of a new coin on the floor, and of one that is taken for another place
    bool bouncesByHeight = true;
};
inline constexpr BurstShape lowBurst{{565, 300}, 500, 387, 231, 2190, 1300};

class CoinBurst : public Group {
public:
    // The score stands in `front`, where nothing covers it.
    CoinBurst(const BurstShape& ofShape, Group& front) : shape(ofShape), scoreLayer(front) {}

    void burst(const Value& reply, const Callback<>& landed);    // without pieces at once

private:
    struct RestingCoin {
        DisplayPtr image;
        bool isFree = false;
    };

    void showScore(const Value& score);
    void launch(const Award& award, Callback<> landed);
    Point drawOffset() const;
    void restCoin(Point spot, float scale);

    const BurstShape shape;
    Group& scoreLayer;
    Heap heap;
    std::vector<RestingCoin> restingCoins;    // the oldest first
};
}
