// The decoration of a gift cell. For each point of vitality that a gift has brought the alliance, it sends up a lantern.
#pragma once
#include "classes/grid/Cell.h"

namespace grid {
class GiftStall : public Group {
public:
    explicit GiftStall(const Cell& ofCell);

private:
    void playEffectAnim();
    void setOffFireworks();
    void flyAway(const DisplayPtr& lantern) const;
    Group& sky();

    const Cell cell;
    const Point origin;
    GroupPtr launched;    // over the board, from the first launch on
};
}
