/*
 * Checks the campaign screen against the clock: an order, the fight, the result on show and the
 * next enemy each have their moment, and the tests step from one to the next with passTime. Most
 * tests go through the whole game with taps, one opens the battle view alone, and one starts a
 * fight by sending its event. The waits are tied to the length of a fight, about five seconds, so
 * a change to that length shifts the assertions too.
 */
#include "PracticeTest.h"
#include "engine/display/Stage.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/dungeon/SoldierBattle.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class DungeonSceneTest : public PracticeTest {
protected:
    static void open() {
        tapText("Campaign");
        passTime(100);
    }
    static void leave() {
        // The way out is tapped by its position and not by a text, so moving that button breaks
        // the tests that leave in the middle of a fight.
        tapAt(1076, 56);
        passTime(100);
    }
};
}

TEST_F(DungeonSceneTest, AWonFightBringsItsAwardAndTheNextEnemy) {
    enter();
    open();
    passTime(1000);
    picture("campaign");
    tapText("Attack");
    // A second tap right after the first must not bring up a toast, which the empty list at the
    // end checks.
    tapText("Attack");
    passTime(2000);
    picture("campaign_fight");
    // 2000 + 3700 = 5700 ms after the order the result is on show; 1500 ms later, the next enemy
    // has to be there.
    passTime(3700);
    picture("campaign_victory");
    EXPECT_TRUE(isShown("Victory"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 255000);
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000 - 16119);
    passTime(1500);
    EXPECT_TRUE(isShown("Level 1, battle 3 of 3"));
    EXPECT_EQ(toasts().size(), 0u);
}

TEST_F(DungeonSceneTest, AfterADefeatTheEnemyStandsWeakened) {
    // Too few to win. The battle number must not move on, and the enemy keeps the losses it has
    // suffered.
    court().block("TbResources").set("Soldiers", 4000);
    enter();
    open();
    passTime(1000);
    EXPECT_TRUE(isShown("Throne Hall")) << "where more soldiers are levied";
    tapText("Attack");
    passTime(5500);
    EXPECT_TRUE(isShown("Defeat"));
    passTime(1500);
    EXPECT_TRUE(isShown("Level 1, battle 2 of 3"));
    EXPECT_TRUE(isShown("30,074"));
}

TEST_F(DungeonSceneTest, NobodyIsAttackedWhereAWarlordWaits) {
    court().block("TbRoleDungeon").set("Progress", 30102);
    enter();
    open();
    tapText("Attack");
    passTime(5700);
    for (const char* order : {"Attack", "Sweep"}) {    // while the victory is on show
        tapText(order);
        EXPECT_EQ(toasts().back(), "The troops are still in the field.");
    }
    passTime(1800);
    EXPECT_TRUE(isShown("Challenge"));
}

TEST_F(DungeonSceneTest, TheLastFightEndsTheCampaignEvenIfThePlayerLooksAway) {
    court().block("TbRoleDungeon").set("Progress", 40101);
    enter();
    open();
    // Set up before the attack, because leaving half a second into the fight must announce its end
    // at once, and just once.
    Heard heard{"dungeon_fight_effect_over"};
    tapText("Attack");
    passTime(500);
    leave();
    EXPECT_EQ(heard.take().size(), 1u);
    open();
    passTime(5000);
    EXPECT_TRUE(isShown("Level cleared"));
    EXPECT_TRUE(isShown("The realm is at peace."));
    EXPECT_FALSE(isShown("Attack"));
    // The last level is not reported as complete although the page calls it cleared, so the end of
    // the campaign can't be read from this answer alone.
    EXPECT_FALSE(dungeonMod().judgeLevelComplete(dungeonMod().getCurDungeonLevelId()));
    EXPECT_EQ(roleMod().getResource("Golds"), 3150);
}

TEST_F(DungeonSceneTest, TheLosersFallOneByOneAndOnlyWinnersAreLeft) {
    const auto battle = openView<SoldierBattle>(*stage().scenes());
    for (const bool isWon : {true, false}) {
        const auto winner = isWon ? SoldierBattle::own : SoldierBattle::enemy;
        const auto loser = isWon ? SoldierBattle::enemy : SoldierBattle::own;
        // Made anew in each round, so that it counts only the end of that round's fight.
        Heard heard{"dungeon_fight_effect_over"};
        battle->muster(5, 5);
        passTime(1000);
        battle->fight(isWon, 5000);
        passTime(3500);
        EXPECT_GT(battle->standing(loser), 0);
        EXPECT_LT(battle->standing(loser), 15);
        // 3500 + 1600 = 5100 ms, just past the 5000 given to the fight. Before that some losers
        // must still stand; now none may.
        passTime(1600);
        EXPECT_EQ(battle->standing(loser), 0);
        EXPECT_GE(battle->standing(winner), 10);
        EXPECT_EQ(heard.take().size(), 1u);
    }
    battle->close();
}

TEST_F(DungeonSceneTest, LeavesNothingBehindInTheMiddleOfAFight) {
    enter();
    expectNothingLeft(
        [] {
            open();
            // Starts a fight without an order to the server. The page is left 1.5 seconds into its
            // five, while the battle is still moving.
            eventManager().dispatchEvent("dungeon_fight", {{"phase", "began"}, {"isWin", true}, {"fightCd", 5000}});
            passTime(1500);
            leave();
        },
        5);
}
