// Two armies play a fight whose outcome is known. Their hits fell soldiers just as fast as it takes for the last of the
// losers to fall shortly before the time is up; then "dungeon_fight_effect_over" is raised.
#pragma once
#include "classes/dungeon/SoldierPool.h"
#include "ui/widgets/View.h"

#include <array>

class SoldierBattle : public View {
public:
    explicit SoldierBattle(Group& scene);

    // Fresh armies march in. A squad is a spearman, a rider and an archer.
    void muster(int ownSquads, int enemySquads);
    void fight(bool isWon, double time);    // ms

    enum Side { own, enemy };
    int standing(Side side) const;

private:
    struct Camp {
        std::vector<SoldierPtr> soldiers;
        int doomed = 0, fallen = 0;
    };
    void formUp(Side side, int arm, int squads);
    void pass(double ms);
    void takeHit(Soldier& soldier);
    void finish();
    void sortByDepth();
    void closed() override;

    SoldierPool pool;
    const GroupPtr ground, air;    // for soldiers, and for their weapons
    std::array<Camp, 2> camps;
    Side loser = enemy;
    bool isRunning = false;
    double passed = 0, length = 0;    // ms
};
