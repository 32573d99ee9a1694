// What stands around the battlefield: her health, where she is, and while she aims the bar.
#pragma once
#include "scene/haremFight/HealthPlate.h"
#include "scene/haremFight/LeapBar.h"

namespace haremFight {
class Hud : public Group {
public:
    Hud(const Face& face, const std::string& fighter, const std::string& battle, Health full);

    void enter(int building, int buildings);
    void lose(Health harm) { health->lose(harm); }
    void cheer(const std::string& words);

    void aim(const Climb& climb);
    void point(double onBar) { bar->point(onBar); }
    void endAim();

private:
    std::shared_ptr<HealthPlate> health;
    std::shared_ptr<Text> place;
    std::shared_ptr<LeapBar> bar;
    GroupPtr hint;
};
}
