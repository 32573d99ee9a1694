/*
 * Flies an archer's arrow from the middle of his body to that of his target and deals the hit on
 * landing. The shot is straight at short range and an arc beyond it. The same picture serves each
 * shot, and its alpha doubles as the sign that it is in flight.
 */
#include "classes/dungeon/equipment/Arrow.h"

#include "classes/dungeon/soldier/Soldier.h"
#include "ui/widgets/animations.h"

#include <cmath>
#include <numbers>

namespace {
constexpr float speed = 1000;    // points a second
constexpr float longestStraightShot = 200, arcHeight = 200;

Point chestOf(const Soldier& soldier) { return {soldier.x, soldier.y - soldier.contentHeight() / 2}; }

float degreesOfSlope(float dx, float dy) { return dy == 0 ? 0 : std::atan(dy / dx) * 180 / std::numbers::pi_v<float>; }
}

Arrow::Arrow() {
    add<Image>("assets/unpack/other/dungeon_weapon_arrow.png")->setScale(0.2f);
    alpha = 0;
}

void Arrow::attack() {
    const SoldierPtr enemy = master ? master->foe() : nullptr;
    if (!enemy) return;
    // With only one arrow, a shot still under way is broken off, and its hit is lost.
    endEffects();
    const Point from = chestOf(*master), aim = chestOf(*enemy);
    const float across = from.x - aim.x;
    // Time depends on the horizontal distance alone: 300 points across take 300 ms, however far
    // apart the two stand in depth.
    Curve flight{shared_from_this(), {aim}, std::abs(across) / speed * 1000, [this] { hit(); }};
    setXY(from.x, from.y);
    xScale = across > 0 ? 1 : -1;    // its picture points left
    alpha = 1;
    if (std::abs(across) > longestStraightShot) {
        // The arc is drawn by a point halfway across, `arcHeight` above the enemy's place.
        flight.posT = {{(from.x + aim.x) / 2, enemy->y - arcHeight}, aim};
        tiltAlongArc(flight.time);
    } else rotation = degreesOfSlope(across, master->y - aim.y) * xScale;
    curve(flight);
}

// Turns the arrow from 30 degrees through level at mid-flight to -30 on landing. `xScale` flips
// the signs for a shot to the right.
void Arrow::tiltAlongArc(double time) {
    constexpr float tilt = 30;
    const double half = time / 2;
    rotation = tilt * xScale;
    transition().to(shared_from_this(), {.rotation = 0, .time = half, .tag = dungeonFightEffect});
    transition().to(
        shared_from_this(), {.rotation = -tilt * xScale, .time = half, .delay = half, .tag = dungeonFightEffect});
}

// Whom the archer aims at by now, who need not be the one it was shot at.
void Arrow::hit() {
    alpha = 0;
    if (const SoldierPtr enemy = master->foe()) enemy->injured();
}

void Arrow::endEffects() {
    // Transitions are cancelled only if the arrow was visible, and it is hidden either way.
    if (std::exchange(alpha, 0.f) > 0) transition().cancel(*this);
}
