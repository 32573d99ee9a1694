/*
 * Covers the talent a player sends into the event of type 2026, along with its tasks, items and
 * books. The event lives in the ranking module: a login or a sync delivers it there, its CfgId
 * becomes the talent held here, and a talent the server accepts is written back to it. Several
 * cases therefore change one module and read the other. The fixture joins event 30 with talent 4
 * before each test.
 */
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"

#include "ClientTest.h"
#include "modules/activities/crossRank/CrossRankMod.h"

#include <set>

namespace {
using Designation = CrossTalentPowerMod::Designation;

class CrossTalentPowerModTest : public ClientTest {
protected:
    CrossTalentPowerModTest() { join(30, 4); }
    // The minister travels as CfgId, where 0 stands for none chosen. Every call is a full login
    // for the current role, in an event that runs through 1 May.
    void join(int activityId, int minister) {
        const Value event{{"ActivityId", activityId}, {"ActivityType", 2026}, {"ActorRank", 3}, {"CfgId", minister},
            {"StartTime", "2026-05-01 00:00:00"}, {"EndTime", "2026-05-02 00:00:00"}};
        login({{"ShowCrossActivity", Value::list({event})}});
    }
    static CrossTalentPowerMod& talents() { return crossTalentPowerMod(); }
    static Value event() { return crossRankMod().getSingleCrossRankData(2026); }
};

TEST_F(CrossTalentPowerModTest, TheTalentChangesOnlyWhenTheServerAgreesOrItIsWithdrawn) {
    // The server refuses with Stat 1, so the callback must not run and talent 4 stays, which makes
    // 9 a case of another being designated.
    talents().requestSendMinister(30, 9, [] { FAIL(); });
    answer(15307, {{"Stat", 1}, {"Info", "No"}});
    EXPECT_EQ(talents().getConfirmResult(9).designation, Designation::another);

    talents().requestSendMinister(30, 9, {});
    EXPECT_TRUE(same(agree(15307), R"({"ActionId": 15307, "ActivityId": 30, "CfgId": 9})"));
    EXPECT_EQ(talents().getConfirmResult(9).designation, Designation::thisOne);
    // The accepted talent must reach the ranking module as well, since its entrance dot depends on
    // CfgId.
    EXPECT_EQ(crossRankMod().getTbCrossActivity()["CfgId"], 9);

    talents().cleanMinister();
    EXPECT_EQ(talents().getConfirmResult(9).designation, Designation::nobody);
    // The player still has ActorRank 3 but no talent now, which is what turns the entrance red.
    EXPECT_TRUE(crossRankMod().getCrossEntranceRedStatus(2026));
    // EndTime itself already counts as over.
    setNow("2026-05-02 00:00:00");
    EXPECT_FALSE(talents().getConfirmResult(9).isCompeting);
}

TEST_F(CrossTalentPowerModTest, ALoginBringsItsTalentAndASyncLeavesIt) {
    talents().setLocalData("itemInfo", 1);
    // The login starts the local data afresh: the exact comparison below would fail if itemInfo
    // were left over or the empty sync removed talent 6.
    join(30, 6);
    crossRankMod().syncCrossRankActivity(Value::table());
    EXPECT_TRUE(same(talents().getLocalData(), R"({"ministerId": 6})"));
}

TEST_F(CrossTalentPowerModTest, TheNextShowdownBeginsWithItsOwnTalent) {
    talents().requestSendMinister(30, 9, {});
    const Value next{{"ActivityId", 31}, {"ActivityType", 2026}, {"CfgId", 5}};
    // Event 31 arrives while the request for event 30 is still open. The late approval of talent 9
    // belongs to the old event and must not replace talent 5.
    crossRankMod().syncCrossRankActivity(Value::list({next}));
    agree(15307);
    EXPECT_EQ(talents().getLocalData("ministerId"), 5);
}

TEST_F(CrossTalentPowerModTest, EveryBookIsGivenOutBeforeOneRepeatsAndEachStaysWithItsEvent) {
    std::vector<std::string> books;
    for (int id = 1; id <= 12; id++) {
        // Odd ids are played by role 8 and even ids by role 7, so the first six draws are spread
        // over both players. They must still be six different books, and so must the next six.
        role = 7 + id % 2;
        join(id, 0);
        books.push_back(talents().viewRandomBook());
    }
    EXPECT_EQ(std::set(books.begin(), books.begin() + 6).size(), 6u);
    EXPECT_EQ(std::set(books.begin() + 6, books.end()).size(), 6u);
    // After id 12 the role is 7, the one that joined event 2, so rejoining it must bring back that
    // event's book, books[1].
    join(2, 0);
    EXPECT_EQ(talents().viewRandomBook(), books[1]);
}

TEST_F(CrossTalentPowerModTest, StepsAreGroupedByTask) {
    // The rows of one task are kept apart and their counts fall from 50 to 30. The maximum must
    // therefore be the largest count and not the last one, and the two rows of task 2 must form a
    // single group beside task 1.
    setTable("TcCrossRankAchieve", R"([{"AchieveType": 20, "TaskType": 2, "TaskIndex": 1, "CountData": 50, "Score": 5},
        {"AchieveType": 21, "TaskType": 3, "TaskIndex": 1}, {"AchieveType": 20, "TaskType": 1, "TaskIndex": 1},
        {"AchieveType": 20, "TaskType": 2, "TaskIndex": 2, "CountData": 30, "Score": 8}])");
    EXPECT_EQ(talents().getTaskCfg(20).size(), 2);
    EXPECT_EQ(talents().getTaskMaxValue(2), 50);
    EXPECT_EQ(talents().getTaskMaxValue(9), 0);
    EXPECT_TRUE(same(talents().getAchievementGearList(20, 2).points, "[5, 8]"));

