/*
 * Fits the general achievement, pass and rank modules to the tower by giving them its tables,
 * record fields and request numbers. What is worked out here is only the step of the special daily
 * task that a value has come to, and the floor contained in a ranking score.
 */
#include "modules/expeditions/crossTower/awards.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"

#include <algorithm>
#include <cmath>

using namespace CLASS_TASK_TYPE_CFG;

TowerAchievementMod::TowerAchievementMod()
    : EventAchievements(
          crossTowerMod(), {.table = "TbCrossTowerAchievementCfg",
                               .own = personalClass(CROSS_TOWER_PERSONAL_CLASSID),
                               .allied = alliesClass(CROSS_TOWER_ALLIES_CLASSID),
                               .further = {CROSS_TOWER_SPECIAL_TASK_CLASSID, "DailyAchieve", "DailyAchieveStatus"},
                               .progressAction = 20842,
                               .claimAction = 20843,
                               .claimAllAction = 20847}) {}

TowerAchievementMod::SpecialStep TowerAchievementMod::getTowerSpecialAchievementIndexCfg(double value) const {
    const Value row = getAchievementTaskCfg(CROSS_TOWER_SPECIAL_TASK_CLASSID)[1], thresholds = row["CountData"];
    // Lists count from 1, and the thresholds have to ascend because the loop stops at the first
    // one above the value. With 10, 20 and 30, a value of 20 has reached 2 and shows step 3; a
    // value of 35 has reached 3 and still shows step 3.
    int reached = 0;
    while (reached < thresholds.size() && thresholds[reached + 1].number() <= value) reached++;
    const int shown = std::min(reached + 1, thresholds.size());
    return {row["AwardList"][shown], thresholds[shown], reached};
}

// The unlock numbers 20 and 21 are also those towerPass in delivery.cpp listens for, so they have
// to change together.
TowerPassMod::TowerPassMod()
    : EventPass(crossTowerMod(), {.table = "TbCrossTowerActiveCfg",
                                     .value = "VitUseCount",
                                     .unlocks = {.upToLevel = 20, .everyRow = 21},
                                     .claimAction = 20840,
                                     .claimAllAction = 20841}) {}

// A score of 1205 comes out of scoreOf() as floor 12.
TowerRankMod::TowerRankMod()
    : EventRanks(crossTowerMod(), {.redChanged = "update_cross_tower_rank_redPoint",
                                      .listAction = 20844,
                                      .awardAction = 20845,
                                      .finalAwardAction = 20846,
                                      .score = "Floor",
                                      .alliance = {}}) {}

// The ranking counts a hundred for each floor and one for each column.
double TowerRankMod::scoreOf(const Value& row) const { return std::floor(row[2].number() / 100); }
