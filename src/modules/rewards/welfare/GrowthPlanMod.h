// Paid plans of daily awards and tasks, of which the player buys one. A plan is named by any record that has its
// {PlanType, PlanId, PlanVersion}. Claims store their awards and change nothing else: the screen enters again.
#pragma once
#include "modules/Module.h"

class GrowthPlanMod : public Module {
public:
    // {growthPlanList} from the hub's entry, until a plan's entry puts {roleGrowthPlanData, newGrowthPlanActivityData,
    // activityList: the plans on offer} in its place.
    Value getNewGrowthPlanListData() const { return login.store; }
    void takePlanList(const Value& activities);
    void enterNewGrowthPlan(const Value& activityId, Callback<> done);
    void updateNewGrowthPlanData(const Value& rolePlan) { login.store.set("roleGrowthPlanData", rolePlan); }

    bool judgeHaveNewGrowthPlan(const Value& plan) const;
    Value getNewGrowthPlanCfg(const Value& plan) const;             // without a match all rows
    Value getNewGrowthPlanActivityData(const Value& plan) const;    // its offer, or none
    // {index, desc, needNum, awardList, integralNum, special, sortIndex} for each task of the day. With their states
    // those to claim come first and the claimed last.
    Value getNewGrowthPlanTaskCfg(const Value& plan, const Value& day, const Value& states = {}) const;

    void getNewGrowthPlanDailyAwards(const Value& activityId, const Value& plan, Reply done);
    void getNewGrowthPlanTaskAwards(const Value& activityId, int task, const Value& plan, Reply done);
    void getNewGrowthPlanUltimateAwards(const Value& activityId, const Value& plan, Reply done);

    bool newSetGetGrowthPlanRed() const;    // whether any flag is set
    void newSetGetGrowthPlanRed(const Value& activityId, const Value& flag);
    bool getGrowthPlanAwardRed() const { return bool(login.reds["award"]); }
    void setGrowthPlanAwardRed(bool flag) { login.reds.set("award", flag); }

private:
    struct Login {
        Value store = Value::table(), rows = Value::table();
        Value reds = Value::table();    // by activity
    };

    void init() override { login = {}; }
    void claim(int action, const Value& fields, const Value& plan, Reply done);

    Login login;
};

inline GrowthPlanMod& growthPlanMod() { return module<GrowthPlanMod>(); }
