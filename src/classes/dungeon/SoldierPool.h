// Soldiers kept from battle to battle with their animations and weapons, by sprite type. They go with the pool.
#pragma once
#include "classes/dungeon/soldier/Soldier.h"

#include <map>

class SoldierPool {
public:
    SoldierPool() = default;
    SoldierPool(const SoldierPool&) = delete;
    SoldierPool& operator=(const SoldierPool&) = delete;
    ~SoldierPool() { clean(); }

    SoldierPtr getRole(const SoldierKind& kind);    // he stays idle until `setUse`
    void setUse(const SoldierPtr& soldier);
    void setNoUse(const SoldierPtr& soldier);
    void clean();

private:
    struct Lists {
        std::vector<SoldierPtr> use, noUse;
    };
    void file(SoldierPtr soldier, bool isUse);

    std::map<int, Lists> bySprite;
};
