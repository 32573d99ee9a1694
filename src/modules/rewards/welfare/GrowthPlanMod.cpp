/*
 * Loads a plan activity from the server and answers questions about its plans from what was
 * loaded. enterNewGrowthPlan must have been answered first: it fills the rows and replaces the
 * whole store, and before it there are no rows or offers to find. Lookups go through findPlan,
 * which matches type, id and version together. The three claims share one helper, and the red
 * flags live apart from the store, so entering a plan leaves them alone.
 */
#include "modules/rewards/welfare/GrowthPlanMod.h"

#include "enum/TASK_STATUS.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace {
Value findPlan(const Value& records, const Value& plan) {
    return findRecord(
        records, {{"PlanType", plan["PlanType"]}, {"PlanId", plan["PlanId"]}, {"PlanVersion", plan["PlanVersion"]}});
}

// The recommended one first. Some are only for those who have a plan already.
Value offersOf(const Value& plans, const Value& rolePlan) {
    constexpr int forOwners = 2;
    const Value offers = Value::table();
    for (Value plan : plans.items()) {
        if (!plan.isTable() || (!rolePlan["PlanId"] && plan["PurchaseFlag"] == forOwners)) continue;
        // Written into the plan itself, and -1 precedes the ids: with 1, 2, 3 on offer and 3
        // recommended the order is 3, 1, 2.
        plan.set("sortId", isSameId(plan["PlanId"], rolePlan["RecommendPlanId"]) ? -1 : plan["PlanId"]);
        offers.push(plan);
    }
    sortBy(offers, [](const Value& plan) { return plan["sortId"].integer(); });
    return offers;
}
}

void GrowthPlanMod::takePlanList(const Value& activities) {
    if (!activities) return;
    for (Value activity : activities.items()) {
        newSetGetGrowthPlanRed(activity["ActivityId"], activity["RedDot"]);
        setGrowthPlanAwardRed(false);
    }
    login.store.set("growthPlanList", activities);
}

void GrowthPlanMod::enterNewGrowthPlan(const Value& activityId, Callback<> done) {
    send(18201, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        const Value rolePlan = reply["RoleNewGrowthPlanData"];
        login.rows = tableOr(reply["NewGrowthPlanCfg"]);
        login.store = {{"activityList", offersOf(reply["SubNewGrowthPlanActivityList"], rolePlan)},
            {"roleGrowthPlanData", rolePlan}, {"newGrowthPlanActivityData", reply["NewGrowthPlanActivityData"]}};
        done();
    });
}

bool GrowthPlanMod::judgeHaveNewGrowthPlan(const Value& plan) const {
    // The player's one plan is wrapped in a list so that findPlan can compare it.
    return bool(findPlan(Value::list({login.store["roleGrowthPlanData"]}), plan));
}

Value GrowthPlanMod::getNewGrowthPlanCfg(const Value& plan) const {
    return firstOf({findPlan(login.rows, plan), login.rows});
}

Value GrowthPlanMod::getNewGrowthPlanActivityData(const Value& plan) const {
    return findPlan(login.store["activityList"], plan);
}

Value GrowthPlanMod::getNewGrowthPlanTaskCfg(const Value& plan, const Value& day, const Value& states) const {
    constexpr int ofGrowthPlans = 5;    // a class of activities
    const Value cfg = findPlan(login.rows, plan), kinds = dataMod().getTcData("TcActivityType"), tasks = Value::table();
    // The index of a task ties the tables together: its awards, its integralNum and its state lie
    // under the same one.
    for (auto [index, task] : cfg["DailyTaskList"][day].fields()) {
        const Value state = states[index];
        tasks.push(
            {{"index", index}, {"desc", findRecord(kinds, {{"Class", ofGrowthPlans}, {"Type", task[1]}})["Desc"]},
                {"needNum", task[2]}, {"special", task[3] == 1}, {"awardList", cfg["TaskAwardList"][day][index]},
                {"integralNum", cfg["TaskGrowthAward"][day][index]},
                {"sortIndex", state == TASK_STATUS::UNDO   ? 2
                              : state == TASK_STATUS::DONE ? 3
                                                           : 1}});
    }
    // false sorts before true, so with !special the special tasks lead their group: keys (1,
    // false), (1, true), (2, false). Without states the order of the table stays.
    if (states)
        sortBy(tasks, [](const Value& task) { return std::pair(task["sortIndex"].integer(), !task["special"]); });
    return tasks;
}

void GrowthPlanMod::getNewGrowthPlanDailyAwards(const Value& activityId, const Value& plan, Reply done) {
    claim(18202, {{"ActivityId", activityId}}, plan, done);
}

void GrowthPlanMod::getNewGrowthPlanTaskAwards(const Value& activityId, int task, const Value& plan, Reply done) {
    claim(18203, {{"ActivityId", activityId}, {"Index", task - 1}}, plan, done);    // the server counts from 0 here
}

void GrowthPlanMod::getNewGrowthPlanUltimateAwards(const Value& activityId, const Value& plan, Reply done) {
    claim(18204, {{"ActivityId", activityId}}, plan, done);
}

void GrowthPlanMod::claim(int action, const Value& fields, const Value& plan, Reply done) {
    // Changes the table it was given, so a caller must pass one made for this call, as the three
    // above do.
    fields.merge(picked(plan, {"PlanType", "PlanId", "PlanVersion"}));
    send(action, fields, [=](const Value& reply) {
        itemMod().saveAwardList(reply["Award"]);
        done(reply);
    });
}

bool GrowthPlanMod::newSetGetGrowthPlanRed() const {
    // The award flag lies in the same table under "award", so it counts here too.
    for (Value flag : login.reds.items())
        if (flag) return true;
    return false;
}

void GrowthPlanMod::newSetGetGrowthPlanRed(const Value& activityId, const Value& flag) {
    // Kept as a bool: 2 becomes true and 0 false. Without an id nothing is stored.
    if (activityId) login.reds.set(activityId.text(), flag.integer() != 0);
}
