/*
 * Tests two season passes that share one set of level, task and award tables. The first has its
 * tables from the login and from setTable, while the second must fetch them before it opens. Score
 * gives the level, the clock gives the week, and purchases give the buy levels; claims are checked
 * against all three. Role data comes in through answers, pushed messages or the two setters, and
 * red dots are read after each change. Some dots are refreshed by setMainViewBtnRed, which
 * therefore has to be called before they are read.
 */
#include "modules/store/monthlyPass/MonthlyPassMod.h"

#include "PayTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"

namespace {
// The values are the BuyLv of the award rows, and the server uses the same numbers in BuyData and
// BuyLvAwardStat.
enum { everybody = 1, normal, high };
using TaskState = WeeklyTaskPass::TaskState;

constexpr const char* activity =
    R"({"ActivityId": 3, "ActivityStatus": 1, "StartTime": "2026-04-24 12:00:00", "EndTime": "2026-05-08 12:00:00",
    "TimeRange": ["2026-04-24 12:00:00", "2026-05-01 12:00:00", "2026-05-08 12:00:00"]})";
constexpr const char* levels =
    R"([{"Lv": 1, "NeedScore": 10}, {"Lv": 2, "NeedScore": 20}, {"Lv": 3, "NeedScore": 30}])";
// Type 5 has two gears, at 2 and at 4, with type 6 between them, so grouping cannot rely on
// neighbouring rows.
constexpr const char* tasks =
    R"([{"TaskType": 5, "TaskId": 51, "ProgressValue": 2}, {"TaskType": 6, "TaskId": 61, "ProgressValue": 1, "AchieveType": 1},
    {"TaskType": 5, "TaskId": 52, "ProgressValue": 4}])";
constexpr const char* awards =
    R"([{"Lv": 1, "BuyLv": 2, "AwardList": [[3, 1, 1], [3, 2, 1]]}, {"Lv": 1, "BuyLv": 1, "AwardList": [[3, 9, 1]]},
    {"Lv": 2, "BuyLv": 3, "AwardList": [[3, 2, 4]]}])";

class MonthlyPassModTest : public PayTest {
protected:
    MonthlyPassModTest() {
        login({{"TbResources", {{"Golds", 100}}},
            {"MonthlyActivityData",
                {{"MonthlyActivity", Value::parse(activity)}, {"MonthlyLvAwardCfg", Value::parse(awards)}}},
            {"NewMonthlyActivityData",
                {{"NewMonthlyActivity", Value::parse(activity)}, {"NewMonthlyPremiumCfg", {{"Amount", 5}}}}}});
        setTable("TcMonthlyLvCfg", levels);
        setTable("TcMonthlyTaskCfg", tasks);
    }

    // Changes just the fields that are given; the others keep their values from earlier calls.
    static void setRole(const char* fields) {
        monthlyPassMod().updateSpecValueTo({{"MonthlyRole", Value::parse(fields)}});
    }
    static void setBought(const char* fields) {
        monthlyPassMod().updateSpecValueTo({{"MonthlyRepeatRole", Value::parse(fields)}});
    }
};
}

TEST_F(MonthlyPassModTest, ExperienceGivesTheLevelAndTheClockTheWeek) {
    const MonthlyPassMod& pass = monthlyPassMod();
    // A level is reached at exactly its NeedScore: 9 gives 0, 10 gives 1 and 29 still gives 2. Any
    // score from 30 on stays at level 3, the top.
    for (auto [score, level] : {std::pair(9, 0), {10, 1}, {29, 2}, {30, 3}, {2000000000, 3}}) {
        pass.getRoleData().set("TotalScore", score);
        EXPECT_EQ(pass.getPassCurLv().level, level);
        EXPECT_EQ(pass.getPassCurLv().isTop, level == 3);
    }
    // Each week includes its first second and excludes its last bound. Outside the two weeks the
    // number is 0 and the pass is hidden.
    for (auto [now, week] : {std::pair("2026-04-24 11:59:59", 0), {"2026-05-01 11:59:59", 1},
             {"2026-05-01 12:00:00", 2}, {"2026-05-08 12:00:00", 0}}) {
        setNow(now);
        EXPECT_EQ(pass.getPassCurWeek().number, week);
        EXPECT_EQ(pass.getVisibleCondition(), week > 0);
    }
}

