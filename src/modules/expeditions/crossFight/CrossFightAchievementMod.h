// The player's achievements in the tournament.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"
#include "modules/timed/Achievements.h"

class CrossFightAchievementMod : public CrossFightSubject {
public:
    void requestAchieve(Reply done);
    void receiveAchieveRewared(const Value& classId, const Value& taskType, std::int64_t step, Reply done);
    void getOneKeyAchieveRewared(const Value& classId, Reply done);

    // The server lists the claimed steps, and the last of them counts.
    std::int64_t getSubAchievementStatus(const Value& taskType, const Value& classId) const;
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, const Value& classId) const;
    StepState getCrossFightAchievementBtnStatus(const Value& row) const;
    Achievements achievements() const;    // all of them, as the shared tab shows them

    static Value getCrossFightAchievementTaskCfg(const Value& classId);
    static Value getCrossFightAchievementTaskTypeCfg(const Value& taskType, const Value& classId);
    static Value sortCrossFightAchievementTask(const Value& entries) { return sortAchievements(entries); }

    // The first two work their marks out anew.
    void getAchievementRed();
    void setOneKeyAchievementTaskRed() { notes().canClaimAchievement = achievements().canClaim(); }
    bool getPersonalAchievementRed() const { return notes().canClaimAchievement; }
    void setPersonalAchievementRed(bool isRed) { notes().canClaimAchievement = isRed; }
};

inline CrossFightAchievementMod& crossFightAchievementMod() { return module<CrossFightAchievementMod>(); }
