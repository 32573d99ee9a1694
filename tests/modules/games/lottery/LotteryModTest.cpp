/*
 * Takes a lottery event through its stages, draws, awards, rank and change of event. The login
 * names event 5, and a test then sends requests and hands in replies by action number, mostly
 * after enter() has loaded the scene. The replies fill shared state for the role, pool, rank and
 * tasks, which is kept as long as the event id stays the same. The clock set by setNow decides
 * which stage applies.
 */
#include "modules/games/lottery/LotteryMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class LotteryModTest : public ClientTest {
protected:
    LotteryModTest() {
        login(Value::parse(R"({"CrossLotteryActivity": {"ActivityData": {"ActivityId": 5, "RangeList": [[1, 1], [2, 9]],
            "StartTime": "2026-04-30 00:00:00", "EndTime": "2026-05-02 23:00:00", "AwardEndTime": "2026-05-03 22:00:00"}}})"));
    }
    static LotteryMod& lottery() { return lotteryMod(); }
    // Sends the entry request and answers it at once; the reply is merged into what the module
    // already holds.
    void enter(const char* reply) {
        lottery().enterLottery();
        agree(18801, reply);
    }
};
}

TEST_F(LotteryModTest, StagesAndDailyHoursHaveTheirEdges) {
    // Each moment gives the stage and the part of the day, with 0 for none. Stage 1 ends at
    // EndTime, whose own second is already stage 2, while AwardEndTime still belongs to stage 2.
    // The draw is open from 10:00:00 to 22:00:00, both included, and outside stage 1 the day has
    // no parts.
    const std::tuple<const char*, int, int> moments[] = {{"2026-04-29 23:59:59", 0, 0}, {"2026-05-01 09:59:59", 1, 1},
        {"2026-05-01 10:00:00", 1, 2}, {"2026-05-01 22:00:00", 1, 2}, {"2026-05-01 22:00:01", 1, 3},
        {"2026-05-02 23:00:00", 2, 0}, {"2026-05-03 22:00:00", 2, 0}, {"2026-05-03 22:00:01", 3, 0}};
    Heard heard({"lottery_daily_close"});
    for (const auto& [now, stage, daily] : moments) {
        SCOPED_TRACE(now);
        setNow(now);
        EXPECT_EQ(lottery().getLotteryActivityStage().value_or(0), stage);
        EXPECT_EQ(lottery().getLotteryDailySatge().value_or(0), daily);
        lottery().drawLottery(1);
        answer(18803, {{"Stat", 1}, {"Info", "No"}});
        // The same refusal is answered every time, and it raises the closing event only when the
        // draw is not open.
        EXPECT_EQ(heard.take().empty(), daily == 2);
    }
    EXPECT_EQ(lottery().getActivityTime().first, "2026-05-03 10:00:00");
}

TEST_F(LotteryModTest, ADrawBooksTicketsAndAwardsUnderTheEvent) {
    enter(R"({"RankData": {"Rank": 4, "Score": 0}, "ActivityData": {"ActivityId": 77}})");
    lottery().drawLottery(10);
    const Value sent = agree(18803, R"({"RemainItem": [37, 1, 6], "RoleData": {"Score": 100},
        "CommonAwardList": [[37, 1, 1]], "CoreAwardList": [[5, 1, 2]]})");
    // Requests go out under the id from the login, not the 77 that the entry reply brought.
    EXPECT_EQ(sent["ActivityId"], 5);
    // RemainItem is what is left after the price and must be set before the awards are added: 6
    // and then 1 make 7. In the other order the award would be lost.
    EXPECT_EQ(lottery().getItemActivityCount(), 7);
    lottery().getLotteryProcessWard(1);
    agree(18804, R"({"AwardList": [[5, 1, 1]]})");
    // Two from the draw's core award and one from the process award.
    EXPECT_EQ(itemMod().getItemNum(5, 1), 3);
    EXPECT_EQ(lottery().getRank(), 4);
    // The score comes from RankData, so the 100 in the draw's RoleData does not show here.
    EXPECT_EQ(lottery().getScore(), 0);
}

TEST_F(LotteryModTest, PoolsAreCutAndWeighed) {
    const Value pool = Value::parse(R"({"PoolId": 3, "CoreAwardCount": 1, "MiniAwardCount": 9,
        "AwardList": [[5, 1, 1, 1], [5, 2, 1, 2]]})");
    lottery().choosePool(pool);
    agree(18813, R"({"GameGold": 40})");
    // The reply carries no pool, so the id is that of the pool which was asked for.
    EXPECT_EQ(lottery().getRoleData("PoolId"), 3);
    EXPECT_TRUE(same(lottery().getCoreAward(), "[[5, 1, 1, 1]]"));
    // MiniAwardCount is 9, but the list has only two rows, and the cut stops at its end.
    EXPECT_EQ(lottery().getMiniAward().size(), 2);
    // The fourth number of a row is its weight: 1 of 1 + 2 is 0.33333, rounded up at the fourth
    // decimal. A total of 0 gives 0 instead of a division by zero.
    EXPECT_DOUBLE_EQ(LotteryMod::calAwardWeight(pool, 1), 0.3334);
    EXPECT_EQ(LotteryMod::calAwardWeight(Value::parse(R"({"AwardList": [[5, 1, 1, 0]]})"), 1), 0);
}

