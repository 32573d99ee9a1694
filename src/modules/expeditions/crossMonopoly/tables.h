// Looking up the tables of the board event. Server tables are empty before it was entered; unless it is said otherwise,
// only the rows of its template count. A look-up without a match gives none.
#pragma once
#include "value/value.h"

#include <optional>

namespace crossMonopoly {
// What the event sells for money: the product's kind, and the `Stat` of its delivery.
enum Sold { cashGift = 13, awardPool = 14, paidInvestment = 17, paidGift = 18 };

// The board
Value getTcCrossMonopolySceneMap(const Value& mapId = {});    // its cells in order; without an id of the event's map
Value getTcCrossMonopolyAffairCfg(const Value& affairClass, const Value& affairType);    // else the whole table
// The path of a picture. Kinds: "main_bg", "second_bg", "grid", "decorate", "grid_icon".
std::string selectThemeAssets(const std::string& name, const std::string& kind, const Value& themeId = {});

// Buildings and materials. A level beyond the highest counts as that.
Value getMaxBuildingCfg(const Value& buildingId);
Value getBuildingLvCfg(const Value& buildingId, std::int64_t level);
Value getBuildForBuildingId(const Value& buildingId);                    // its levels from 1 up
Value getBuildStopAward(const Value& buildingId, std::int64_t level);    // of every template
Value getMaterialLocalCfg(const Value& materialType = {});               // without a type all rows,
Value getMaterialTbAwardCfg(const Value& materialType = {});             // here too

// Secret paths, chests, the pool and treasures
inline constexpr int rareStage = 2;    // `StageType`
Value getTcCrossMonopolySecretCfg(const Value& secretId);
std::optional<std::int64_t> checkSecretRemainGridNum();    // the steps to an entrance that is 1 to 5 cells ahead
Value getSecretAwardCfg(const Value& secretId, const Value& stageId);
Value getSecretAwardCfgByStageType(const Value& secretId, const Value& stageType);
Value getPoolAwardCfg();    // all that the pool may offer, the last row first
struct ChestAwards {
    Value opened, pool;
};
ChestAwards getChestOpenAwardAndPoolAward(const Value& chestId);
Value getMonopolyOptionalAwardPool();    // {AwardLimit, DiscardLimit}
Value getTreasureAwardCfg(const Value& treasureId);

// Gifts, traps, foes and buffs
Value getGiftGridCfg(const Value& affairType);    // of every template, by type and price
Value getGiftName(const Value& giftId);
Value getVitGiftCfg(const Value& sceneId);
Value getTrapDataForTarpId(const Value& trapId);
std::int64_t endOfTrap(const Value& affairContent);
Value getTcCrossMonopolyNpcForId(const Value& npcId);
Value getKillNpcAward(const Value& npcId);
Value getTcCrossMonopolyPersonalBuff(const Value& buffId = {});    // else the whole table,
Value getTcCrossMonopolyAllianceBuff(const Value& buffId = {});    // here too

// Laps. One beyond the limit counts as the limit.
std::int64_t getLapLimit();
Value getStartGridAwardByLap(std::int64_t lap);
Value getStartGridAwardCfgData(const Value& awardType, std::int64_t lap);
enum InvestType { noInvestment, goldInvestment, cashInvestment };
Value getStartGridInvestCfgData(const Value& investType = {}, const Value& lap = {});    // without both the whole table
std::int64_t getInvestAmountAddRemainLaps(const Value& amount, std::int64_t lap);    // until the price in money rises

// Stories
Value getStoryInfo(const Value& storyId, const Value& stageId);    // else the table's last row
Value getStoryData(const Value& storyId);                          // its last stage
Value getRoleStoryStage(const Value& storyId);
Value getStoryAwardForStage(const Value& storyId, std::int64_t stage);
}
