/*
 * Plays the drill ground as a player would, by pressing texts on the page, and checks what is then
 * shown, which requests went out and what the role and minister modules hold. A test that needs a
 * special start edits the court's data before it visits the page. The steps form one session: a
 * press relies on the page or box that the one before it left open, so they can't be reordered.
 * Where opponents are swapped or fights overlap, refusals are checked as toasts, since a refused
 * press leaves the page as it was.
 */
#include "WalkTest.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"

using DrillPageTest = WalkTest;

TEST_F(DrillPageTest, ABattleIsFoughtWithMoraleAndABoostAndATokenCallsTheNext) {
    visit("Drill Ground");
    look("drill");
    press("Begin");
    // "Begin" stands beside each choice of edict, so the text of the row has to say which one is
    // meant.
    press("Without an edict", "Begin");
    press("Buy Morale");
    press("OK");
    press("Strong boost", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Morale 10/60"));
    look("drill_battle");
    press("Tang Ruo", "Attack");
    EXPECT_TRUE(same(sent(11707), R"({"DefMinisterIndex": 2, "TotalDefMinisters": 3})"));
    EXPECT_TRUE(sees("Qin Shu has earned 5 merit."));
    back();
    press("Fight All");
    press("Without boosts", "Fight");
    // One of the three defenders fell to the single attack above, so this report covers the two
    // that were left: 2 x 5 = 10 merit.
    EXPECT_TRUE(sees("You have gained 6 drill points. Qin Shu has earned 10 merit."));
    look("drill_victory");
    back();
    EXPECT_EQ(roleMod().getResource("Golds"), 3000 - 20 + 15);
    EXPECT_EQ(ministerMod().getMinisterInfo(12)["Status"], 0);
    press("Call a Minister");
    EXPECT_TRUE(sees("Владимир Rank 5")) << "the next in the ranking";
    press("Begin");
    press("Without an edict", "Begin");
    press("Fight All");
    press("Without boosts", "Fight");
    back();
    EXPECT_TRUE(sees("No minister is ready."));
    // Three minutes, in milliseconds. Both battles are over and nobody is ready, so a minister can
    // be offered again only once a rest has run out.
    passTime(180'000);
    EXPECT_TRUE(sees("Du Yan Fights for you")) << "the next in turn";
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Drill Ground", {"Defences", "Enemies", "Seclusion", "Grades", "Arena", "Manhunt"});
}

TEST_F(DrillPageTest, ABoostNeedsMorale) {
    // Ten morale lies between the two prices. The strong boost is refused and takes nothing, while
    // the small one takes all of it: 10 - 10 = 0. The refusal opens no box, so only the second
    // purchase is confirmed with OK.
    court().block("Drill")["DrillStatus"].set("Morale", 10);
    visit("Drill Ground");
    press("Begin");
    press("Without an edict", "Begin");
    press("Strong boost", "Buy");
    EXPECT_EQ(lastToast(), "You don't have enough Morale.");
    press("Small boost", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Morale 0/60"));
}

TEST_F(DrillPageTest, AYoungCourtReadsWhoMayFight) {
    // One level below the required 60, for every minister, so the message is tested right at the
    // edge of the rule.
    for (const Value& minister : court().block("TbMinister").items()) minister.set("Lv", 59);
    court().block("Drill").set("DrillStat", 0);
    visit("Drill Ground");
    EXPECT_TRUE(sees("You need a minister of level 60"));
}

TEST_F(DrillPageTest, TalentsGiveAMinisterABetterStartAndAShorterRest) {
    constexpr int talented = 8, veteran = 2, vanguard = 3;
    findRecord(court().block("TbMinister"), {{"Id", talented}}).set("Lv", 60);
    court().block("TbMinisterGroupData")["1"].set("Talent", {{"8", Value::list({veteran, vanguard})}});
    court().block("Drill").set("DrillStat", 0);
    // The record names minister 7, the id just before the talented one, so that the turn falls to
    // minister 8. Were another minister chosen, the health and the rest checked below would say
    // nothing about the talents.
    court().block("Drill")["DrillBattleRecord"]["AtkMinister"].set(1, talented - 1);
    visit("Drill Ground");
    press("Begin");
    press("Without an edict", "Begin");
    EXPECT_TRUE(sees("1,800")) << "health, of which others have 1,600";
    press("Fight All");
    press("Without boosts", "Fight");
    back();
    backToPalace();
    // Only 31 seconds, where the first test lets 180 pass before it expects the next minister. The
    // page is left and visited again, so it has to work out the rest from the stored state.
    passTime(31000);
    visit("Drill Ground");
    EXPECT_TRUE(sees("Fights for you"));
}

TEST_F(DrillPageTest, OutlawsAndWantedRulersAreArrested) {
    visit("Drill Ground");
    press("Manhunt");
    // Kaito has to be absent at first; otherwise finding him in the loop below would not prove
    // that the warrant put him on the list.
    EXPECT_FALSE(sees("Kaito"));
    back();
    press("Enemies");
    press("Kaito", "Post Warrant");
    press("Arena");
    // The same steps must work for an outlaw and for a ruler who is listed because of the warrant.
    // Each round presses Manhunt again, as closing the result of a battle leads away from that
    // list.
    for (const std::string wanted : {"River Bandit", "Kaito"}) {
        press("Manhunt");
        look("drill_manhunt");
        press(wanted, "Arrest");
        press("Song Yi");
        EXPECT_TRUE(sees("Ministers of " + wanted));
        press("Fight All");
        press("Without boosts", "Fight");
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
    // Wei Lan already sits in the first retreat. The refusal keeps the choice of ministers open,
    // which is why Song Yi can be pressed at once, and the request then names the bought retreat,
    // number 2.
    EXPECT_EQ(lastToast(), "This minister is in seclusion.");
    press("Song Yi");
    EXPECT_TRUE(same(sent(11722), R"({"SeclusionId": 2, "MinisterId": 9})"));
    press("Wei Lan", "Recall");
    press("OK");
    EXPECT_EQ(ministerMod().getMinisterInfo(5)["Status"], 0);
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, AVictoryRaisesTheRankAndWithItTheOutlawsWhoMayBeArrested) {
    // With this score a single victory decides the place: the page reads rank 4 before the battle
    // and rank 3 after it.
    court().state("Rankings")["4"].set("Score", 1720);
    visit("Drill Ground");
    EXPECT_TRUE(sees("My rank 4"));
    press("Begin");
    press("Without an edict", "Begin");
    press("Fight All");
    press("Without boosts", "Fight");
    back();
    EXPECT_TRUE(sees("My rank 3"));
    press("Manhunt");
    press("Master of Thieves", "Arrest");
    press("Song Yi");
    EXPECT_TRUE(sees("Ministers of Master of Thieves"));
    press("Strong boost", "Buy");
    press("OK");
    press("Fight All");
    press("Without boosts", "Fight");
    EXPECT_TRUE(sees("You have gained 15 drill points.")) << "he is stronger than others, and worth more";
}

TEST_F(DrillPageTest, OpponentsAreChangedForGoldAndAttackersMeetRevenge) {
    court().give(Value::parse("[[3, 4, 1]]"));
    visit("Drill Ground");
    press("News");
    press("Next");
    // Older news is asked for by the id of an announcement and a limit of ten, not by a page
    // number.
    EXPECT_TRUE(same(sent(11711), R"({"Limit": 10, "AnnouncementId": 3})"));
    EXPECT_TRUE(sees("The drill ground has opened."));
    press("Previous");
    EXPECT_TRUE(sees("Orchid has beaten all ministers of Lord Bao."));
    back();
    press("Another Opponent");
    press("OK");
    EXPECT_TRUE(sees("Владимир"));
    press("Another Opponent");
    press("OK");
    look("drill_opponent");
    EXPECT_TRUE(sees("Plum Rain"));
    press("Enemies");
    press("Kaito", "Revenge");
    press("Song Yi");
    EXPECT_EQ(sent(11713)["BattleType"], 2);
    // The first revenge is still being fought. The refusal comes on this press, before a minister
    // could be picked.
    press("Kaito", "Revenge");
    EXPECT_EQ(lastToast(), "This minister is in a fight. Please wait until it is over.");
    press("Arena");
    press("Other Enemies");
    press("OK");
    EXPECT_TRUE(sees("Xu Wen"));
    press("Other Enemies");
    press("OK");
    EXPECT_FALSE(sees("Xu Wen"));
    press("Fight All");
    press("Without boosts", "Fight");
    back();
    EXPECT_TRUE(sees("Plum Rain Rank 6. Alliance: Golden Lotus.")) << "who waited is not lost";
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, WhoeverHasEarnedAGradeReceivesIt) {
    visit("Drill Ground");
    press("Grades");
    look("drill_grades");
    // Changes the client's own roster after the page has opened. With merit left to Qin Shu (12)
    // alone, conferring his grade must empty the list and put out the red dot.
    for (const Value& minister : ministerMod().getRoster().items())
        if (minister["Id"] != 12) minister.set("Exploit", 0);
    press("Qin Shu", "Confer");
    EXPECT_TRUE(same(sent(11012), R"({"MinisterId":12})"));
    EXPECT_TRUE(sees("Nobody has earned his next grade yet."));
    EXPECT_FALSE(redDotMod().getDotFlag("drill_minister_confer"));
}

TEST_F(DrillPageTest, AnEdictAndBoostsHelpInAllFights) {
    visit("Drill Ground");
    press("Begin");
    look("drill_edict");
    press("With a trial edict", "Begin");
    EXPECT_TRUE(same(sent(11702), R"({"UseDrillTrialEdict": 1})"));
    // The edict is worth 400 health here: 2,000 against the usual 1,600.
    EXPECT_TRUE(sees("Health 2,000"));
    press("Fight All");
    look("drill_boosts");
    press("With boosts", "Fight");
    EXPECT_TRUE(same(sent(11724), R"({"BuffBuy": 1})"));
    back();
    expectOwnsWhatTheServerSays();
}

TEST_F(DrillPageTest, TheRankingsPosterGreetsWhoeverComesFirst) {
    enter();
    court().block("DrillRankActivity").push("rank7");
    // The player has already entered, so the module is told of the activity by hand, besides the
    // entry in the court's data. The poster then hides the page once, and the second visit must go
    // straight to it.
    drillMod().updateDirllRankActivityStatus(Value::list({"rank7"}));
    visit("Drill Ground");
    look("drill_poster");
    EXPECT_FALSE(sees("Manhunt"));
    back();
    EXPECT_TRUE(sees("Manhunt"));
    backToPalace();
    visit("Drill Ground");
    EXPECT_TRUE(sees("Manhunt"));
}
