/*
 * Gives weapons their plain strike and the way they are taken from their owner.
 */
#include "classes/dungeon/equipment/Equipment.h"

#include "classes/dungeon/soldier/Soldier.h"

void Equipment::attack() {
    if (master) master->hurt();
}

void Equipment::clean() {
    // This comes before `master` is dropped, because an arrow that landed later would still use
    // it.
    endEffects();
    master = nullptr;
    removeSelf();
}