    // Completed task 1 goes to the end. Type 5, for which the list has nothing, comes last among
    // the open ones, after 3 and 2.
    const Value tasks = TalentTasks::sortTask(Value::parse(R"([{"taskType": 1, "complete": 1},
        {"taskType": 5, "complete": 0}, {"taskType": 2, "complete": 0}, {"taskType": 3, "complete": 0}])"),
        Value::list({2, 1, 3, 2}));
    std::string order;
    for (const Value& task : tasks.items()) order += task["taskType"].text();
    EXPECT_EQ(order, "3251");
}

TEST_F(CrossTalentPowerModTest, ItemsOfATaskStandInTheOrderOfTheirIds) {
    setTable("TcConcubine", R"([{"Id": 1, "UnlockType": 8}, {"Id": 2, "UnlockType": 8},
        {"Id": 3, "UnlockType": 8}])");
    setTable("TcConcubineActivity", R"([{"ConcubineId": 1, "UpgradeItem": [3, 95, 1]},
        {"ConcubineId": 2, "UpgradeItem": [3, 87, 1]}, {"ConcubineId": 3, "UpgradeItem": [3, 90, 2]}])");
    // The rows give items 95, 87 and 90 in that order. The result is sorted by item id and leaves
    // 87 out; task 6 has an item that none of these rows contains.
    EXPECT_TRUE(same(talents().getTaskItemList(9), "[[3, 90, 2], [3, 95, 1]]"));
    EXPECT_TRUE(same(talents().getTaskItemList(6), "[[3, 89, 100]]"));
}

TEST_F(CrossTalentPowerModTest, ProgressIsKeptInsideAndOutsideTheEvent) {
    talents().setSubAchievementAchieveNum(1, 0, {{"TaskType", 1}, {"TaskData", 4}});
    EXPECT_EQ(talents().getSubAchievementAchieveNum(1), 0);    // nothing was fetched yet
    crossRankMod().updateTbCrossActivity("BriefLeaderboardData", Value::table());
    // A second report for the same TaskType replaces the first, so 4 and 6 leave 6. The plain 3 is
    // then added without a task, which makes 9.
    for (const int count : {4, 6}) talents().setSubAchievementAchieveNum(1, 0, {{"TaskType", 1}, {"TaskData", count}});
    talents().setSubAchievementAchieveNum(1, 3);
    talents().setSubAchievementStatus(1, Value::list({1, 2}));
    talents().setSubAchievementStatus(1, Value::list({3}));
    EXPECT_EQ(talents().getSubAchievementAchieveNum(1), 9);
    EXPECT_EQ(talents().getSubAchievementStatus(1), 3);

    talents().setOutSideAchieveNum(5, 10);
    // The two calls differ in their first argument but add up in one row of the listed event, 10 +
    // 5 = 15.
    talents().setOutSideAchieveNum(2, 5);
    EXPECT_TRUE(same(event()["TaskList"], R"([{"AchieveType": 20, "TaskType": 2, "TaskData": 15}])"));
}
}
