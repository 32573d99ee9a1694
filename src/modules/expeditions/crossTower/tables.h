// The rows of the tower's tables. Those of the server (Tb) are there once the tower has been entered. Where an id may be
// left out, the whole table is given without it.
#pragma once
#include "value/value.h"

namespace crossTower {
constexpr int vitType = 16;           // of the tower's rows among the ways to get vitality
constexpr int lotteryTickets = 14;    // an item of the event

// Floors: a first stretch that is climbed once, then a loop without end.
enum LoopType { firstStretch = 1, loop };
int getFloorCount(LoopType type);
Value getTcCrossTowerFloorCfg(std::int64_t floor);
Value getBossTcCrossTowerFloorCfg(const Value& bossId);    // the number of his floor
Value getSecretCurrentFloor(const Value& floor = {});      // {boss row, floor} of the next secret from the player's on
Value getTcCrossTowerRegion(const Value& regionId = {});
Value getTcCrossTowerMap(const Value& mapId);    // its grids
Value getMapNextGridList(const Value& mapId, const Value& column, const Value& gridId);

// Affairs
Value getTcCrossTowerAffairCfg(const Value& affairClass, const Value& affairType);
Value getTcCrossTowerBuff(const Value& buffId = {});
Value getTcCrossTowerStoneGamble(const Value& result);
Value getTcCrossTowerTreasureCfg(const Value& treasureId);
Value getTcCrossTowerCondition(const Value& conditionId);
Value getCrossTowerCommonVit(const Value& vitId, const Value& ofType = vitType);

// Opponents
Value getTcCrossTowerPve(const Value& affairType);
Value getTcCrossTowerBossCfg(const Value& bossId = {});
Value getBossToGuardCfg();    // the bosses that give a guard item, one for each first award
Value getTcCrossTowerNpcCfg(const Value& npcId = {});
struct NpcImage {
    std::int64_t image, showId, stage;
};
NpcImage getTcCrossTowerNpcImage(const Value& npcId);
Value getTcCrossTowerPvpRefresh(const Value& times = {});    // beyond the table, and without a count, the last row
Value getCrossTowerFakePlayerCfg(const Value& playerId);

// Awards and offers
Value getTbCrossTowerBossAwardCfg(const Value& bossId = {});
Value getGuardAwardListForBoss(const Value& bossId);    // his row of whatever template
Value getTbCrossTowerFightAwardCfg(const Value& affairClass = {}, const Value& affairType = {});
Value getTbCrossTowerSubAffairAwardCfg(
    const Value& affairClass = {}, const Value& affairType = {}, const Value& subCfgId = {});
Value getTbCrossTowerLimitGiftCfg(const Value& giftId = {});
Value getTbCrossTowerLotteryShopCfg(const Value& round, const Value& floor);    // later rounds repeat the last
}
