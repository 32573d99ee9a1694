/*
 * Walks through a festival in which a minister searches for opponents, fights them or calls
 * allies, draws in lotteries, and strikes a boss whose death opens a secret place. The tests set
 * the court's blocks to reach a late stage quickly, then press through the pages and check texts,
 * toasts and requests. News also comes by itself, through a push channel that is joined while the
 * festival is open and through syncs as time passes, so waits of a minute or more matter. Many
 * tests end by comparing the player's belongings with the server's.
 */
#include "WalkTest.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "scene/page/words.h"
#include "topLayer.h"

namespace {
// Chosen for how their fights end: in the secret place the weak one loses to Duke Hao and the able
// one beats him. The strong one needs four blows for a fresh boss.
constexpr int strong = 12, able = 5, weak = 2;    // ministers

class NaadamPageTest : public WalkTest {
protected:
    // Spares the walk through Send Minister. Call it before openFestival(), so that the page finds
    // the minister already sent.
    void hasSent(int ministerId) { court().block("NaadamRole").set("MinisterCfgId", ministerId); }

    void openFestival() {
        visit("Cross-Server");
        press("Naadam");
    }
};
}

TEST_F(NaadamPageTest, AMinisterSearchesFightsAndHelps) {
    // An empty value rather than 0: the first gain must still be added up correctly, and the
    // prestige reads 60 near the end.
    court().block("NaadamRole").set("PrestigeValue", {});    // the player has none yet
    openFestival();
    press("Send Minister");
    press(page::ministerName(5));
    press("Search");
    press("Wrestler", "Fight");
    // The blow took 1,000 - 138 = 862, so a second one is enough to beat him.
    EXPECT_TRUE(sees("Health 138/1,000")) << "a blow takes as much as he is strong";
    look("naadam_search");
    press("Ask for Help");
    EXPECT_TRUE(isTabMarked("Help")) << "an ally asks for some";
    press("Help");
    EXPECT_FALSE(isTabMarked("Help"));
    look("naadam_help");
    press("Archer", "Assist");
    press(page::ministerName(5));
    EXPECT_TRUE(same(sent(17311), R"({"ActivityId":"naadam1","AffairId":"ally","MinisterCfgId":5,"IsUseGold":false})"));
    press("OK");
    // The same minister again at once: he hasn't rested, so this request differs from the first in
    // IsUseGold.
    press("Archer", "Assist");
    press(page::ministerName(5));
    press("OK");
    EXPECT_EQ(sent(17311)["IsUseGold"], true) << "he is still resting";
    press("OK");
    press("Wrestler", "Fight");
    EXPECT_TRUE(sees("Score +6, Hada +20, Prestige +20"));
    press("OK");
    EXPECT_TRUE(sees("opens new grounds: Wrestling Ring"));
    look("naadam_grounds");
    press("Wrestling Ring", "Unlock");

    press("Steppe");
    press("Search");
    press("Herdsman", "Claim");
    press("OK");
    press("Search");
    press("Duke Hao", "Fight");
    EXPECT_EQ(timesSent(17323), 1);
    press("OK");
    press("Buy Stamina");
    press("Mare's Milk", "Use");
    back();
    // Stamina that is bought may go beyond the limit of 20; cutting it down to the limit would
    // lose 4 points.
    EXPECT_TRUE(sees("Stamina 24/20 Prestige 60"));
    press("Ranking");
    press("Rank Rewards");
    press("Leaderboard");
    EXPECT_TRUE(sees("Empress Liang"));
    expectOwnsWhatTheServerSays();

    // Two steps back lead to the festival's own page, where the channel must still be joined. Only
    // the third leaves the festival, and the channel with it.
    back(), back();
    EXPECT_TRUE(pushMod().joined().contains("naadam1"));
    back();
    EXPECT_FALSE(pushMod().joined().contains("naadam1"));
    expectNothingLeft([&] { press("Naadam"), press("Help"), back(), forgetRequests(); }, 4);
}

TEST_F(NaadamPageTest, StaminaThatHasComeBackCanBeSpent) {
    court()
        .block("NaadamRole")
        .merge({{"MinisterCfgId", 5}, {"VitData", {{"Remaining", 0}, {"ChargeAt", Court::timeOf("now-1900")}}}});
    openFestival();
    EXPECT_TRUE(sees("Stamina 2/20"));
    press("Search");
    EXPECT_TRUE(sees("Stamina 1/20"));
}

