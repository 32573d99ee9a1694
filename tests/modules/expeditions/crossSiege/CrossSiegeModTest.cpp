/*
 * Follows a cross siege around its fights: what each period allows, what survives a login or a new
 * event, the visit to its scenes, ranks and awards, the update of deployed ministers, and city
 * building. State comes in by a login block, by data handed straight to the main module, or by the
 * reply to a request that the test has caused. The modules draw on the same activity data, so one
 * change of period or one reply is read back through several of them. Time and role carry over
 * within a test, so their order matters.
 */
#include "SiegeTest.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "scene/SceneManager.h"

using namespace CROSS_SIEGE_STATUS;
using namespace CROSS_SIEGE_MAIN_SCENE_STATUS;
using testing::ElementsAre;
using Ranking = CrossSiegeRankMod::Ranking;
using CrossSiegeModTest = SiegeTest;

// Three counters move on at different moments after a battle: the stage with the review, the squad
// day with the next preparation, the chest day with the next battle. So the 2 appears at
// FIRST_REVIEW, SECOND_PREPARE and SECOND_BATTLE in turn.
TEST_F(CrossSiegeModTest, EveryPeriodHasItsDayStateChestsAndBuildPhase) {
    begin(APPLY);
    // Each chest status equals its day number, so the status read in the loop shows which day was
    // picked.
    tell(R"({"SceneData":{"PowerRank":1,"BreakChestAwardStatus":{"1":1,"2":2,"3":3}}})");
    const struct {
        int period, squadDay, stage, chestDay, state;
        const char* building;
    } cases[] = {{BEFORE_START, 1, 0, 0, 0, "none"}, {APPLY, 1, 0, 0, REGISTERED, "none"},
        {DEPLOY, 1, 1, 1, DEPLOYED, "wait_1 open"}, {FIRST_PREPARE, 1, 1, 1, FIGHT_WAITING, "fight_1"},
        {FIRST_BATTLE, 1, 1, 1, FIGHTING, "fight_1"}, {FIRST_REVIEW, 1, 2, 1, FIGHT_END, "wait_2 open"},
        {SECOND_PREPARE, 2, 2, 1, FIGHT_WAITING, "fight_2"}, {SECOND_BATTLE, 2, 2, 2, FIGHTING, "fight_2"},
        {SECOND_REVIEW, 2, 3, 2, FIGHT_END, "wait_3 open"}, {THIRD_PREPARE, 3, 3, 2, FIGHT_WAITING, ""},
        {THIRD_BATTLE, 3, 3, 3, FIGHTING, ""}, {AWARD, 3, 3, 3, GET_AWARD, ""}, {AFTER_END, 3, 0, 0, 0, ""}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.period);
        turnTo(c.period);
        EXPECT_EQ(crossSiegeMod().getFightDayRound(), c.squadDay);
        EXPECT_EQ(crossSiegeMod().getCurrentCrossSiegeStage(), c.stage);
        EXPECT_EQ(crossSiegeBuildMod().getCurrentDayChestStatus().integer(), c.chestDay);
        const auto state = crossSiegeDeployMod().getMainSceneStatus();
        // A missing state is read as 0, which is what the rows before and after the event expect.
        EXPECT_EQ(state ? *state : 0, c.state);
        const auto phase = crossSiegeBuildMod().getBuildCityStatusEndTime(c.period);
        // The word none stands for no phase at all, while an empty text is a closed phase without
        // a key, as from THIRD_PREPARE on.
        EXPECT_EQ(phase ? phase->key + (phase->isClosed ? "" : " open") : "none", c.building);
        // Relies on the period constants rising in the order of the event.
        EXPECT_EQ(crossSiegeMod().checkActivityInProgress(), c.period >= DEPLOY && c.period <= THIRD_BATTLE);
    }
    // The loop ends at AFTER_END, where the end time reads as AwardEndTime.
    EXPECT_EQ(crossSiegeMod().getCurStatusEndTime(), "2026-05-06 22:00:00");
}

