// What the tower gives for progress: achievements, a pass card that goes by the vitality spent, and rank awards.
#pragma once
#include "modules/timed/EventAchievements.h"
#include "modules/timed/EventPass.h"
#include "modules/timed/EventRanks.h"

class TowerAchievementMod : public EventAchievements {
public:
    TowerAchievementMod();

    // The step of the daily task that lies ahead of a value, or the last, and how many the value has reached.
    struct SpecialStep {
        Value awardList, count;
        int reached = 0;
    };
    SpecialStep getTowerSpecialAchievementIndexCfg(double value) const;
};

class TowerPassMod : public EventPass {
public:
    TowerPassMod();
};

class TowerRankMod : public EventRanks {
public:
    TowerRankMod();

private:
    double scoreOf(const Value& row) const override;
};

inline TowerAchievementMod& towerAchievementMod() { return module<TowerAchievementMod>(); }
inline TowerPassMod& towerPassMod() { return module<TowerPassMod>(); }
inline TowerRankMod& towerRankMod() { return module<TowerRankMod>(); }
