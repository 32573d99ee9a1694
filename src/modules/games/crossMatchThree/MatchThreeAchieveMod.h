// The achievements of the match-three event, the player's own and those of the alliance. Each step is a row of its own.
#pragma once
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/timed/AchievementReds.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventSubject.h"

class MatchThreeAchieveMod : public AchievementReds<EventSubject<crossMatchThreeMod>> {
public:
    // An achievement type is SIGLE_CROSS_MATCH_THREE or ALLIES_CROSS_MATCH_THREE of CLASS_TASK_TYPE_CFG.
    Value getAchievementTaskCfg(const Value& achieveType) const;    // the first row of each task type
    // The steps of one task: {TaskType, CountData: their thresholds, AwardList, TaskIds}
    Value getAchievementGearList(const Value& achieveType, const Value& taskType) const;
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, const Value& achieveType) const;
    int getSubAchievementStatus(const Value& taskType, const Value& achieveType) const;    // steps claimed
    StepState getAchievementBtnStatus(const Value& task) const;
    static Value getAchievementTaskTypeCfg(const Value& taskType, const Value& classId);
    Achievements ofType(const Value& achieveType) const;
    bool canClaim() const;

    void requestAchieve(Callback<> done = {});    // fetches the progress
    void requestReceiveAchieveRewared(
        const Value& achieveType, const Value& taskType, const Value& taskId, Callback<> done = {});
    void getOneKeyAchieveRewared(const Value& achieveType, Callback<> done = {});

    void setOneKeyAchievementTaskRed();    // works out both marks

private:
    void init() override { reds.clear(); }
};

inline MatchThreeAchieveMod& matchThreeAchieveMod() { return module<MatchThreeAchieveMod>(); }
