/*
 * Sends up smoke or sparks piece by piece. pass() starts a new piece when the density is above
 * zero and the last one is long enough ago, then moves, scales and fades them all by age. A piece
 * keeps the tint and density it began with.
 */
#include "scene/barbecue/Rising.h"

#include <cmath>

namespace barbecue {
const Rising::Kind Rising::smoke{.picture = "barbecue_smoke",
    .lifetime = 1500,
    .most = 9,
    .spread = 34,
    .height = 130,
    .sway = 12,
    .firstSize = 0.45f,
    .lastSize = 1.45f,
    .blend = Blend::normal};
const Rising::Kind Rising::sparks{.picture = "barbecue_spark",
    .lifetime = 1100,
    .most = 5,
    .spread = 80,
    .height = 120,
    .sway = 16,
    .firstSize = 1,
    .lastSize = 0.4f,
    .blend = Blend::add};

void Rising::begin(float density, Colour tint) {
    const auto picture = add<Image>(kind.picture);
    picture->tint = tint;
    picture->blendMode = kind.blend;
    // The sine of a running count scatters pieces without chance: smoke starts about 23 to the
    // right, then 34 to the left.
    pieces.push_back({picture, 0, kind.spread * std::sin(float(++count) * 2.4f), density});
    sinceLast = 0;
}

void Rising::pass(double ms, float density, Colour tint) {
    constexpr float thinnest = 0.3f, strength = 0.8f;
    sinceLast += ms;
    // Smoke at density 1 comes every 167 ms. Densities below 0.3 count as 0.3, which limits the
    // wait to about 556 ms.
    if (density > 0 && sinceLast >= kind.lifetime / double(kind.most * std::max(density, thinnest)))
        begin(density, tint);
    for (Piece& piece : pieces) {
        piece.age += ms;
        const float part = float(std::min(1., piece.age / kind.lifetime));
        piece.picture->setXY(piece.side + kind.sway * std::sin(part * 5 + piece.side), -kind.height * part);
        piece.picture->setScale(kind.firstSize + (kind.lastSize - kind.firstSize) * part);
        // Fades in during the first sixth of its life and reaches zero at the end, so its removal
        // isn't seen.
        piece.picture->alpha = strength * piece.density * std::min(1.f, part * 6) * (1 - part);
    }
    std::erase_if(pieces, [this](const Piece& piece) {
        if (piece.age < kind.lifetime) return false;
        piece.picture->removeSelf();
        return true;
    });
}
}