// StartTime and AwardEndTime both still belong to the event; one second outside either of them it
// is closed.
TEST_F(CrossSiegeModTest, ItIsOpenOnBothEdgeSecondsAndItsChatOpensAfterTheDeployment) {
    begin(FIRST_BATTLE);
    // The list takes its type from the first entry, which names std::pair, and the others are
    // converted to it.
    for (const auto& [now, isOpen] : {std::pair("2026-04-30 23:59:59", false), {"2026-05-01 00:00:00", true},
             {"2026-05-06 22:00:00", true}, {"2026-05-06 22:00:01", false}}) {
        setNow(now);
        EXPECT_EQ(crossSiegeMod().checkActivityOpen(), isOpen) << now;
    }
    // The loop has left the clock after the end of the event, so it is set back before the chat is
    // asked.
    setNow("2026-05-01 12:00:00");
    EXPECT_TRUE(chatCrossMod().judgeHaveCrossActivity());
    // One second before DeployEndTime, in the DEPLOY period, the chat is still closed.
    login({{"CrossSiegeActivityData", block(DEPLOY)}}, "2026-05-01 07:59:59");
    EXPECT_FALSE(chatCrossMod().judgeHaveCrossActivity());
}

TEST_F(CrossSiegeModTest, OnlyAChangeOfThePeriodIsToldAndASyncWithoutOneClearsIt) {
    begin(DEPLOY);
    // Reaches the module before Heard listens, so anything told on a first access stays out of the
    // result.
    crossSiegeMod();
    Heard heard{"cross_siege_period_change", "cross_siege_play_pause_minister", "crossSigecityRoseUpPointStatus"};
    // The whole block is delivered anew, but with the same period it stays silent.
    crossSiegeMod().syncCrossSiegeData(block(DEPLOY));
    EXPECT_THAT(heard.take(), ElementsAre());
    crossSiegeMod().syncCrossSiegeData(block(FIRST_PREPARE));
    EXPECT_THAT(heard.take(),
        ElementsAre("cross_siege_period_change", "cross_siege_play_pause_minister", "crossSigecityRoseUpPointStatus"));
    // An empty block counts as a change, told without the pause event. The status is gone
    // afterwards while checkActivityInProgress still says true, so neither answer can be derived
    // from the other.
    crossSiegeMod().syncCrossSiegeData(Value::table());
    EXPECT_THAT(heard.take(), ElementsAre("cross_siege_period_change", "crossSigecityRoseUpPointStatus"));
    EXPECT_FALSE(crossSiegeMod().getCrossSiegeStatus());
    EXPECT_TRUE(crossSiegeMod().checkActivityInProgress());
}

TEST_F(CrossSiegeModTest, CitiesAreSortedAndOneWithoutLifeSpoilsTheList) {
    begin(FIRST_BATTLE);
    // Server 2 comes first in the reply but gets CityIndex 2 after the sort, and its MaxHP of 0 is
    // raised to 1. It is then looked up by an id given as text.
    tell(R"({"Citys":[{"ServerId":2,"HP":5,"MaxHP":0},{"ServerId":1,"HP":7,"MaxHP":9}]})");
    EXPECT_TRUE(same(
        crossSiegeFightMod().getSeigeCityInfoWithServerId("2"), R"({"ServerId":2,"HP":5,"MaxHP":1,"CityIndex":2})"));
    // An empty list is ignored, so the two cities stay.
    tell(R"({"Citys":[]})");
    EXPECT_EQ(crossSiegeFightMod().getSiegeCityList().size(), 2);
    // One entry that is not a table empties the whole list, the good city included. The wrongly
    // typed fields beside it must not stop the update.
    tell(R"({"Citys":[{"ServerId":1,"HP":7},"ruin"],"SceneData":4,"MinisterDataList":"none"})");
    EXPECT_EQ(crossSiegeFightMod().getSiegeCityList().size(), 0);
}

