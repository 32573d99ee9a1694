// What rises from a fire: puffs of smoke, or sparks.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"

namespace barbecue {
class Rising : public Group {
public:
    struct Kind {
        const char* picture;
        double lifetime;    // ms
        float most;         // in the air at once
        float spread, height, sway;
        float firstSize, lastSize;
        Blend blend;
    };
    static const Kind smoke, sparks;
    explicit Rising(const Kind& ofKind) : kind(ofKind) {}

    void pass(double ms, float density, Colour tint = {255, 255, 255});    // a density of 0 lets it clear away

private:
    struct Piece {
        std::shared_ptr<Image> picture;
        double age = 0;
        float side = 0, density = 0;
    };
    void begin(float density, Colour tint);

    const Kind& kind;
    std::vector<Piece> pieces;
    double sinceLast = 0;
    int count = 0;
};
}
