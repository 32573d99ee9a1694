// The bar that says to which floor she will leap: a sector for each, the lowest at the bottom, and a pointer beside it.
#pragma once
#include "engine/display/Group.h"
#include "modules/family/haremFight/Climb.h"

namespace haremFight {
class LeapBar : public Group {
public:
    LeapBar();

    void show(const Climb& climb);
    void point(double place);    // from 0 at the bottom to 1

private:
    void addSector(const Sector& sector, const Climb& climb);
    void addGoal(float y);

    GroupPtr sectors;
    DisplayPtr pointer;
};
}
