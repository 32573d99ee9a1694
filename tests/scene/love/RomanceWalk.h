// A player of the level at which he may look for love.
#pragma once
#include "WalkTest.h"

class RomanceWalk : public WalkTest {
protected:
    RomanceWalk() { court().block("TbRole").set("RoleLv", 15); }

    // It is built, and he stands in its room.
    void goHome() {
        visit("Romance");
        press("Palace");
        press("Build");
        press("OK");
        press("Enter");
    }
};
