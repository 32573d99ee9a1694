/*
 * Plays one person in a battle as a single image inside a group. The group's place is where the
 * feet stand, so a lunge moves the image within it, while fleeing moves the whole group. Fleeing
 * and falling backwards end with the combatant removed; striking returns to the standing pose, and
 * sinking stays down.
 */
#include "scene/haremFight/Combatant.h"

#include "engine/display/Transition.h"
#include "ui/widgets/animations.h"

#include <cmath>
#include <numbers>

namespace haremFight {
namespace {
constexpr float scale = 0.82f;    // so that everybody fits into a room
constexpr Point feet{48 / 112.f, 98 / 104.f};

std::string pictureOf(const std::string& figure, Combatant::Pose pose) {
    constexpr const char* poses[] = {"_stand", "_strike", "_leap", "_down"};
    return figure + poses[int(pose)];
}
}

Combatant::Combatant(std::string figureName, int facing)
    : figure(std::move(figureName)), forwards(float(facing)), image(add<Image>(pictureOf(figure, Pose::stand))) {
    image->setAnchor(feet.x, feet.y);
    image->xScale = forwards * scale;
    onFrame([this](double ms) {
        constexpr double breathTime = 1600, depth = 0.015;
        breath += ms;
        // The height swings by 1.5 per cent, from about 0.808 to 0.832. With the anchor at the
        // feet, only the upper body moves.
        image->yScale = scale * float(1 + depth * std::sin(breath * 2 * std::numbers::pi / breathTime));
    });
}

void Combatant::show(Pose pose) { image->setPicture(pictureOf(figure, pose)); }

void Combatant::strike() {
    constexpr float reach = 16;
    show(Pose::strike);
    transition().to(image, {.x = reach * forwards, .time = 70, .easing = Easing::outQuad});
    // The delay outlasts the lunge of 70 ms, so the blow is held for 60 ms before the step back.
    Motion back{.x = 0, .time = 160, .delay = 130};
    back.onComplete = [this] { show(Pose::stand); };
    transition().to(image, std::move(back));
}

void Combatant::flee() {
    image->xScale = -image->xScale;
    removeAfter(shared_from_this(), {.x = x - 70 * forwards, .alpha = 0, .time = 420, .easing = Easing::inQuad});
}

void Combatant::sink() {
    // A step back that is still pending would show the standing pose again when it completes.
    transition().cancel(*image);
    image->x = 0;
    show(Pose::down);
}

void Combatant::fallBackwards() {
    transition().cancel(*image);
    show(Pose::stand);
    transition().to(image, {.x = -24 * forwards, .rotation = -82 * forwards, .time = 260, .easing = Easing::inQuad});
    removeAfter(shared_from_this(), {.alpha = 0, .time = 300, .delay = 420});
}
}