// The cities stay when both the role and the ActivityId are the same as before; a change of either
// drops them.
TEST_F(CrossSiegeModTest, CitiesOutliveOnlyALoginOfTheSamePlayerInTheSameEvent) {
    const char* cities = R"({"Citys":[{"ServerId":1,"HP":7}]})";
    begin(FIRST_BATTLE);
    tell(cities);
    begin(FIRST_BATTLE);
    EXPECT_TRUE(crossSiegeFightMod().getSiegeCityList());
    // begin writes this into TbRole, so the next login is another player's.
    role = 8;
    begin(FIRST_BATTLE);
    EXPECT_FALSE(crossSiegeFightMod().getSiegeCityList());
    tell(cities);
    // Now the event changes within the login. The block still brings PowerRank 10 and three
    // ministers, yet the player does not count as having applied.
    crossSiegeMod().syncCrossSiegeData(block(APPLY, "s2"));
    EXPECT_FALSE(crossSiegeFightMod().getSiegeCityList());
    EXPECT_FALSE(crossSiegeDeployMod().checkPlayerApply());
}

TEST_F(CrossSiegeModTest, TheNextEventOfALoginStartsEmpty) {
    begin(FIRST_BATTLE);
    tell(R"({"SceneData":{"DamageScore":70,"ServerRank":2}})");
    // Called for its argument: the plain call at the end must find no trace of this true.
    crossSiegeBuildMod().getBuildCheckStatus(true);
    ASSERT_EQ(crossSiegeRankMod().getSelfDamageScore(), 70);
    ASSERT_EQ(crossSiegeRankMod().getSelfServerRank(), 2);

    // Written out instead of using block, whose RankList would fill the ranks again and hide
    // whether the old ones were cleared.
    crossSiegeMod().syncCrossSiegeData({{"ActivityPeriod", APPLY}, {"CrossSiegeActivity", {{"ActivityId", "s2"}}}});
    EXPECT_EQ(crossSiegeRankMod().getSelfDamageScore(), 0);
    EXPECT_EQ(crossSiegeRankMod().getSelfServerRank(), 0);
    EXPECT_EQ(crossSiegeRankMod().getRoleAwardList().size(), 0);
    EXPECT_FALSE(crossSiegeBuildMod().getBuildCheckStatus());
}

// The fight scene asks for its map only within a visit, so the first call sends nothing. The visit
// begins with enterCrossSiegeScene, and the exit goes back to the scene that was open before it
// and clears what was counted.
TEST_F(CrossSiegeModTest, TheFirstEntryBeginsAVisitThatTheExitEnds) {
    begin(FIRST_BATTLE);
    sceneManager().goTo("scene.placeMap.placeMapScene");
    crossSiegeEntryMod().enterCrossSiegeFightScene();
    EXPECT_FALSE(isAsked(15730));
    crossSiegeEntryMod().enterCrossSiegeScene(false);
    agree(15701, R"({"ElephantCount":3,"SceneData":{"VitUseCount":12}})");
    EXPECT_EQ(crossSiegeRankMod().getSelfElephantCount(), 3);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2001, "nowProgressValue"), 12);
    crossSiegeEntryMod().enterCrossSiegeFightScene();
    // Server 1 stands as text in the second row and has rank 2. Server 2 stands in the first row
    // as a number and is not found.
    agree(15730, R"({"Citys":[{"ServerId":1,"HP":7}],"ServerRankList":[[2],["1"]]})");
    EXPECT_TRUE(pushMod().joined().contains("s1"));
    EXPECT_EQ(crossSiegeRankMod().getServerRankWithServerId(1), 2);
    EXPECT_FALSE(crossSiegeRankMod().getServerRankWithServerId(2));
    // Going back to the main scene leaves the push group that the fight scene joined.
    crossSiegeEntryMod().enterCrossSiegeScene(true);
    agree(15701);
    EXPECT_FALSE(pushMod().joined().contains("s1"));
    crossSiegeEntryMod().exitCrossSiegeScene();
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_EQ(crossSiegeRankMod().getSelfElephantCount(), 0);

    // Level 14 is one below the level from begin, and the entry sends no request.
    roleMod().updateRoleInfo("RoleLv", 14);
    crossSiegeEntryMod().enterCrossSiegeScene(false);
    EXPECT_FALSE(isAsked(15701));
}