TEST_F(NaadamPageTest, AfterTheDaysHoursItTellsWhenTheSteppeOpensAgain) {
    // The day's hours are past, and the next opening is tomorrow at 06:00. A festival that ends in
    // three days is still on by then, but one that ends tonight at 22:00 never opens again, so no
    // time may be promised.
    for (const auto& [end, opens] : {std::pair("today+3 22:00:00", true), {"today 22:00:00", false}}) {
        court()
            .block("CrossNaadamActivity")
            .merge({{"OpenTime", Value::list({"06:00:00", "08:00:00"})}, {"EndTime", Court::timeOf(end)}});
        // Entering again in each round makes the client take the changed event instead of going on
        // with the last round's.
        enter();
        openFestival();
        EXPECT_EQ(sees("Opens in"), opens) << end;
    }
}

TEST_F(NaadamPageTest, ThePlayerDrawsInBothLotteries) {
    openFestival();
    press("Lottery");
    press("Draw Once: 10 Hada");
    press("OK");
    EXPECT_TRUE(sees("Hada 90"));
    look("naadam_lottery");
    press("Milestones");
    press("Reach draw 1", "Claim");
    back();

    press("Mystery Draw");
    press("Jackpot");
    press("Steppe Rider");
    look("naadam_jackpot");
    press("Choose");
    // The prize chosen for the jackpot goes to the server before any draw is made.
    EXPECT_EQ(sent(17324)["TurnId"], 2);
    look("naadam_mystery");
    press("Draw 10");
    // Ten draws need more arrows than the player has. The refusal must leave the single draw,
    // pressed next, possible.
    EXPECT_EQ(lastToast(), "You don't have enough Mystery Arrow.");
    press("Draw Once");
    press("OK");
    press("Milestones");
    press("Reach draw 1", "Claim");
    EXPECT_EQ(timesSent(17319) + timesSent(17322), 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, WhatAlliesHaveBeatenPaysWhoAskedThem) {
    hasSent(able);
    openFestival();
    press("Search");
    court().pushListener = {};    // while the channel is closed, nobody tells of the victory
    press("Ask for Help");
    // Long enough for the allies to win. As no push tells of it, the page still offers the fight
    // and learns the truth only from the answer.
    passTime(61000);
    press("Wrestler", "Fight");
    EXPECT_EQ(lastToast(), "Your allies have beaten this opponent.");
    look("naadam_beaten_by_allies");
    press("Wrestler", "Claim");
    press("OK");
    EXPECT_EQ(timesSent(17308), 1);
    back();
    press("Help");
    // The award was claimed at the opponent himself, so the same victory may not be offered a
    // second time among the calls for help.
    EXPECT_FALSE(sees("Claim"));

    press("Steppe");
    for (int find = 0; find < 2; find++) press("Search");    // a gift, which is left, and Duke Hao
    press("OK");
    // The earlier call has been paid, so it can be replaced without a question. The next call
    // would replace this one, which is still open, and there the player is asked first.
    press("Ask for Help");
    EXPECT_EQ(sent(17312)["IsCoverage"], true) << "nothing is lost, so nothing is asked";
    press("Search");
    press("OK");
    press("Ask for Help");
    EXPECT_TRUE(sees("This takes the place of your last call for help."));
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, ANewCallForHelpLeavesEarlierVictoriesToBeClaimed) {
    constexpr int longEnough = 21000;
    court().block("NaadamRole").merge({{"MinisterCfgId", 5}, {"SearchPoolStat", Value::list({1, 2, 3})}});
    openFestival();
    press("Search");
    press("Ask for Help");
    // The channel is open this time, so the victory shows without a press on Fight.
    passTime(longEnough);
    EXPECT_TRUE(sees("Claim")) << "the victory is told at once";
    for (int find = 0; find < 2; find++) press("Search");    // a gift, which is left, and Duke Hao
    press("OK");
    press("Ask for Help");
    passTime(longEnough);
    press("Help");
    look("naadam_victories");
    // Both calls must have survived side by side. Had the second taken the place of the first,
    // there would be no Claim for the Wrestler; with both paid, the list goes.
    for (const char* beaten : {"Wrestler", "Duke Hao"}) {
        press(beaten, "Claim");
        press("OK");
    }
    EXPECT_FALSE(sees("My calls for help"));
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, ABossThatOutlivesTheFestivalPaysForTheBlowsItHasTaken) {
    hasSent(strong);
    // The boss lets nobody in with less than 20 Prestige, so tests that aren't about this rule
    // start with just enough.
    court().block("NaadamRole").set("PrestigeValue", 20);
    openFestival();
    press("Boss");
    press("Grey Wolf", "Enter");
    press("Attack");
    back();
    back();
    // The end is set at the court only, so the client has to hear of it by the sync before it can
    // settle the blows.
    court().block("CrossNaadamActivity").set("EndTime", Court::timeOf("now-60"));
    passTime(70000);    // a sync
    press("Naadam");
    EXPECT_TRUE(sees("The Boss Has Escaped") && sees("Damage 1,610, rank 2"));
    press("OK");
    press("Boss");
    EXPECT_FALSE(sees("Grey Wolf Fight"));
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, KillingTheBossOpensTheSecretPlace) {
    hasSent(strong);
    openFestival();
    press("Boss");
    look("naadam_fights");
    press("Grey Wolf", "Enter");
    // The entry is refused without a request, and the module must not note it as a visit either.
    EXPECT_TRUE(sees("You need 20 Prestige") && !sent(17330));
    EXPECT_FALSE(naadamBossMod().getEnterBossScene()) << "the red dot would stay until the player has the prestige";
    press("OK");
    press("Use");
    press("OK");
    back();

    press("Grey Wolf", "Enter");
    press("Attack");
    look("naadam_boss");
    press("Rank Rewards");
    EXPECT_TRUE(sees("Alliance Points +50"));
    back();
    // Blows 2 to 4; the first was struck above. At 1,610 each, the damage this minister does in
    // the test of the escaped boss, three make 4,830 and the fourth needs only the 1,170 that are
    // left of 6,000.
    for (int blow = 2; blow <= 4; blow++) {
        passTime(300);
        press("Attack");
    }
    EXPECT_TRUE(sees("Killed by Practice"));
    passTime(7000);
    EXPECT_TRUE(sees("Damage 6,000, rank 1"));
    press("OK");

    press("Secret Place", "Enter");
    look("naadam_secret");
    press("Chest", "Open");
    press("Duke Hao", "Attack");
    press(page::ministerName(weak));
    EXPECT_TRUE(sees("Defeat"));
    press("OK");
    // The defeat was not for nothing to the holder's health, which the able minister finds lowered
    // when he attacks next.
    EXPECT_TRUE(sees("Health 447, wins 3"));
    press("Duke Hao", "Attack");
    press(page::ministerName(able));
    EXPECT_TRUE(sees("Victory"));
    press("OK");
    EXPECT_TRUE(sees("Held by Practice") && sees("Health 415, wins 1"));
    press("Most Wins");
    look("naadam_wins");
    EXPECT_TRUE(sees("King Arran") && sees("Duke Hao") && sees("Practice"));
    back();
    // Another player's victory comes as a push, without any request, and must change the holder on
    // the open page.
    court().push(17302, {{"KillInfo", {{"RoleGuid", 2003}, {"NickName", "Mio"}}}});
    passTime(300);
    EXPECT_TRUE(sees("Held by Mio"));
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, WhoHoldsTheSecretPlaceLongEnoughIsPaidForIt) {
    hasSent(able);
    court().block("NaadamRole").set("PrestigeValue", 20);
    // So little blood is left that one attack kills the boss and opens the secret place.
    court().block("NaadamBoss").set("BossBlood", 800);
    openFestival();
    press("Boss");
    press("Grey Wolf", "Enter");
    press("Attack");
    passTime(7000);
    press("OK");
    press("Secret Place", "Enter");
    press("Duke Hao", "Attack");
    press(page::ministerName(5));
    press("OK");
    passTime(60000);
    back();
    press("Secret Place", "Enter");
    // The minute held before leaving has to be in the sum; a count begun anew at this entry would
    // show only seconds. The last digit is left open because the presses take time too.
    EXPECT_TRUE(sees("My alliance 00:01:0")) << "what was held before the player left counts";
    passTime(70000);
    EXPECT_TRUE(sees("Your share of the secret place."));
    press("OK");
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, WhoHeldTheSecretPlaceUntilItClosedIsPaidAtHisNextVisit) {
    // The place opened ten minutes ago and closed a second ago with the player's alliance as its
    // holder, so opening the festival is enough to bring the award.
    court()
        .block("NaadamBoss")
        .merge({{"BossBlood", 0}, {"SecretCreateTime", Court::timeOf("now-600")},
            {"SecretEndTime", Court::timeOf("now-1")}});
    court().block("NaadamHolder").set("AllianceId", court().block("TbAlliance")["Id"]);
    court().block("NaadamSecret")["Alliances"].clear();    // his is a new one
    openFestival();
    EXPECT_TRUE(sees("Your share of the secret place."));
    press("OK");
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, TheNextBossComesOnceTheLastHasLeftAnEmptyPlace) {
    hasSent(able);
    // So much stamina has been used that the count stands at its limit of 10,000, yet no second
    // boss may appear beside the first.
    court().block("NaadamRole").merge({{"PrestigeValue", 20}, {"VitUseCount", 90}});
    court().block("NaadamBoss").set("BossBlood", 800);
    openFestival();
    press("Boss");
    EXPECT_TRUE(sees("Next: Snow Leopard (10,000/10,000)")) << "the last one still stands";
    court().block("NaadamRole").set("VitUseCount", 9);
    // Leaving the tab and returning makes the page take the changed count.
    press("Steppe");
    press("Boss");
    EXPECT_TRUE(sees("Next: Snow Leopard (9,700/10,000)"));
    press("Grey Wolf", "Enter");
    press("Attack");
    passTime(7000);
    press("OK");
    press("Secret Place", "Enter");
    press("Chest", "Open");
    back();
    // The wolf is dead, but his secret place is still open, and that holds the leopard back until
    // SecretEndTime has passed.
    EXPECT_FALSE(sees("Snow Leopard Fight"));
    court().block("NaadamBoss").set("SecretEndTime", Court::timeOf("now-1"));
    press("Steppe");
    press("Boss");
    passTime(1100);    // it comes within the second
    EXPECT_TRUE(sees("Snow Leopard Fight ends in") && sees("Next: Golden Eagle (400/10,000)"));
    EXPECT_EQ(naadamBossMod().getBossInfo()["BossEndTime"], court().block("CrossNaadamActivity")["EndTime"]);
    look("naadam_next_boss");
    press("Snow Leopard", "Enter");
    EXPECT_TRUE(sees("Health 800/12,700"));
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, NobodyStrikesTheBossBeforeAMinisterIsSent) {
    court().block("NaadamRole").set("PrestigeValue", 20);
    openFestival();
    press("Boss");
    press("Grey Wolf", "Enter");
    press("Attack");
    EXPECT_EQ(lastToast(), "Send a minister to take part in the festival.");
    EXPECT_TRUE(sees("Stamina 20/20"));
}

TEST_F(NaadamPageTest, WhoIsTooTiredForTheBossIsToldSoBeforeHeStrikes) {
    hasSent(able);
    // After five attacks the next costs 2 stamina, as the test below shows with 9 falling to 7, so
    // 1 is too little. The blood is high enough that the boss can't fall meanwhile.
    court().block("NaadamRole").merge({{"PrestigeValue", 20}, {"VitData", {{"Remaining", 1}}}});
    court().block("NaadamBoss").merge({{"BossBattleNum", 5}, {"BossBlood", 9000}});
    openFestival();
    press("Boss");
    press("Grey Wolf", "Enter");
    press("Attack");
    EXPECT_EQ(lastToast(), "You don't have enough Stamina.");
    EXPECT_EQ(timesSent(17331), 0);
}

TEST_F(NaadamPageTest, AttacksThatCostMoreAreAskedForOnceADay) {
    hasSent(able);
    court().block("NaadamRole").merge({{"PrestigeValue", 20}, {"VitData", {{"Remaining", 9}}}});
    court().block("NaadamBoss").merge({{"BossBattleNum", 5}, {"BossBlood", 9000}});
    openFestival();
    press("Boss");
    press("Grey Wolf", "Enter");
    press("Attack");
    press("Don't ask again today");
    look("naadam_dearer");
    press("OK");
    EXPECT_TRUE(sees("Stamina 7/20"));
    press("Attack");
    // The second attack goes out with no box in between, since the player asked not to be asked
    // again today.
    EXPECT_EQ(timesSent(17331), 2);
}

TEST_F(NaadamPageTest, TheNextFestivalKeepsTheBossThatItsSyncNames) {
    // Entered before the change, so that the client already holds the first festival and its boss
    // when the next one arrives.
    enter();
    court().block("CrossNaadamActivity").merge({{"ActivityId", "naadam2"}, {"BossInfo", {{"BossGuid", "eagle"}}}});
    visit("Cross-Server");
    EXPECT_EQ(naadamBossMod().getBossInfo()["BossGuid"], "eagle");
}

TEST_F(NaadamPageTest, AfterTheEndNoCallForHelpIsMarked) {
    court().block("CrossNaadamActivity").set("EndTime", Court::timeOf("now-90"));
    openFestival();
    EXPECT_FALSE(isTabMarked("Help"));
}

TEST_F(NaadamPageTest, TheRankRewardIsClaimedAfterTheEnd) {
    court().block("CrossNaadamActivity").set("EndTime", "2026-05-01 11:00:00");
    // Changes the answer prepared for 17301, so that the page finds a rank reward ready to be
    // claimed.
    court().written(17301)["ActivityCfg"]["PersonalRankInfo"].set("AchieveStatus", 1);
    openFestival();
    press("Send Minister");
    EXPECT_EQ(lastToast(), "The games are over.");
    press("Ranking");
    press("Rank Rewards");
    press("Claim");
    EXPECT_EQ(sent(17351)["RankType"], 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(NaadamPageTest, WhatTheFestivalPaysIntoTheSeasonIsClaimedThere) {
    // The season must list this festival's activity type, or its tasks would not be offered there;
    // the high stamina count then gives Claim All something to claim.
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2007);
    court().block("NaadamRole").set("VitUseCount", 1000);
    openFestival();
    press("Ranking");
    look("naadam_ranking");
    press("Season");
    press("Claim All");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "naadam1", "TaskType": 1})"));
    EXPECT_TRUE(sent(19772));
}
