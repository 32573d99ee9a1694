// Fireworks. Where their animations are absent, they are made of the skin's sparks.
#pragma once
#include "engine/display/Group.h"

#include <span>

namespace reusable {
struct Firework {
    const char* sheet;
    Point place;
    float scale, hue;
    int frames;                        // of the first and the last sequence; the middle one has one less
    int time1, time2, time3 = 3000;    // ms of each
};
// They go off again and again in this layer, behind the tree's lanterns.
DisplayPtr createSky(std::span<const Firework> fireworks, const GroupPtr& layer);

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
