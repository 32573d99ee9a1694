/*
 * Checks which step of a recruiting task is shown, how awards are claimed and what a sync does to
 * the event's data. The fixture logs in with event 4 and then answers 18901, which brings the
 * steps and the role's record, so each test starts with both loaded.
 */
#include "modules/social/recruitFriend/RecruitFriendMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "ui/GameUi.h"

namespace {
class RecruitFriendModTest : public ClientTest {
protected:
    RecruitFriendModTest() {
        login(Value::parse(R"({"RecruitFriendActivity":{"ActivityId":4,"AwardTime":"2026-05-01 12:00:00",
            "EndTime":"2026-05-02 00:00:00"}})"));
        recruitFriendMod().enterRecruitFriend({});
        // The steps arrive as 13, 11, 12, so finding the one after the last claimed cannot rely on
        // the order of the list.
        agree(18901,
            R"({"RecruitTaskCfgs":[{"TaskType":1,"TaskId":13,"Condition":5},{"TaskType":1,"TaskId":11,"Condition":1},
            {"TaskType":1,"TaskId":12,"Condition":3}],"RoleRecruitFriendRecord":{"ReturnCode":"old"}})");
    }
};
}

TEST_F(RecruitFriendModTest, TheStepAfterTheLastClaimedIsShown) {
    struct Case {
        int claimed, progress, step, status;
    };
    // Status 0 is too little progress, 1 can be claimed and 2 is all claimed. With 12 claimed,
    // step 13 needs 5, so progress 4 gives 0 and 5 gives 1. An unknown claim such as 99 starts
    // again at 11.
    for (const auto [claimed, progress, step, status] :
        {Case{0, 9, 11, 1}, Case{99, 0, 11, 0}, Case{12, 4, 13, 0}, Case{12, 5, 13, 1}, Case{13, 0, 13, 2}}) {
        recruitFriendMod().updateData({{"TaskComplete", {{"1", claimed}}}, {"RecruitTaskStat", {{"1", progress}}}});
        const Value shown = recruitFriendMod().getRecruitFriendTaskCfg(1);
        EXPECT_EQ(shown["TaskId"], step) << claimed;
        EXPECT_EQ(shown["status"], status) << claimed;
        EXPECT_EQ(shown["completeNum"], progress);
    }
    EXPECT_FALSE(recruitFriendMod().getRecruitFriendTaskCfg(2));
    EXPECT_EQ(recruitFriendMod().getRecruitFriendData()["RoleRecruitFriendRecord"]["ReturnCode"], "old");
}

TEST_F(RecruitFriendModTest, AClaimShowsItsAwardsAndACodeLeavesThatToTheCaller) {
    recruitFriendMod().getRecruitFriendAward(1, 11, {});
    EXPECT_EQ(agree(18902, R"({"AwardList":[[3,1,2]],"TaskComplete":{"1":11}})")["ActivityId"], 4);
    Value awards;
    recruitFriendMod().recruitFriendFillInInviteCode("ABC", [&](const Value& given) { awards = given; });
    agree(18903, R"({"AwardList":[[3,1,5]]})");
    // The claim gave 2 and the code 5. Both reach the bag, but just the claim plays an effect.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 7);
    EXPECT_EQ(awards.size(), 1);
    EXPECT_EQ(gameUi().shownAwardEffects().size(), 1u);
    EXPECT_TRUE(same(recruitFriendMod().getRecruitFriendData()["RoleRecruitFriendRecord"],
        R"({"ReturnCode":"ABC","CompleteTask":{"1":11}})"));
}

TEST_F(RecruitFriendModTest, ASyncReplacesTheRecordAndAnotherEventBeginsEmpty) {
    EXPECT_TRUE(recruitFriendMod().getRecruitFriendIsAwardTime());
    EXPECT_FALSE(recruitFriendMod().getRecruitFriendAwardFlag());
    // The sync with the same id 4 keeps the steps loaded earlier; id 5 is another event, so no
    // step may be left over.
    for (const int id : {4, 5}) {
        updateTaskMod().compulsorySyncGameData(10051);
        answer(10051, {{"Stat", 0}, {"RecruitFriendActivity", {{"ActivityId", id}}}});
        EXPECT_TRUE(recruitFriendMod().getRecruitFriendAwardFlag());
        EXPECT_EQ(bool(recruitFriendMod().getRecruitFriendTaskCfg(1)), id == 4);
    }
}
