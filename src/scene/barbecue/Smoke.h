// Smoke that rises from its place.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"

namespace barbecue {
class Smoke : public Group {
public:
    void pass(double ms, float density, Colour tint);    // a density of 0 lets it clear away

private:
    struct Puff {
        std::shared_ptr<Image> picture;
        double age = 0;
        float side = 0, density = 0;
    };
    std::vector<Puff> puffs;
    double sinceLast = 0;
    int count = 0;
};
}
