/*
 * Takes the national, growth, limit and general funds, along with the VIP packs, through buying,
 * claiming, closing and syncing. Each test logs in with the fund data it needs, makes a call and
 * answers its request, then reads the module or the item count. Records obtained from a module are
 * live, so one fetched before a reply shows what the reply changed. Red flags are checked with
 * special care, because they depend on purchase, on claim state and in one case on what was stored
 * for the role.
 */
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
using FundsTest = ClientTest;
constexpr auto emperorFund = LimitFundMod::emperorFund, consortFund = LimitFundMod::consortFund;

// Joins one field of all records into a single text, so that one comparison covers both which
// records are there and their order. Plans 3 and 1 give "31". This stays readable only while the
// values have one digit.
std::string column(const Value& records, Key field) {
    std::string texts;
    for (Value record : records.items()) texts += record[field].text();
    return texts;
}
}

TEST_F(FundsTest, PowerOpensTheStepsOfANationalFundButOnlyABoughtOneIsRed) {
    login(Value::parse(R"({"TbIndicators": {"byAllAtt": [0, 0, 0, 0]}, "FundData": {"FundStatus":
        {"HasPurchase": 0, "AchieveStatus": [0, 0, 0]},
        "TbFundData": {"PowerFundCfg": [{"Indicator": 0}, {"Indicator": 99}, {"Indicator": 100}]}}})"));
    NationalFundMod& funds = nationalFundMod();
    roleMod().addIndicators(Value::list({100, 0, 0, 0}));
    funds.setGetNationalFunRed(1, 3, 1);
    // With a power of 100 only the step at 99 opens. The step at exactly 100 stays shut, and so
    // does the first one at 0.
    EXPECT_TRUE(same(funds.getNationalFundStatus()[1]["AchieveStatus"], "[0, 1, 0]"));
    // An open step alone is not enough; the same call turns true once the purchase is noted below.
    EXPECT_FALSE(funds.setGetNationalFunRed(1));
    funds.setFundBuyStatus(2, 1);
    funds.setFundBuyStatus({}, 1);
    EXPECT_TRUE(funds.setGetNationalFunRed(1));

    funds.getAward(2, 1, {});
    agree(17602, R"({"AchieveStatus": [1, 2, 0], "AwardList": [[3, 9, 1]]})");
    EXPECT_FALSE(funds.setGetNationalFunRed(1)) << "the first step lights nothing";
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
}

TEST_F(FundsTest, NationalFundsAreBoughtOneAfterAnotherAndAgainAfterAReset) {
    login(Value::parse(R"({"FundData": {"FundStatus": {"HasPurchase": 2, "AchieveStatus": [2, 1]}},
        "AdvancedFundData": {"FundStatus": {"HasPurchase": 0, "AchieveStatus": [0]}},
        "FundResetData": {"CanReset": true, "FinishAllFund": true, "FinishPartFund": true}})"));
    NationalFundMod& funds = nationalFundMod();
    const auto states = [&] {    // "b": to buy now, "o": open
        std::string letters;
        // A true getHasPurchase means that the fund is still to be bought, as with HasPurchase 0,
        // which is why it yields "b".
        for (int kind = 1; kind <= 3; ++kind)
            letters += !funds.getAwardStatusUnderLv(kind) ? '-' : funds.getHasPurchase(kind) ? 'b' : 'o';
        return letters;
    };
    // Fund 1 still has a step at 1, and this hides fund 2 until that step has been claimed too.
    EXPECT_EQ(states(), "o--");
    funds.enterNationalFund(1, {});
    agree(17601, R"({"FundStatus": {"HasPurchase": 2, "AchieveStatus": [2, 2]}})");
    EXPECT_EQ(states(), "ob-");
    funds.enterNationalFund(1, {});
    agree(17601, R"({"CloseStatus": 1, "FundStatus": {"HasPurchase": 0}})");
    // A closed fund 1 disappears, but fund 2 stays, since the steps before it were already
    // claimed.
    EXPECT_EQ(states(), "-b-");
    funds.enterNationalFund(1, {});
    agree(17601);
    // An answer without CloseStatus opens fund 1 again. It shows as "o" and not "b", although the
    // closing answer carried HasPurchase 0.
    EXPECT_EQ(states(), "ob-");
    EXPECT_FALSE(funds.isOnSale(2)) << "nobody has asked whether it is closed";
    for (const auto& [reply, isOnSale] : {std::pair(R"({"CloseStatus": 1})", false), {"{}", true}}) {
        funds.enterNationalFund(2, {});
        agree(17601, reply);
        EXPECT_EQ(funds.isOnSale(2), isOnSale);
    }

    EXPECT_EQ(funds.getFundDataStatus(), funds.afterAll);
    funds.resetFundData(1, {});
    // The reset data is keyed by the kind of fund. With every step back at 0, the sequence starts
    // over and fund 1 has to be bought first.
    agree(17603, R"({"RoleFundData": {"1": [0, 0], "2": [0]}})");
    EXPECT_EQ(states(), "b--");
    EXPECT_EQ(funds.getFundDataStatus(), funds.noOffer);
}

