/*
 * Plays the city siege through its pages and checks three sides at once: the texts on the screen,
 * the requests that went out, and the state kept by the siege's modules. The tests lean on the
 * steps of SiegeWalk and press buttons by their visible text, so the page a step ends on decides
 * what the next one can press. The server's side is the data behind court(). Tests edit it
 * directly, and then either log in again with enter() or let time pass until the page hears of the
 * change.
 */
#include "enum/CROSS_SIEGE_STATUS.h"
#include "markedButtons.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "practice/clock.h"
#include "scene/crossSiege/SiegeWalk.h"
#include "value/lists.h"

namespace {
class CrossSiegePageTest : public SiegeWalk {
protected:
    // Changes the period on both sides, in the court's data and in the module. With the module
    // alone, the next answer from the court could bring the old period back. The second that
    // passes gives an open page time to react.
    void turnTo(int period) {
        court().block("CrossSiegeActivityData").set("ActivityPeriod", period);
        crossSiegeMod().updateData({{"ActivityPeriod", period}});
        passTime(1000);
    }

    // Starts and ends on the battlefield and makes a single attack. The OK closes the result, and
    // without it back() would not act on the page of the fight.
    void strike(const char* target) {
        press(target, "Besiege");
        for (const char* text : {"Call Defender", "Attack", "OK"}) press(text);
        back();
    }
};
}

TEST_F(CrossSiegePageTest, ThePlayerSignsUpDeploysAndBuilds) {
    signUp();
    deploy("Day 1", {"1,610"});
    // Buttons show a minister by his power, requests name him by id: 1,610 is minister 12. The
    // lists travel as text inside the JSON, hence the quotes around the brackets.
    EXPECT_TRUE(same(sent(15704), R"({"ActivityId":"siege1","RoundId":1,"AttackIdList":"[12]","DefendIdList":"[]"})"));
    look("siege_squads");
    EXPECT_EQ(markedButtons(), "Deploy Deploy Deploy ") << "two days are still free";
    press("Day 2", "Deploy");
    look("siege_deploy");
    // A minister who is taken on another day stays visible in the choice. Pressing him explains
    // why he can't go and leaves him unchosen.
    press("1,610");
    EXPECT_EQ(lastToast(), "This minister is deployed on day 1.");
    back();
    press("Deployments");
    press("Day 2");
    EXPECT_TRUE(same(sent(15703), R"({"ActivityId": "siege1", "ShowNum": 50, "RoundId": 2})"));
    press("Lord Tenzin", "View");
    EXPECT_TRUE(same(sent(15706), R"({"ActivityId": "siege1", "ViewServerId": 1, "ViewRid": 2005})"));
    EXPECT_TRUE(sees("Day 2 · Defenders"));
    back();
    look("siege_deployments");
    back();
    press("City");
    press("Build with Silver", "Build");
    press("OK");
    EXPECT_TRUE(sees("Experience 10") && sees("2 left"));
    press("Build with Gold", "Build");
    press("OK");
    EXPECT_TRUE(sees("Level 2") && sees("Guards 25"));
    look("siege_city");
    // Builds are counted by day. Moving the day's beginning back and logging in again starts a new
    // count, so the 2 that were left after the first build become 3.
    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    enter();
    open();
    press("City");
    EXPECT_TRUE(sees("3 left")) << "of each day";
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSiegePageTest, WhomThePlayerLeavesOutAttacksWhereNobodyElseDoes) {
    signUp();
    deploy("Day 1", {"1,610", "979", "862", "788"});    // else one defends on day 3, and nobody is there on day 2
    // The deadline passes while days 2 and 3 are still without attackers. The login that follows
    // has to fill them up from the ministers the player did not use.
    court().block("CrossSiegeActivityData")["CrossSiegeActivity"].set("DeployEndTime", Court::timeOf("now"));
    enter();
    const Value entries = court().block("CrossSiegeActivityData")["SiegeCacheData"]["MinisterDataListCache"];
    // Filters the court's own deployment list, not the page, for attackers of that day. Exactly
    // one is expected, so a day that was filled twice fails as well as an empty one.
    for (const int day : {2, 3}) EXPECT_EQ(filtered(entries, {{"RoundId", day}, {"FightType", 1}}).size(), 1) << day;
}

