/*
 * Keeps the player's tournament achievements in step with the server and works out what can be
 * claimed. Replies write the claimed steps to AchieveStat and the progress to PersonAchieveList,
 * both in the role data that the tournament modules share. The status methods read these two for
 * the class ownClass and give 0 for other classes. achievements() joins them with the configured
 * rows, and the red marks are worked out from the result.
 */
#include "modules/expeditions/crossFight/CrossFightAchievementMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/timed/tableRows.h"
#include "ui/GameUi.h"

namespace {
constexpr int ownClass = CLASS_TASK_TYPE_CFG::CROSS_FIGHT_CLASSID;

bool isOwn(const Value& classId) { return classId.integer() == ownClass; }
}

void CrossFightAchievementMod::requestAchieve(Reply done) {
    sendWithoutId(20623, withIds(fightId), [=](const Value& reply) {
        const Value progress = reply["AchieveRole"];
        // The two lists come from different parts of the reply: the claimed steps from
        // AchieveAwardRole, the progress from AchieveRole.
        crossFightMod().setRoleData({{"AchieveStat", reply["AchieveAwardRole"]["AwardStat"]},
            {"ClassId", progress["ClassId"]}, {"PersonAchieveList", progress["AchieveStat"]}});
        crossFightMod().route(reply);
        done(reply);
    });
}

void CrossFightAchievementMod::receiveAchieveRewared(
    const Value& classId, const Value& taskType, std::int64_t step, Reply done) {
    const Value fields = withIds(fightId, {{"ClassId", classId}, {"TaskType", taskType}, {"Index", step}});
    sendWithoutId(20624, fields, [=, this](const Value& reply) {
        // The new step becomes the last in the list, so getSubAchievementStatus reports it without
        // another request. With 1 and 2 claimed, adding 3 makes the status 3. A claim for another
        // class isn't noted here.
        if (isOwn(classId)) role().make("AchieveStat").make(taskType.text()).push(step);
        crossFightMod().route(reply);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void CrossFightAchievementMod::getOneKeyAchieveRewared(const Value& classId, Reply done) {
    sendWithoutId(20638, withIds(fightId, {{"ClassId", classId}}), [=, this](const Value& reply) {
        // After claiming everything the server's own map of claimed steps is taken over, since the
        // single steps aren't known here.
        if (isOwn(classId)) crossFightMod().setRoleData({{"AchieveStat", reply["AwardStat"]}});
        crossFightMod().route(reply);
        save(reply["AwardList"]);
        if (reply["AwardList"]) gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done(reply);
    });
}

std::int64_t CrossFightAchievementMod::getSubAchievementStatus(const Value& taskType, const Value& classId) const {
    // The list counts from 1, so its length is the index of the last entry: 1, 2, 3 gives 3. An
    // empty list has no entry there and gives 0.
    const Value steps = role()["AchieveStat"][taskType];
    return isOwn(classId) ? steps[steps.length()].integer() : 0;
}

std::int64_t CrossFightAchievementMod::getSubAchievementAchieveNum(const Value& taskType, const Value& classId) const {
    return isOwn(classId) ? role()["PersonAchieveList"][taskType].integer() : 0;
}

StepState CrossFightAchievementMod::getCrossFightAchievementBtnStatus(const Value& row) const {
    return stepState(row["CountData"], getSubAchievementStatus(row["TaskType"], row["ClassId"]),
        getSubAchievementAchieveNum(row["TaskType"], row["ClassId"]));
}

Achievements CrossFightAchievementMod::achievements() const {
    // A Value refers to its table, so the tables can still be filled although the struct is const.
    const Achievements all{getCrossFightAchievementTaskCfg(ownClass), Value::table(), Value::table()};
    for (const Value& row : all.rows.items()) {
        const Value type = row["TaskType"];
        // Progress becomes a list of records, while the claimed steps become a map by task type.
        // Types without data are entered with 0.
        all.progress.push({{"TaskType", type}, {"AchieveData", getSubAchievementAchieveNum(type, ownClass)}});
        all.claimed.set(type.text(), getSubAchievementStatus(type, ownClass));
    }
    return all;
}

Value CrossFightAchievementMod::getCrossFightAchievementTaskCfg(const Value& classId) {
    const Value rows = Value::table();
    for (const Value& row : CrossFightMod::getCrossFightTbData("TbCrossAchieveCfg").items())
        if (isSameId(row["ClassId"], classId)) rows.push(row);
    return rows;
}

Value CrossFightAchievementMod::getCrossFightAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

void CrossFightAchievementMod::getAchievementRed() {
    setRed(CROSS_FIGHT_PVP::RED_POINT::ACHIEVE_AWARD, achievements().canClaim());
}
