/*
 * Lets puffs rise, sway, grow and fade. One call of pass() per frame does it all: it may start a
 * puff, places each by its age, and drops those past their lifetime.
 */
#include "scene/barbecue/Smoke.h"

#include <cmath>

namespace barbecue {
namespace {
constexpr double lifetime = 1500;    // ms
constexpr float most = 9;            // puffs in the air at once
}

void Smoke::pass(double ms, float density, Colour tint) {
    sinceLast += ms;
    // At density 1 a puff starts about every 167 ms (1500 / 9); densities below 0.3 count as 0.3,
    // about every 556 ms.
    if (density > 0 && sinceLast >= lifetime / double(most * std::max(density, 0.3f))) {
        sinceLast = 0;
        constexpr float spread = 34;
        const auto picture = add<Image>("barbecue_smoke");
        picture->tint = tint;
        puffs.push_back({picture, 0, spread * std::sin(float(++count) * 2.4f), density});
    }
    for (Puff& puff : puffs) {
        constexpr float height = 130, sway = 12;
        puff.age += ms;
        const float part = float(std::min(1., puff.age / lifetime));
        puff.picture->setXY(puff.side + sway * std::sin(part * 5 + puff.side), -height * part);
        puff.picture->setScale(0.45f + part);
        // Fades in over the first sixth of its life, then out to 0.
        puff.picture->alpha = 0.8f * puff.density * std::min(1.f, part * 6) * (1 - part);
    }
    std::erase_if(puffs, [](const Puff& puff) {
        if (puff.age < lifetime) return false;
        puff.picture->removeSelf();
        return true;
    });
}
}