TEST_F(FundsTest, TheRecommendedGrowthPlanStandsFirstAndSomeAreForOwnersOnly) {
    login();
    // Plan 2 has PurchaseFlag 2 and is offered only to a player who owns a plan. Plan 3 is
    // recommended and moves to the front, the others keep the order of the reply, and the stray 7
    // is dropped.
    for (const auto& [own, offered] : {std::pair<Value, const char*>{{}, "31"}, {1, "312"}}) {
        growthPlanMod().enterNewGrowthPlan(5, {});
        answer(18201, {{"Stat", 0}, {"RoleNewGrowthPlanData", {{"RecommendPlanId", 3}, {"PlanId", own}}},
                          {"SubNewGrowthPlanActivityList",
                              Value::parse(R"([{"PlanId": 2, "PurchaseFlag": 2}, {"PlanId": 1}, 7, {"PlanId": 3}])")}});
        EXPECT_EQ(column(growthPlanMod().getNewGrowthPlanListData()["activityList"], "PlanId"), offered);
    }
}

TEST_F(FundsTest, TheTasksOfAGrowthPlanStandByStateAndAreClaimedFromZero) {
    // Both rows have type 7, so a lookup by type alone would find "other" first. The description
    // has to come from class 5.
    setTable(
        "TcActivityType", R"([{"Class": 1, "Type": 7, "Desc": "other"}, {"Class": 5, "Type": 7, "Desc": "Levy"}])");
    login();
    GrowthPlanMod& plans = growthPlanMod();
    plans.enterNewGrowthPlan(5, {});
    // The outer lists are read by position, and the second entry is the one asked for with 2. In
    // [7, 5, 0] the numbers are the type, the needed amount and the special mark.
    agree(18201, R"({"NewGrowthPlanCfg": [{"PlanType": 1, "PlanId": 2, "PlanVersion": 3, "TaskGrowthAward": [[], [10]],
        "DailyTaskList": [[], [[7, 5, 0], [8, 1, 0], [8, 2, 0], [8, 3, 1]]], "TaskAwardList": [[], [[[3, 9, 1]]]]}]})");
    const Value plan = {{"PlanType", 1}, {"PlanId", 2}, {"PlanVersion", 3}};
    EXPECT_TRUE(same(plans.getNewGrowthPlanTaskCfg(plan, 2)[1], R"({"index": 1, "desc": "Levy", "needNum": 5,
        "special": false, "awardList": [[3, 9, 1]], "integralNum": 10, "sortIndex": 1})"));
    EXPECT_EQ(column(plans.getNewGrowthPlanTaskCfg(plan, 2), "index"), "1234");
    // States are matched to tasks by position. Task 3 at 1 can be claimed and leads, tasks 4 and 2
    // at 0 follow, and the claimed task 1 goes last.
    EXPECT_EQ(column(plans.getNewGrowthPlanTaskCfg(plan, 2, Value::list({2, 0, 1, 0})), "index"), "3421");
    EXPECT_EQ(plans.getNewGrowthPlanTaskCfg(plan, 9).size(), 0);

    EXPECT_FALSE(plans.judgeHaveNewGrowthPlan(plan));
    // A copy is handed over so that the later match must compare the three fields and cannot rely
    // on the same object.
    plans.updateNewGrowthPlanData(plan.copy());
    EXPECT_TRUE(plans.judgeHaveNewGrowthPlan(plan));
    plans.getNewGrowthPlanTaskAwards(5, 3, plan, {});
    EXPECT_TRUE(same(agree(18203, R"({"Award": [[3, 9, 1]]})"),
        R"({"ActionId": 18203, "ActivityId": 5, "Index": 2, "PlanType": 1, "PlanId": 2, "PlanVersion": 3})"));
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
}

