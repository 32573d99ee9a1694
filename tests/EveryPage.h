// The ways to all pages: to each feature of the main screen, and to each event of the hub.
//     for (const Way& way : waysToPages())
//         if (way.open()) ...
#pragma once
#include "WalkTest.h"

class EveryPage : public WalkTest {
protected:
    struct Way {
        std::string name;
        std::function<bool()> open;    // false if it is closed
    };
    std::vector<Way> waysToPages();

    virtual void beforeEvent(const std::string&) {}    // in the hub, where this one is about to be chosen
};