TEST_F(MonthlyPassModTest, AnAnswerAboutTheCycleThatHasJustBegunCounts) {
    const auto begin = [](int cycle) {
        monthlyPassMod().updateSpecValueTo({{"MonthlyActivity", {{"ActivityNo", cycle}, {"ActivityStatus", 1}}}});
    };
    begin(1);
    bool isShown = false;
    monthlyPassMod().enterMainDialog([&] { isShown = true; });
    // The cycle changes between the request and its answer. As the answer names cycle 2, which is
    // now running, it must be taken and the dialog shown.
    begin(2);
    agree(20901, R"({"MonthlyActivity": {"ActivityNo": 2}, "MonthlyRole": {"TotalScore": 7}})");
    EXPECT_TRUE(isShown);
    EXPECT_EQ(monthlyPassMod().getRoleData()["TotalScore"], 7);
}

TEST_F(MonthlyPassModTest, GearsAreClaimedOneAfterAnotherWithinTheirWeek) {
    MonthlyPassMod& pass = monthlyPassMod();
    // Three rows make two tasks, one for each TaskType.
    ASSERT_EQ(pass.getTaskCfg().size(), 2);
    const Value task = pass.getTaskCfg()[1];
    // Progress and claims are kept by week and then by task type. It is week 2, so the claims of
    // week 1 do not count, and progress 3 reaches the gear at 2 but not the one at 4.
    setRole(R"({"TaskData": {"1": {"6": 9}, "2": {"5": 3}}, "TaskAwardStat": {"1": {"5": [1, 2]}}})");
    EXPECT_EQ(pass.taskBtnStatus(task), TaskState::claimable);
    EXPECT_TRUE(pass.getRedPointStatus("TASK"));
    setRole(R"({"TotalScore": 30})");
    EXPECT_TRUE(!pass.getRedPointStatus("TASK") && pass.getTaskBtnStatus()) << "experience is of no use at the top";

    Heard heard{"update_mongthly_pass_tab_red", "update_monthly_experience"};
    pass.getTaskAward(5, 51, {});
    agree(20905, R"({"MonthlyRole": {"TaskAwardStat": {"2": {"5": [1]}}}, "AwardList": [[3, 1, 5]]})");
    // Two names are watched but three calls come, so one of them is sent more than once.
    EXPECT_EQ(heard.take().size(), 3u);
    // The award of a task is not booked into the bag here, unlike that of a level.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 0);
    // The claim is noted as gear 1 of type 5, not as task 51. The next gear needs 4 and progress
    // is 3. The 9 of type 6 belongs to week 1 and lights no button.
    EXPECT_EQ(pass.taskBtnStatus(task), TaskState::ahead);
    EXPECT_FALSE(pass.getTaskBtnStatus());
    setRole(R"({"TaskAwardStat": {"2": {"5": [1, 2]}}})");
    EXPECT_EQ(pass.taskBtnStatus(task), TaskState::done);
}

