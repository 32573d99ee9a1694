// What the island gives for progress: the achievements of the player and of his alliance, and its pass.
#pragma once
#include "modules/expeditions/island/Subject.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/passCard.h"

class IslandAwardMod : public island::Subject {
public:
    // A class is SIGLE_ISLAND_CLASSID or ALLIES_ISLAND_CLASSID; any other has no progress.
    static Achievements ofClass(int taskClass);
    void getIsLandAchievementData(Reply done);
    void getIsLandAchievementAwardData(int taskClass, const Value& taskType, std::int64_t step, Reply done);
    void getOneKeyAchieveRewared(int taskClass, Reply done);
    static void setIslandAchievementTaskRed();

    // The pass goes by the score. It is bought under the first two ids, and its card names the purchases by the others.
    static constexpr PassUnlocks purchases{7, 8}, locks{4, 5};
    static Value passRows() { return tables()["ScoreStageCfg"]; }
    static Value getIslandActiveFuncData();
    static void setCrossIslandActiveRed();
    // The awards are saved; the screen shows them. Of the second `done` gets the list.
    void getIsLandActivityAward(const Value& stageId, Reply done);
    void getIsLandActivityOneKeyAward(Reply done);

private:
    void takePassClaims(const Value& reply) const;
};

inline IslandAwardMod& islandAwardMod() { return module<IslandAwardMod>(); }
