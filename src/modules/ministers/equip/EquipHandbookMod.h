// The kinds of equipment that the player has owned, with an award for each quality reached, and the achievements.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class EquipHandbookMod : public Module {
public:
    void enterEquipHandBook(Callback<> done = {});

    // The handbook
    Value equipOwn(const Value& equipmentId) const;    // the kind's entry
    enum class QualityAward { notReached, claimed, claimable };
    QualityAward equipQualityReward(const Value& equipmentId, const Value& qualityId) const;
    bool equipQualityRed(const Value& equipmentId = {}) const;    // of any kind if none is named
    void getQualityAward(const Value& equipmentId, const Value& qualityId, Callback<> done = {});

    // Achievements. Each task has steps that are claimed one after another, counted from 0.
    Value equipAchievementTaskCfg(const Value& achieveType) const;
    Value getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) const;
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, const Value& achieveType) const;
    std::int64_t getSubAchievementStatus(const Value& taskType, const Value& achieveType) const;    // -1: none claimed
    enum TaskState { claimable = 1, ahead, completed };
    TaskState getAchievementState(const Value& taskType, const Value& achieveType) const;
    Value sortAchievementTask(const Value& tasks) const;    // the list itself: {status, taskType}
    bool achivementTaskRed(const Value& achieveType) const;
    bool achivementBtnRed() const;
    void getAchieveAward(const Value& achieveType, const Value& taskType, const Value& index, Callback<> done = {});

private:
    Value getAchievement(const Value& achieveType) const;
};

inline EquipHandbookMod& equipHandbookMod() { return module<EquipHandbookMod>(); }