TEST_F(MonthlyPassModTest, PaidAwardsNeedTheirOwnBuyLevelInThisCycle) {
    MonthlyPassMod& pass = monthlyPassMod();
    // Claims are listed by buy level, then by pass level: level 1 is taken for everybody and for
    // normal.
    setRole(R"({"TotalScore": 10, "BuyLvAwardStat": {"1": [1], "2": [1]}})");
    pass.setMainViewBtnRed();
    EXPECT_FALSE(pass.getRedPointStatus("Cross_set"));
    // BuyData is kept by cycle: high in cycle 1, normal in cycle 2. The current activity has no
    // ActivityNo yet and counts as cycle 1.
    deliver(
        R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 23}, "MonthlyRepeatRole": {"BuyData": {"1": [3], "2": [2]}}})");
    EXPECT_TRUE(pass.getLvRewardStatus(1, everybody) && pass.getLvCanReward(1, high));
    // The claim noted for normal does not count while normal is not owned in this cycle. Level 2
    // is out of reach with a score of 10.
    EXPECT_FALSE(pass.getLvRewardStatus(1, normal) || pass.getLvCanReward(1, normal) || pass.getLvCanReward(2, high));
    pass.setMainViewBtnRed();
    EXPECT_TRUE(pass.getRedPointStatus("Cross_set"));

    pass.getLvAward(1, Value::list({high}), {});
    EXPECT_EQ(
        agree(20903,
            R"({"AwardList": [[3, 2, 4]], "MonthlyRole": {"BuyLvAwardStat": {"1": [1], "3": [1]}}})")["BuyLvList"],
        "[3]");
    EXPECT_EQ(itemMod().getItemNum(3, 2), 4);
    EXPECT_FALSE(pass.getRedPointStatus("LV_REWARD"));

    updateTaskMod().compulsorySyncGameData(10051);
    // The same answer is given until no request is left, since more than one may be waiting.
    while (isAsked(10051))
        agree(10051, (R"({"MonthlyActivityData": {"MonthlyActivity": {"ActivityNo": 2}, "RedDot": false,
            "MonthlyLvAwardCfg": )" +
                         std::string(awards) + "}}")
                         .c_str());
    // In cycle 2 the purchase of normal takes effect, without any new payment.
    EXPECT_TRUE(pass.owns(normal) && !pass.getLockPrivilege());
    EXPECT_FALSE(pass.getRedPointStatus("Cross_set"));

    // The rows of both buy levels are added up over all levels, 1 + 4 = 5 of item 2. The second
    // call must give the same, which shows that the sum is not written back into the table.
    for (int times = 0; times < 2; times++)
        EXPECT_TRUE(same(pass.getMergeAward(Value::list({normal, high})), "[[3, 2, 5], [3, 1, 1]]"));
}

TEST_F(MonthlyPassModTest, EachRepeatedPurchaseHasOneAward) {
    using Award = MonthlyPassMod::RepeatAward;
    MonthlyPassMod& pass = monthlyPassMod();
    // Repeats are noted for both buy levels, but just high is owned in cycle 1, so normal has no
    // award to claim.
    setBought(R"({"BuyData": {"1": [3]}, "RepeatData": {"1": {"2": 1, "3": 1}}})");
    EXPECT_EQ(pass.judgeRepeatAward(normal), Award::none);
    EXPECT_TRUE(pass.getRedPointStatus("REPURCHASE"));
    pass.getRepeatBuyAward(high, 1, {});
    agree(20907,
        R"({"GameGold": 150, "AwardList": [[203, 0, 50], [3, 1, 1]], "MonthlyRole": {"RepeatAwardStat": {"3": 1}}})");
    // GameGold is taken as the new balance; adding the row of 50 as well would give 200.
    EXPECT_EQ(roleMod().getResource("Golds"), 150);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 1);
    // RepeatAwardStat has caught up with the one repeat, so the award is claimed.
    EXPECT_EQ(pass.judgeRepeatAward(high), Award::claimed);
}

