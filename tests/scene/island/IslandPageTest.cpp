/*
 * Plays the island event through its pages, from the first fights to the shop, with a practice
 * court giving the answers. The helpers lead from the hub to the islands and onto Pearl Island,
 * and the tests then press what a player would press. Blocks of the court are changed before the
 * page opens, so that the client meets them in its first answers. What happens while the player
 * looks on is either pushed as an event or brought about by moving the clock. Many tests end by
 * comparing the client's belongings with the court's.
 */
#include "WalkTest.h"
#include "modules/expeditions/island/IslandMod.h"
#include "moveDeviceClock.h"
#include "topLayer.h"

namespace {
class IslandPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Island");
    }
    // This only presses Enter and does not check that the island opened, so it also serves the
    // test in which the player is turned away.
    void land() {
        open();
        press("Pearl Island", "Enter");
    }
    // It takes buttons that their text alone identifies. A button that belongs to a certain row
    // needs press() with both texts. A repeated "OK" closes windows that follow one another.
    void pressAll(std::initializer_list<const char*> texts) {
        for (const char* text : texts) press(text);
    }
};
}

TEST_F(IslandPageTest, BeatenEnemiesGiveTheChartOfTheNextIsland) {
    open();
    look("island_scene");
    // This is tried before the chart is whole, to see the refusal. The same button works after two
    // victories.
    press("Coral Island", "Set Sail");
    EXPECT_EQ(lastToast(), "Beat enemies to find the rest of the chart.");
    press("Pearl Island", "Enter");
    press("No. 1");
    EXPECT_TRUE(same(sent(19306), R"({"ActivityId": "island1", "GridNum": 1})"));
    look("island_affair");
    EXPECT_TRUE(sees("Victory pays: Chart Pieces +1"));
    press("Pirate Scout", "Attack");
    EXPECT_TRUE(sees("You dealt 3,000 damage to Pirate Scout.") && sees("Gems +20"));
    look("island_spoils");
    press("OK");
    EXPECT_TRUE(sees("Stamina 18/30") && sees("Chart 1/2"));
    look("island_grid");

    press("No. 5");
    look("island_rivals");
    press("[Zone 5]Lady Sumi", "Attack");
    EXPECT_EQ(sent(19309)["DefenseRid"].integer(), 2135);
    press("OK");
    // Her full health is 7,600, of which 2,600 is 34.21%. The damage stays between attacks, so the
    // second one beats her and brings the second of two chart pieces.
    EXPECT_TRUE(sees("Health 2,600 (34.21%)"));
    press("[Zone 5]Lady Sumi", "Attack");
    press("OK");
    EXPECT_TRUE(sees("the chart of Coral Island"));
    press("OK");
    press("Coral Island", "Set Sail");
    press("OK");
    press("Coral Island", "Enter");
    // The new island counts its own chart from nothing and needs six pieces.
    EXPECT_TRUE(sees("Chart 0/6"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, AltarsGuardsTreasuresAndTheCompassAreUsed) {
    land();
    pressAll({"No. 4", "Buy", "No. 6", "Choose", "No. 7"});
    look("island_treasure");
    pressAll({"Buy", "OK", "OK", "No. 8", "OK", "Search ×10", "OK", "OK"});
    EXPECT_TRUE(sees("Stamina 6/30"));
    // Stamina goes from 6 to 16 over these presses, and No. 4, which was used at the start, can be
    // seen after the new shore.
    pressAll({"More Stamina", "Buy", "New Shore", "OK"});
    EXPECT_TRUE(sees("Stamina 16/30") && sees("No. 4"));
    press("Strength");
    EXPECT_TRUE(sees("Power +10%") && sees("Guards: 1 Power 1,000"));
    look("island_buffs");
    press("Treasure");
    EXPECT_TRUE(sees("Treasures left today 9"));
    look("island_treasures");
    press("Found by Empress Liang", "Buy");
    pressAll({"OK", "OK"});
    // The only treasure on offer was the one just bought, so the empty list has to say so.
    EXPECT_TRUE(sees("Your allies have left no treasure."));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, OtherRivalsAreSoughtAndAnAllyPaysForAFind) {
    land();
    pressAll({"No. 5", "Other Rivals", "OK"});
    EXPECT_TRUE(sees("King Arran"));
    EXPECT_FALSE(sees("Lady Sumi"));
    back();
    pressAll({"No. 7", "Leave to Allies", "Treasure"});
    press("Your find", "Claim");
    pressAll({"OK"});
    EXPECT_FALSE(sees("Your find"));
    // The find keeps the number of its place on the grid, so the claim for No. 7 carries AffairId
    // 7.
    EXPECT_TRUE(same(sent(19332), R"({"ActivityId": "island1", "AffairId": 7})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, AGiftIsSoldOnce) {
    land();
    press("No. 10");
    press("Island Gift", "US$0.99");
    // Practice takes no money, but the gift still arrives with a delay, hence the four seconds
    // before its window is looked for.
    press("Pay Nothing");
    passTime(4000);
    EXPECT_TRUE(sees("Island gift, level 1"));
    press("OK");
    press("Gift");
    EXPECT_FALSE(sees("Island Gift"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, ABossIsFoughtUntilItFalls) {
    land();
    press("Bosses");
    look("island_bosses");
    pressAll({"Attack", "OK"});
    // The boss has about 57,800 health, of which 3,000 is 5.19%. The second attack takes the rest.
    EXPECT_TRUE(sees("Health 3,000 (5.19%)"));
    pressAll({"Attack", "OK"});
    EXPECT_TRUE(sees("earned you rank 2. Gems +25, Alliance Points +80"));
    press("OK");
    EXPECT_TRUE(sees("Sea Serpent Beaten"));
    press("Ranking");
    look("island_boss_awards");
    EXPECT_EQ(sent(19328)["BossId"], 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, TheBlowsOfOthersAreSeenAtOnce) {
    land();
    press("Bosses");
    // The blow of another player comes as a push and is dispatched here by hand, while the page is
    // open. 2,000 of about 57,800 gives 3.46%.
    eventManager().dispatchEvent("push19326", {{"data", {{"BossId", 1}, {"BossHp", 2000}}}});
    passTime(1000);
    EXPECT_TRUE(sees("Health 2,000 (3.46%)"));
    // The lists are emptied and the red mark is put out first, so that the mark and the first
    // entry, at place 1, can only come from the push below.
    islandMod().setIslandRoleData({{"HasRedReport", 0}, {"CaptureList", Value::table()}, {"RedDict", Value::table()}});
    eventManager().dispatchEvent("push19309", {{"data", {{"MinisterId", 3}, {"CaptureGuid", "held9"}}}});
    EXPECT_TRUE(islandMod().getRedPointStatus("report_btn_red"));
    EXPECT_EQ(islandMod().getIslandRoleData()["CaptureList"][1]["CaptureGuid"], "held9");
}

TEST_F(IslandPageTest, AlliesHelpAndAreHelped) {
    land();
    pressAll({"No. 3", "Ask for Help", "OK"});
    EXPECT_EQ(sent(19311)["IsCoverage"], true) << "an older call stood";
    // The window is opened with a bare tap and a second of waiting. It must offer no attack,
    // though the enemy is still shown on the grid.
    tapText("Pirates");
    passTime(1000);
    EXPECT_FALSE(sees("Attack")) << "whom an ally has beaten is not beaten again";
    back();
    press("Allies");
    look("island_help");
    press("Pirate Captain", "Claim");
    EXPECT_TRUE(sees("Regent Mio dealt 9,000 damage."));
    pressAll({"OK", "OK"});
    press("Regent Mio against Pirate Captain", "Help");
    press("OK");
    EXPECT_TRUE(sees("4,000 damage for Regent Mio"));
    press("OK");
    EXPECT_TRUE(sees("Helps left 4/15") && !sees("Regent Mio"));

    press("Captives");
    look("island_captives");
    EXPECT_FALSE(sees("Waiting for allies")) << "he has not asked them yet";
    press("More");
    // Further entries are asked for by LastTs, not by a page number. "More" goes away once an
    // answer brings the last of them.
    EXPECT_EQ(sent(19319)["LastTs"], 7);
    EXPECT_TRUE(sees("King Arran") && !sees("More"));
    // The order matters: pleading opens the choice, and asking allies comes before the captive is
    // redeemed, which removes the button.
    pressAll({"Plead", "Ask for Help", "Redeem", "OK"});
    EXPECT_TRUE(same(sent(19316), R"({"ActivityId": "island1", "CaptureGuid": "held3", "RedemptionType": 2})"));
    EXPECT_TRUE(sees("(2/10)") && !sees("Redeem"));
    press("Defence Log");
    press("Defence Log");
    EXPECT_TRUE(sees("You held out against Lady Sumi."));
    press("More");
    EXPECT_TRUE(sees("Lady Sumi") && sees("You held out against Regent Mio."));
    press("More");
    EXPECT_FALSE(sees("More"));
    back();
    press("Prisoners");
    EXPECT_TRUE(sees("Taken from Duke Hao"));
    look("island_prisoners");
    press("More");
    EXPECT_FALSE(sees("More"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, ANewCallOfAnAllyIsMarkedWhileThePlayerSearches) {
    // With no calls at the start, a mark on the tab can only come from one that arrives later.
    court().block("IslandCalls").clear();
    open();
    press("Allies");
    press("Islands");
    EXPECT_FALSE(isTabMarked("Allies"));
    // The clock is moved by seconds, here fifteen minutes, while passTime() counts milliseconds.
    // The 95 seconds of play that follow let the client learn what has happened in the meantime.
    moveDeviceClock(900);
    passTime(95'000);
    press("Pearl Island", "Enter");
    press("No. 1");
    back();
    back();
    EXPECT_TRUE(isTabMarked("Allies"));
    press("Allies");
    EXPECT_TRUE(sees("King Arran against"));
    // Having looked at the calls is enough to clear the mark, even though nobody was helped.
    press("Islands");
    EXPECT_FALSE(isTabMarked("Allies"));
}

TEST_F(IslandPageTest, ARivalTakesAnotherMinisterOnceTheLastIsBack) {
    open();
    press("Captives");
    // The captive in hand is redeemed first, which clears the tab. The mark forty minutes later
    // therefore stands for another minister.
    pressAll({"Redeem", "OK", "Islands"});
    EXPECT_FALSE(isTabMarked("Captives"));
    moveDeviceClock(2400);
    passTime(95'000);
    EXPECT_TRUE(isTabMarked("Captives"));
    press("Captives");
    look("island_raided");
    pressAll({"Redeem", "OK", "Defence Log"});
    EXPECT_TRUE(sees("Lady Sumi"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, WhatAlliesHaveWonWaitsOnTheNextIsland) {
    // Two pieces complete the chart of the first island, as they do in the fights above, so the
    // player can sail without a victory of his own.
    court().block("IslandRole").set("DebrisData", {{"1", 2}});
    land();
    // Help is asked for before sailing on. The award then belongs to an island that the player has
    // left, and it must still be found and claimed from the next one.
    pressAll({"No. 1", "Ask for Help", "OK", "OK"});
    press("Coral Island", "Set Sail");
    press("OK");
    press("Coral Island", "Enter");
    press("No. 1");
    back();
    back();
    press("Allies");
    press("Pirate Scout", "Claim");
    pressAll({"OK", "OK"});
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, TheDotOfAnAwardStaysUntilItIsFound) {
    const auto hasDot = [] { return islandMod().getRedPointStatus("assist_btn_red"); };
    land();
    press("No. 5");
    press("[Zone 5]Lady Sumi", "Ask for Help");
    back();
    press("Allies");
    // The award lies under "Against Rivals", which is not the list that opens first. The dot must
    // stay lit although no claim is in sight, or the player would not look further.
    EXPECT_TRUE(hasDot() && !sees("Claim"));
    pressAll({"Against Rivals", "Claim", "OK"});
    EXPECT_TRUE(sees("beaten [S1 Practice]Lady Sumi"));
    press("OK");
    look("island_captive");
    press("Tap to go on");
    EXPECT_FALSE(hasDot());
    press("Captives");
    press("Prisoners");
    EXPECT_TRUE(sees("Taken from Lady Sumi"));
}

TEST_F(IslandPageTest, ItsAwardsAreClaimedAndItsGemsSpent) {
    open();
    press("Shop");
    look("island_shop_page");
    // Each section is claimed from and then left again, so the closing comparison covers the sum
    // of the shop, the achievements and the pass.
    pressAll({"Exchange", "OK"});
    EXPECT_EQ(sent(19349)["ShopId"], 1);
    back();
    EXPECT_TRUE(sees("Gems 120"));
    press("Achievements");
    press("My alliance's", "Claim All");
    back();
    EXPECT_TRUE(sees("(620/800)"));
    pressAll({"Pass", "Claim All", "OK"});
    look("island_pass");
    pressAll({"Ranking", "Alliances"});
    EXPECT_TRUE(sees("[Zone 4"));
    back();
    press("Roster");
    EXPECT_TRUE(sees("[Zone 4"));
    back();
    look("island_ranking");
    press("Rank Rewards");
    expectOwnsWhatTheServerSays();
}

TEST_F(IslandPageTest, AFinderIsToldOnceOfWhatHisTreasuresBrought) {
    const Value brought = Value::parse("[[200, 0, 5]]");
    court().block("IslandRole").set("TreasureFindAward", {{"ResAwardList", brought}});
    open();
    court().give(brought);
    EXPECT_TRUE(sees("Your allies have bought treasures that you found."));
    press("OK");
    back();
    // On the second opening the islands show at once, with no notice to close before them.
    press("Island");
    EXPECT_TRUE(sees("Pearl Island"));
}

TEST_F(IslandPageTest, APlayerOffTheRosterIsToldSo) {
    court().block("CrossIslandActivity").set("IsOnRoster", false);
    land();
    EXPECT_EQ(lastToast(), "Your alliance is not on the roster.");
    // The refusal comes from the client, before request 19302 is sent.
    EXPECT_EQ(timesSent(19302), 0);
}

TEST_F(IslandPageTest, ItLeadsBackToTheHubAndLeavesNothing) {
    open();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    // The texts are pressed in this order on each visit. "Islands" leads back from the captives to
    // the tab on which "Enter" stands.
    expectCleanVisits("Cross-Server", {"Island", "Allies", "Captives", "Islands", "Enter", "Bosses", "Treasure"});
}
