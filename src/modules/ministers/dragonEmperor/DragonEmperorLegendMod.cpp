/*
 * Keeps, for each minister, the section and task records that the server sends, and answers how
 * far his legend has come. Replies to the three requests are written into login.legends under the
 * minister's id as text, and the getters compare these records with the configured rows from
 * DragonEmperorMod. Where a task's progress can be worked out from the minister's present state,
 * it is, so his growth shows without a new reply. Award replies change the records first and call
 * the caller's callback last, so a screen that redraws there reads the new state.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"

#include "enum/DRAGON_EMPEROR.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

#include <optional>

namespace {
constexpr int taken = 2;    // AwardStatus

// None for a type whose progress only the server knows.
std::optional<std::int64_t> progressOf(const Value& ministerId, const Value& taskType) {
    using namespace DRAGON_EMPEROR::LEGEND_TASK_TYPE;
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    const MinisterAttributeMod& values = ministerAttributeMod();
    switch (const auto type = taskType.integer()) {
    case ENUM_1: return values.getMinisterAptitudeTotalAdd(ministerId);
    case ENUM_2:
    case ENUM_3:
    case ENUM_4:
    // The distance from ENUM_2 selects the aptitude type, 1 to 4: if ENUM_4 is two above ENUM_2,
    // the argument is 2 + 1 = 3. These four values must therefore stay consecutive.
    case ENUM_5: return values.getMinisterAptitudeWithType(ministerId, int(type - ENUM_2 + 1));
    case ENUM_6: return ministerCfgMod().getMinisterCostumeTotalNums(ministerId);
    case ENUM_7: return minister["Rank"].integer();
    case ENUM_8: return minister["Lv"].integer();
    case ENUM_9: return ministerMod().getMinisterBuildingTotalLv(ministerId);
    case ENUM_10: return ministerCfgMod().getAllGuardLv(ministerId);
    case ENUM_11: return ministerMod().getStrengthenWithMinisterId(ministerId).integer();
    case ENUM_12: return values.getMinisterAttributeTotalAdd(ministerId);
    case ENUM_13: return minister["DestinyLv"].integer();
    }
    // Nothing is not the same as 0: it tells getLegendTaskAchieveData to leave the number that the
    // server sent.
    return std::nullopt;
}
}

void DragonEmperorLegendMod::updateLegendSectionData(const Value& ministerId, Key key, const Value& value) {
    login.legends.make(ministerId.text()).set(key, value);
}

// Section, type and id must all match. A task without a record gives none, which the callers test
// for.
Value DragonEmperorLegendMod::getLegendTaskAchieve(const Task& task) const {
    return findRecord(getLegendTaskDatas(task.ministerId)["TaskDataList"],
        {{"SectionId", task.sectionId}, {"TaskType", task.taskType}, {"TaskId", task.taskId}});
}

Value DragonEmperorLegendMod::getLegendTaskAchieveData(const Task& task) const {
    const auto progress = progressOf(task.ministerId, task.taskType);
    const Value sent = getLegendTaskAchieve(task);
    if (!sent)
        return {{"TaskType", task.taskType}, {"Id", task.taskId}, {"SectionId", task.sectionId},
            {"AchieveData", progress.value_or(0)}};
    // The record is a handle into login.legends, so the stored one is brought up to date as well.
    if (progress) sent.set("AchieveData", *progress);
    return sent;
}

void DragonEmperorLegendMod::updateLegendTaskData(const Task& task, const Value& taskRecord) {
    // A known record only changes its status and taskRecord is not used; an unknown one is
    // appended as it came.
    if (const Value sent = getLegendTaskAchieve(task)) sent.set("AwardStatus", taken);
    else login.legends.make(task.ministerId.text()).make("TaskDataList").push(taskRecord);
}

// The configured rows are the measure, not the records: a row without a record counts as not
// taken. With 4 rows of which 3 are taken, this is 3 / 4 = 0.75. A section without rows gives 0,
// which also avoids dividing by zero.
double DragonEmperorLegendMod::getSectionDataProgress(const Value& ministerId, const Value& sectionId) const {
    const Value rows = dragonEmperorMod().getTcDragonEmperorLegendTask(ministerId, sectionId);
    double done = 0;
    for (Value row : rows.items())
        done += getLegendTaskAchieve({ministerId, sectionId, row["TaskType"], row["TaskId"]})["AwardStatus"] == taken;
    return rows.size() > 0 ? done / rows.size() : 0;
}

bool DragonEmperorLegendMod::getCurrentLegendTaskAwardIsTakeOver(
    const Value& ministerId, const Value& sectionId) const {
    const Value tasks = filtered(getLegendTaskDatas(ministerId)["TaskDataList"], {{"SectionId", sectionId}});
    for (Value task : tasks.items())
        if (task["AwardStatus"] != taken) return false;
    // All records being taken is not enough, as tasks may have none yet: with 5 rows and 3 taken
    // records, 3 >= 5 is false.
    return tasks.size() >= dragonEmperorMod().getTcDragonEmperorLegendTask(ministerId, sectionId).size();
}

bool DragonEmperorLegendMod::checkMinisterIsCompleteAllLegendSectionTask(const Value& ministerId) const {
    const Value now = getDragonEmperorRoleSectionData(ministerId);
    const Value sections = dragonEmperorMod().getTcDragonEmperorLegendSection(ministerId);
    // Lists count from 1, so the index equal to the size is the last section. Only that one is
    // compared; the sections before it are not looked at.
    return isSameId(now["SectionId"], sections[sections.size()]["SectionId"]) && now["AwardStatus"] == taken;
}

void DragonEmperorLegendMod::enterLegendTaskBoxPort(const Value& ministerId, Reply done) {
    send(21407, {{"MinisterId", ministerId}}, [=, this](const Value& reply) {
        login.legends.make(ministerId.text()).merge(picked(reply, {"SectionData", "TaskDataList"}));
        done(reply);
    });
}

void DragonEmperorLegendMod::getLegendTaskAward(const Task& task, Reply done) {
    // The task type is not sent, but the caller must still fill it in, because the reply is
    // matched to the stored record by it.
    const Value fields = {{"MinisterId", task.ministerId}, {"SectionId", task.sectionId}, {"TaskId", task.taskId}};
    send(21408, fields, [=, this](const Value& reply) {
        if (const Value record = reply["TaskData"]) updateLegendTaskData(task, record);
        itemMod().saveAwardList(reply["AwardList"]);
        if (const Value buffs = reply["RoleBuff"]) buffMod().updateBuffData(buffs);
        ministerMod().updateMinisterPowerWithList(reply);
        ministerAttributeMod().updateMinisterAttribute(
            ministerMod().getMinisterInfo(task.ministerId), reply["Attribute"]);
        done(reply);
    });
}

void DragonEmperorLegendMod::getLegendSectionAward(const Value& ministerId, const Value& sectionId, Reply done) {
    send(21409, {{"MinisterId", ministerId}, {"SectionId", sectionId}}, [=, this](const Value& reply) {
        // The new section replaces the old one before done runs, so
        // checkMinisterIsCompleteAllLegendSectionTask already answers for it there. A reply
        // without a section leaves the old one.
        if (const Value section = reply["SectionData"]) updateLegendSectionData(ministerId, "SectionData", section);
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}