TEST_F(FundsTest, ALimitFundSeenBeforeItWasBoughtIsRedUntilItIsEnteredAlsoAfterARestart) {
    const auto restart = [this] {
        logout();
        setLanguage("en");
        // Fund 401 is not yet bought and fund 400 is at status 2, so only the first can be red.
        login(Value::parse(R"({"LimitFundData": {"401": {"FundStatus": 0}, "400": {"FundStatus": 2}}})"));
    };
    restart();
    EXPECT_TRUE(limitFundMod().getEmperorFundRed());
    EXPECT_FALSE(limitFundMod().getConcubineFundRed());
    Value told;
    limitFundMod().enterLimitFund(emperorFund, 1, [&](Value reply) { told = reply; });
    agree(18301);
    // The reply was empty; the client adds the type itself so that the callback knows which fund
    // it concerns.
    EXPECT_EQ(told["fundType"], 401);
    restart();
    EXPECT_FALSE(limitFundMod().getEmperorFundRed());
    // What was seen is stored per role, so another role finds the fund red again.
    role = 8;
    restart();
    EXPECT_TRUE(limitFundMod().getEmperorFundRed());
}

TEST_F(FundsTest, EachClaimOfALimitFundClearsItsOwnFlag) {
    setTable("TcMinisterGroup", R"([{"MinisterId": 30, "GroupId": 4}])");
    login(Value::parse(R"({"TbMinisterGroupData": {}, "LimitFundData": {"401": {"FundStatus": 1,
        "CanReceiveLoginFund": true, "LimitFundRedData": {"LoginFundRed": true, "GoodsRed": true}}}})"));
    LimitFundMod& funds = limitFundMod();
    const Value record = funds.getLimitFundData(emperorFund);
    funds.getLoginActiveAward(emperorFund, 1, {});
    // The three states become the flags true, false and true. Claiming task 3 afterwards clears
    // the third, which gives the list checked below.
    agree(18303, R"({"CurrentFund": 30, "FundAwardStatus": [1, 0, 1]})");
    EXPECT_FALSE(record["CanReceiveLoginFund"]);
    funds.getActiveTaskAward(emperorFund, 1, 3, {});
    agree(18305, R"({"AwardList": [[3, 9, 1]], "FundStatus": 2})");
    int calls = 0;
    // Both answers are failures, and only one of them reaches the callback. Neither clears
    // GoodsRed.
    for (const int stat : {1, 100}) {
        funds.getActiveBossAward(emperorFund, 1, 1, 30, [&](Value) { ++calls; });
        answer(18304, {{"Stat", stat}});
    }
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(same(record["LimitFundRedData"],
        R"({"LoginFundRed": false, "GoodsRed": true, "ActivateRed": [true, false, false]})"));

    funds.getActiveBossAward(emperorFund, 1, funds.strengthening, 30, {});
    // The level is keyed by minister 30, whose table row leads to group 4. The same reply also
    // carries data for the other fund, which must land there and not in this one.
    agree(18304, R"({"StrengthenLv": {"30": 2}, "400": {"FundId": 6}})");
    EXPECT_EQ(dataMod().getRoleData("TbMinisterGroupData")[4]["StrengthenLv"][30], 2);
    EXPECT_EQ(record["ChooseGoods"]["StrengthLv"], 2);
    EXPECT_EQ(funds.getLimitFundData(consortFund)["FundId"], 6);
    EXPECT_TRUE(funds.getLimitFundAwardStatus(emperorFund));
    funds.getAllLimitFundData();
    EXPECT_FALSE(funds.getLimitFundAwardStatus(emperorFund)) << "the first task still waits";
}