TEST_F(CrossSiegePageTest, ACityAndTheBrigandsFallAndTheirAwardsAreClaimed) {
    goToBattle();
    look("siege_map");
    press("Rewards");
    EXPECT_TRUE(sees("Siege chest 1 Cities that must fall: 1"));
    look("siege_awards");
    press("Cities");
    press("S2 Jade Terrace", "Besiege");
    press("Call Defender");
    press("Attack");
    press("OK");
    // The attack takes the attacker's full power off the walls: 2,993 are left of the 4,603 that
    // stood before it, since 4,603 - 1,610 = 2,993. The walls were already damaged when the battle
    // began, so 5,303 is no starting point for this sum.
    EXPECT_TRUE(sees("Walls 2,993/5,303") && sees("Stamina 2/3")) << "by his 1,610 of power";
    look("siege_fight");
    back();
    EXPECT_TRUE(sees("Your battle goes on here."));
    press("S3 Golden Crane", "Besiege");
    press("Call Defender");
    // A defender called at one city is bound to it. Calling at a second city would give up the
    // first battle, so the player is asked, and Cancel must leave the battle at the first city as
    // it was.
    EXPECT_TRUE(sees("will leave if you call now"));
    press("Cancel");
    back();
    press("S2 Jade Terrace", "Besiege");
    press("Ranking");
    press("Defenders");
    EXPECT_TRUE(same(sent(15735), R"({"ActivityId": "siege1", "DefServerId": 2, "FightType": 2})"));
    EXPECT_TRUE(sees("Prince Kiet"));
    back();
    press("Restore");
    press("Buy");
    EXPECT_TRUE(sees("Stamina 3/3"));
    press("Mercenaries");
    press("OK");
    EXPECT_TRUE(sees("dealt 3,000 damage")) << "to both cities";
    // The first OK closes the mercenaries' result. One more attack of 1,610 then fells the city,
    // so the mercenaries must have taken at least 1,383 of the 2,993 that stood here. The last
    // Attack meets a fallen city and gets a toast instead of a fight.
    for (const char* text : {"OK", "Attack", "OK", "Attack"}) press(text);
    EXPECT_EQ(lastToast(), "This city has fallen.");
    back();
    passTime(11'000);
    press("S3 Golden Crane", "Besiege");
    // No question comes up this time, because the first battle ended with the fall of its city.
    // Retreat gives up this one, so that the defender can be called against the brigands next.
    press("Call Defender");
    press("Retreat");
    press("Brigands", "Besiege");
    press("Call Defender");
    press("Attack");
    EXPECT_EQ(sent(15743)["BrigandId"], 1);
    press("OK");
    // The award's flag is still down while the player stands at the beaten brigands and goes up
    // once he has left them. That is why it is looked at on both sides of back().
    EXPECT_FALSE(crossSiegeBuildMod().getStageAwardRed());
    press("Attack");
    EXPECT_EQ(lastToast(), "These brigands are beaten.");
    back();
    EXPECT_TRUE(crossSiegeBuildMod().getStageAwardRed());
    press("Rewards");
    for (const char* award : {"Siege chest 1", "Beat wave 1 of the brigands"}) {
        press(award, "Claim");
        press("OK");
    }
    EXPECT_FALSE(crossSiegeBuildMod().getStageAwardRed());
    // Tells the module alone of the award period, as a sync would. The change of period must not
    // reset the status of a chest that has been claimed.
    crossSiegeMod().updateData({{"ActivityPeriod", CROSS_SIEGE_STATUS::AWARD}});
    EXPECT_EQ(crossSiegeBuildMod().getCurrentDayChestStatus()[1], 1) << "a claimed chest would wait again";
    // Puts the module back to the period the court is in. The comparison with the court in the
    // next line would otherwise find two different periods.
    crossSiegeMod().updateData({{"ActivityPeriod", CROSS_SIEGE_STATUS::FIRST_BATTLE}});
    expectOwnsWhatTheServerSays();
    back();
    EXPECT_TRUE(sees("Day 1"));
}

TEST_F(CrossSiegePageTest, MercenariesStrikeAtTheBrigandsWhoComeWhenACityFalls) {
    goToBattle();
    // Walls this low fall to a single strike, which is what brings the brigands.
    wallOf(2).set("HP", 1000);
    strike("S2 Jade Terrace");
    passTime(11'000);    // until they are there
    press("Brigands", "Besiege");
    press("Call Defender");
    press("Mercenaries");
    press("OK");
    EXPECT_TRUE(sees("dealt 500 damage"));
    press("OK");
    EXPECT_FALSE(sees("Mercenaries"));
    back();
    // Damage counts no further than what the target had left: the strike of 1,610 on walls of
    // 1,000 counts 1,000, and the 500 of the mercenaries make it 1,500.
    EXPECT_TRUE(sees("My damage 1,500") && sees("Score 7,700"));
    passTime(95'000);
    EXPECT_TRUE(crossSiegeBuildMod().getChestRed() && crossSiegeBuildMod().getStageAwardRed());
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSiegePageTest, AfterTheFallOfTheLastForeignCityFiveMinutesAreLeftForTheBrigands) {
    goToBattle();
    wallOf(2).set("HP", 1000);
    // The other foreign city counts as fallen from the start, so the strike on the first one ends
    // the fighting for cities.
    wallOf(3).set("HP", 0);
    press("S2 Jade Terrace", "Besiege");
    for (const char* text : {"Call Defender", "Attack", "OK", "Mercenaries", "OK"}) press(text);
    EXPECT_EQ(lastToast(), "This city has fallen.") << "nobody would be left for them";
    back();
    // The end of the battle is drawn forward to five minutes from the fall. The cut-off text
    // matches everything from 4:50 to 4:59, which leaves room for the time the presses take.
    EXPECT_TRUE(sees("Battle 1 ends in 00:04:5"));
    passTime(11'000);
    strike("Brigands");
    press("Rewards");
    for (const char* award : {"Siege chest 1", "Beat wave 1 of the brigands"}) {
        press(award, "Claim");
        press("OK");
    }
    backToPalace();
    passTime(95'000);
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot()) << "nobody is left to fight";
    open();
    // With the 11 and 95 seconds before, this makes 306, just past the five minutes. As no foreign
    // city stands, the rewards follow at once and the other two battles are left out.
    passTime(200'000);
    EXPECT_TRUE(sees("Rewards end in"));
    press("Ranking");
    EXPECT_TRUE(seesDot());
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSiegePageTest, WhoWaitsAtThePageSeesEachPeriodFollowTheLast) {
    // A Value shares its content, so this constant handle still reaches the court's activity after
    // goToBattle(), and the times set through it are the ones the court works with.
    const Value times = court().block("CrossSiegeActivityData")["CrossSiegeActivity"];
    goToBattle();
    times.set("FirstBattleEndTime", Court::timeOf("now+20"));
    times.set("SecondBattlePrepareStartTime", Court::timeOf("now+40"));
    times.set("SecondBattleStartTime", Court::timeOf("now+60"));
    enter();
    open();
    press("Battlefield");
    for (const char* period : {"Battle 1 ends in", "Truce ends in", "Battle 2 begins in", "Battle 2 ends in"}) {
        EXPECT_TRUE(sees(period));
        // The first wait is a second shorter because entering and opening have used up some time.
        // The looks then fall shortly after the marks at 20, 40 and 60 seconds. The comparison
        // needs std::string, as two char pointers would be compared by address.
        passTime(period == std::string("Battle 1 ends in") ? 19'000 : 20'000);
    }
    press("S2 Jade Terrace", "Besiege");
    for (const char* text : {"Call Defender", "Attack"}) press(text);
    EXPECT_EQ(sent(15733)["MinisterId"], 36) << "who was deployed for this day";
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSiegePageTest, EachRankAwardCallsThePlayerUntilItIsClaimedThroughThePopup) {
    court().block("CrossSiegeActivityData").set("ActivityPeriod", CROSS_SIEGE_STATUS::AWARD);
    // The clock has to agree with the period. With the third battle still ahead, the award period
    // set above would contradict the siege's own times.
    court().block("CrossSiegeActivityData")["CrossSiegeActivity"].set("ThirdBattleEndTime", Court::timeOf("now-60"));
    court().block("SiegeScene").mergeDeep(Value::parse(R"({"Power":9000,"DamageScore":100,"DonateScore":10,
            "AwardStatus":{"ScoreStatus":1,"DamageStatus":1,"DonateStatus":1}})"));
    enter();
    EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot()) << "before anybody has opened the siege";
    open();
    press("Ranking");
    look("siege_ranking");
    press("Servers", "View");
    EXPECT_TRUE(sees("S3 Golden Crane"));
    back();
    press("Damage", "Rewards");
    look("siege_rank_award");
    press("Claim");
    EXPECT_TRUE(same(sent(15750), R"({"ActivityId":"siege1","RankType":2})"));
    back();
    press("City");
    press("Ranking");
    press("Damage", "Rewards");
    EXPECT_TRUE(sees("Leaderboard"));
    back();
    for (const char* ranking : {"Servers", "Building"}) {
        // Long enough for the next sync. The dot must survive it as long as an award waits: Damage
        // is claimed by now, Servers and Building are not, and after both rounds of this loop it
        // has to go out.
        passTime(95'000);
        EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot()) << ranking;
        press(ranking, "Rewards");
        press("Claim");
        back();
    }
    passTime(95'000);
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot());
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSiegePageTest, ARankingClosesWithItsPeriodUnlessTheNextOneDecidesIt) {
    const auto staysOpen = [this](const char* ranking, int next) {
        turnTo(CROSS_SIEGE_STATUS::APPLY);
        press(ranking, "View");
        turnTo(next);
        const bool isOpen = sees("Prince Kiet");
        // A ranking that closed by itself has already led back to the list of rankings. Another
        // step back would leave that page, and the next call could not press its row.
        if (isOpen) back();
        return isOpen;
    };
    open();
    // Before the sign-up the rules open over the page and have to be closed first.
    back();
    press("Ranking");
    EXPECT_TRUE(staysOpen("Building", CROSS_SIEGE_STATUS::DEPLOY));
    EXPECT_FALSE(staysOpen("Building", CROSS_SIEGE_STATUS::FIRST_PREPARE));
    EXPECT_FALSE(staysOpen("Power", CROSS_SIEGE_STATUS::DEPLOY));
}

TEST_F(CrossSiegePageTest, ItLeadsBackToTheHubAndLeavesNothing) {
    goToBattle();
    back();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    passTime(95'000);
    EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot()) << "the next sync tells of attackers who can fight";
    expectCleanVisits("Cross-Server", {"City Siege", "City", "Ranking", "Squads", "Battlefield", "Besiege"});
}

TEST_F(CrossSiegePageTest, AnUnclaimedSeasonStageLightsTheEntranceOnLeaving) {
    constexpr int type = crossSiege::activityType;
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(type);
    signUp();
    turnTo(CROSS_SIEGE_STATUS::FIRST_BATTLE);
    const std::int64_t goal = seasonMod().getSeasonSecondStageCfg(type)[1]["ProgressValue"].integer();
    // Brings the progress exactly to the goal of the first stage, so that its reward is due but
    // not claimed. The flag is then expected after back(), when the siege's page is left.
    seasonMod().takeSecondStage(type, {{"VitUseCount", goal}}, "VitUseCount");
    back();
    EXPECT_TRUE(crossSiegeMod().getCrossSiegeActivityData()["SeasonSecondRed"]);
    EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot());
}

TEST_F(CrossSiegePageTest, WhoeverHasStayedAwayFindsItOverAndEarnsLessByHisServersPlace) {
    practiceClock::begin(court().block("CrossSiegeActivityData")["CrossSiegeActivity"], "ThirdBattleEndTime");
    enter();
    passTime(95'000);
    open();
    EXPECT_TRUE(sees("Rewards end in") && sees("You have not signed up for this siege."));
    press("Ranking");
    press("Servers", "Rewards");
    const std::int64_t gold = court().count(203, 0);
    press("Claim");
    // The award depends on how the player's server did. Here it is 50 gold, whereas SiegeDaysTest
    // gets 600 from the same ranking after three battles have been fought.
    EXPECT_EQ(court().count(203, 0), gold + 50);
    expectOwnsWhatTheServerSays();
}
