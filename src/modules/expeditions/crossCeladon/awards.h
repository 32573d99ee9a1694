// What the celadon event gives for progress: achievements, a pass card that goes by the score, and rank awards.
#pragma once
#include "modules/timed/EventAchievements.h"
#include "modules/timed/EventPass.h"
#include "modules/timed/EventRanks.h"

class CeladonAchievementMod : public EventAchievements {
public:
    CeladonAchievementMod();
};

class CeladonPassMod : public EventPass {
public:
    CeladonPassMod();
};

class CeladonRankMod : public EventRanks {
public:
    CeladonRankMod();
};

inline CeladonAchievementMod& celadonAchievementMod() { return module<CeladonAchievementMod>(); }
inline CeladonPassMod& celadonPassMod() { return module<CeladonPassMod>(); }
inline CeladonRankMod& celadonRankMod() { return module<CeladonRankMod>(); }
