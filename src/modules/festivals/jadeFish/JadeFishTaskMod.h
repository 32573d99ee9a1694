// The quests of the jade-fish promotion: daily ones, and achievements that come in phases.
#pragma once
#include "modules/festivals/jadeFish/JadeFishMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventSubject.h"

// Combines the promotion's task tables with the player's progress, both reached through
// jadeFishMod. Daily quests are found by TaskType in one shared list, while achievements are
// selected by the current phase and checked against the list of claimed ids. The two checks meet
// in updateTaskRed, which sets a single mark for both kinds.
class JadeFishTaskMod : public EventSubject<jadeFishMod> {
public:
    Value getJadeFishTaskTypeCfg(const Value& taskType, const Value& classId) const;

    // Daily quests {TaskType, TaskStatus: the steps claimed, AchieveData: the progress}
    Value getDailyTaskCfg() const { return jadeFishMod().getTbCfgByKey("TbPromotionDailyTaskCfg"); }
    // Merges by TaskType: quests missing from the argument keep their old record.
    void updateDailyList(const Value& quests);
    void updateDailyTaskList(const Value& quest);    // only one that is known
    // A quest that isn't in the list reads as 0 steps claimed.
    std::int64_t getSubTaskStatus(const Value& taskType) const { return questOf(taskType)["TaskStatus"].integer(); }
    std::int64_t getTaskAchieveList(const Value& taskType) const { return questOf(taskType)["AchieveData"].integer(); }
    static Value sortActiveTask(const Value& entries) { return sortAchievements(entries); }

    // Achievements
    Value getAchieveStageCfg() const { return jadeFishMod().getTbCfgByKey("TbPromotionAchieveStageCfg"); }
    Value getAchieveCfgByStageCfg() const { return jadeFishMod().getTbCfgByKey("TbPromotionAchieveCfg"); }
    Value getAchieveCfgByStage(std::int64_t phase) const;
    // A player without a stored AchieveStage is in phase 1.
    std::int64_t getAchieveStage() const { return jadeFishMod().getRoleDataByKey("AchieveStage").integer(1); }
    // Falls back to an empty table, so the claimed checks also work before the first claim.
    Value getAchieveAwardStateList() const { return tableOr(jadeFishMod().getRoleDataByKey("AchieveAwardStatus")); }
    std::int64_t getAchieveLotteryTimes() const { return jadeFishMod().getRoleDataByKey("LotteryTimes").integer(); }
    int getAchieveNumByStage(std::int64_t phase) const;    // of those claimed
    static Value sortAchievementTask(const Value& entries);

    // Besides answering, it stores the result as AchieveRed in the login data, which is why it
    // isn't const.
    bool checkAchievementRed();
    bool checkDailyRed() const;
    // Sets the mark either way, so this is the call that can put it out.
    void updateTaskRed();
    void upadeAchieveRed();    // only lights it

    void enterJadeFishTask(const Value& taskClass, Callback<> done);
    void getTaskAwards(const Value& task, Callback<> done);    // {TaskClass, TaskType, TaskId}
    void jadeFishStageReward(Callback<> done);                 // for a whole phase

private:
    // Returns the list inside the login data, not a copy: putRecord on it changes what later reads
    // see.
    static Value quests() { return jadeFishMod().getJadeFishLoginData().make("DailyTaskList"); }
    static Value questOf(const Value& taskType) { return findRecord(quests(), {{"TaskType", taskType}}); }
};

inline JadeFishTaskMod& jadeFishTaskMod() { return module<JadeFishTaskMod>(); }
