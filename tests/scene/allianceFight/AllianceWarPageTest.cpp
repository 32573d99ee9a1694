/*
 * Plays the alliance war from the line-up through the battles and rankings to the siege of the
 * city, against a practice court that keeps soldiers, rewards and the wall. Sending soldiers
 * brings the next battle within a minute, so tests wait 61 seconds to see it fought; otherwise it
 * is almost eight hours off. Tests of the siege alone start with beginSiege and skip the battles.
 * Soldiers, silver and gold are counted at the court before a step and compared after it, so where
 * the count is taken matters as much as the sum.
 */
#include "Holdings.h"
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "hetuAla.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/social/allianceFight/AllianceSiegeMod.h"
#include "moveDeviceClock.h"
#include "tools/time.h"

namespace {
class AllianceWarPageTest : public WalkTest {
protected:
    void comeToTheWar() {
        visit("Alliance");
        press("Alliance War", "Enter");
    }

    // With so many hundredths of his soldiers.
    void fightIn(const char* waters, int percent) {
        press(waters, "Send");
        // The window starts at one hundredth, so percent - 1 presses are needed. With 1,200
        // soldiers to the hundredth, 25 takes 24 presses and sends 30,000.
        for (int more = 1; more < percent; more++) press("+");
        press("OK");
        passTime(61'000);
    }
};
}

TEST_F(AllianceWarPageTest, ItsWeekLeadsFromTheFirstBattleToThePrizesOfTheSiege) {
    comeToTheWar();
    look("week_1_begins");
    press("Siege");
    EXPECT_EQ(lastToast(), "The five best alliances meet at the city after the last battle.");
    press("Battle");
    // The rewards of the battle before are cleared away first, so that the box status speaks of
    // the rankings alone.
    for (const char* reward : {"Reward for taking part", "Reward for kills"}) press(reward, "Claim");
    EXPECT_FALSE(allianceFightMod().getboxAwardStatus()) << "the rankings pay once they have closed";

    press("Line-up");
    fightIn("North Sea", 25);
    look("week_2_home");
    back();
    press("Battle");
    // Of 120,000 soldiers 52,000 fall, half of the 104,000 they met. Each loses the same share:
    // Practice keeps 17,000 of 30,000, and Iron Crane's 51,000 are likewise 17 parts in 30.
    EXPECT_TRUE(sees("Victory 2 : 1") && sees("Jade Regent Eastern Gate · 0 left 104,000"));
    EXPECT_TRUE(sees("Practice Golden Lotus · 17,000 left 30,000") && sees("Iron Crane Golden Lotus · 51,000 left"))
        << "they share their losses";
    look("week_3_first_battle");
    // The fought battle has moved the days on; a player who stays away for two days finds the same
    // day in a test below.
    EXPECT_EQ(dataMod().getRoleData("DayId"), 6);
    press("Points");
    look("week_4_points");
    EXPECT_TRUE(sees("My rank 2 Score 13"));

    press("Line-up");
    fightIn("Center Sea", 10);
    back();
    press("Battle");
    look("week_5_second_battle");
    EXPECT_TRUE(sees("Victory 2 : 1") && sees("Old Pine Azure Dragon · 0 left 71,000"));
    // Taken after both battles and before the first claim, so the sum below holds the two ranking
    // prizes and nothing of the battles.
    const std::int64_t gold = court().count(203, 0);
    for (const char* ranking : {"Points", "Kills"}) {
        press(ranking);
        EXPECT_TRUE(seesDot());
        press("Rank Rewards");
        look(std::string("week_6_") + ranking);
        press("Claim");
        back();
    }
    EXPECT_EQ(court().count(203, 0), gold + 100 + 300) << "of the second alliance, and for the most kills";

    visit("Hetu Ala");
    look("week_7_siege");
    // Six upgrades lead from level 1 to 3. Each gives 100 experience: 150 + 600 = 750, less 200
    // for level 2 and 500 for level 3, leaves 50. Five would stop at 450 of 500.
    for (int upgrade = 0; upgrade < 6; upgrade++) press("Larger Barrel", "Upgrade");
    press("Fire Shell", "Attack");
    // Long enough for another player to repair the wall after the first shot.
    passTime(270'000);
    look("week_8_repaired");
    EXPECT_TRUE(sees("Wall 18,600") && sees("Wu the Bold repaired the wall by 300."));
    for (int shot = 0; shot < 2; shot++) press("Fire Shell", "Attack");
    for (int shot = 0; shot < 10; shot++) press("Stone Shot", "Attack");
    EXPECT_TRUE(sees("Wall 0"));
    // The fallen wall stays open to repair until the siege ends, and its ranking can be claimed
    // after that end.
    passTime(300'000);
    press("Siege Ranking");
    press("Rank Rewards");
    press("Claim");
    look("week_9_prize");
    EXPECT_TRUE(same(sent(14623), R"({"RankType": 3})"));
}

TEST_F(AllianceWarPageTest, SoldiersAreSentAndAwardsClaimed) {
    visit("Alliance");
    press("Alliance War", "Enter");
    tapAt(44, 32);
    EXPECT_TRUE(sees("three phases: [Preparation Phase] , [Battle Phase] and [Reward Claiming Phase]"));
    look("war_rules");
    back();
    EXPECT_TRUE(sees("Battle in 07:59:5") && sees("Named for the final") && sees("Orchid"));
    press("South Sea", "Send");
    // One press makes two hundredths, the 2,400 of the request below.
    press("+");
    press("OK");
    EXPECT_TRUE(
        same(sent(14603), R"({"ActivityId": "war1", "BattleshipType": 3, "SoldierNum": 2400, "DispatchType": 1})"));
    EXPECT_TRUE(sees("At sea 2,400"));
    look("war_line_up");
    press("Fleet");
    EXPECT_TRUE(sees("Iron Crane") && sees("Practice"));
    look("war_fleet");
    back();

    press("Battle");
    EXPECT_TRUE(sees("North Sea: 115,000 against 97,000 · Victory"));
    press("Reward for taking part", "Claim");
    EXPECT_EQ(sent(14620)["AwardType"], 2);
    press("Reward for kills", "Claim");
    EXPECT_TRUE(sees("Collected by Iron Crane"));
    look("war_battle");
    // Looks into what the court has stored, since the screen could show a claim that the next
    // login would have forgotten.
    const Value own = court().block("AllianceWar")["Battle"]["AllianceBattleDispatch"][1];
    EXPECT_TRUE(own["IsAward"] == 1 && own["IsKillHeadAward"] == 1) << "what the next login shows";
    press("Line-up");
    press("Recall");
    EXPECT_TRUE(sees("At sea 0"));
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, SoldiersFightSoonAfterTheyWereSentAndWhoIsLeftComesHome) {
    beginSiege(court());
    comeToTheWar();
    // Counted before the soldiers leave, so the difference below is what the battle cost and not
    // what is at sea.
    const std::int64_t soldiers = court().count(202, 0);
    press("South Sea", "Send");
    // 29 presses on top of the first hundredth make 30, and 30 times 1,200 are the 36,000 at sea.
    for (int share = 0; share < 29; share++) press("+");
    look("war_2_send");
    press("OK");
    look("war_3_sent");
    EXPECT_TRUE(sees("Battle in 00:00:5") && sees("At sea 36,000"));
    passTime(61'000);
    EXPECT_TRUE(sees("These soldiers have come back from the alliance war."));
    look("war_4_home");
    back();
    EXPECT_TRUE(sees("At sea 0") && sees("Battle in 2d"));
    // Half of the 34,000 foes met: 17,000 fall and 19,000 of the 36,000 come home.
    EXPECT_EQ(court().count(202, 0), soldiers - 17'000);
    expectOwnsWhatTheServerSays();
    press("Battle");
    EXPECT_TRUE(sees("South Sea: 36,000 against 34,000") && sees("Meilin"));
    for (const char* reward : {"Reward of the alliance", "Reward for taking part", "Reward for kills"})
        press(reward, "Claim");
    press("Points");
    EXPECT_TRUE(sees("My rank 2 Score 11")) << "it has closed before this battle";
    press("Kills");
    EXPECT_TRUE(sees("My rank 2 Score 12,000"));

    // The page is left and entered anew, so the claims must be remembered by the court and not by
    // the open page.
    backToPalace();
    comeToTheWar();
    press("Battle");
    EXPECT_FALSE(sees("Claim"));
}

TEST_F(AllianceWarPageTest, TheWeakerSideLosesItsSoldiersAndTheRewardOfTheAlliance) {
    visit("Alliance");
    press("Alliance War", "Enter");
    const std::int64_t soldiers = court().count(202, 0);
    press("South Sea", "Send");
    press("OK");
    // A hundredth is far too few to win these waters. All 1,200 are lost, so the count stays down
    // by exactly that number.
    passTime(61'000);
    EXPECT_TRUE(sees("Battle in 07:5")) << "nobody has come home, so no box opens";
    EXPECT_EQ(court().count(202, 0), soldiers - 1200);
    press("Battle");
    look("war_lost");
    EXPECT_TRUE(sees("Reward of the alliance For the side that wins more of the waters"));
    press("Reward for taking part", "Claim");
    // Taken after the claim above, so that the reward of the new battle does not mix with the
    // silver from the letter.
    const std::int64_t silver = court().count(200, 0);
    visit("Mail");
    press("Alliance War", "Claim");
    EXPECT_EQ(court().count(200, 0), silver + 42'000) << "what was not claimed of the battle before";
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, WhoeverComesBackTwoDaysLaterIsInTimeForTheSecondBattle) {
    comeToTheWar();
    press("South Sea", "Send");
    press("OK");
    moveDeviceClock(2 * oneDay);
    // Logging in again lets the client catch up with the days that have passed on the moved clock.
    enter();
    EXPECT_EQ(dataMod().getRoleData("DayId"), 6) << "the days of the battle have gone by themselves";
    comeToTheWar();
    EXPECT_TRUE(sees("Battle in 07:59") && !sees("no longer count"));
}

TEST_F(AllianceWarPageTest, InTheEveningHisAllianceFightsWithoutHim) {
    comeToTheWar();
    press("South Sea", "Send");
    press("OK");
    // Recalled soldiers must also take back the early battle, so after the 61 seconds the old
    // result still stands.
    press("Recall");
    passTime(61'000);
    EXPECT_TRUE(sees("Battle in 07:5"));
    press("Battle");
    EXPECT_TRUE(sees("North Sea: 115,000 against 97,000")) << "nobody fights sooner for soldiers that were recalled";
    backToPalace();
    // A day later the battle has been fought without him. The alliance has lost, and he is not
    // among those who took part.
    moveDeviceClock(oneDay);
    enter();
    comeToTheWar();
    EXPECT_TRUE(sees("Battle in 1d 07:5"));
    press("Battle");
    EXPECT_TRUE(sees("Defeat 1 : 2") && !sees("Practice"));
    press("Reward for taking part", "Claim");
    // He did not fight, so pressing Claim must not even send a request.
    EXPECT_EQ(timesSent(14620), 0);
}

TEST_F(AllianceWarPageTest, TheRewardsOfABattleCallToThePalace) {
    const auto isCalled = [] { return redDotMod().getDotFlag("alliance_fight_other"); };
    visit("Alliance");
    press("Alliance War", "Enter");
    press("Battle");
    // Emptied first, so that the call to the palace can only come from the battle that follows.
    for (const char* reward : {"Reward for taking part", "Reward for kills"}) press(reward, "Claim");
    press("Line-up");
    press("South Sea", "Send");
    press("OK");
    backToPalace();
    EXPECT_FALSE(isCalled());
    passTime(155'000);    // until the next sync has told of it
    EXPECT_TRUE(isCalled());
}

TEST_F(AllianceWarPageTest, WhoeverLeavesHisAllianceGetsHisSoldiersBack) {
    visit("Alliance");
    press("Alliance War", "Enter");
    const std::int64_t soldiers = court().count(202, 0);
    press("South Sea", "Send");
    press("OK");
    // Makes sure the soldiers had really left; otherwise the equal count at the end would prove
    // nothing.
    EXPECT_LT(court().count(202, 0), soldiers);
    back();
    press("Leave");
    press("OK");
    look("war_left");
    EXPECT_TRUE(sees("These soldiers have come back from the alliance war."));
    EXPECT_EQ(court().count(202, 0), soldiers);
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, WhoeverLeavesHisAllianceGetsTheRewardsOfItsLastBattleByLetter) {
    // Lets the alliance's own reward of the last battle be open as well; it is the 200 gold in the
    // letter.
    court().block("AllianceWar").set("AllianceAwards", 1);
    visit("Alliance");
    press("Alliance War", "Enter");
    press("South Sea", "Send");
    press("OK");
    // With the soldiers back at home, leaving has none to return, and the letter is about the
    // rewards alone.
    press("Recall");
    // Counted after the recall, so the one new letter can only come from leaving.
    const int letters = court().block("Mails").size();
    back();
    press("Leave");
    press("OK");
    press("OK");
    EXPECT_EQ(court().block("Mails").size(), letters + 1) << "whoever recalls his soldiers still claims himself";
    const std::int64_t silver = court().count(200, 0), gold = court().count(203, 0);
    visit("Mail");
    press("Alliance War", "Claim");
    EXPECT_EQ(court().count(200, 0), silver + 42'000);
    EXPECT_EQ(court().count(203, 0), gold + 200) << "nobody had collected what the won battle pays";
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, ANewRulerIsToldThatThereIsNoWar) {
    // The account has no war at all, which must lead to the same toast as a war that is closed.
    court().account().remove("AllianceWar");
    comeToTheWar();
    EXPECT_EQ(lastToast(), cfgManager().contents("MIAN_SCENCE")["TIPS"][16].text());
    EXPECT_FALSE(sees("Line-up"));
}

TEST_F(AllianceWarPageTest, TheWallFollowsOwnShotsAndPushes) {
    beginSiege(court());
    visit("Hetu Ala");
    EXPECT_TRUE(sees("Cannon level 1 Experience 150/200"));
    press("Larger Barrel", "Upgrade");
    press("Fire Shell", "Attack");
    // The upgrade adds 100 experience: 150 + 100 is 50 more than the 200 that level 2 takes. The
    // shot of 6,000 brings the wall from 26,000 to 20,000.
    EXPECT_TRUE(sees("Wall 20,000 Cannon level 2 Experience 50/500") && sees("2 left") &&
                sees("Practice damaged the wall by 6,000."));
    EXPECT_TRUE(sees("Ends in 1d 04:59")) << "the shot has taken four hours";
    // A push from another player: the wall takes the value it names, 19,500, and the notice tells
    // the difference of 500.
    court().push(1002, {{"NickName", "Orchid"}, {"SiegeRoleType", 2}, {"DiffValue", 500}, {"WallHp", 19500}});
    passTime(100);
    EXPECT_TRUE(sees("Wall 19,500") && sees("Orchid damaged the wall by 500."));
    look("war_siege");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Hetu Ala");
}

TEST_F(AllianceWarPageTest, TheHighestCannonBringsTheWallDownAndItsRulerIsRewarded) {
    beginSiege(court());
    visit("Hetu Ala");
    look("siege_1");
    for (int upgrade = 0; upgrade < 6; upgrade++) press("Larger Barrel", "Upgrade");
    EXPECT_TRUE(sees("Cannon level 3"));
    for (int shot = 0; shot < 3; shot++) press("Fire Shell", "Attack");
    // Three Fire Shells are all there are, as one shot leaves 2; Stone Shots have to do the rest.
    for (int shot = 0; shot < 9; shot++) press("Stone Shot", "Attack");
    look("siege_2_fallen");
    EXPECT_TRUE(sees("Wall 0") && sees("The wall is down, but it can be repaired until the siege ends."));
    EXPECT_TRUE(sees("Ends in 00:04:")) << "the end has come near";
    // Five minutes outlast the four and some that are left, so the siege ends with the wall down.
    passTime(300'000);
    look("siege_3_over");
    EXPECT_TRUE(sees("The wall has fallen. The attackers have won."));
    press("Siege Ranking");
    look("siege_4_ranking");
    // The score is the whole wall, 26,000: the damage counted is what the wall really lost.
    EXPECT_TRUE(sees("My rank 1 Score 26,000") && seesDot());
    press("Rank Rewards");
    press("Claim");
    look("siege_5_claimed");
    EXPECT_TRUE(same(sent(14623), R"({"RankType": 3})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, TheWallFallsThoughAShotWasWastedOnItWithASmallCannon) {
    beginSiege(court());
    visit("Hetu Ala");
    // Spends one of the three Fire Shells at level 1. The shots below make up for it with ten
    // Stone Shots instead of the nine of the test above.
    press("Fire Shell", "Attack");
    for (int upgrade = 0; upgrade < 6; upgrade++) press("Larger Barrel", "Upgrade");
    for (int shot = 0; shot < 2; shot++) press("Fire Shell", "Attack");
    for (int shot = 0; shot < 10; shot++) press("Stone Shot", "Attack");
    EXPECT_TRUE(sees("Wall 0"));
}

TEST_F(AllianceWarPageTest, NothingIsPaidForAWallThatIsDownUntilItIsRepaired) {
    beginSiege(court());
    court().block("AllianceWar")["Siege"].set("WallHp", 0);
    visit("Hetu Ala");
    // Holds all that the player owns, so a price taken for either button would show, whatever it
    // is paid in.
    const Holdings before = Holdings::of(court());
    for (const auto& [thing, button] : {std::pair{"Stone Shot", "Attack"}, {"Larger Barrel", "Upgrade"}}) {
        press(thing, button);
        EXPECT_EQ(lastToast(), "The wall is down already.") << thing;
    }
    EXPECT_EQ(Holdings::of(court()), before);
    // The court and the page must both learn of the repair: the court reckons the next shot, and
    // the push tells the open page.
    court().block("AllianceWar")["Siege"].set("WallHp", 800);
    court().push(1002, {{"NickName", "Wu the Bold"}, {"SiegeRoleType", 1}, {"DiffValue", 800}, {"WallHp", 800}});
    passTime(100);
    EXPECT_TRUE(sees("Wall 800") && !sees("it can be repaired"));
    press("Stone Shot", "Attack");
    // A Stone Shot of the level 1 cannon takes 500: 800 - 500 = 300.
    EXPECT_TRUE(sees("Wall 300"));
    // Takes the field away altogether. The page is opened anew to fetch that answer and must read
    // the wall as 0.
    court().block("AllianceWar")["Siege"].set("WallHp", {});
    back();
    visit("Hetu Ala");
    EXPECT_TRUE(sees("Wall 0") && sees("it can be repaired")) << "the server may leave out a 0";
}

TEST_F(AllianceWarPageTest, NothingIsPaidForACannonOfTheHighestLevel) {
    beginSiege(court());
    // Level 3 is the last, so the toast must come from the page itself and no request may go out.
    court().block("AllianceWar")["Siege"].set("ArtilleryLevel", 3);
    const std::int64_t gold = court().count(203, 0);
    visit("Hetu Ala");
    press("Larger Barrel", "Upgrade");
    EXPECT_EQ(lastToast(), "The highest level is reached.");
    EXPECT_EQ(timesSent(14631), 0) << "the button is grey";
    EXPECT_EQ(court().count(203, 0), gold);
}

TEST_F(AllianceWarPageTest, TheNewestNoticeStandsFirstInWhateverOrderTheyCome) {
    beginSiege(court());
    const auto notice = [](const char* name, const char* time) {
        // The times count back from now in seconds, so the notices keep their order whenever the
        // test is run.
        return Value{{"NickName", name}, {"SiegeRoleType", 1}, {"DiffValue", 70}, {"CreatedAt", Court::timeOf(time)}};
    };
    court()
        .block("AllianceWar")
        .set("Notices",
            Value::list({notice("Quick Lin", "now-5"), notice("Wu the Bold", "now-60"), notice("Old Han", "now-900")}));
    visit("Hetu Ala");
    EXPECT_TRUE(sees("Quick Lin repaired the wall by 70. Wu the Bold repaired the wall by 70. Old Han"));
    // This push carries no time of its own, yet it must stand above the three older notices.
    court().push(1002, {{"NickName", "Orchid"}, {"SiegeRoleType", 2}, {"DiffValue", 500}});
    // Lets time pass between the push and the player's own shot, so that the shot is clearly the
    // newer one.
    passTime(2000);
    press("Stone Shot", "Attack");
    EXPECT_TRUE(sees("Practice damaged the wall by 500. Orchid damaged the wall by 500. Quick Lin"));
}

TEST_F(AllianceWarPageTest, NothingIsPaidForASiegeThatIsOver) {
    beginSiege(court());
    visit("Hetu Ala");
    // Ends the siege at the court while the open page still believes in the old end. Both buttons
    // therefore send one request each, and the refusals must leave wall and cannon as they were.
    court().block("AllianceWar")["Siege"].set("FightEndTime", "2026-05-01 11:00:00");
    press("Fire Shell", "Attack");
    press("Larger Barrel", "Upgrade");
    EXPECT_EQ(timesSent(14633) + timesSent(14631), 2);
    EXPECT_TRUE(sees("Wall 26,000 Cannon level 1 Experience 150/200")) << "the server has its own clock";

    // Now the page learns of the end too and refuses by itself, so the sum of requests stays at 2.
    allianceSiegeMod().updateAllianceSiege("FightEndTime", "2026-05-01 11:00:00");
    passTime(2000);
    for (const char* thing : {"Stone Shot", "Larger Barrel"}) {
        // Two char pointers would be compared by address; the std::string makes it a comparison of
        // the words.
        press(thing, thing == std::string("Stone Shot") ? "Attack" : "Upgrade");
        EXPECT_EQ(lastToast(), "The siege is over.");
    }
    EXPECT_EQ(timesSent(14633) + timesSent(14631), 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, TheBestAlliancesAreRewardedAtTheCity) {
    beginSiege(court());
    // The prize lies in FirstAwardList, which $gives names as what the court hands out. The client
    // must take up the same 70, or the two would differ at the end.
    court().written(14632).merge(Value::parse(
        R"({"$limit": 1, "$gives": ["FirstAwardList"], "FirstAwardList": [[203, 0, 70]], "AllianceRank": 3})"));
    visit("Hetu Ala");
    EXPECT_TRUE(sees("as number 3 of the war."));
    expectOwnsWhatTheServerSays();
}

TEST_F(AllianceWarPageTest, ARankingIsFetchedAnewWhenItCloses) {
    beginSiege(court());
    // Puts the end shortly ahead, so that the ranking is first seen while the siege still runs.
    court().block("AllianceWar")["Siege"].set("FightEndTime", "2026-05-01 12:00:20");
    court().written(14625).set("Rank", 3);
    visit("Hetu Ala");
    press("Siege Ranking");
    EXPECT_TRUE(sees("Iron Crane"));
    EXPECT_EQ(allianceFightMod().getRankAwardCfg("hetuala")["AchieveStatus"], 0);
    // The 22 seconds carry the open ranking past the end. It has to ask a second time by itself,
    // and then the prize changes from 0 to 1, ready to be claimed.
    passTime(22000);
    EXPECT_EQ(timesSent(14625), 2);
    EXPECT_EQ(allianceFightMod().getRankAwardCfg("hetuala")["AchieveStatus"], 1);
}

TEST_F(AllianceWarPageTest, WhileItIsClosedOnlyTheReasonIsTold) {
    // Here the war exists but the court reports it closed, so the refusal must hang on the status
    // in the reply.
    court().written(14601).set("ActivityStatus", 0);
    visit("Alliance");
    press("Alliance War", "Enter");
    EXPECT_EQ(lastToast(), cfgManager().contents("MIAN_SCENCE")["TIPS"][16].text());
    EXPECT_FALSE(sees("Line-up")) << "its page has opened";
}
