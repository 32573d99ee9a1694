/*
 * Reads stories in the gazette, makes choices in them and checks the gold paid, the text that
 * follows and the sign that tells of news. Going back leads from a story to the issue it belongs
 * to, current or past.
 */
#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"
#include "moveDeviceClock.h"
#include "scene/gameNews/GazetteSign.h"

using GazettePageTest = WalkTest;

TEST_F(GazettePageTest, AStoryGoesOnAsChosenAndLeadsBackToItsIssue) {
    visit("Gazette");
    EXPECT_TRUE(gazetteSign().hasNews());
    look("gazette");
    press("Burst Its Dykes", "Read");
    look("gazette_story");
    EXPECT_FALSE(sees("The fields are dry again."));
    press("Mend the Dykes");
    EXPECT_EQ(sent(17804)["Choose"], 2);
    EXPECT_EQ(roleMod().getResource("Golds"), 3020);
    back();
    EXPECT_TRUE(sees("The fields are dry again."));
    back();
    press("Next");
    press("A New Reign Begins", "Read Again");
    back();
    EXPECT_TRUE(sees("Past issue"));
    back();
    EXPECT_FALSE(gazetteSign().hasNews());
    expectCleanVisits("Gazette", {"Read Again"});
}

TEST_F(GazettePageTest, TheNextIssueCallsAndPaysForItsOwnStory) {
    visit("Gazette");
    press("Burst Its Dykes", "Read");
    press("Mend the Dykes");
    back();
    backToPalace();
    moveDeviceClock(3600);
    passTime(95'000);
    // The sign is to call on a return to the palace, so the player leaves once more after the new
    // issue is out.
    visit("Bag");
    backToPalace();
    EXPECT_TRUE(gazetteSign().hasNews()) << "whoever comes back to the palace is told";
    visit("Gazette");
    press("Horses Stolen", "Read");
    press("Send Riders");
    look("gazette_next_issue");
    // The first story brings the gold to 3020, as in the test above; this one adds 20 of its own.
    EXPECT_EQ(roleMod().getResource("Golds"), 3040);
    back();
    back();
    press("Next");
    EXPECT_TRUE(sees("Past issue") && sees("The River Has Burst Its Dykes"));
}
