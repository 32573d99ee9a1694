// The rows of the celadon event's tables. Those of the server (Tb) are there once the event has been entered. Where an id
// may be left out, the whole table is given without it; where it says so, also for an id that no row has.
#pragma once
#include "value/value.h"

namespace crossCeladon {
// The building
int getCrossCeladonLevelMax();
Value getTcCrossCeladonBuildingLv(const Value& level);
Value getTcCrossCleadonBuildingPvpLv();    // the row of the level that unlocks raids
Value getTcCrossCeladonStage(const Value& stageId = {});
Value getCeladonStageUnlockAward(const Value& stageId);
Value getTcCrossCeladonDestroy(const Value& destroyLv);
int getUnlockWufuNum(double score);    // how many of the five blessings it has earned

// What comes and goes over these unlock levels, as sets of ids. What does both is in neither.
struct Decorations {
    Value added = Value::table(), removed = Value::table();
};
Decorations getNewDecorateAddAndDeleteDict(std::int64_t firstLevel, std::int64_t lastLevel);

// Affairs
Value getTcCrossCeladonAffairCfg(const Value& affairClass, const Value& affairType);
Value getTcCrossCeladonAssistChest(const Value& chestId = {});
Value getCrossCeladonAssistChestCfg(const Value& chestId = {});    // its awards; unknown: the whole table
Value getTcCrossCeladonLockChest(const Value& chestId);
Value getTbCrossCeladonLockedChestCfg(const Value& chestId);
Value getTcCrossCeladonTreasure(const Value& treasureType);
Value getTbCrossCeladonTreasureCfg(const Value& treasureType);    // what may be found, each award once
Value getCrossCeladonAlliesGiftCfg(const Value& affairType);      // the gifts on offer
Value getGiftName(const Value& giftId);

// Opponents
Value getCrossCeladonPveNpcTcCfg(const Value& npcId);                             // unknown: the whole table
Value getCrossCeladonPveNpcTbCfg(const Value& affairType, bool isPvp = false);    // without a type: a raid that is won
Value getCrossCeladonPvpTcCfg(const Value& pvpType);
Value getCrossCeladonFakePlayerCfg(const Value& playerId);

// Alliances; unknown: the whole table
Value getTcCrossCeladonAlliesBattleCfg(const Value& battleType = {});
Value getTcCrossAlliesCountryAuthLvCfg(const Value& authLv = {});
Value getJiuZhouRegionMapCfg(const Value& regionId = {});

// Challenges
Value getChanllengeTaskTypeCfg(const Value& taskType);
Value getChanllengeTaskAwardCfg(const Value& taskType);    // all its rows
}
