#include "WalkTest.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"

using DrillPageTest = WalkTest;

TEST_F(DrillPageTest, ABattleIsFoughtWithMoraleAndABoostAndATokenCallsTheNext) {
    visit("Drill Ground");
    look("drill");
    press("Begin");
    press("Buy Morale");
    press("OK");
    press("Strong boost", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Morale 10"));
    look("drill_battle");
    press("Tang Ruo", "Attack");
    EXPECT_TRUE(same(sent(11707), R"({"DefMinisterIndex": 2, "TotalDefMinisters": 3})"));
    back();
    press("Fight All");
    EXPECT_TRUE(sees("You have gained 6 drill points."));
    back();
    EXPECT_EQ(roleMod().getResource("Golds"), 3000 - 20 + 15);
    EXPECT_EQ(ministerMod().getMinisterInfo(12)["Status"], 0);
    press("Call a Minister");
    EXPECT_TRUE(sees("Silk Road"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Drill Ground", {"Defences", "Enemies", "Seclusion", "Grades", "Arena", "Manhunt"});
}

TEST_F(DrillPageTest, OutlawsAndWantedRulersAreArrested) {
    visit("Drill Ground");
    press("Enemies");
    press("Kaito", "Post Warrant");
    press("Arena");
    for (const std::string wanted : {"River Bandit", "Kaito"}) {
        press("Manhunt");
        look("drill_manhunt");
        press(wanted, "Arrest");
        press("Song Yi");
        EXPECT_TRUE(sees("Ministers of " + wanted));
        press("Fight All");
        back();
    }
    press("Manhunt");
    EXPECT_TRUE(sees("At large again in"));
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, AMinisterIsSecludedInABoughtRetreatAndRecalled) {
    visit("Drill Ground");
    press("Seclusion");
    press("Seclude");
    press("Wei Lan");
    look("drill_seclusion");
    press("A further retreat", "Buy");
    press("OK");
    press("Seclude");
    press("Wei Lan");
    EXPECT_EQ(lastToast(), "This minister is in seclusion.");
    press("Song Yi");
    EXPECT_TRUE(same(sent(11722), R"({"SeclusionId": 2, "MinisterId": 9})"));
    press("Wei Lan", "Recall");
    press("OK");
    EXPECT_EQ(ministerMod().getMinisterInfo(5)["Status"], 0);
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, OpponentsAreChangedForGoldAndAttackersMeetRevenge) {
    visit("Drill Ground");
    press("News");
    EXPECT_TRUE(sees("Orchid has beaten all ministers of Lord Bao."));
    back();
    press("Another Opponent");
    press("OK");
    look("drill_opponent");
    EXPECT_TRUE(sees("Silk Road"));
    press("Enemies");
    press("Kaito", "Revenge");
    press("Song Yi");
    EXPECT_EQ(sent(11713)["BattleType"], 2);
    press("Arena");
    press("Other Enemies");
    press("OK");
    EXPECT_TRUE(sees("Xu Wen"));
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, WhoeverHasEarnedAGradeReceivesIt) {
    visit("Drill Ground");
    press("Grades");
    look("drill_grades");
    for (const Value& minister : ministerMod().getRoster().items())
        if (minister["Id"] != 12) minister.set("Exploit", 0);
    press("Qin Shu", "Confer");
    EXPECT_TRUE(same(sent(11012), R"({"MinisterId":12})"));
    EXPECT_TRUE(sees("Nobody has earned his next grade yet."));
    EXPECT_FALSE(redDotMod().getDotFlag("drill_minister_confer"));
}
