#include "WalkTest.h"

using RecruitFriendPageTest = WalkTest;

TEST_F(RecruitFriendPageTest, AStepIsClaimedAndACodeRedeemed) {
    visit("Invite");
    look("invite");
    EXPECT_TRUE(sees("JADE-1001"));
    press("Claim");
    EXPECT_TRUE(same(sent(18902), R"({"ActivityId":18900,"TaskType":1,"TaskId":1})"));
    EXPECT_TRUE(sees("(1/3)"));
    type("JADE-2003");
    press("Redeem");
    press("OK");
    EXPECT_EQ(sent(18903)["InviteCode"], "JADE-2003");
    EXPECT_FALSE(sees("Redeem"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Invite");
}
