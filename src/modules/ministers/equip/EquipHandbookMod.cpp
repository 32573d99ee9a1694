/*
 * Answers what the equipment handbook and its achievements have to show, and claims their awards.
 * The progress lives in EquipMod's store, under EquipmentHistoryList and AchievementList, and this
 * class adds no fields of its own. enterEquipHandBook refreshes both lists from the server, and
 * the queries and red dots read them together with the configuration tables. A claim sends its
 * request and then writes the outcome into the same stored entry, so the next query sees it
 * without another load.
 */
#include "modules/ministers/equip/EquipHandbookMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/Achievements.h"
#include "value/lists.h"

namespace {
Value history() { return equipMod().getEquipData()["EquipmentHistoryList"]; }

// Tries each quality from the one the kind starts with, or 1 if its row names none, up to the
// highest reached. A start of 2 and a highest of 4 check 2, 3 and 4.
bool hasAward(const Value& entry) {
    const Value id = entry["EquipmentId"];
    const std::int64_t highest = entry["MaxQualityId"].integer();
    for (auto quality = equipMod().getTcEquipCfg(id)["StartQuality"].integer(1); quality <= highest; ++quality)
        if (equipHandbookMod().equipQualityReward(id, quality) == EquipHandbookMod::QualityAward::claimable)
            return true;
    return false;
}
}

void EquipHandbookMod::enterEquipHandBook(Callback<> done) {
    send(20406, {{"rid", roleMod().getRid()}}, [=](const Value& reply) {
        // The two lists are merged into the store, so pieces, scores and daily counts stay as they
        // were.
        equipMod().setEquipData(picked(reply, {"EquipmentHistoryList", "AchievementList"}));
        done();
    });
}

Value EquipHandbookMod::equipOwn(const Value& equipmentId) const {
    return findRecord(history(), {{"EquipmentId", equipmentId}});
}

// A quality above the highest reached is notReached. Below that, HasAward decides, and a missing
// mark reads as 0, which means claimable. With MaxQualityId 3 and a mark of 1 for quality 1 only,
// quality 1 is claimed, 2 and 3 are claimable and 4 is notReached.
EquipHandbookMod::QualityAward EquipHandbookMod::equipQualityReward(
    const Value& equipmentId, const Value& qualityId) const {
    for (Value entry : history().items())
        if (entry["EquipmentId"] == equipmentId && entry["MaxQualityId"].integer() >= qualityId.integer())
            return entry["HasAward"][qualityId].integer() == 0 ? QualityAward::claimable : QualityAward::claimed;
    return QualityAward::notReached;
}

bool EquipHandbookMod::equipQualityRed(const Value& equipmentId) const {
    if (equipmentId) return hasAward(equipOwn(equipmentId));
    for (Value entry : history().items())
        if (hasAward(entry)) return true;
    return false;
}

void EquipHandbookMod::getQualityAward(const Value& equipmentId, const Value& qualityId, Callback<> done) {
    send(20407, {{"EquipmentId", equipmentId}, {"QualityId", qualityId}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // The entry is the stored one, so this mark turns the quality to claimed for
        // equipQualityReward. It is set before done runs, so a screen redrawn there shows the new
        // state. HasAward is made first if the entry has none.
        if (const Value entry = equipOwn(equipmentId)) entry.make("HasAward").set(qualityId, 1);
        done();
    });
}

Value EquipHandbookMod::getAchievement(const Value& achieveType) const {
    return findRecord(equipMod().getEquipData()["AchievementList"], {{"AchieveType", achieveType}});
}

Value EquipHandbookMod::equipAchievementTaskCfg(const Value& achieveType) const {
    return filtered(dataMod().getTcData("TcEquipmentAchieve"), {{"AchieveType", achieveType}});
}

Value EquipHandbookMod::getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) const {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

std::int64_t EquipHandbookMod::getSubAchievementAchieveNum(const Value& taskType, const Value& achieveType) const {
    return getAchievement(achieveType)["TaskData"][taskType].integer();
}

std::int64_t EquipHandbookMod::getSubAchievementStatus(const Value& taskType, const Value& achieveType) const {
    return getAchievement(achieveType)["TaskStatus"][taskType].integer(-1);
}

EquipHandbookMod::TaskState EquipHandbookMod::getAchievementState(
    const Value& taskType, const Value& achieveType) const {
    const Value row =
        findRecord(dataMod().getTcData("TcEquipmentAchieve"), {{"AchieveType", achieveType}, {"TaskType", taskType}});
    // Status is the last claimed step, counted from 0, while positions in CountData count from 1,
    // hence next + 1. With thresholds 10, 50, 100 and status 0, next is 1 and the threshold is 50:
    // progress 60 is claimable, progress 40 is ahead. Status 2 makes next 3, which is completed.
    // With nothing claimed, status is -1 and next is 0.
    const Value thresholds = row["CountData"];
    const std::int64_t next = getSubAchievementStatus(taskType, achieveType) + 1;
    if (next >= thresholds.size()) return completed;
    return getSubAchievementAchieveNum(taskType, achieveType) >= thresholds[next + 1].integer() ? claimable : ahead;
}

Value EquipHandbookMod::sortAchievementTask(const Value& tasks) const { return sortAchievements(tasks); }

bool EquipHandbookMod::achivementTaskRed(const Value& achieveType) const {
    for (Value task : equipAchievementTaskCfg(achieveType).items())
        if (getAchievementState(task["TaskType"], achieveType) == claimable) return true;
    return false;
}

bool EquipHandbookMod::achivementBtnRed() const {
    return achivementTaskRed(CLASS_TASK_TYPE_CFG::EQUIP_SUIT) || achivementTaskRed(CLASS_TASK_TYPE_CFG::EQUIP_COMMON);
}

void EquipHandbookMod::getAchieveAward(
    const Value& achieveType, const Value& taskType, const Value& index, Callback<> done) {
    const Value fields = {
        {"rid", roleMod().getRid()}, {"AchieveType", achieveType}, {"TaskType", taskType}, {"Index", index}};
    send(20408, fields, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // The achievement type in the reply, not the argument, picks the entry to change. Only
        // status and progress are taken over, and nothing is written if the store has no such
        // entry.
        const Value claimed = reply["AchieveData"];
        if (const Value entry = getAchievement(claimed["AchieveType"]))
            entry.merge(picked(claimed, {"TaskStatus", "TaskData"}));
        done();
        // Sent after the merge, so listeners that ask for the red dots get the new state.
        eventManager().dispatchEvent("update_equip_achieve_red_point");
    });
}
