/*
 * Lends out soldiers and takes them back, so that a sprite and weapon once made serve many lives.
 * Each sprite type has a list of soldiers in use and one of idle ones. A soldier is fetched, then
 * marked as used; when he is no longer needed he is stilled, hidden and filed as idle again.
 */
#include "classes/dungeon/SoldierPool.h"

#include "classes/dungeon/equipment/Arrow.h"
#include "classes/dungeon/equipment/Horse.h"
#include "enum/DUNGEON.h"

namespace {
void arm(Soldier& soldier) {
    if (soldier.kind().roleType == DUNGEON::ROLETYPE::ARCHER) soldier.equipment = std::make_shared<Arrow>();
    if (soldier.kind().roleType == DUNGEON::ROLETYPE::CAVALRY) soldier.equipment = std::make_shared<Horse>();
    if (soldier.equipment) soldier.equipment->init(soldier);
}
}

// Hands out the first idle soldier without taking him off the list. Two calls for one sprite type
// without `setUse` between them therefore give the same soldier, begun anew.
SoldierPtr SoldierPool::getRole(const SoldierKind& kind) {
    std::vector<SoldierPtr>& idle = bySprite[kind.spriteType].noUse;
    if (idle.empty()) idle.push_back(std::make_shared<Soldier>(kind));
    else idle.front()->init(kind);
    // A reused soldier still has his weapon, which `init` has already readied. Roles other than
    // archer and cavalry stay without one.
    if (!idle.front()->equipment) arm(*idle.front());
    return idle.front();
}

void SoldierPool::setUse(const SoldierPtr& soldier) {
    soldier->play();
    file(soldier, true);
}

void SoldierPool::setNoUse(const SoldierPtr& soldier) {
    // Effects end before `file` sets the alpha, or a fade still running could overwrite it.
    soldier->endEffects();
    soldier->pause();
    file(soldier, false);
}

void SoldierPool::file(SoldierPtr soldier, bool isUse) {
    soldier->isUse = isUse;
    soldier->alpha = isUse ? 1 : 0;
    auto& [use, noUse] = bySprite[soldier->kind().spriteType];
    // He is taken off both lists first, so filing him twice leaves no duplicate.
    std::erase(use, soldier);
    std::erase(noUse, soldier);
    (isUse ? use : noUse).push_back(std::move(soldier));
}

void SoldierPool::clean() {
    // The map is emptied before the soldiers are cleaned, so a second call, such as the
    // destructor's, finds nothing to do.
    for (const auto& [spriteType, lists] : std::exchange(bySprite, {})) {
        for (const SoldierPtr& soldier : lists.use) soldier->clean();
        for (const SoldierPtr& soldier : lists.noUse) soldier->clean();
    }
}