// The mark that the rules were shown is kept per role and survives a login. The reference entry is
// used across three logins, so it holds only while a login keeps the module object.
TEST_F(CrossSiegeModTest, TheRulesAreOfferedOnceAndTheOldOnesKnowNoBrigands) {
    begin(APPLY);
    CrossSiegeEntryMod& entry = crossSiegeEntryMod();
    EXPECT_TRUE(entry.getShowRuleFlag());
    entry.saveShowRuleFlag();
    begin(APPLY);
    EXPECT_FALSE(entry.getShowRuleFlag());
    role = 8;
    begin(APPLY);
    EXPECT_TRUE(entry.getShowRuleFlag());
    EXPECT_THAT(entry.getNewOrOldRulerForCrossSiege().json(), Not(testing::HasSubstr("brigands")));
    // The old rules apply until this reply brings IsNewCrossSiege; after it the brigands stand in
    // the third introduction.
    entry.getCrossSiegeSceneData({});
    agree(15701, R"({"IsNewCrossSiege":true})");
    EXPECT_THAT(entry.getNewOrOldRulerForCrossSiege()["RULE_INTRODUCE"][3].json(), testing::HasSubstr("brigands"));
}

// A refused claim runs no callback and leaves the red dot on, so the claim can be repeated. When
// the server agrees, AchieveStatus becomes 2 and the award lifts the gold from 100 to 109.
TEST_F(CrossSiegeModTest, ARankAwardIsClaimedOnlyWhenTheServerAgrees) {
    begin(AWARD);
    tell(R"({"SceneData":{"PowerRank":1,"DamageRank":4,"AwardStatus":{"DamageStatus":1,"DonateStatus":1}}})");
    CrossSiegeRankMod& ranks = crossSiegeRankMod();
    int claims = 0;
    ranks.getCrossSiegeListAward(Ranking::role, [&](Value) { claims++; });
    refuse(15750, R"({"Stat":1,"Info":"No."})");
    EXPECT_EQ(claims, 0);
    EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot());
    ranks.getCrossSiegeListAward(Ranking::role, [&](Value) { claims++; });
    EXPECT_TRUE(same(agree(15750, R"({"Award":[[203,0,9]]})"), R"({"ActionId":15750,"ActivityId":"s1","RankType":2})"));
    EXPECT_EQ(claims, 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 109);
    // The role ranking ends with ThirdBattleEndTime; the activity date below starts with
    // DeployEndTime.
    EXPECT_TRUE(same(picked(ranks.crossSiegeServiceRoleAwardInfo(1), {"Rank", "AchieveStatus", "EndTime", "Range"}),
        R"({"Rank":4,"AchieveStatus":2,"EndTime":"2026-05-05 22:00:00","Range":[[1,5]]})"));
    EXPECT_TRUE(same(picked(ranks.crossSiegeRankActivityDate(), {"StartTime", "AchieveStatus"}),
        R"({"StartTime":"2026-05-01 08:00:00","AchieveStatus":1})"));
    // The dot is out although DonateStatus was told as 1; the donation rank from block is 6,
    // outside the one range of 1 to 5.
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot());
}

