// A football player, put together from pictures so that every limb moves. The feet stand on its place.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"

class PlayerFigure : public Group {
public:
    enum Shirt { red, blue, gold };    // a keeper wears gold
    PlayerFigure(Shirt shirt, bool isOfRed);

    struct Pose {
        float stride = 0;    // how far the run has come; a step each half circle
        float swing = 0;     // of the legs, from 0 to 1
        float kick = 0;      // how far one leg is raised forward, from 0 to 1
        float lean = 0;      // degrees, forward
        float height = 0;    // above the ground
        float arms = 0;      // how far they are raised at the sides, from 0 to 1,
        float reach = 0;     // and how far both reach forward
        bool looksLeft = false;
    };
    void take(const Pose& pose);

private:
    const std::shared_ptr<Image> shadow;
    const GroupPtr body;
    std::shared_ptr<Image> farArm, farLeg, nearLeg, trunk, nearArm, head;
};
