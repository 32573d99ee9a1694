// What a floor would cost her, as a colour: little, much, or more than she has.
#pragma once
#include "engine/display/Colour.h"
#include "modules/family/haremFight/Climb.h"

namespace haremFight {
enum class Threat { small, great, deadly };

constexpr Threat threatOf(Health cost, Health own) {
    constexpr int few = 6;
    return cost >= own ? Threat::deadly : cost * few >= own ? Threat::great : Threat::small;
}

inline Colour fillColourOf(Threat threat) {
    constexpr Colour fills[] = {{61, 138, 112}, {212, 160, 66}, {178, 63, 46}};
    return fills[int(threat)];
}

inline Colour textColourOf(Health cost, Health own) {
    constexpr Colour colours[] = {Colour::rising, Colour::warning, Colour::falling};
    return colours[int(threatOf(cost, own))];
}
}
