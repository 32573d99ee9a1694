/*
 * Stages a fight that lasts a given time. muster() takes soldiers from the pool and lines them up,
 * fight() then sets how many of each side may fall, and the frame callback moves the soldiers on
 * until the time is up. Hits arrive as events, and takeHit() lets one kill only while its side is
 * behind its quota. These steps share the camps and the running flag, so muster() has to come
 * before fight().
 */
#include "scene/dungeon/SoldierBattle.h"

#include "enum/DUNGEON.h"
#include "event/EventManager.h"
#include "modules/court/dungeon/DungeonFightMod.h"

#include <algorithm>

namespace {
struct Arm {
    int roleType;
    const char* name;
};
constexpr Arm arms[]{{DUNGEON::ROLETYPE::INFANTRY, "spearman"}, {DUNGEON::ROLETYPE::CAVALRY, "rider"},
    {DUNGEON::ROLETYPE::ARCHER, "archer"}};    // from the front to the rear
constexpr int armCount = int(std::size(arms));

constexpr float marchIn = 420;    // points
constexpr double marchTime = 900;
constexpr double firstFall = 0.15, lastFall = 0.85;    // as parts of the fight's time

int facingOf(SoldierBattle::Side side) { return side == SoldierBattle::own ? 1 : -1; }

// The second value numbers the kinds without a gap: 1 to 3 for the own arms, 4 to 6 for the
// enemy's. An enemy rider gets 1 * 3 + 1 + 1 = 5.
SoldierKind kindOf(SoldierBattle::Side side, int arm) {
    const std::string camp = side == SoldierBattle::own ? "dungeon_own_" : "dungeon_enemy_";
    return {arms[arm].roleType, side * armCount + arm + 1, camp + arms[arm].name, facingOf(side)};
}

// Each arm stands in a block of files, which slant so that nobody hides his neighbour.
Point placeOf(SoldierBattle::Side side, int arm, int squad, int squads) {
    constexpr int longestFile = 10;
    constexpr float front = 110, betweenArms = 105, blockDepth = 84, slant = 0.2f;
    // Both divisions round up, so no file is longer than 10. 25 squads make 3 files and 9 ranks;
    // squad 7 then stands in rank 2, file 1. Zero squads would divide by zero, but formUp() does
    // not get here without a squad.
    const int files = (squads + longestFile - 1) / longestFile, ranks = (squads + files - 1) / files;
    const float down = fieldOfPlay.height() * (float(squad / files) + 0.5f) / float(ranks);
    const float behind = front + betweenArms * float(arm) + blockDepth * float(squad % files) / float(files);
    return {fieldOfPlay.middle().x - float(facingOf(side)) * (behind + slant * down), fieldOfPlay.yMin + down};
}
}

SoldierBattle::SoldierBattle(Group& scene)
    : View(scene.add<Group>()), ground(group()->add<Group>()), air(group()->add<Group>()) {
    group()->onFrame([this](double ms) { pass(ms); });
    hear("dungeon_fight_role", [this](const Value& event) {
        if (event["phase"] == "injured") takeHit(*Soldier::of(event["role"]));
    });
}

void SoldierBattle::muster(int ownSquads, int enemySquads) {
    // A fight still running ends here, while its soldiers are in their camps, so that whoever
    // waits for it gets the event.
    finish();
    for (Camp& camp : camps)
        for (const SoldierPtr& soldier : std::exchange(camp, {}).soldiers) pool.setNoUse(soldier);
    for (int arm = 0; arm < armCount; arm++) {
        formUp(own, arm, ownSquads);
        formUp(enemy, arm, enemySquads);
    }
    sortByDepth();
}

void SoldierBattle::formUp(Side side, int arm, int squads) {
    for (int squad = 0; squad < squads; squad++) {
        const SoldierPtr soldier = pool.getRole(kindOf(side, arm));
        pool.setUse(soldier);
        ground->insert(soldier);
        if (soldier->equipment) air->insert(soldier->equipment);
        soldier->formation = placeOf(side, arm, squad, squads);
        soldier->setXY(soldier->formation.x - float(facingOf(side)) * marchIn, soldier->formation.y);
        soldier->moveTo(marchTime);
        camps[side].soldiers.push_back(soldier);
    }
}

void SoldierBattle::fight(bool isWon, double time) {
    constexpr int winnersPerLoss = 3;
    loser = isWon ? enemy : own;
    for (const Side side : {own, enemy}) {
        const auto& others = camps[side == own ? enemy : own].soldiers;
        // One list serves the whole side. It is copied from the camp, so it keeps its length when
        // soldiers fall.
        const auto enemies = std::make_shared<const Fighter::Army>(others.begin(), others.end());
        for (const SoldierPtr& soldier : camps[side].soldiers) {
            soldier->endEffects();    // he may still be marching in
            soldier->setTargetArmys(enemies);
        }
        // Only those still standing count. With 30 on each side, the losers' quota is 30 and the
        // winners' is 10.
        camps[side].doomed = side == loser ? standing(side) : standing(side) / winnersPerLoss;
        camps[side].fallen = 0;
    }
    passed = 0;
    length = time;
    isRunning = true;
}

void SoldierBattle::pass(double ms) {
    if (!isRunning) return;
    passed += ms;
    if (passed >= length) return finish();
    const auto speed = float(dungeonFightMod().getFightMul());
    for (const Camp& camp : camps)
        for (const SoldierPtr& soldier : camp.soldiers) soldier->action(passed, speed);
    sortByDepth();
}

void SoldierBattle::takeHit(Soldier& soldier) {
    // campId holds the facing that kindOf() gave, 1 for the own side and -1 for the enemy.
    Camp& camp = camps[soldier.kind().campId == facingOf(own) ? own : enemy];
    // The share of the quota that may have fallen by now. Halfway through it is (0.5 - 0.15) / 0.7
    // = 0.5, so 15 of 30 may lie. Before 15 percent of the time it is negative and nobody dies.
    const double due = std::min((passed / length - firstFall) / (lastFall - firstFall), 1.);
    if (!isRunning || camp.fallen + 1 > due * camp.doomed) return;
    camp.fallen++;
    soldier.dead();
}

void SoldierBattle::finish() {
    // Clearing the flag first makes a second call do nothing, so a fight raises its event once.
    if (!std::exchange(isRunning, false)) return;
    for (const SoldierPtr& soldier : camps[loser].soldiers) soldier->dead();
    for (const SoldierPtr& soldier : camps[loser == own ? enemy : own].soldiers)
        soldier->changeState(Fighter::State::stand);
    eventManager().dispatchEvent("dungeon_fight_effect_over");
}

// Whoever waits for the end of the show does not wait in vain.
void SoldierBattle::closed() {
    if (isRunning) eventManager().dispatchEvent("dungeon_fight_effect_over");
}

// By insertion, since few change places from one frame to the next.
void SoldierBattle::sortByDepth() {
    const std::vector<DisplayPtr>& all = ground->children();
    for (std::size_t next = 1; next < all.size(); next++) {
        std::size_t place = next;
        while (place > 0 && all[place - 1]->y > all[next]->y) place--;
        // insert() counts places from 1, the vector from 0. Soldiers of equal y keep their order
        // and do not flicker.
        if (place != next) ground->insert(all[next], int(place) + 1);
    }
}

int SoldierBattle::standing(Side side) const {
    return int(std::ranges::count(camps[side].soldiers, false, &Soldier::isDead));
}
