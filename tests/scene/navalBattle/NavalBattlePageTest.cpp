#include "WalkTest.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/role/RoleMod.h"

using NavalBattlePageTest = WalkTest;

TEST_F(NavalBattlePageTest, ShipsAreSunkUntilOneHoldsOutAndTheServersAwardIsClaimed) {
    visit("Naval Battle");
    look("naval_battle");
    for (const char* outcome : {"gained 100 points", "gained 150 points", "has held out"}) {
        press("Fire");
        EXPECT_TRUE(sees(outcome));
        back();
    }
    EXPECT_TRUE(sees("Score 250"));
    press("Rewards");
    press("sinks 100 ships", "Claim");
    EXPECT_EQ(roleMod().getResource("Golds"), 3050);
    EXPECT_FALSE(navalBattleMod().getServerAwardGetFlag());
    press("Reports");
    look("naval_reports");
    EXPECT_TRUE(sees("sank an enemy ship"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Naval Battle", {"Rewards"});
}
