/*
 * Lets a rider push back nearby enemies at intervals as he rides. Each step compares his x with
 * that of the last dash, and a new life starts the count from 0.
 */
#include "classes/dungeon/equipment/Horse.h"

#include "classes/dungeon/soldier/Soldier.h"
#include "engine/display/Transition.h"

#include <cmath>

void Horse::init(Soldier& rider) {
    Equipment::init(rider);
    dashX = 0;
}

void Horse::action() {
    constexpr float runUp = 200;
    // Being 200 or less from the last dash is too soon. As `dashX` starts at 0, a rider moving at
    // x = 250 dashes at once, and next beyond 450 or below 50.
    if (!master || master->getCurState() != Fighter::State::move || std::abs(master->x - dashX) <= runUp) return;
    dashX = master->x;
    dash();
}

void Horse::dash() {
    constexpr float reach = 50, push = 10;
    for (const auto& fighter : master->livingEnemies()) {
        if (calDistance(master->place(), fighter->place()) >= reach) continue;
        const auto enemy = std::static_pointer_cast<Soldier>(fighter);
        // The push is against the way the enemy faces: one who looks right at x = 300 slides to
        // 290.
        transition().to(enemy, {.x = enemy->x - enemy->xScale * push, .time = 100, .tag = dungeonFightEffect});
    }
}
