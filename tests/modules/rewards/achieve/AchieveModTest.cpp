/*
 * Plays the server's part to check achievements and the fans' page. The fixture loads a small step
 * table and logs in with one record for each of three types. Each test then makes a claim through
 * the module, answers the numbered request with agree, and reads back status, order, items and
 * badge. The claims build on each other, so the order of the calls matters: a claimed step brings
 * the next one, whose progress later actions raise.
 */
#include "modules/rewards/achieve/AchieveMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/rewards/achieve/FanGroupMod.h"
#include "runtime/Switches.h"
#include "ui/GameUi.h"

namespace {
class AchieveModTest : public ClientTest {
protected:
    AchieveModTest() {
        // Step 2 stands before step 1, so the tests would notice if the steps were taken in table
        // order instead of by SequenceId.
        setTable("TcAchievement", R"([
            {"Id": 2, "AchievementType": 18, "SequenceId": 2, "TaskType": 2, "Condition": {"ST": 125, "ActCount": 5}},
            {"Id": 1, "AchievementType": 18, "SequenceId": 1, "TaskType": 2, "Condition": {"ST": 125, "ActCount": 1}},
            {"Id": 3, "AchievementType": 19}, {"Id": 4, "AchievementType": 20}])");
        login(Value::parse(R"({"TbAchievement": [{"TaskId": 3, "AchievementType": 19, "Status": 0},
            {"TaskId": 4, "AchievementType": 20, "Status": 2}, {"TaskId": 1, "AchievementType": 18, "Status": 1}]})"));
    }
};
}

TEST_F(AchieveModTest, AClaimPaysAndBringsTheNextStepWhichCountsOn) {
    EXPECT_EQ(achieveMod().getAchieveTypeListWithStatus(2), (std::vector{20, 18, 19, 17}));
    // The target is that of the highest SequenceId: step 2 asks for 5, although step 1 with its 1
    // comes later in the table.
    EXPECT_EQ(achieveMod().getAchieveFinalTargetNum(18), 5);
    // The argument is no task id: task 1 is at Status 1 here, yet 1 gives false. Both steps of
    // type 18 carry TaskType 2.
    EXPECT_FALSE(achieveMod().checkCanGetAchieveAward(1));
    achieveMod().getAchieveAward(1, {100, 50}, {});
    EXPECT_EQ(agree(11904, R"({"AwardList": [[3, 9, 2]], "NextTaskData":
        {"TaskId": 2, "AchievementType": 18, "Status": 0, "Progress": {"125": {"ActCount": 4}}}})")["AchievementId"],
        1);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_EQ(gameUi().shownAwardEffects().back().setX, 120);
    EXPECT_FALSE(achieveMod().checkCanGetAchieveAward(2));
    // The next step came with 4 of 5, so one successful action makes 5 and the step can be
    // claimed.
    achieveMod().updateTaskWithActionId(13817, {{"ActionId", 13817}, {"Stat", 0}});
    EXPECT_TRUE(achieveMod().checkCanGetAchieveAward(2));

    achieveMod().getAchieveAward(2, {}, {});
    // No table row has id 99, so this record does not become the next step. Type 18 moves to the
    // end of the list in spite of the Status 1 in the reply.
    agree(11904, R"({"NextTaskData": {"TaskId": 99, "AchievementType": 18, "Status": 1}})");
    EXPECT_EQ(achieveMod().getAchieveTypeListWithStatus(2), (std::vector{20, 19, 17, 18}));
    Heard heard{"task_update"};
    achieveMod().updateTaskWithActionId(13817, {{"ActionId", 13817}, {"Stat", 0}});
    EXPECT_TRUE(heard.take().empty()) << "a claimed step counts no more";
}

TEST_F(AchieveModTest, ANextStepThatIsReachedCanBeClaimedAtOnce) {
    achieveMod().getAchieveAward(1, {}, {});
    // The reply says Status 0, but 5 of 5 are done; the status has to be worked out from the
    // progress on arrival.
    agree(11904, R"({"NextTaskData":
        {"TaskId": 2, "AchievementType": 18, "Status": 0, "Progress": {"125": {"ActCount": 5}}}})");
    EXPECT_EQ(achieveMod().getAchieveInfoWithType(18)["Status"], 1);
}

TEST_F(AchieveModTest, TheFansBadgeFollowsTheStageThatTheyHaveReached) {
    switches().i18n.set("OPEN_FP_CME_GROUP", true);
    setTable("TcGroupAchievement", R"([{"Index": 1}, {"Index": 2}])");
    EXPECT_FALSE(fanGroupMod().checkFbGroupCmeGroupIsOpen());
    // The switch alone did not open the page. It opens once the login carries FansRedDot, even as
    // false.
    login({{"FansRedDot", false}});
    FanGroupMod& fans = fanGroupMod();
    EXPECT_TRUE(fans.checkFbGroupCmeGroupIsOpen());
    EXPECT_EQ(fans.getNextAimData()["Index"], 2);

    fans.getEnterFnGroupCmeData({});
    agree(19601, R"({"FansCount": 9, "Index": 0, "ReceiveIndexList": []})");
    EXPECT_FALSE(fans.getFbCmeGroupRedPoint()) << "there is nothing to claim yet";
    fans.getEnterFnGroupCmeData({});
    // Stages 1 and 2 are reached and neither is claimed, so the badge shows and no further aim is
    // left. It must stay after the first claim and go with the second.
    agree(19601, R"({"FansCount": 900, "Index": 2})");
    EXPECT_TRUE(fans.getFbCmeGroupRedPoint());
    EXPECT_TRUE(same(fans.getNextAimData(), "{}"));
    for (const int stage : {1, 2}) {
        fans.getFbGroupCmeAward(stage, {}, {}, Value::parse("[[3, 9, 1]]"));
        // The reply is empty, so the items come from the list handed over with the claim, one for
        // each stage.
        agree(19602);
        EXPECT_EQ(fans.getFbCmeGroupRedPoint(), stage == 1);
        EXPECT_EQ(fans.getAlreadyTakeMaxRecord(), stage);
        EXPECT_EQ(itemMod().getItemNum(3, 9), stage);
    }
}
