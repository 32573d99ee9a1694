// The fights with the armies of the campaign: one in an area of the current level, all areas in turn, or a whole scene.
// "dungeon_fight" tells of each fight in an area when it begins and when it has been shown.
#pragma once
#include "modules/Module.h"
#include "net/OneRequest.h"

class DungeonFightMod : public Module {
public:
    // `done` is told whether the fight could not take place, and not called if the area still rests.
    void fight(const Value& level, int area, Callback<bool> done = {}, Callback<> failed = {});
    void fight2(Reply done, Callback<> onStat2 = {});    // of the current point, without a show
    void oneKeyPassDungeonScene(const Value& attackStatus, Reply done = {});

    // One area after the other, until the level is won, the soldiers are gone or the player stops it
    bool autoFight(const Value& levelRow);
    void stopAutoFight();
    bool autoOpenStatus() const;
    int getFightMul() const { return 1; }

    // What a fight with this enemy will cost
    double calFightDamage(const Value& enemy) const;
    struct DamageLevel {
        std::string label;
        int number;
    };
    DamageLevel calFightDamageLevel(const Value& enemy) const;
    std::int64_t getFightSoliders(const Value& enemy) const;

private:
    void init() override { autoCycle.renew(); }
    void endFight(int area, const Value& reply, const Value& pointId, bool isAuto);
    void scheduleArea(const Value& levelRow, int area, double leastWait);
    void fightNext(const Value& levelRow, int area);

    Life autoCycle;
    OneRequest fighting;
};

inline DungeonFightMod& dungeonFightMod() { return module<DungeonFightMod>(); }
