// A way from the main scene to a feature. It registers itself beside the feature's screen:
//     const EntranceOf entrance({.way = Entrance::event,
//         .label = {"TEA", "ENTRANCE"},
//         .glyph = "glyph_tea",
//         .scene = "scene.tea.teaScene",
//         .isShown = [] { return teaMod().isOpen(); },
//         .hasRedDot = [] { return teaMod().canClaim(); },
//         .events = {"ui_update_tea_btn_visible", "ui_update_tea_btn_point"}});
// Each way has so many places. Those who find none are in a list instead, so no entrance ever covers another.
#pragma once
#include "value/value.h"

#include <string>
#include <vector>

struct Entrance {
    enum Way {
        building,    // a sign on the palace map; it is always shown
        bottom,      // a round button at the lower edge
        corner,      // a small one without a label, in the upper right corner
        event,       // one at the sides, which comes and goes
        world,       // a row of the world map
        list         // a cell of the list "More"
    } way = list;
    // A word or two.
    struct Label {
        const char *table, *key;
    } label;
    const char* glyph = "glyph_sign";    // one of resources/skin that no other entrance has
    int order = 100;                     // the lower take their places first

    const char* scene = nullptr;    // where it leads
    void (*open)() = nullptr;       // by this road, if it is not the straight one

    // These are asked after every reply and after any of the events, and in turn as time passes.
    bool (*isShown)() = nullptr;          // none: always
    std::string (*locked)() = nullptr;    // what unlocks it, empty once it is open: `page::sceneLock`
    // It has a red dot while a tab of its page has one, and for these:
    const char* redDot = nullptr;    // its key in the tree of red dots
    bool (*hasRedDot)() = nullptr;
    const char* block = nullptr;    // in the login and the syncs; its `ShowRed` counts until the page shows what waits
    std::vector<const char*> events = {};

    std::string name() const;
    std::string lock() const { return locked ? locked() : ""; }
    bool isThere() const { return !isShown || isShown(); }
    bool hasNews() const;
    void enter() const;
};

struct EntranceOf {
    explicit EntranceOf(Entrance entrance);
};

const std::vector<Entrance>& allEntrances();    // in their order

// What one of the `events` of an entrance brought last since the login, for those whose state no module keeps:
// none before the first, and true for one that brought nothing.
Value lastTold(const char* event);