TEST_F(LotteryModTest, CountAwardsAndTasksNumberTheirStatesDifferently) {
    enter(R"({"RoleData": {"LotteryTimes": 10, "AchievementAwardStatus": [1]}})");
    lottery().enterLotterySecond();
    agree(18802, R"({"AchievementCfg": [{"StageId": 1, "LotteryCount": 5}, {"StageId": 2, "LotteryCount": 10},
        {"StageId": 3, "LotteryCount": 11}]})");
    lottery().enterActivityTask();
    agree(18805, R"({"RoleTaskData": [{"TaskType": 4, "ProgressValue": 2}]})");
    lottery().getActiveAward(1, 4);
    agree(18806, R"({"RoleTaskRecord": {"TaskType": 4, "ProgressValue": 2, "AwardStatus": [1]}})");
    // Step 1 is claimed, step 2 reached and step 3 out of reach. In both numberings 1 means ready
    // to claim, but claimed is 2 for counts and 3 for tasks, and out of reach is 3 for counts and
    // 2 for tasks.
    for (const auto& [step, ofCount, ofTask] : {std::tuple(1, 2, 3), {2, 1, 1}, {3, 3, 2}}) {
        const Value task = {{"TaskType", 4}, {"TaskId", step}, {"ProgressValue", step}};
        // The status is written into the table that was passed in; const guards the handle and not
        // its contents.
        lottery().classifyTask(task);
        EXPECT_EQ(task["status"], ofTask);
        EXPECT_EQ(lottery().getSortAchievementCfg()[step]["status"], ofCount);
    }
}

TEST_F(LotteryModTest, TheRankAwardIsClaimedOnceAndTheNextEventStartsEmpty) {
    setNow("2026-05-03 10:00:00");
    lottery().getRankInfo();
    EXPECT_FALSE(agree(18810, R"({"Rank": 9})")["Start"]);
    // Rank 9 is the last place of the range from 2 to 9, so the award can be claimed.
    EXPECT_EQ(lottery().lotteryRankActivityDate()["AchieveStatus"], 1);
    Value inCallback;
    // The callback reads the state while it runs, which shows that the claim is booked before the
    // callback is called.
    lottery().getLotteryRankAward([&](const Value&) { inCallback = lottery().lotteryRankActivityDate(); });
    agree(18811);
    EXPECT_EQ(inCallback["AchieveStatus"], 2);

    // A sync with the same id keeps the rank, and one with a new id clears rank, role data and
    // times.
    lottery().updateActivityData({{"ActivityId", 5}});
    EXPECT_EQ(lottery().getRank(), 9);
    lottery().updateActivityData({{"ActivityId", 6}});
    EXPECT_EQ(lottery().eventId(), 6);
    EXPECT_FALSE(lottery().getRank() || lottery().getRoleData() || lottery().getEndTime());
    enter(R"({"PoolCfg": {"PoolId": 2}})");
    enter(R"({"ActivityData": {"ActivityId": 7}})");
    EXPECT_FALSE(lottery().getPoolCfg()) << "the entry may know of the next event before a sync does";
}

TEST_F(LotteryModTest, ASyncOfTheSameEventKeepsThePoolThoughTheEntryNamedNoId) {
    // An entry without an ActivityId must not count as a change of event, or the next sync of
    // event 5 would throw the pool away.
    enter(R"({"ActivityData": {"EndTime": "2026-05-02 23:00:00"}, "PoolCfg": {"PoolId": 2}})");
    lottery().updateActivityData({{"ActivityId", 5}});
    EXPECT_EQ(lottery().getPoolCfg("PoolId"), 2);
}

TEST_F(LotteryModTest, SharingLightsItsTaskOnlyWhileThatIsUnclaimed) {
    // A claimed step leaves the dot dark, and the same progress without AwardStatus lights it.
    for (const auto& [task, isRed] : {std::pair(R"({"TaskData": {"ProgressValue": 1, "AwardStatus": [1]}})", false),
             {R"({"TaskData": {"ProgressValue": 1}})", true}}) {
        lottery().shareResult();
        agree(18809, task);
        EXPECT_EQ(lottery().getTaskRed(), isRed);
        EXPECT_FALSE(lottery().showShareAwardBoxOrNot());
    }
    // A denied flag does not put out a dot that is already lit.
    enter(R"({"TaskRed": false})");
    EXPECT_TRUE(lottery().getTaskRed());
}
