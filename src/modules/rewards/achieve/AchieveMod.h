// The achievements. Each type is a chain of steps, of which the player holds the present one.
#pragma once
#include "engine/display/geometry.h"
#include "modules/rewards/task/TaskModClass.h"

class AchieveMod : public TaskModClass {
public:
    // Group 1 has the types 1 to 16, group 2 those from 17 to 20.
    static std::vector<int> getAchieveTypeTable(int group);
    // By the status of their present step, the highest first; those without one come last.
    std::vector<int> getAchieveTypeListWithStatus(int group = 1) const;
    bool checkCanGetAchieveAward(int group = 1) const;

    Value getAchieveCfgListWithType(int type) const;    // its rows, step by step
    Value getAchieveInfoWithType(int type) const;       // the present step's record; none at the end of the chain
    std::int64_t getAchieveFinalTargetNum(int type) const;

    void getAchieveAward(const Value& taskId, Point button, Callback<> done);

private:
    void init() override;
};

inline AchieveMod& achieveMod() { return module<AchieveMod>(); }
