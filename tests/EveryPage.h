// The ways to all pages: to each feature of the main screen, and to each event of the hub.
//     for (const Way& way : waysToPages())
//         if (way.open()) ...
#pragma once
#include "WalkTest.h"
#include "hetuAla.h"

class EveryPage : public WalkTest {
protected:
    EveryPage() { beginSiege(court()); }

    struct Way {
        std::string name;
        std::function<bool()> open;    // false if it is closed
    };
    std::vector<Way> waysToPages();
    // Opens one tab of this page after another, and runs this with the name of each place: "Bag, Props". A page without
    // tabs is one place.
    void onEachTab(const std::string& page, const std::function<void(const std::string& place)>& look);

    virtual void beforeEvent(const std::string&) {}    // in the hub, where this one is about to be chosen
};
