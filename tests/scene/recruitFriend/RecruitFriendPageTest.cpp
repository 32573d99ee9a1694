/*
 * Claims the steps of an invitation, redeems a friend's code and checks that both disappear from
 * what is on offer. The news mark at the entrance is followed alongside, since it has to last
 * exactly as long as something can be claimed.
 */
#include "WalkTest.h"
#include "scene/placeMap/Entrance.h"

using RecruitFriendPageTest = WalkTest;

TEST_F(RecruitFriendPageTest, AStepIsClaimedAndACodeRedeemed) {
    visit("Invite Friends");
    look("invite");
    EXPECT_TRUE(sees("JADE-1001"));
    EXPECT_TRUE(sees("the code brings you this"));
    const auto isRed = [] {
        return std::ranges::any_of(
            allEntrances(), [](const Entrance& one) { return one.name() == "Invite Friends" && one.hasNews(); });
    };
    EXPECT_TRUE(isRed());
    // Three are reached where one is needed, so this step can be claimed, as can (3/3) and (1/1).
    press("(3/1)", "Claim");
    EXPECT_TRUE(same(sent(18902), R"({"ActivityId":18900,"TaskType":1,"TaskId":1})"));
    for (const char* more : {"(3/3)", "(1/1)"}) press(more, "Claim");
    EXPECT_FALSE(isRed()) << "nothing more waits";
    type("JADE-2003");
    press("Redeem");
    press("OK");
    EXPECT_EQ(sent(18903)["InviteCode"], "JADE-2003");
    EXPECT_FALSE(sees("Redeem") || sees("the code brings you this"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Invite Friends");
}
