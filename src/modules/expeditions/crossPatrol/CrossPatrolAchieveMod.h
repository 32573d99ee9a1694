// The patrol's achievements, in two classes: the player's own and those of the alliance.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/AchievementReds.h"
#include "modules/timed/Achievements.h"

class CrossPatrolAchieveMod : public AchievementReds<crossPatrol::Subject> {
public:
    // Rows {TaskClass, TaskType, CountData, AwardList}: a threshold and a list of awards for each step
    static Value getAchievementTaskCfg(const Value& taskClass);
    struct Steps {
        Value thresholds, awards;
    };
    static Steps getAchievementGearList(const Value& taskClass, const Value& taskType);
    Achievements ofClass(int taskClass) const;    // with thresholds that are amounts

    std::int64_t getSubAchievementStatus(const Value& taskType, const Value& taskClass) const;    // steps claimed
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, const Value& taskClass) const;
    StepState getAchievementBtnStatus(const Value& row) const;
    bool canClaim() const;

    void setOneKeyAchievementTaskRed();    // works out both dots, and the event's `TaskRed`

    void requestPatolAchieve(Callback<> done);
    void requestPatolAchieveRewared(int achieveType, const Value& taskType, std::int64_t index, Callback<> done);
    void getOneKeyPatolAchieveRewared(int achieveType, Callback<> done);

private:
    Value targetsOf(const Value& taskClass, const Value& taskType) const;
    static Achievements standingIn(const Value& taskClass);
};

inline CrossPatrolAchieveMod& crossPatrolAchieveMod() { return module<CrossPatrolAchieveMod>(); }
