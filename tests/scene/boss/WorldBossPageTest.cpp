/*
 * Fights the world boss through its page while the test changes the boss's health and arrival in
 * the court's state behind the page's back. The page has to pick such changes up by its own
 * polling, so time must pass before they are looked for.
 */
#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"

using WorldBossPageTest = WalkTest;

TEST_F(WorldBossPageTest, AChosenMinisterEarnsPointsThatBuyGoodsAndThePollEndsWithThePage) {
    visit("World Boss");
    press("Song Yi", "Attack");
    EXPECT_TRUE(same(sent(11503), R"({"MinisterId": 9})"));
    look("world_boss");
    press("Song Yi", "Recover");
    press("Song Yi", "Attack");
    EXPECT_TRUE(sees("Exhausted"));
    court().state("WorldBoss").set("HP", 777);
    // Nothing is pressed here, so the new health can reach the page by its poll alone.
    passTime(5000);
    EXPECT_TRUE(sees("777/60,000"));

    press("Exchange");
    press("Silver", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Points 94"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 270000);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("World Boss", {"Ranking"});
    backToPalace();
    forgetRequests();
    // This is longer than the five seconds in which a poll showed above.
    passTime(6000);
    EXPECT_EQ(timesSent(11502), 0);
}

TEST_F(WorldBossPageTest, WhoFellsTheBossIsRankedAndMeetsTheNextOneWithFreshMinisters) {
    visit("World Boss");
    court().state("WorldBoss").set("HP", 100);
    press("Song Yi", "Attack");
    passTime(2000);
    press("Wei Lan", "Attack");
    EXPECT_EQ(lastToast(), "The boss has been beaten.");
    look("world_boss_beaten");
    EXPECT_TRUE(sees("Next boss in"));
    press("Kills");
    look("world_boss_kills");
    EXPECT_TRUE(sees("Iron Crane"));
    EXPECT_EQ(court().state("Rankings")["7"]["Score"], 1);
    press("Fight");
    court().state("WorldBoss").add("Arrival", -1);    // a day passes
    passTime(6000);
    EXPECT_TRUE(sees("60,000/60,000"));
    press("Song Yi", "Attack");
    // Three attacks were pressed but two were sent: the one on the beaten boss ended in a toast.
    EXPECT_EQ(timesSent(11503), 2);
    expectOwnsWhatTheServerSays();
}
