// A way from the main scene to another screen.
#pragma once
#include "engine/display/Group.h"

#include <string>

// One that is always there: a building, or a round button.
struct Entrance {
    const char* label;    // its key among the main scene's texts
    const char* scene;
    const char* glyph = nullptr;        // of its button; a building has none
    const char* redDot = nullptr;       // its key
    const char* condition = nullptr;    // the scene's id among those that have to be reached

    void enter() const;
    void addRedDot(Group& parent, Point at) const;
};

// One that comes and goes.
struct EventEntrance {
    const char* label;    // its key in ENTRANCES of the main scene's texts
    const char* glyph;
    bool (*isShown)();
    bool (*hasRedDot)();                // null: never
    std::vector<const char*> events;    // after which both are asked again
    void (*open)();
};

const std::vector<EventEntrance>& eventEntranceTable();    // in the order in which they take their places
