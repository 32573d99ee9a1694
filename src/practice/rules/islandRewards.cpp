// What the island pays for deeds and points: achievements, the pass and the shop.
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "practice/PracticeRule.h"
#include "practice/dailyEvents.h"
#include "value/lists.h"

namespace {
Value own(const Court& court) { return court.block("IslandRole"); }
Value eventTable(const Court& court, const char* name) { return court.block("IslandTables")[name]; }

// The same one-entry list serves tellProgress and claimSteps, so the number shown to the player is
// also the one a claim is measured by. TaskType is fixed at 1; only the counter differs,
// VitUseCount for the player's own list and AlliesScore for the other.
Value progress(const Court& court, bool isOwn) {
    return Value::list({Value{{"TaskType", 1}, {"AchieveData", own(court)[isOwn ? "VitUseCount" : "AlliesScore"]}}});
}

const PracticeRule tellProgress(19346, [](Court& court, const Value&) -> Value {
    return {{"AchieveRole", own(court)["AchieveRole"]}, {"PersonalAchieveList", progress(court, true)},
        {"AlliesAchieveList", progress(court, false)}};
});

// Both claim ids run this code. They can differ only in the request, whose Index goes to
// reachedSteps as it came.
Value claimSteps(Court& court, const Value& fields) {
    const bool isOwn = fields["AchieveType"] == CLASS_TASK_TYPE_CFG::SIGLE_ISLAND_CLASSID;
    const Value claimed = own(court).make("AchieveRole").make(isOwn ? "PersonalAchieveStatus" : "AlliesAchieveStatus");
    const Value row = findRecord(eventTable(court, "AchieveCfg"), {{"AchieveType", fields["AchieveType"]}});
    const Value awards = practiceDaily::reachedSteps(row, progress(court, isOwn), claimed, fields["Index"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    // The reply says PersonAchieveStatus where the account keeps PersonalAchieveStatus, so the two
    // keys can't be merged into one.
    return {{"AwardList", court.give(awards)}, {isOwn ? "PersonAchieveStatus" : "AlliesAchieveStatus", claimed}};
}
const PracticeRule claimStep(19347, claimSteps), claimAllSteps(19357, claimSteps);

Value claimPass(Court& court, const Value& fields) {
    const Value role = own(court);
    const practiceDaily::Pass pass{.rows = eventTable(court, "ScoreStageCfg"),
        .value = role["Score"].integer(),
        .unlock = role["SpecialType"],
        .everyRowUnlock = 8,
        .threshold = "UnlockScore",
        .freeClaims = "ScoreFreeStageStat",
        .specialClaims = "ScoreSpecialStageStat"};
    const Value awards = practiceDaily::claimRows(role, pass, fields["StageId"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    // Free and special awards of one claim travel together under FreeAwardList. The two claim
    // records follow separately, read from the role after claimRows has run.
    return {{"FreeAwardList", court.give(awards)}, {"ScoreFreeAwardStat", role[pass.freeClaims]},
        {"ScoreSpecialAwardStat", role[pass.specialClaims]}};
}
const PracticeRule claimStage(19350, claimPass), claimAllStages(19356, claimPass);

const PracticeRule buy(19349, [](Court& court, const Value& fields) -> Value {
    const Value role = own(court), row = findRecord(eventTable(court, "ShopCfg"), {{"ShopId", fields["ShopId"]}});
    // ItemList arrives as text, and its third entry is the count. Three pieces at a CostNum of 20
    // make a price of 60.
    const std::int64_t count = Value::parse(fields["ItemList"].text())[3].within(1, 9999),
                       price = count * row["CostNum"].integer();
    const Value bought = role.make("ShopBuyStat");
    // Earlier purchases count towards the limit: with 4 bought, 2 asked and a BuyLimit of 5, 6
    // exceeds 5 and the request is refused.
    if (bought[row["ShopId"].text()].integer() + count > row["BuyLimit"].integer())
        return Court::refusal("The limit is reached.");
    // Score is only a condition and is never spent here, while Gem is what pays. Both checks come
    // before the gems and the purchase count change, so a refusal costs nothing.
    if (role["Score"].integer() < row["Score"].integer() || role["Gem"].integer() < price)
        return Court::refusal("You don't have enough for this.");
    role.add("Gem", -price);
    bought.add(row["ShopId"].text(), count);
    // An award is type, id and amount, and only the amount is multiplied: 10 per piece bought 3
    // times gives 30.
    const Value goods = Value::list({row["Award"][1], row["Award"][2], row["Award"][3].integer() * count});
    return {{"AwardList", court.give(Value::list({goods}))}, {"IslandRoleInfo", picked(role, {"Gem", "ShopBuyStat"})}};
});
}