TEST_F(MonthlyPassModTest, ThePrivilegeRestsInTheLastHourOfItsRankActivity) {
    using Privilege = MonthlyPassMod::Privilege;
    using Contest = MonthlyPassMod::Contest;
    const MonthlyPassMod& pass = monthlyPassMod();
    // Answers the request that the login has already sent. The activity ends at 13:00, so its last
    // hour has begun by now.
    agree(11801, R"({"TbRankActivity": [{"ActivityId": 1, "ActivityType": 12, "StartTime": "2026-05-01 00:00:00",
        "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00"}]})");
    // Resting applies even without a purchase. The other contest has no activity here, so it falls
    // back to expired.
    EXPECT_EQ(pass.getPrivilegeExpired(Contest::ofConsorts), Privilege::resting);
    EXPECT_EQ(pass.getPrivilegeExpired(Contest::ofMinisters), Privilege::expired);
    setBought(R"({"BuyData": {"1": [3]}})");
    // One second before the last hour the privilege works, and it works again from the very end of
    // the activity. When the pass itself ends, it expires.
    for (auto [now, state] : {std::pair("2026-05-01 11:59:59", Privilege::usable),
             {"2026-05-01 13:00:00", Privilege::usable}, {"2026-05-08 12:00:00", Privilege::expired}}) {
        setNow(now);
        EXPECT_EQ(pass.getPrivilegeExpired(Contest::ofConsorts), state) << now;
    }
    login();
    EXPECT_TRUE(isAsked(11801));
}

TEST_F(MonthlyPassModTest, TheSecondPassPlaysByTheTablesThatItFetches) {
    NewKingWarMakesMod& pass = newKingWarMakesMod();
    // Without its tables this pass gives level 0 and no tasks instead of failing.
    EXPECT_EQ(pass.getPassCurLv().level + pass.getTaskCfg().size(), 0);
    bool isOpen = false;
    pass.reqNewKingWarMakesEnterTBActivity([&] { isOpen = true; });
    const auto table = [](const char* rows) { return Value{{"Ver", 1}, {"CfgData", Value::parse(rows)}}; };
    const Value tables = {{"TbNewMonthlyLvCfg", table(levels)}, {"TbNewMonthlyLvAwardCfg", table(awards)},
        {"TbNewMonthlyTaskCfg", table(tasks)}};
    // Entering asks for the tables first, and ExtraDict goes out as JSON text, not as a nested
    // table. The dialog waits for the second answer, 22101.
    EXPECT_EQ(answer(22107, {{"Stat", 0}, {"CfgInfo", tables}})["ExtraDict"], R"({"ActivityId":3})");
    EXPECT_FALSE(isOpen);
    agree(22101,
        R"({"NewMonthlyRole": {"TotalScore": 30, "TaskData": {"2": {"6": 1}}, "BuyLvAwardStat": {"1": [1, 2, 3]}}})");
    EXPECT_TRUE(isOpen);
    pass.setMainViewBtnRed();
    // Level 3 is the top, yet TASK is red for the open task of type 6, where the first pass stays
    // dark at the top. TASKRED does not follow it.
    EXPECT_TRUE(pass.getRedPointStatus("TASK"));
    EXPECT_FALSE(pass.getRedPointStatus("TASKRED") || pass.getRedPointStatus("Cross_set"));

    // BuyData comes as a plain list here, and of its 2 and 3 just normal opens level 3.
    deliver(R"({"Stat": 33, "NewMonthlyRole": {"BuyData": [2, 3]}})");
    EXPECT_TRUE(pass.getLvCanReward(3, normal) && !pass.getLvCanReward(3, high));
    // Level 1 has two rows, and the BuyLv picks the second of them.
    EXPECT_TRUE(same(pass.getCfgLvAward(1, everybody), "[[3, 9, 1]]"));
    pass.upPassLv(3, {});
    agree(22102, R"({"GameGold": 1})");
    EXPECT_EQ(roleMod().getResource("Golds"), 1);
    // Hides the pass although the clock still stands within its two weeks.
    pass.activityEndOperation();
    EXPECT_FALSE(pass.getVisibleCondition());

    // The price fields are merged with those from the first login, so Amount survives, while the
    // purchase does not.
    login({{"NewMonthlyActivityData", {{"NewMonthlyPremiumCfg", {{"Gold", 1}}}}}});
    EXPECT_TRUE(same(pass.getPremiumCfgData(), R"({"Amount": 5, "Gold": 1})"));
    EXPECT_FALSE(pass.owns(normal));
    // Another role starts without the remembered prices.
    role = 8;
    login();
    EXPECT_FALSE(pass.getPremiumCfgData());
}
