/*
 * Answers look-ups by narrowing a table on one field after another, and holds levels, laps and
 * story stages to the highest one configured. Fixed tables come from configTable and configRow;
 * server tables come from templateRows for the event's own template, or from
 * DailyEvent::serverTable for every template. Map, theme and template are asked of
 * crossMonopolyMod() at the time of the call, so results should not be kept from one event to the
 * next.
 */
#include "modules/expeditions/crossMonopoly/tables.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

namespace crossMonopoly {
namespace {
Value ofTemplate(const char* table) { return crossMonopolyMod().templateRows(table); }

// Gives a list, empty without a match, where findById gives a single row.
Value withId(const Value& rows, const char* field, const Value& id) {
    return filter(rows, [&](const Value& row) { return isSameId(row[field], id); });
}

// Sorts the very list it is given. Pass a fresh one, such as withId makes; a table passed directly
// would be reordered for its other readers.
Value ascending(const Value& rows, const char* field) {
    sortBy(rows, [field](const Value& row) { return row[field].number(); });
    return rows;
}

// Lists count from 1, so an empty one is asked for index 0 and gives none.
Value lastOf(const Value& rows) { return rows[rows.length()]; }

// Of rows whose `AwardList` is a list of lists.
Value awardsOf(const Value& rows) {
    // Flattened twice: a row with {{a}, {b, c}} first becomes {a, b, c}, then the rows are joined
    // into one list.
    const Value lists = Value::table();
    for (const Value& row : rows.items()) lists.push(flattened(row["AwardList"]));
    return flattened(lists);
}

Value rowOrTable(const char* table, const char* field, const Value& id) {
    return firstOf({findById(configTable(table), field, id), configTable(table)});
}

// Sorted by level, because getMaxBuildingCfg and getBuildingLvCfg take the last row as the
// highest.
Value levelsOf(const Value& buildingId) {
    return ascending(withId(configTable("TcCrossMonopolyBuildingCfg"), "BuildingId", buildingId), "BuildingLv");
}

Value secretsOfMap() {
    return withId(configTable("TcCrossMonopolySecretCfg"), "MapId", crossMonopolyMod().activity()["MapId"]);
}

Value stagesOf(const Value& secretId) {
    return withId(ofTemplate("TbCrossMonopolySecretAwardCfg"), "SecretId", secretId);
}
}

Value getTcCrossMonopolySceneMap(const Value& mapId) {
    return withId(
        configTable("TcCrossMonopolySceneMap"), "MapId", firstOf({mapId, crossMonopolyMod().activity()["MapId"]}));
}

// The type is looked for among the rows of the class, so a type number that occurs in two classes
// finds the right row.
Value getTcCrossMonopolyAffairCfg(const Value& affairClass, const Value& affairType) {
    const Value table = configTable("TcCrossMonopolyAffairCfg");
    return firstOf({findById(withId(table, "AffairClass", affairClass), "AffairType", affairType), table});
}

// Backgrounds are .jpg files in the theme's own folder; other kinds get their file name from the
// theme's list, then from that of theme 1, and at last from the name itself. A "grid" picture "x"
// in neither list gives cross_monopoly_grid/x.png, a "grid_icon" grid_icon/x.png.
std::string selectThemeAssets(const std::string& name, const std::string& kind, const Value& themeId) {
    const std::string root = "assets/unpack/cross_monopoly/";
    const std::string theme = std::to_string(themeId.integer(crossMonopolyMod().getCrossMonopolyThemeId()));
    if (kind == "second_bg") return root + "main_bg/theme_" + theme + "/monopoly_map_" + name + ".jpg";
    if (kind == "main_bg") return root + "main_bg/theme_" + theme + "/" + name + ".jpg";
    const Value files = cfgManager()["crossMonopolyEnvset"]["THEME_IMAGE_CFG"];
    // The server's map may have a kind of cell that no theme lists.
    const std::string file = firstOf({files[theme][kind][name], files[1][kind][name]}).text(name + ".png");
    return root + (kind == "grid_icon" ? kind : "cross_monopoly_" + kind) + "/" + file;
}

Value getMaxBuildingCfg(const Value& buildingId) { return lastOf(levelsOf(buildingId)); }

Value getBuildingLvCfg(const Value& buildingId, std::int64_t level) {
    const Value levels = levelsOf(buildingId);
    // With levels 0 to 5, level 8 finds the row of level 5.
    return findById(levels, "BuildingLv", std::min(level, lastOf(levels)["BuildingLv"].integer()));
}

Value getBuildForBuildingId(const Value& buildingId) {
    return filter(levelsOf(buildingId), [](const Value& row) { return row["BuildingLv"].integer() != 0; });
}

Value getBuildStopAward(const Value& buildingId, std::int64_t level) {
    const Value rows = withId(DailyEvent::serverTable("TbCrossMonopolyBuildingAwardCfg"), "BuildingId", buildingId);
    return awardsOf(withId(rows, "BuildingLv", std::min(level, getMaxBuildingCfg(buildingId)["BuildingLv"].integer())));
}

Value getMaterialLocalCfg(const Value& materialType) {
    return configRowOrAll("TcCrossMonopolyMaterialProductCfg", "MaterialType", materialType);
}

Value getMaterialTbAwardCfg(const Value& materialType) {
    const Value rows = ofTemplate("TbCrossMonopolyMaterialProductAwardCfg");
    // One row with a type, but a list of rows without: the caller must know which he asked for.
    return materialType ? findById(rows, "MaterialType", materialType) : rows;
}

Value getTcCrossMonopolySecretCfg(const Value& secretId) { return findById(secretsOfMap(), "SecretId", secretId); }

// From cell 10 an entrance at 14 gives 4, while those at 10 and at 16 don't count, being 0 and 6
// steps away. If several are in reach, the first in the table's order is taken. Without a known
// cell there is no answer.
std::optional<std::int64_t> checkSecretRemainGridNum() {
    constexpr int farthest = 5;
    const Value here = crossMonopolyMod().ownToken()["OldGridId"];
    if (!here) return {};
    for (const Value& secret : secretsOfMap().items())
        if (const auto steps = secret["StartGrid"].integer() - here.integer(); steps > 0 && steps <= farthest)
            return steps;
    return {};
}

Value getSecretAwardCfg(const Value& secretId, const Value& stageId) {
    return findById(stagesOf(secretId), "StageId", stageId);
}

Value getSecretAwardCfgByStageType(const Value& secretId, const Value& stageType) {
    return withId(stagesOf(secretId), "StageType", stageType);
}

// Inserting at the front turns the order of the rows but not that within a row: {a, b} and {c}
// give {c, a, b}. A row without a list adds nothing.
Value getPoolAwardCfg() {
    const Value lists = Value::table();
    for (const Value& row : ofTemplate("TbCrossMonopolyAwardPoolCfg").items())
        lists.insert(1, tableOr(row["AwardList"]));
    return flattened(lists);
}

ChestAwards getChestOpenAwardAndPoolAward(const Value& chestId) {
    return {awardsOf(withId(ofTemplate("TbCrossMonopolyChestCfg"), "ChestId", chestId)), getPoolAwardCfg()};
}

Value getMonopolyOptionalAwardPool() {
    return configRow("TcOptionalAwardPool", {{"ActivityType", crossMonopolyMod().activityType}});
}

Value getTreasureAwardCfg(const Value& treasureId) {
    return findById(ofTemplate("TbCrossMonopolyTreasureAwardCfg"), "TreasureId", treasureId);
}

Value getGiftGridCfg(const Value& affairType) {
    const Value gifts = withId(DailyEvent::serverTable("TbCrossMonopolyGiftGridCfg"), "AffairType", affairType);
    // Price first, type second: the later sort decides, and relies on sortBy leaving rows of the
    // same type in their order by price.
    return ascending(ascending(gifts, "Amount"), "GiftType");
}

Value getGiftName(const Value& giftId) {
    const Value row = configRow("TcGiftBag", {{"Id", giftId}});
    // Without a row the result is none rather than an empty text, so a caller can test it.
    return row ? row["Name"].text() : Value();
}

Value getVitGiftCfg(const Value& sceneId) {
    return configRow("TcActivityCashGift", {{"ActivityType", crossMonopolyMod().activityType}, {"SceneId", sceneId}});
}

Value getTrapDataForTarpId(const Value& trapId) {
    return findById(configTable("TcCrossMonopolyTrapCfg"), "TrapId", trapId);
}

// The start and the cooldown are added as they are, so both must be in the same unit: a start at
// 1000 and a `TrapCD` of 60 end at 1060.
std::int64_t endOfTrap(const Value& affairContent) {
    return momentOf(affairContent["TrapTime"]) + getTrapDataForTarpId(affairContent["TrapId"])["TrapCD"].integer();
}

Value getTcCrossMonopolyNpcForId(const Value& npcId) {
    return findById(configTable("TcCrossMonopolyNpc"), "NpcId", npcId);
}
Value getKillNpcAward(const Value& npcId) {
    return findById(ofTemplate("TbCrossMonopolyFightAwardCfg"), "NpcId", npcId);
}
Value getTcCrossMonopolyPersonalBuff(const Value& buffId) {
    return rowOrTable("TcCrossMonopolyPersonalBuff", "BuffId", buffId);
}
Value getTcCrossMonopolyAllianceBuff(const Value& buffId) {
    return rowOrTable("TcCrossMonopolyAllianceBuff", "BuffId", buffId);
}

// One more than the rows of award type 1: 20 rows make a limit of 21. While the server's table is
// still empty the limit is 1.
std::int64_t getLapLimit() { return withId(ofTemplate("TbCrossMonopolyLapAwardCfg"), "AwardType", 1).size() + 1; }

// With a limit of 21, lap 30 reads the rows of lap 21. A lap may have several rows, told apart by
// `AwardType`.
Value getStartGridAwardByLap(std::int64_t lap) {
    return withId(ofTemplate("TbCrossMonopolyLapAwardCfg"), "LapId", std::min(lap, getLapLimit()));
}

Value getStartGridAwardCfgData(const Value& awardType, std::int64_t lap) {
    return findById(getStartGridAwardByLap(lap), "AwardType", awardType)["AwardList"];
}

Value getStartGridInvestCfgData(const Value& investType, const Value& lap) {
    constexpr const char* table = "TbCrossMonopolyInvestCfg";
    // One missing argument is enough to get the table, and it is not narrowed to the event's
    // template.
    if (!investType || !lap) return DailyEvent::serverTable(table);
    return findById(
        withId(ofTemplate(table), "InvestType", investType), "LapId", std::min(lap.integer(), getLapLimit()));
}

// Takes the first row that costs more, so the rows must stand in the order of laps. If 6 is paid
// up to lap 4 and 12 from lap 5, then amount 6 at lap 2 gives 5 - 2 = 3. Without a dearer row the
// result is 0.
std::int64_t getInvestAmountAddRemainLaps(const Value& amount, std::int64_t lap) {
    for (const Value& row : withId(ofTemplate("TbCrossMonopolyInvestCfg"), "InvestType", cashInvestment).items())
        if (row["Amount"].number() > amount.number()) return row["LapId"].integer() - lap;
    return 0;
}

Value getStoryInfo(const Value& storyId, const Value& stageId) {
    const Value table = configTable("TcCrossMonopolyStoryCfg");
    // If several rows fit the stage, the last in the table's order counts.
    return firstOf({lastOf(withId(withId(table, "StoryId", storyId), "StageId", stageId)), lastOf(table)});
}

Value getStoryData(const Value& storyId) {
    // Sorted first, so the last stage is the one with the highest `StageId`, wherever it stands in
    // the table.
    return lastOf(ascending(withId(configTable("TcCrossMonopolyStoryCfg"), "StoryId", storyId), "StageId"));
}

// Progress is keyed by the id as text, hence the conversion.
Value getRoleStoryStage(const Value& storyId) { return crossMonopolyMod().role()["StoryProgress"][storyId.text()]; }

Value getStoryAwardForStage(const Value& storyId, std::int64_t stage) {
    const Value rows = withId(ofTemplate("TbCrossMonopolyStoryAwardCfg"), "StoryId", storyId);
    // A stage beyond the story's last one gets the awards of that last stage.
    return awardsOf(withId(rows, "StageId", std::min(stage, getStoryData(storyId)["StageId"].integer())));
}
}