// Both calls pass Ranking::server and use action 15751, so the method decides where the reply
// goes: getCrossSiegeRank fills the server ranking, getCrossSiegeList the donation rank. The
// second reply must leave the score of 70 alone.
TEST_F(CrossSiegeModTest, EachRankingIsStoredUnderItsOwnNames) {
    begin(FIRST_BATTLE);
    // RankList in block holds the damage, server and donation ranks in this order: 4, 2, 6.
    EXPECT_EQ(crossSiegeMod().getSelfDamageRank(), 4);
    crossSiegeRankMod().getCrossSiegeRank(Ranking::server, {});
    agree(15751, R"({"RankList":[["1",70]],"Rank":1,"Score":70})");
    crossSiegeRankMod().getCrossSiegeList(Ranking::server, {});
    agree(15751, R"({"Rank":9,"Score":5})");
    EXPECT_EQ(crossSiegeRankMod().getSelfServerScore(), 70);
    EXPECT_EQ(crossSiegeRankMod().getServerScoreRankList().size(), 1);
    EXPECT_EQ(crossSiegeRankMod().getPlayerDonateRank(), 9);
}

// The ministers now owned are set against the cached powers 100, 200 and 300. In APPLY two of
// level 5 are needed, and the rows fit a comparison of sums: 500 + 300 is above 600, 300 + 300 is
// not. At FIRST_REVIEW minister 1 has had his round, so his growth no longer counts, while
// minister 3 of round 2 needs just 301 against 300. At SECOND_REVIEW his round is over too.
TEST_F(CrossSiegeModTest, AnUpdateIsOfferedOnlyForMinistersWhoCouldStillFight) {
    setTable("ConfigEnvSet", R"({"CrossSiegeMinisterLimitLv":5,"CrossSiegeMinisterLimitNum":2})");
    const char* firstGrew = R"([{"Id":1,"Lv":5,"FightPower":500},{"Id":3,"Lv":5,"FightPower":300}])";
    const struct {
        int period;
        const char* ministers;
        bool isOffered;
    } cases[] = {{APPLY, firstGrew, true},
        {APPLY, R"([{"Id":1,"Lv":5,"FightPower":9000},{"Id":3,"Lv":4,"FightPower":300}])", false},
        {APPLY, R"([{"Id":1,"Lv":5,"FightPower":300},{"Id":3,"Lv":5,"FightPower":300}])", false},
        {DEPLOY, firstGrew, true}, {FIRST_BATTLE, firstGrew, false}, {FIRST_REVIEW, firstGrew, false},
        {FIRST_REVIEW, R"([{"Id":3,"FightPower":301}])", true},
        {SECOND_REVIEW, R"([{"Id":3,"FightPower":301}])", false}};
    for (const auto& c : cases) {
        begin(c.period, c.ministers);
        EXPECT_EQ(crossSiegeDeployMod().checkCanSyncMinister(), c.isOffered) << c.period << c.ministers;
        EXPECT_EQ(crossSiegeMod().checkShowActivityRedDot(), c.isOffered) << c.period << c.ministers;
    }
}

// Minister 1 changed by 7 - 5 = 2 and 8 - 9 = -1, while minister 2 lost power and is left out.
// Gains come before newcomers although 9 leads the new list. Leavers come last with negative
// values, 4 with its power of 6 ahead of 3 with 5. A missing MaxHP counts as 0.
TEST_F(CrossSiegeModTest, TheChangeListNamesGainsNewcomersAndLeaversInTurn) {
    const auto [changes, added] = CrossSiegeDeployMod::getSyncMinisterChangeList(
        Value::parse(R"([{"MinisterId":1,"FightPower":5,"MaxHP":9},{"MinisterId":2,"FightPower":5,"MaxHP":9},
            {"MinisterId":3,"FightPower":5},{"MinisterId":4,"FightPower":6}])"),
        Value::parse(R"([{"MinisterId":9,"FightPower":8,"MaxHP":2},{"MinisterId":1,"FightPower":7,"MaxHP":8},
            {"MinisterId":2,"FightPower":4,"MaxHP":8}])"));
    std::string told;
    for (const Value& one : changes.items())
        told += one["changeType"].text() + one["ministerInfo"]["MinisterId"].text() + ":" + one["changePower"].text() +
                "," + one["changeHp"].text() + " ";
    EXPECT_EQ(told, "change1:2,-1 add9:8,2 delete4:-6,0 delete3:-5,0 ");
    EXPECT_EQ(added, 1);
}

