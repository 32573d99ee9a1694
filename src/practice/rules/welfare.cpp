// Purchases of the welfare hub that build on what was bought before, and what is claimed step by step once it is bought.
#include "modules/rewards/welfare/CardPetMod.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The pet of the card that was bought last is out.
void extendCard(Court& court, const char* expiry, int days, CardPetMod::Animal pet, const Value& reply) {
    const Value welfare = court.block("TbRoleWelfare");
    welfare.set("CurrentAnimal", pet);
    // A card that still runs is extended from its own last day; one that has run out counts from
    // yesterday, so that today is the first of its days. Thirty days bought on 10 June last to the
    // end of 9 July, but with a card that runs until 20 June they last to the end of 20 July.
    const std::int64_t lastDay = std::max(dateToSec(welfare[expiry]), Court::now() - oneDay);
    welfare.set(expiry, secToDate(lastDay + days * oneDay, "23:59:59"));
    reply.set(expiry, welfare[expiry]);
}

const PracticeSale monthCard("1", [](Court& court, const std::vector<Value>&, const Value& reply) {
    extendCard(court, "MonthPlanExpireTime", 30, CardPetMod::cat, reply);
});

const PracticeSale yearCard("2", [](Court& court, const std::vector<Value>&, const Value& reply) {
    extendCard(court, "YearPlanExpireTime", 365, CardPetMod::dog, reply);
});

const PracticeSale vipPack("26", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    // The first id is the level. As text it is the key under which purchases are counted, and it
    // picks the row of the award.
    if (ids.empty()) return;
    const Value record = court.block("VipPackRecord"), level = ids.front();
    record.make("BuyVipDict").add(level.text(), 1);
    reply.merge({{"RoleRecord", record},
        {"AwardList", findRecord(court.tables()["TcVipLimitGiftCfg"], {{"VipLv", level}})["AwardList"]}});
});

// The account keeps these numbers, 0 to 2, for tiers, gifts, tasks, prizes and fund steps, so
// their order must stay.
enum Step { ahead, claimable, claimed };

Value nothingToClaim() { return Court::refusal("There is nothing to claim."); }

// The first recharge. Each amount of gold is a tier, and a tier's award takes the place of the one for any purchase.

const PracticeSale gold("0", [](Court& court, const std::vector<Value>&, const Value& reply) {
    const Value tiers = court.block("TbRoleWelfare")["SpecialFirstRechargeStatus"];
    const Value rows = filtered(court.tables()["TcRecharge"], {{"ProductId", "0"}});
    // The tier is the place of the paid amount among the gold rows, so the reply must have its
    // Amount before this runs. The same number is later the Id of the award row.
    const int tier = positionOf(rows, {{"Amount", reply["Amount"]}});
    // Only a tier that is still ahead opens, so paying the same amount again does not bring a
    // claimed award back.
    if (tiers[tier] == ahead) tiers.set(tier, claimable);
    reply.set("SpecialFirstRechargeStatus", tiers);
});

const PracticeRule claimTier(13303, [](Court& court, const Value& fields) -> Value {
    const Value welfare = court.block("TbRoleWelfare"), tiers = welfare["SpecialFirstRechargeStatus"];
    const Value tier = fields["Index"];
    if (tiers[tier] != claimable) return nothingToClaim();
    tiers.set(tier, claimed);
    // Claiming one tier uses up the general award as well, while the other tiers stay as they are.
    welfare.set("FirstRechargeStatus", claimed);
    const Value awards = findRecord(court.tables()["TcFirstRechargeAward"], {{"Id", tier}})["AwardList"];
    return {{"AwardList", court.give(awards)}, {"SpecialFirstRechargeStatus", tiers}, {"FirstRechargeStatus", claimed}};
});

// The growth plan, which may give way to another one. Each of its days has a gift and a task of its own.

Value rowOf(const Court& court, const Value& plan) {
    return findRecord(
        court.written(18201)["NewGrowthPlanCfg"], {{"PlanType", plan["PlanType"]}, {"PlanId", plan["PlanId"]}});
}

// The single task of a day has its progress from the start, so it can be claimed at once like the
// gift. Merged over the day before, these fields end whatever was left unclaimed then.
Value dayOfPlan(std::int64_t day) {
    return {{"Day", day}, {"DailyAwardStatus", claimable}, {"TaskStatus", Value::list({claimable})},
        {"TaskProgress", Value::list({1})}};
}

Value planOf(const Court& court) {
    const Value plan = court.block("GrowthPlanRecord"), begun = plan["BoughtAt"];
    // Without BoughtAt today is 0 and nothing turns. The cap holds a plan at its last day: with 7
    // daily awards a later day still counts as 7, so the merge below does not open the last gift
    // again.
    const std::int64_t days = rowOf(court, plan)["DailyAwardList"].length(),
                       today = begun ? std::min(getPassDayIndex(begun), days) : 0;
    if (plan["Day"].integer() < today) plan.merge(dayOfPlan(today));
    return plan;
}

const PracticeRule openPlan(18201, [](Court& court, const Value& fields) {
    // Called for its effect on the record: the day has to turn before the reply is made.
    planOf(court);
    return fixedReplies::booked(court, 18201, fields);
});

