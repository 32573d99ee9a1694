/*
 * Lights the tree from the foot upwards as the level rises. An animated sprite lies under a mask,
 * and the level picks how high the mask is moved; if the sprite comes without children, rows of
 * tinted sparks are laid out and shown or hidden by that same offset. The constructor settles
 * which of the two it is and starts at level 1. At the end `celebrate` goes through `showLevel`
 * once more and then shows every bulb.
 */
#include "scene/activity/reusable/play/TreeLights.h"

#include "engine/display/Image.h"
#include "scene/activity/reusable/play/fireworks.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr std::array<float, 11> maskOffsets{701, 436, 394, 354, 312, 278, 243, 203, 163, 102, 32};    // by level
constexpr float litBelowMask = 10;    // from the mask's offset down to the highest bulb that shines
}

TreeLights::TreeLights() {
    lights = add<MaskedGroup>("assets/unpack/other/christmas_tree_light_mask.jpg");
    lights->setXY(treePlace.x, treePlace.y);
    bulbs = add<Group>();
    const SpritePtr twinkle = sprite().create({.sprName = "christmas_tree_light", .autoRemove = false});
    if (twinkle->children().empty()) {
        addBulbs();
    } else {
        lights->insert(twinkle);
        twinkle->play();
    }
    showLevel(1);
}

// A row for each step of the mask.
void TreeLights::addBulbs() {
    // Rows widen towards the foot. Offset 436 gives y 476 and int(0.84 * 396 / 44) + 1 = 8 bulbs,
    // while the last, 32, is held at y 80 and gets one. The first offset has no row, so level 1 is
    // dark.
    constexpr float top = 80, slope = 0.42f, apart = 44, side = 34;
    for (const float offset : maskOffsets) {
        const float y = std::max(offset + 40, top);
        if (offset == maskOffsets.front()) continue;
        const int count = int(2 * slope * (y - top) / apart) + 1;
        for (int number = 0; number < count; number++) {
            auto bulb = bulbs->add<Image>("spark", side, side);
            bulb->tint = number % 2 ? Colour(255, 150, 120) : Colour(255, 220, 130);
            bulb->blendMode = Blend::add;
            bulb->setXY(treePlace.x + (float(number) - float(count - 1) / 2) * apart, y);
        }
    }
}

void TreeLights::showLevel(std::int64_t level) {
    // Levels outside the table take its nearest end: 0 counts as 1, and 12 as 11.
    lights->maskY = maskOffsets[std::size_t(std::clamp<std::int64_t>(level, 1, maskOffsets.size()) - 1)];
    for (const DisplayPtr& bulb : bulbs->children()) bulb->isVisible = bulb->y > lights->maskY + litBelowMask;
}

void TreeLights::celebrate(std::int64_t litLevel, bool wasWatched) {
    constexpr double pause = 1020;
    const auto lightTheTop = [this, litLevel] {
        showLevel(litLevel + 1);
        for (const DisplayPtr& bulb : bulbs->children()) bulb->isVisible = true;
    };
    // The flag is touched only when the change was watched. The first such call waits, shines and
    // then lights the top; later ones light it at once without the shine.
    if (wasWatched && !std::exchange(hasCelebrated, true)) {
        performWithDelay(pause, [this, lightTheTop] { shine(lightTheTop); });
        return;
    }
    lightTheTop();
    if (!wasWatched) shine({});
}

void TreeLights::shine(Callback<> ended) {
    const SpritePtr light = sprite().create({.sprName = "christmas_levelup_light"});
    insert(light);
    light->setXY(screenMiddle.x, screenMiddle.y);
    light->blendMode = Blend::add;
    light->listener = [ended = std::move(ended)](const SpriteEvent&) { ended(); };
    light->play();
    if (light->children().empty()) addRocket(*this, {.place = treePlace, .radius = 260});
}
}