TEST_F(FundsTest, ASyncTellsOfNewGeneralFundsOnceAndKeepsWhatItLeavesEmpty) {
    login();
    Value added = Value::table();
    const Listener onAdded([&](Value event) { added.push(event["ministerFund"].size()); });
    eventManager().addEventListener("update_ministerFund_btn", onAdded);
    GeneralFundMod& funds = generalFundMod();
    funds.updateMinisterFund(Value::parse(R"({
        "5": {"ActivityData": {"ActivityStatus": 1, "EndTime": "2026-05-01 12:00:01"}, "MinisterFundRedData": {"a": false}},
        "6": {"ActivityData": {"ActivityStatus": 1, "EndTime": "2026-05-01 12:00:01"}}})"));
    funds.updateMinisterFund(Value::parse(R"({"5": {"ActivityData": {}, "MinisterFundRedData": {}}})"));
    // One event announced two new funds. The second sync named only a known fund and raised none.
    EXPECT_TRUE(same(added, "[2]"));
    // Fund 5 was synced with an empty ActivityData, which must not wipe the stored end time. At
    // exactly that time nothing is shown any more.
    EXPECT_EQ(funds.getGeneralFundThemePoster().size(), 1);
    setNow("2026-05-01 12:00:01");
    EXPECT_EQ(funds.getGeneralFundThemePoster().size(), 0);

    for (const char* reply : {"{}", R"({"ActivityData": {}, "RealActiveness": 900, "MinisterFundCfg":
             {"UltimateActiveness": 600, "StageActivenessAwardList": [[[3, 1, 1], [3, 2, 1], [3, 3, 1]],
                 [[3, 4, 1], [3, 7, 5]], [[3, 5, 1], [3, 6, 1], [3, 7, 1]]]}})"}) {
        EXPECT_TRUE(funds.isGeneralHaveRedData(5));
        funds.enterGenralFund(5, {});
        agree(21101, reply);
    }
    EXPECT_FALSE(funds.isGeneralHaveRedData(5));
    // The 900 that was reached is capped at the 600 of the configuration.
    EXPECT_EQ(funds.getCumulativeActiviness(5), 600);
    // Awards are gathered from all stages, with item 7 listed once although two stages have it.
    // Six entries remain, so item 1 drops out.
    EXPECT_EQ(column(funds.getThemeFundAward(5), 2), "765432");
    // Item 7 keeps the count 5 of the middle stage, neither the 1 of the last nor the sum of 6.
    EXPECT_EQ(funds.getThemeFundAward(5)[1][3], 5);
}

TEST_F(FundsTest, TheConsortOfAGeneralFundWaitsOnlyWhileSomebodyArrives) {
    login(Value::parse(R"({"MinisterFund": {"5": {"RoleData": {"UltimateAward": 30}}}})"));
    // This is the tail of a JSON object with its closing brace; each use below puts the opening
    // part in front.
    const std::string consort = R"("MatchConcubineAward": {"ItemType": 3, "ItemId": 9, "Count": 1, "CfgId": 4}})";
    generalFundMod().getUltimateAward(5, 2);
    EXPECT_EQ(agree(21105, ("{" + consort).c_str())["AwardId"], 30);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
    generalFundMod().getUltimateAward(5, 1);
    agree(21105, (R"({"AwardList": [[401, 30, 1]], )" + consort).c_str());
    // Minister 30 is arriving, so the consort's award is held back and the count stays at 1 until
    // the animation ends.
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
    eventManager().dispatchEvent("npc_animation_end");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
}

TEST_F(FundsTest, SyncsReachTheFundsAndThePacks) {
    login(Value::parse(R"({"LimitFundData": {"401": {"FundStatus": 0}, "400": {"FundStatus": 2}}})"));
    const auto sync = [this](const char* reply) {
        updateTaskMod().compulsorySyncGameData(10051);
        agree(10051, reply);
    };
    sync(R"({"LimitFundData": {"401": {"FundStatus": 1}}, "MinisterFund": {"5": {"ActivityData": {"ThemeId": 2}}}})");
    sync(R"({"VipLimitGiftRed": true})");
    EXPECT_TRUE(vipPackMod().getLimitPurchseRed());
    // The later sync did not mention the limit funds and left them alone. The earlier one named
    // only 401, so 400 keeps its 2.
    EXPECT_EQ(limitFundMod().getFundStatus(emperorFund), 1);
    EXPECT_EQ(limitFundMod().getFundStatus(consortFund), 2);
    EXPECT_EQ(generalFundMod().getThemeIdByActivityId(5), 2);
    sync(R"({"LimitFundData": {}, "VipLimitGiftRed": false})");
    EXPECT_FALSE(vipPackMod().getLimitPurchseRed());
    // An empty LimitFundData is not the same as a missing one: it clears both funds.
    EXPECT_TRUE(same(limitFundMod().getAllLimitFundData(), R"({"LimitFundData": {"401": {}, "400": {}}})"));
}
