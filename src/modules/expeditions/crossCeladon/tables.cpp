/*
 * Looks up the event's rows for its screens. Tables of the client are read through configRow and
 * configTable, those of the server through ownRows, which narrows the event's template rows by the
 * given fields. Lists count from 1, so [1] takes the first match. What comes back when nothing
 * matches differs: some lookups give none, others an empty table or the whole table.
 */
#include "modules/expeditions/crossCeladon/tables.h"

#include "configs/CfgManager.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/timed/shownAwards.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

namespace crossCeladon {
namespace {
Value ownRows(const char* table, std::initializer_list<Value::FieldInit> fields) {
    return filtered(crossCeladonMod().templateRows(table), fields);
}

// Gives the whole table for an unknown id as well as for one left out, so a result that is not
// empty does not prove that the id exists.
Value rowOrWholeTable(const char* table, Key field, const Value& id) {
    return firstOf({configRow(table, {{field, id}}), configTable(table)});
}
}

// The number of rows serves as the highest level, which holds as long as the table has one row for
// each level from 1 on.
int getCrossCeladonLevelMax() { return configTable("TcCrossCeladonBuildingLv").size(); }
Value getTcCrossCeladonBuildingLv(const Value& level) { return configRow("TcCrossCeladonBuildingLv", {{"Lv", level}}); }

Value getTcCrossCleadonBuildingPvpLv() {
    // Takes the first match in table order, which is the lowest such level if the rows are sorted
    // by level. Without a match the result is none.
    for (const Value& row : configTable("TcCrossCeladonBuildingLv").items())
        if (containsId(row["UnlockElement"], CROSS_CELADON_ACTIVITY::BUILD_EVENT::PVP)) return row;
    return {};
}

Value getTcCrossCeladonStage(const Value& stageId) { return configRowOrAll("TcCrossCeladonStage", "StageId", stageId); }

Value getCeladonStageUnlockAward(const Value& stageId) {
    return ownRows("TbCrossCeladonStageAwardCfg", {{"StageId", stageId}})[1];
}

Value getTcCrossCeladonDestroy(const Value& destroyLv) {
    return configRow("TcCrossCeladonDestroy", {{"DestroyLv", destroyLv}});
}

int getUnlockWufuNum(double score) {
    const Value thresholds = cfgManager()["crossCeladonEnvset"]["UNLOCK_WUFU_CFG"];
    // A threshold that is just reached counts: with thresholds of 100, 200 and 300, a score of 200
    // gives 2.
    return filter(thresholds, [=](const Value& threshold) { return threshold.number() <= score; }).size();
}

// Walks the levels upwards and collects the ids that each one adds or deletes. Over levels 4 to 6,
// an id added at 4 and deleted at 5 ends up in neither set, while one added before 4 and deleted
// at 5 is in removed.
Decorations getNewDecorateAddAndDeleteDict(std::int64_t firstLevel, std::int64_t lastLevel) {
    const Value levels = cfgManager()["crossCeladonEnvset"]["UNLOCK_CFG"];
    Decorations change;
    for (int level = 1; level <= levels.length(); level++) {
        // Both ends belong to the range. If the first level is above the last, nothing matches and
        // both sets stay empty.
        if (level < firstLevel || level > lastLevel) continue;
        for (const Value& id : levels[level]["add"].items()) change.added.set(id.text(), true);
        for (const Value& id : levels[level]["delete"].items()) {
            // Whatever came within the range was not there before it, so its deletion just cancels
            // the addition. For this the additions of a level have to be handled before its
            // deletions.
            if (change.added[id]) change.added.set(id, {});
            else change.removed.set(id.text(), true);
        }
    }
    return change;
}

Value getTcCrossCeladonAffairCfg(const Value& affairClass, const Value& affairType) {
    return configRow("TcCrossCeladonAffairCfg", {{"AffairClass", affairClass}, {"AffairType", affairType}});
}

Value getTcCrossCeladonAssistChest(const Value& chestId) {
    return configRowOrAll("TcCrossCeladonAssistChest", "ChestId", chestId);
}

Value getCrossCeladonAssistChestCfg(const Value& chestId) {
    constexpr const char* table = "TbCrossCeladonAssistChestCfg";
    // The chest's own row comes first; the fallback is the server's table, not the client's table
    // of chests.
    return firstOf({ownRows(table, {{"ChestId", chestId}})[1], DailyEvent::serverTable(table)});
}

Value getTcCrossCeladonLockChest(const Value& chestId) {
    return configRow("TcCrossCeladonLockChest", {{"ChestId", chestId}});
}

Value getTbCrossCeladonLockedChestCfg(const Value& chestId) {
    return ownRows("TbCrossCeladonLockedChestCfg", {{"ChestId", chestId}})[1];
}

Value getTcCrossCeladonTreasure(const Value& treasureType) {
    return configRow("TcCrossCeladonTreasure", {{"TreasureType", treasureType}});
}

Value getTbCrossCeladonTreasureCfg(const Value& treasureType) {
    for (const Value& row : ownRows("TbCrossCeladonTreasureCfg", {{"TreasureType", treasureType}}).items())
        if (row["AwardList"].size() > 0) return distinctAwards(row["AwardList"]);
    return Value::table();
}

Value getCrossCeladonAlliesGiftCfg(const Value& affairType) {
    const Value gifts = ownRows("TbCrossCeladonAlliesGiftCfg", {{"AffairType", affairType}});
    // Puts the gifts in order of their GiftType, whatever order the server's rows have.
    sortBy(gifts, [](const Value& gift) { return gift["GiftType"].integer(); });
    return gifts;
}

Value getGiftName(const Value& giftId) {
    const Value gift = configRow("TcGiftBag", {{"Id", giftId}});
    // An unknown gift gives none instead of an empty text, so a caller can tell it from a gift
    // without a name.
    return gift ? Value(gift["Name"].text()) : Value();
}

Value getCrossCeladonPveNpcTcCfg(const Value& npcId) { return rowOrWholeTable("TcCrossCeladonPve", "NpcId", npcId); }

Value getCrossCeladonPveNpcTbCfg(const Value& affairType, bool isPvp) {
    // A given type decides alone: isPvp is then not looked at. Without a type, a raid gets its
    // fixed row, and anything else gets none.
    if (affairType) return ownRows("TbCrossCeladonPveAwardCfg", {{"AffairType", affairType}})[1];
    return isPvp ? ownRows("TbCrossCeladonPvpAwardCfg", {{"AffairType", 1}, {"KillNum", 5}})[1] : Value();
}

Value getCrossCeladonPvpTcCfg(const Value& pvpType) { return configRow("TcCrossCeladonPvp", {{"PvpType", pvpType}}); }

Value getCrossCeladonFakePlayerCfg(const Value& playerId) {
    return configRow("TcCrossCeladonFakePlayer", {{"PlayerId", playerId}});
}

Value getTcCrossCeladonAlliesBattleCfg(const Value& battleType) {
    return rowOrWholeTable("TcCrossCeladonAlliesBattle", "BattleType", battleType);
}

Value getTcCrossAlliesCountryAuthLvCfg(const Value& authLv) {
    return rowOrWholeTable("TcCrossAlliesCountryAuthLv", "AuthLv", authLv);
}

Value getJiuZhouRegionMapCfg(const Value& regionId) {
    return rowOrWholeTable("TcCrossCeladonRegion", "RegionId", regionId);
}

Value getChanllengeTaskTypeCfg(const Value& taskType) {
    // Searched by class and type together, so that a task of another class with the same type is
    // not taken.
    return configRow(
        "TcTaskType", {{"ClassId", CLASS_TASK_TYPE_CFG::CROSS_CELADON_CHANLLENGE_CALSSID}, {"TaskType", taskType}});
}

Value getChanllengeTaskAwardCfg(const Value& taskType) {
    return filtered(configTable("TcCrossCeladonChallenge"), {{"TaskType", taskType}});
}
}