TEST_F(CrossSiegeModTest, AnUpdateTellsOnlyOfTheRoundsAheadAndNothingWithoutAList) {
    begin(FIRST_REVIEW);
    Value told;
    const auto note = [&](const Value& reply) { told = reply["ChangeMinisterList"]; };
    crossSiegeDeployMod().updateDeployMinisterData(Value::list({3}), note);
    // The ids travel as the text [3], not as a list. Without a MinisterDataList in the reply, told
    // stays empty.
    EXPECT_EQ(agree(15705)["MinisterIdList"], "[3]");
    EXPECT_FALSE(told);
    crossSiegeDeployMod().updateDeployMinisterData(Value::list({3}), note);
    // Round 2 is ahead now. Minister 1 of round 1 gained 50 but is not told, while minister 3
    // gained 310 - 300 = 10 and makes up the deployed power alone. His IsDefaultDeploy is 0, and
    // the 1 of minister 1 does not make the player deployed.
    agree(15705, R"({"MinisterDataList":[{"MinisterId":1,"FightPower":150,"RoundId":1,"IsDefaultDeploy":1},
        {"MinisterId":3,"FightPower":310,"RoundId":2,"IsDefaultDeploy":0}]})");
    ASSERT_EQ(told.size(), 1);
    // Entries of a Value list count from 1.
    EXPECT_EQ(told[1]["changePower"], 10);
    EXPECT_EQ(crossSiegeDeployMod().getPlayerDeployPower(), 310);
    EXPECT_FALSE(crossSiegeDeployMod().checkPlayerDeployed());
}

// One build uses up row 1. Row 2 still has uses and costs a single gold, yet the badge goes out,
// so that row has no say. Row 3 costs 101, one more than the gold held; at 101 the badge returns,
// even with a DailyLimit of 0.
TEST_F(CrossSiegeModTest, TheBuildBadgeGoesByTheFirstRowsLimitAndTheThirdRowsCost) {
    setTable("TcCrossSiegeBuild", R"([{"Id":1,"CostItem":[[200,0,5]],"DailyLimit":1},
        {"Id":2,"CostItem":[[203,0,1]],"DailyLimit":9},{"Id":3,"CostItem":[[203,0,101]],"DailyLimit":0}])");
    begin(DEPLOY);
    CrossSiegeBuildMod& building = crossSiegeBuildMod();
    EXPECT_TRUE(building.judgeIfBuildRoseUp() && building.ifCanSilverBuild());
    building.buildCrossSiegeCity(1, {});
    // A DonateRank of 0 is not taken over, so the 6 from block stays, while the score of 8 is
    // stored.
    agree(15752, R"({"BuildData":{"1":1},"DonateRank":0,"DonateScore":8,"CityLv":2})");
    EXPECT_FALSE(building.judgeIfBuildRoseUp() || building.ifCanSilverBuild());
    EXPECT_EQ(crossSiegeRankMod().getPlayerDonateRank(), 6);
    EXPECT_EQ(crossSiegeRankMod().getPlayerDonateScore(), 8);
    EXPECT_EQ(building.getCrossSiegeCityInfo()["CityLv"], 2);
    roleMod().updateResource("Golds", 101);
    EXPECT_TRUE(building.judgeIfBuildRoseUp());
    // In battle the badge stays out, however much gold there is.
    turnTo(FIRST_BATTLE);
    EXPECT_FALSE(building.judgeIfBuildRoseUp());
}
