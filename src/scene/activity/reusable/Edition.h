// The boss activity runs on the player's own server and across servers. One set of screens shows both.
#pragma once
#include "modules/activities/reusable/ReusableMod.h"

struct Edition {
    bool isCross;
    ReusableMod& (*mod)();
    int trackingNumber;
    int shopEntry;    // the store house's place among the tracked ways into the shop
    const char *artFolder, *hubBackEvent;

    std::string event(const std::string& name) const { return mod().eventName(name); }
};

const Edition& normalEdition();
const Edition& crossEdition();
