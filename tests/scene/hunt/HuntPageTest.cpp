#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"

using HuntPageTest = WalkTest;

TEST_F(HuntPageTest, TheSceneIsClearedAtNoonAndTheBossSlainAtNight) {
    visit("Hunt");
    press("Thicket 1");
    look("hunt");
    press("Thicket 2");
    press("Qin Shu", "Attack");
    press("Thicket 3");
    press("Thicket 4");
    look("hunt_beast");
    press("Qin Shu", "Recover");
    press("Qin Shu", "Attack");
    EXPECT_TRUE(sees("Exhausted"));
    press("Song Yi", "Attack");
    press("Claim");
    back();
    EXPECT_TRUE(sees("White Tiger"));
    for (const char* minister : {"Qin Shu", "Song Yi", "Wei Lan", "Han Shuo"}) press(minister, "Attack");
    look("hunt_night");
    press("Rank Rewards");
    EXPECT_EQ(roleMod().getResource("Golds"), 3140);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Hunt", {"Hunt Shop"});
}

TEST_F(HuntPageTest, WhoWaitsEntersWhenItBegins) {
    court().block("LastHuntInfo").set("NoonStartTime", secToDate(Court::now() + 20));
    visit("Hunt");
    EXPECT_TRUE(sees("has not begun"));
    EXPECT_EQ(timesSent(14102), 0);
    passTime(21000);
    EXPECT_EQ(timesSent(14102), 1);
    EXPECT_TRUE(sees("Thicket 1"));
}
