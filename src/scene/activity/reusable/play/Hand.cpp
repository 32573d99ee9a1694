/*
 * Plays the throwing hand as sprite sequences and sends items off in an arc. A press calls for
 * clench, its end for swing or withdraw; the sprite's listener leads on from there until the hand
 * is hidden. throwItem does not move the hand, so the caller brings the two together.
 */
#include "scene/activity/reusable/play/Hand.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "ui/widgets/animations.h"

namespace reusable {
Hand::Hand(Group& screen)
    : hand(sprite().create({.sprName = "emperor_hand", .autoRemove = false, .palyTime = 500})),
      ring(screen.add<Image>("guide_ring", 140.f, 140.f)) {
    screen.insert(hand);
    hand->setXY(568, 610);
    hand->setScale(0.8f);
    hand->isVisible = ring->isVisible = false;
    ring->setXY(ItemPanel::itemPlace.x, ItemPanel::itemPlace.y);
    hand->listener = [this](const SpriteEvent& event) {
        // The swing is followed by the hiding sequence, whose own event then hides the sprite; the
        // fist stays on show.
        if (event.sequence == "show1") play("hide");
        else if (event.sequence != "fist") hand->isVisible = false;
    };
}

void Hand::play(const std::string& sequence) {
    ring->isVisible = false;
    hand->isVisible = true;
    hand->toFront();
    hand->setSequence(sequence);
    hand->play();
}

void Hand::clench() {
    play("fist");
    // Must follow play, which hides the ring.
    ring->isVisible = hand->children().empty();
}

DisplayPtr Hand::throwItem(Group& parent, const PictureName& picture, Point target, Callback<> landed) {
    constexpr Point from{568, 500};
    constexpr double time = 600;
    auto item = parent.add<Image>(picture);
    item->setXY(from.x, from.y);
    item->setScale(1.2f);
    musicMod().play("hunt", 2);
    transition().to(item, {.xScale = 0.6f, .yScale = 0.6f, .time = time});
    // The arc is drawn towards a point past the target: for 568, 300 it is 568, 233, so the item
    // comes down from above.
    const Point beyond{from.x + (target.x - from.x) * 3 / 2, from.y + (target.y - from.y) * 4 / 3};
    curve({item, {beyond, target}, time, std::move(landed)});
    return item;
}
}