const PracticeSale growthPlan("8", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    // Type, id and version of the plan follow the first id; with any other count of ids the record
    // stays as it is.
    if (ids.size() != 4) return;
    const Value begun = dayOfPlan(1);
    begun.merge({{"PlanType", ids[1]}, {"PlanId", ids[2]}, {"PlanVersion", ids[3]}, {"Integral", 0},
        {"UltimateAwardStatus", ahead}, {"BoughtAt", secToDate(Court::now())}});
    // Day, points, prize and BoughtAt are all overwritten, so a plan under way starts again from
    // day 1 as the new one.
    planOf(court).merge(begun);
    reply.set("RoleNewGrowthPlanData", begun.copy());
});

// The states may be the plan itself or its list of tasks. A granted claim is marked before it is
// paid and answers with an Award, which a refusal lacks.
Value claimOfPlan(const Court& court, const Value& states, Key step, const Value& awards) {
    if (states[step] != claimable) return nothingToClaim();
    states.set(step, claimed);
    return {{"Award", court.give(awards)}};
}

const PracticeRule claimPlanGift(18202, [](Court& court, const Value&) {
    const Value plan = planOf(court);
    return claimOfPlan(court, plan, "DailyAwardStatus", rowOf(court, plan)["DailyAwardList"][plan["Day"]]);
});

const PracticeRule claimPlanTask(18203, [](Court& court, const Value& fields) {
    // The request counts tasks from 0, the lists from 1: Index 0 is task 1.
    const Value plan = planOf(court), row = rowOf(court, plan), day = plan["Day"], task = fields["Index"].integer() + 1;
    const Value reply = claimOfPlan(court, plan["TaskStatus"], task, row["TaskAwardList"][day][task]);
    // A refused claim must not add points.
    if (!reply["Award"]) return reply;
    plan.add("Integral", row["TaskGrowthAward"][day][task]);
    // With 90 points, a task worth 10 reaches a goal of 100 exactly, and that is enough. Asking
    // for a prize still ahead keeps a claimed one from opening again.
    if (plan["UltimateAwardStatus"] == ahead && plan["Integral"].integer() >= row["UltimateIntegral"].integer())
        plan.set("UltimateAwardStatus", claimable);
    return reply;
});

const PracticeRule claimPlanPrize(18204, [](Court& court, const Value&) {
    const Value plan = planOf(court);
    return claimOfPlan(court, plan, "UltimateAwardStatus", rowOf(court, plan)["UltimateAwardList"]);
});

// The power fund, which begins anew after its last step

constexpr int bought = 2;

// Its steps are reached by the national power.
Value fundStatus(const Court& court) {
    const Value fund = court.block("FundData"), status = fund["FundStatus"];
    const std::int64_t power = court.block("TbIndicators")["Comprehensive"].integer();
    // Step 1 is left out whatever the power. With a power of 5000, a step 2 at 3000 opens and a
    // step 3 at 6000 stays ahead; claimed steps are not touched.
    for (const auto& [step, row] : fund["TbFundData"]["PowerFundCfg"].fields())
        if (status["AchieveStatus"][step] == ahead && step != 1 && power >= row["Indicator"].integer())
            status["AchieveStatus"].set(step, claimable);
    return status;
}

const PracticeRule openFund(17601, [](Court& court, const Value&) -> Value {
    return {{"FundStatus", fundStatus(court)}};
});

const PracticeRule claimFundStep(17602, [](Court& court, const Value& fields) -> Value {
    // Brings the steps up to date first, so one that the power has reached since the last look can
    // be claimed right away.
    const Value status = fundStatus(court), steps = status["AchieveStatus"], step = fields["Index"];
    if (status["HasPurchase"] != bought || steps[step] != claimable) return nothingToClaim();
    steps.set(step, claimed);
    // The step just claimed is already marked here, so the fund is finished when no other state is
    // left. Only then may it begin anew.
    const bool isLast = filter(steps, [](const Value& one) { return one != claimed; }).size() == 0;
    if (isLast) court.account().set("FundResetData", {{"CanReset", 1}, {"FinishAllFund", 1}});
    const Value row = court.block("FundData")["TbFundData"]["PowerFundCfg"][step];
    return {{"AchieveStatus", steps}, {"AwardList", court.give(row["AwardList"])}};
});

const PracticeRule beginFundAnew(17603, [](Court& court, const Value&) -> Value {
    if (!court.account()["FundResetData"]["CanReset"]) return Court::refusal("Your fund still has rewards for you.");
    // Removed at once, so that each finished round allows one new beginning.
    court.account().remove("FundResetData");
    const Value status = court.block("FundData")["FundStatus"];
    status.merge({{"HasPurchase", 0}, {"AchieveStatus", Value::list({ahead, ahead, ahead})}});
    // The steps are looked at again after the reset, so those that the present power already
    // reaches are told as claimable. They still cannot be claimed before the fund is bought again.
    return {{"RoleFundData", {{"1", fundStatus(court)["AchieveStatus"]}}}};
});
}
