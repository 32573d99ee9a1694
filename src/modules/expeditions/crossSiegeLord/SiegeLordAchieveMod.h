// The achievements of the conquest: the player's own, those of the alliance, and a special one whose many steps may be
// claimed in any order.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "modules/timed/AchievementReds.h"
#include "modules/timed/Achievements.h"

class SiegeLordAchieveMod : public AchievementReds<siegeLord::Subject> {
public:
    // A class is a CLASS_TASK_TYPE_CFG.
    static Value getSiegeLordAchievementTaskCfg(int taskClass);
    static Value getSiegeLordAchievementTaskTypeCfg(const Value& taskType, const Value& classId);
    Achievements ofClass(int taskClass) const;
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, int taskClass) const {
        return ofClass(taskClass).reachedOf(taskType);
    }
    Value getSubAchievementStatus(const Value& taskType, int taskClass) const {
        return ofClass(taskClass).claimed[taskType.text()];
    }
    StepState getSiegeLordAchievementBtnStatus(const Value& row) const;
    static Value sortSiegeLordAchievementTask(Value entries) { return sortAchievements(std::move(entries)); }

    // The special one
    static Value specialRow();
    std::int64_t specialProgress() const;
    // The next step {awardList, count}, or the last, and how many are reached.
    static std::pair<Value, int> getSpecialAchievementIndexCfg(std::int64_t progress);
    static Value sortSiegeLordSpecialAchievementTask(Value steps);           // {status, index} each
    std::pair<Value, Value> sortSiegeLordSpecialAchievementTask2() const;    // its steps so ordered, and their offsets
    bool IsExistSpecailBtn() const;                                          // some step is still unclaimed

    // Red dots
    bool canClaim() const;
    bool canClaimSpecial() const;
    void setOneKeyAchievementTaskRed();    // works out both marks

    void requestAchieve(Callback<> done = {});
    void requestReceiveAchieveRewared(int taskClass, const Value& taskType, std::int64_t step, Callback<> done = {});
    void getOneKeyAchieveRewared(int taskClass, Callback<> done = {});    // every step that waits
    void requestSpecialAchieve(Callback<> done = {});
    void requestSpecialAchieveRewared(const Value& taskType, std::int64_t step, Callback<> done = {});

private:
    void init() override { reds.clear(); }
    void takeClaim(int taskClass, const Value& taskType, std::int64_t step, const Value& reply);
};

inline SiegeLordAchieveMod& siegeLordAchieveMod() { return module<SiegeLordAchieveMod>(); }
