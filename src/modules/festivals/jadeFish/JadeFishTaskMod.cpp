/*
 * Works out which daily quests and achievements of the promotion can be claimed, lights the task
 * mark accordingly, and sends the requests that load and claim them. Quest progress and role
 * values sit in jadeFishMod's login data, so each reply is stored there before the caller's
 * callback runs. The checks read that same data and need it to be loaded first.
 */
#include "modules/festivals/jadeFish/JadeFishTaskMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/GameUi.h"

Value JadeFishTaskMod::getJadeFishTaskTypeCfg(const Value& taskType, const Value& classId) const {
    return tableOr(findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}}));
}

void JadeFishTaskMod::updateDailyList(const Value& newer) {
    for (const Value& quest : newer.items()) putRecord(quests(), "TaskType", quest);
}

void JadeFishTaskMod::updateDailyTaskList(const Value& quest) {
    // putRecord would also add a quest that isn't in the list yet, so the lookup comes first and
    // drops such a quest.
    if (questOf(quest["TaskType"])) putRecord(quests(), "TaskType", quest);
}

Value JadeFishTaskMod::getAchieveCfgByStage(std::int64_t phase) const {
    return filtered(getAchieveCfgByStageCfg(), {{"StageId", phase}});
}

int JadeFishTaskMod::getAchieveNumByStage(std::int64_t phase) const {
    int claimed = 0;
    for (const Value& row : getAchieveCfgByStage(phase).items())
        claimed += containsId(getAchieveAwardStateList(), row["AchieveId"]);
    return claimed;
}

Value JadeFishTaskMod::sortAchievementTask(const Value& entries) {
    sortBy(
        entries, [](const Value& entry) { return std::pair(entry["status"].integer(), entry["AchieveId"].integer()); });
    return entries;
}

bool JadeFishTaskMod::checkAchievementRed() {
    // The filtered list is separate from the configuration, so claimed rows can be removed from it
    // without changing the table.
    const Value open = getAchieveCfgByStage(getAchieveStage());
    open.removeIf([this](const Value& row) { return containsId(getAchieveAwardStateList(), row["AchieveId"]); });
    // With no row left, the phase's own reward is what may still be open. For rows at 10 and 30
    // and 20 lottery times, the mark is on until 10 is claimed, then off until 30 is reached; once
    // both are claimed, it stays on while IsGetStageAward is 0.
    bool isRed = open.size() == 0 && jadeFishMod().getRoleDataByKey("IsGetStageAward") == 0;
    for (const Value& row : open.items()) isRed = isRed || row["ProgressValue"].integer() <= getAchieveLotteryTimes();
    jadeFishMod().updateJadeFishLoginData({{"AchieveRed", isRed}});
    return isRed;
}

bool JadeFishTaskMod::checkDailyRed() const {
    for (const Value& quest : quests().items()) {
        // The steps come from the configuration, the claimed steps and the progress from the
        // player's quest; stepState needs all three.
        const Value steps = findRecord(getDailyTaskCfg(), {{"TaskType", quest["TaskType"]}})["CountData"];
        if (stepState(steps, quest["TaskStatus"].integer(), quest["AchieveData"].integer()) == StepState::claimable)
            return true;
    }
    return false;
}

void JadeFishTaskMod::updateTaskRed() {
    // The achievement check must stand first: it also stores AchieveRed, and `||` would skip it
    // after a true daily check.
    jadeFishMod().updateRedDictByKey("TaskRed", checkAchievementRed() || checkDailyRed());
}

// Lights the mark and never puts it out, as the daily quests may need it, too.
void JadeFishTaskMod::upadeAchieveRed() {
    if (checkAchievementRed()) jadeFishMod().updateRedDictByKey("TaskRed", true);
}

void JadeFishTaskMod::enterJadeFishTask(const Value& taskClass, Callback<> done) {
    send(22503, {{"TaskClass", taskClass}}, [=](const Value& reply) {
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"DailyTaskList", "PromotionRole"}));
        for (const char* flag : {"DailyTaskRed", "AchieveRed"})
            jadeFishMod().getJadeFishLoginData().set(flag, reply[flag]);
        done();
    });
}

void JadeFishTaskMod::getTaskAwards(const Value& task, Callback<> done) {
    // When this returns early, nothing is sent and `done` isn't called.
    if (jadeFishMod().judgeInActivity()) return;
    send(22504, picked(task, {"TaskClass", "TaskType", "TaskId"}), [=, this](const Value& reply) {
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"PromotionRole"}));
        receive(reply["AwardList"]);
        updateDailyTaskList(reply["DailyTask"]);
        done();
    });
}

void JadeFishTaskMod::jadeFishStageReward(Callback<> done) {
    send(22510, {}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        if (const Value shown = reply["StageAwardList"]; shown.size() > 0)
            gameUi().awardPopupBox2(shown, cfgManager().contents("JADE_FISH")["JADE_TASK"][4].text());
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"PromotionRole"}));
        done();
    });
}
