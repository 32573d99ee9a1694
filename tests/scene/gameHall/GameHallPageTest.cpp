/*
 * Claims gifts in the game hall and checks which presses lead to a request: a gift that is not yet
 * due, be it for members or out of order, must send none.
 */
#include "WalkTest.h"
#include "moveDeviceClock.h"

using GameHallPageTest = WalkTest;

TEST_F(GameHallPageTest, GiftsAreClaimedAndAMembershipThatCostsNothingOpensMore) {
    visit("Game Hall");
    EXPECT_TRUE(same(sent(10133), R"({"KelvoLv": 1})"));
    press("Gift at level 5", "Claim");
    EXPECT_TRUE(same(sent(13324), R"({"GiftType": 3, "GiftId": 5, "Pf": "practice"})"));
    // Level 18 makes further level gifts due. They go together in one 13325 request, so the count
    // of 13324 stays at 1 until the membership is taken.
    court().block("TbRole").set("RoleLv", 18);
    press("All level gifts", "Claim All");
    EXPECT_TRUE(same(sent(13325), R"({"GiftType": 3, "Pf": "practice"})"));
    press("All level gifts", "Claim All");
    EXPECT_EQ(lastToast(), "There is nothing to claim.");
    look("game_hall_gifts");
    press("Members");
    look("game_hall");
    press("For annual members", "Claim");
    EXPECT_EQ(timesSent(13324), 1);
    press("Membership");
    EXPECT_EQ(lastToast(), "Practice server: this membership costs nothing.");
    press("For annual members", "Claim");
    EXPECT_EQ(sent(13324)["GiftId"], 1000);

    press("Gem Members");
    press("Gift at level 2", "Claim");
    EXPECT_EQ(timesSent(19902), 0) << "level gifts are claimed in order";
    for (const char* gift : {"Welcome gift", "Daily gift", "Gift at level 1", "Gift at level 2"}) press(gift, "Claim");
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Game Hall");
}

TEST_F(GameHallPageTest, WhoeverLooksAtTheDailyGiftAtMidnightCanClaimItAnew) {
    constexpr int toTheEvening = 43140;    // a minute before midnight
    moveDeviceClock(toTheEvening);
    visit("Game Hall");
    press("Gem Members");
    for (int day = 1; day <= 2; day++) {
        press("Daily gift", "Claim");
        EXPECT_EQ(timesSent(19902), day);
        // The tests begin at noon, so 43140 s lead to 23:59 and this minute crosses midnight with
        // the page still open.
        passTime(60000);
    }
}
