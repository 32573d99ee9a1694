// The tasks of the day. Their awards bring activeness, whose total opens tiers with awards of their own.
#pragma once
#include "engine/display/geometry.h"
#include "modules/rewards/task/TaskModClass.h"

class DailyTaskMod : public TaskModClass {
public:
    // `done` runs when the list is today's, which may take a request; after a failure it does not.
    void checkUpdateDailyTask(Callback<> done);
    void updateDailyTaskData(Callback<> done);

    Value getTaskList() const;    // those to claim first, the claimed last
    bool checkCanGetDailyTaskAward() const;
    void getDailyTaskAward(const Value& taskId, Point button, Callback<> done);

    std::int64_t getActiveness() const { return summary["Activeness"].integer(); }
    void addActiveness(const Value& amount);

    // A tier is named by the activeness that it needs. Its status is 1 claimable, 2 claimed or none.
    Value getActiveAwardStatus(const Value& tier);
    Value getActiveAwardStatus() const { return summary["ActivenessProgress"]; }
    Value getActivenessAwardCfgList() const;
    void getAwardCfgWithActiveness(const Value& tier, Reply found);    // its row, in the server's present table
    void updateTcActivenessAward(Reply done);
    void getDailyTaskActiveAward(const Value& tier, Point button, Callback<> done);

private:
    void init() override { takeDay({}); }
    void takeDay(const Value& reply);
    void initActivenessAward();
    void takeProgress(const Value& reply);
    void markReachedTiers();

    Value summary, tiers;
    bool updateAwardFlag = false;    // the tiers are the server's
};

inline DailyTaskMod& dailyTaskMod() { return module<DailyTaskMod>(); }
