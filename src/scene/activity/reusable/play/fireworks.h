// Fireworks. Where their animations are absent, they are made of the skin's sparks.
#pragma once
#include "engine/display/Group.h"

namespace reusable {
DisplayPtr createFestiveSky();                                // for as long as it is there
DisplayPtr createSalvo(std::int64_t kind, Point launcher);    // goes by itself

// One rocket: it rises to its place, if it starts elsewhere, bursts into rings of sparks that sink, and goes.
struct Rocket {
    Point place, start = place;
    float radius = 110;
    std::size_t colour = 0;    // any number: there are few, and they repeat
};
void addRocket(Group& parent, const Rocket& rocket);
}
