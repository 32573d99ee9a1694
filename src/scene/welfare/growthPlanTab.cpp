/*
 * Lists the growth plans in a tab and opens a page for each, with the player's own plan above
 * those on offer. The tab draws from the reply that was fetched for it, the page from the list the
 * module stores, which is why the page enters the plan first. When that is answered, updatePlanRed
 * works out the dot and leaves it in the module, where isGrowthPlanRed reads it. Claims on the
 * page end in another fetch, which renews the rows and the dot together.
 */
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/welfare/welfarePieces.h"
#include "tools/lists.h"

using namespace page;

namespace welfare {
namespace {
// Reads the module at each call, so a closure that uses it sees the present state and not that of
// the drawing.
Value stored(Key name) { return growthPlanMod().getNewGrowthPlanListData()[name]; }
std::string planName(const Value& record) { return record["Name"].text(text("GROWTH_PLAN")); }
Done afterClaim(const Done& done) { return done.after(showClaimed).thenFetch(); }

// The activity and the plan's type, id and version go into the product, so plans that cost the
// same are still told apart. Offers and rivals both use this, which keeps their ids comparable.
Product planProduct(const Value& activityId, const Value& plan) {
    return productOf(welfareMod().getNewGrowthPlanRechargeInfo(plan["Amount"]), planName(plan),
        {activityId, plan["PlanType"], plan["PlanId"], plan["PlanVersion"]});
}

// Another plan takes the place of the player's own.
Row offerRow(const Value& activityId, const Value& plan) {
    // The store gets the product ids of all plans in the activity, this one among them, because a
    // player has only one plan at a time.
    const Value rivals = Value::table(), own = stored("roleGrowthPlanData");
    for (const Value& other : stored("activityList").items()) rivals.push(planProduct(activityId, other).id());
    // A missing end time counts as not ended; only a known one that has passed takes the plan off
    // sale.
    const auto isOnOffer = [plan] {
        const Value end = stored("newGrowthPlanActivityData")["EndTime"];
        return growthPlanMod().getNewGrowthPlanActivityData(plan) && !(end && hasPassed(end));
    };
    // The question is asked only if the player has a plan to lose; otherwise it is empty.
    const Action buy = store::buyButton({.product = planProduct(activityId, plan),
        .isOnOffer = isOnOffer,
        .left = store::onceUnless([plan] { return growthPlanMod().judgeHaveNewGrowthPlan(plan); }),
        .rivals = rivals,
        .question = own["PlanId"] ? text("REPLACE_PLAN", {{"{name}", planName(plan)}}) : ""});
    return {.title = planName(plan),
        .detail = text(plan["sortId"] == -1 ? "RECOMMENDED_PLAN" : "PLAN_HOW"),
        .awards = growthPlanMod().getNewGrowthPlanCfg(plan)["UltimateAwardList"],
        .actions = {buy}};
}

void showOffers(Sheet& sheet, const Value& activityId) {
    // The player's own plan is left out, as showOwnPlan has drawn it. The heading sets the rest
    // apart from it, so it is needed only when there is both an own plan and another.
    const Value others =
        filter(stored("activityList"), [](const Value& plan) { return !growthPlanMod().judgeHaveNewGrowthPlan(plan); });
    if (stored("roleGrowthPlanData")["PlanId"] && others.size() > 0) sheet.heading(text("OTHER_PLANS"));
    sheet.rows(others, [activityId](const Value& plan) { return offerRow(activityId, plan); });
}

Row planTaskRow(const Value& activityId, const Value& own, const Value& task) {
    // The task's own index, not its place among the rows. Progress, status and claim all go by it.
    const Value index = task["index"];
    const auto claim = [=](Done done) {
        growthPlanMod().getNewGrowthPlanTaskAwards(activityId, int(index.integer()), own, afterClaim(done));
    };
    // taskName looks for `Desc` while these tasks have `desc`, hence the small table. needNum
    // serves twice, in the name and as the goal.
    Row row = taskRow(taskName({{"Desc", task["desc"]}}, task["needNum"].integer()),
        {own["TaskProgress"][index].integer(), task["needNum"].integer()}, task["awardList"],
        claimState(own["TaskStatus"][index]), claim);
    row.detail = text("GROWTH_POINTS", {{"{num}", amount(task["integralNum"])}});
    return row;
}

void showOwnPlan(Sheet& sheet, const Value& activityId, const Value& own) {
    // The day picks both the gift and the tasks: on day 3 the gift is DailyAwardList[3].
    const Value cfg = growthPlanMod().getNewGrowthPlanCfg(own), day = own["Day"];
    sheet.status(text("DAY", {{"{num}", amount(day)}}));
    sheet.row(taskRow(text("DAILY_GIFT"), {}, cfg["DailyAwardList"][day], claimState(own["DailyAwardStatus"]),
        [=](Done done) { growthPlanMod().getNewGrowthPlanDailyAwards(activityId, own, afterClaim(done)); }));
    sheet.rows(growthPlanMod().getNewGrowthPlanTaskCfg(own, day, own["TaskStatus"]),
        [=](const Value& task) { return planTaskRow(activityId, own, task); });
    sheet.row(taskRow(text("FINAL_REWARD"), {own["Integral"].integer(), cfg["UltimateIntegral"].integer()},
        cfg["UltimateAwardList"], claimState(own["UltimateAwardStatus"]),
        [=](Done done) { growthPlanMod().getNewGrowthPlanUltimateAwards(activityId, own, afterClaim(done)); }));
}

void updatePlanRed(const Value& activityId) {
    const Value own = stored("roleGrowthPlanData");
    // The task states and the two single ones become one list, and a 1 anywhere in it lights the
    // dot: 2, 1, 0 does, 2, 0, 0 doesn't.
    const Value states =
        joined({own["TaskStatus"], Value::list({own["DailyAwardStatus"], own["UltimateAwardStatus"]})});
    growthPlanMod().newSetGetGrowthPlanRed(activityId, containsId(states, 1));
}

void openPlan(const Value& activity) {
    const Value id = activity["ActivityId"];
    const auto show = [id](Sheet& sheet) {
        sheet.countdown(common("ENDS_IN"), stored("newGrowthPlanActivityData")["EndTime"]);
        sheet.whenEmpty(common("NO_GOODS"));
        // A record without a PlanId means that the player has no plan yet, and the page consists
        // of offers only.
        if (const Value own = stored("roleGrowthPlanData"); own["PlanId"]) showOwnPlan(sheet, id, own);
        showOffers(sheet, id);
    };
    // The dot has to wait for the reply, because until then the stored states are still the old
    // ones.
    const auto enter = [id](Done done) {
        growthPlanMod().enterNewGrowthPlan(id, done.after([id] { updatePlanRed(id); }));
    };
    // A payment makes the page fetch again, so the plan just bought moves from the offers to the
    // top.
    open({.title = planName(activity), .tabs = {{.show = show, .fetch = enter}}, .fetchOn = {"recharge_success"}});
}

// The module forgets the list when a plan is entered; the hub's reply still has it.
void showActivities(Sheet& sheet) {
    sheet.whenEmpty(text("NO_PLAN"));
    sheet.rows(sheet.fetched["NewGrowthPlanData"], [](const Value& activity) {
        return Row{.icon = Icon::picture("mark_book"),
            .title = planName(activity),
            .detail = text("PLAN_HOW"),
            .actions = {{common("ENTER"), [activity] { openPlan(activity); }}}};
    });
}
}

// Without arguments the call only reads the dot that updatePlanRed has set.
bool isGrowthPlanRed() { return growthPlanMod().newSetGetGrowthPlanRed(); }

Tab growthPlanTab() { return {text("GROWTH_PLAN"), showActivities, {}, isGrowthPlanRed}; }
}
