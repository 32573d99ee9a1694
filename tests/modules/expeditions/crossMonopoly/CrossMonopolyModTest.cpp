/*
 * Drives the board event through its modules. A test fills tables, calls a module, answers the
 * request by its action number with `agree` or `answer`, and then checks the role record, the
 * token, the queue of pop-ups or the events that were heard. The modules work on one shared role
 * record, so fields merged early in a test still hold later in it. The login gives activity 31,
 * and block(32) stands for the event that follows it.
 */
#include "MonopolyFixture.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/MonopolyAffairMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyPoolMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/awards.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"

using namespace crossMonopoly;
using CrossMonopolyModTest = MonopolyFixture;

// Each pair of times lies one second apart around a change of stage. A stage begins on its first
// second, so 10:00:00 is already stage 2 and 22:00:00 already stage 3. The award stage also
// includes its closing second, 05-05 00:00:00, and stage 5 covers both the time before the event
// and the time after it.
TEST_F(CrossMonopolyModTest, TheClockPassesEveryStageWithBothOfItsEdgeSeconds) {
    const CrossMonopolyMod& mod = crossMonopolyMod();
    for (const auto& [now, stage] : {std::pair("04-30 23:59:59", 5), {"05-01 00:00:00", 1}, {"05-01 09:59:59", 1},
             {"05-01 10:00:00", 2}, {"05-01 21:59:59", 2}, {"05-01 22:00:00", 3}, {"05-03 23:59:59", 3},
             {"05-04 00:00:00", 4}, {"05-05 00:00:00", 4}, {"05-05 00:00:01", 5}}) {
        setNow((std::string("2026-") + now).c_str());
        EXPECT_EQ(mod.getCrossMonopolyBtnStage().stage, stage) << now;
        // The three checks must agree with the stage number: daily play is stage 2 alone, awards
        // are stage 4 alone, and the event exists in every stage but 5.
        EXPECT_EQ(std::tuple(mod.checkMonopolyInDailyOpen(), mod.checkMonopolyInAward(), mod.checkMonopolyExist()),
            std::tuple(stage == 2, stage == 4, stage != 5))
            << now;
    }
}

TEST_F(CrossMonopolyModTest, AnEmptySyncEndsTheCalendarAndAnotherEventEmptiesTheStores) {
    CrossMonopolyMod& mod = crossMonopolyMod();
    setServerTable("TbCrossMonopolyShopCfg", R"([{"TemplateId":2,"ProductId":5}])");
    monopolyShopMod().initShopCfgData();
    // Gives the token a value, so that the later check can tell that the change of event removed
    // it.
    mod.updateOwnToken({{"OldGridId", 9}});
    EXPECT_TRUE(mod.checkMonopolyInDailyOpen());

    // An empty table takes away the calendar and nothing else: the rank of 4 and the red point
    // from the login are still there.
    mod.syncCrossMonopolyData(Value::table());
    EXPECT_FALSE(mod.checkMonopolyExist());
    EXPECT_TRUE(mod.getCrossMonopolyRedPoint());
    EXPECT_EQ(own()["Rank"], 4);

    Heard heard{"update_cross_monopoly_rank_redPoint", "update_cross_monopoly_achieve_redPoint"};
    // A different ActivityId empties the role record, the token and the shop list. The RedDict of
    // the same message must survive this, so it has to be applied after the emptying.
    mod.syncCrossMonopolyData({{"ActivityData", block(32)}, {"RedDict", {{"AllianceRankRed", true}}}});
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_TRUE(monopolyRankMod().getRankBtnRed());
    EXPECT_FALSE(mod.getCrossMonopolyRedPoint() || mod.ownToken() || own()["Rank"]);
    EXPECT_EQ(monopolyShopMod().getSortCrossMonopolyShopCfg().size(), 0);
}

TEST_F(CrossMonopolyModTest, AReplyIsMergedAtOnceAndItsGainsAreToldLaterAndOnce) {
    Heard heard{"update_monopoly_score_info", "update_monopoly_coupon_info", "update_monopply_alliance_buff"};
    // The progress map wins over the list in the same reply: buff 3 goes from 10 to 40, and buff
    // 4, which the list lacks, is added. The shop records are not kept in the role record.
    crossMonopolyMod().updatePartialRoleDate(
        Value::parse(R"({"AllianceBuffProgress":{"3":40,"4":1},"Coin":9,"AddScore":0,
        "AllianceBuff":[{"BuffId":3,"Progress":10}],"ShopRoleRecordList":[1],"TransientAffairInfo":[{"TransientScore":5}]})"));
    EXPECT_TRUE(same(own()["AllianceBuff"], R"([{"BuffId":3,"Progress":40},{"BuffId":4,"Progress":1}])"));
    EXPECT_EQ(own()["Coin"], 9);
    EXPECT_FALSE(own()["ShopRoleRecordList"]);
    // Parentheses build a list of two equal names, so the buff event must be heard exactly twice.
    // The braces further down hold a single name.
    EXPECT_EQ(heard.take(), Names(2, "update_monopply_alliance_buff"));
    // The score gain waits until the view is updated. The second call must stay silent, or the
    // same gain would be told twice.
    for (int time = 0; time < 2; time++) monopolyVisitMod().updateViewData();
    EXPECT_EQ(heard.take(), Names{"update_monopoly_score_info"});
}

TEST_F(CrossMonopolyModTest, EntryStopsAtARefusalAndLeavingTouchesOnlyTheLoginBlock) {
    crossMonopolyMod().enterCrossMonopolyScene();
    // The second call must not ask again while the first is unanswered: one refusal leaves neither
    // 20000 nor 20001 pending.
    crossMonopolyMod().enterCrossMonopolyScene();
    answer(20000, {{"Stat", 1}, {"Info", "no"}});
    EXPECT_FALSE(isAsked(20000) || isAsked(20001));

    bool hasEntered = false;
    // The callback runs only once both requests are answered, 20000 first and then 20001, whose
    // reply fills the role record.
    crossMonopolyMod().enterCrossMonopolyScene([&] { hasEntered = true; });
    agree(20000);
    agree(20001, R"({"MonopolyRole":{"Score":5},"Rank":2,"RedDict":{"InviteRed":false}})");
    EXPECT_TRUE(hasEntered);
    EXPECT_EQ(sceneManager().current(), "scene.crossMonopoly.crossMonopolyScene");
    EXPECT_EQ(own()["Rank"], 2);
    // Leaving clears ShowRed in the stored login data, while the module's own red point stays lit.
    monopolyVisitMod().end();
    EXPECT_FALSE(dataMod().getRoleData("CrossMonopoly")["ShowRed"]);
    EXPECT_TRUE(crossMonopolyMod().getCrossMonopolyRedPoint());
}

TEST_F(CrossMonopolyModTest, AnEntryThatFindsTheNextEventBeginsAnew) {
    ownAlso(R"({"ActiveFreeAwardStatus":[1]})");
    crossMonopolyMod().enterCrossMonopolyScene();
    agree(20000);
    // The reply brings a new event and its role record together. The old claims must go before
    // MonopolyRole is merged, or they would pass into event 32.
    agree(20001, Value{{"ActivityData", block(32)}, {"MonopolyRole", {{"Coin", 5}}}}.json().c_str());
    EXPECT_FALSE(own()["ActiveFreeAwardStatus"]);
    EXPECT_TRUE(crossMonopolyMod().checkMonopolyInDailyOpen());
    // The same ActivityId again is no new event, so the coins remain.
    crossMonopolyMod().syncCrossMonopolyData({{"ActivityData", block(32)}});
    EXPECT_EQ(own()["Coin"], 5);
}

TEST_F(CrossMonopolyModTest, TablesAreReadWithinTheirLimits) {
    // Level 5 is above the table's highest, so the row for level 2 answers. An id given as text
    // finds the same rows as a number. The list of a building's rows leaves out level 0 and is
    // sorted by level.
    setTable("TcCrossMonopolyBuildingCfg",
        R"([{"BuildingId":1,"BuildingLv":2},{"BuildingId":1,"BuildingLv":0},{"BuildingId":1,"BuildingLv":1}])");
    EXPECT_EQ(getBuildingLvCfg("1", 5)["BuildingLv"], 2);
    EXPECT_FALSE(getBuildingLvCfg(9, 1));
    EXPECT_TRUE(same(getBuildForBuildingId(1), R"([{"BuildingId":1,"BuildingLv":1},{"BuildingId":1,"BuildingLv":2}])"));

    // Neither a lap 9 nor an award type 9 exists here, yet the row with lap 2 and type 2 supplies
    // the list instead of an empty result.
    setServerTable("TbCrossMonopolyLapAwardCfg",
        R"([{"TemplateId":2,"LapId":1,"AwardType":1},{"TemplateId":9,"LapId":1,"AwardType":1},
        {"TemplateId":2,"LapId":2,"AwardType":2,"AwardList":[7]}])");
    EXPECT_TRUE(same(getStartGridAwardCfgData(2, 9), "[7]"));
    // The lists of both rows are joined into one, with the later row's awards in front.
    setServerTable(
        "TbCrossMonopolyAwardPoolCfg", R"([{"TemplateId":2,"AwardList":[1,2]},{"TemplateId":2,"AwardList":[3]}])");
    EXPECT_TRUE(same(getPoolAwardCfg(), "[3,1,2]"));

    setTable("TcCrossMonopolySecretCfg", R"([{"MapId":1,"StartGrid":20},{"MapId":1,"StartGrid":3}])");
    EXPECT_FALSE(checkSecretRemainGridNum());
    // Distance counts forward to a secret's start and only up to a limit: from 15 to 20 is 5
    // steps, from 14 it would be 6 and gives nothing, and standing on 20 gives nothing either. The
    // check before the loop has no token at all and gets an empty result too.
    for (const auto& [cell, steps] : {std::pair{15, 5}, {14, 0}, {20, 0}}) {
        crossMonopolyMod().updateOwnToken({{"OldGridId", cell}});
        EXPECT_EQ(checkSecretRemainGridNum().value_or(0), steps) << cell;
    }
    EXPECT_EQ(selectThemeAssets("grid_secret_2", "grid", 3),
        "assets/unpack/cross_monopoly/cross_monopoly_grid/grid_secret_rare.png");
}

TEST_F(CrossMonopolyModTest, MaterialProgressAddsUpAndOnlyZeroBeginsItAnew) {
    MonopolyAllianceMod& alliance = monopolyAllianceMod();
    // Progress runs 5, 0, 2 and stays at 2, because a missing amount is not a zero. TotalCount
    // ignores the restart and ends at 5 + 2 = 7.
    for (const Value& amount : {Value(5), Value(0), Value(2), Value()}) alliance.updateMaterialTypeProgress(3, amount);
    EXPECT_TRUE(same(alliance.getCurrentMaterialTypeProgress(3),
        R"({"MaterialType":3,"Progress":2,"TotalCount":7,"FinishTimes":0})"));
}

// One reply carries the cost, the gains and the new cell. The count left after the cost is 1 and
// the award adds 2, which gives 3; booking the award before the remaining count would lose it. The
// token takes the cell as NewGridId and the affair's SecretId as NewSecretId.
TEST_F(CrossMonopolyModTest, AThrowBooksItsCostAndItsCellAndTellsWhatWasDoubled) {
    setTable("TcCrossMonopolyPersonalBuff", R"([{"BuffId":2,"AffairClass":[2]}])");
    ownAlso(R"({"BuffStat":{"1":5}})");
    Value told;
    monopolyDiceMod().throwingDice(2, 4, [&](const Value& reply) { told = reply; });
    // `agree` returns the fields that were sent, so the outer comparison checks the request while
    // the reply is being applied.
    EXPECT_TRUE(
        same(agree(20006,
                 R"({"GridId":5,"Score":60,"RemainItem":[37,6,1],"UseBuffDict":{"1":2},"AffairInfo":{"AffairClass":"2",
        "AddScore":30,"AffairContent":{"SecretId":3},"ItemAwardList":[{"ItemType":37,"ItemId":6,"Count":2}]}})"),
            R"({"ActivityId":31,"RollType":2,"DiceNum":4})"));
    EXPECT_EQ(itemMod().getItemNum(37, 6, 31), 3);
    EXPECT_EQ(told["AffairInfo"]["double"], "Score");
    EXPECT_TRUE(same(crossMonopolyMod().ownToken(), R"({"NewGridId":5,"NewSecretId":3})"));
    EXPECT_TRUE(own()["BuffStat"] && crossMonopolyMod().local()["addScore"]);
}

TEST_F(CrossMonopolyModTest, TheGateShowsItsOwnGainsAndSendsTheTokenOnOnlyFromAKnownCell) {
    constexpr int move = 5;
    for (const Value& from : {Value(), Value(3), Value(1)}) {
        // An unknown cell is written as false rather than null, which takes the place of the cell
        // left from the round before.
        crossMonopolyMod().updateOwnToken({{"OldGridId", from ? from : Value(false)}});
        // The score of 7 is the gate's own and is appended after the item as the second award,
        // counting from 1. The affair's 30 must not be mixed into it.
        monopolyDiceMod().chooseStartingGridAward(
            0, [](const Value& reply) { EXPECT_TRUE(same(reply["AwardList"][2], R"({"SpecType":1,"Count":7})")); });
        agree(20008, R"({"GridId":3,"AwardList":[[200,0,1]],"AddScore":7,"AffairInfo":{"AddScore":30}})");
        // The reply names cell 3. A token already there, or one whose cell is unknown, has no way
        // to go, so only the start from cell 1 queues a move.
        EXPECT_EQ(monopolyVisitMod().isWaiting(move), from == 1);
    }
    // One item for each of the three rounds.
    EXPECT_EQ(itemMod().getItemNum(200, 0), 3);
}

// Each row is merged over the ones before it, so a case also inherits earlier fields. A pool at
// its limit of 1 is still offered while the mark is unticked and a discard is left. It is forgone
// when the mark is ticked, or when both discards are used. An empty pool is offered even with the
// mark ticked, and the last row, which sets IsUnlockAwardPool, ends in forgoing.
TEST_F(CrossMonopolyModTest, ThePoolIsOfferedOrForgoneByItsLimits) {
    struct Case {
        const char* own;
        bool isTicked, isForgone;
    };
    constexpr int poolChoice = 7;
    setTable("TcOptionalAwardPool", R"([{"ActivityType":2018,"AwardLimit":1,"DiscardLimit":2}])");
    for (const Case& one : {Case{R"({"PoolAwardList":[1],"DiscardTimes":1})", false, false},
             {R"({"DiscardTimes":1})", true, true}, {R"({"DiscardTimes":2})", false, true},
             {R"({"PoolAwardList":[]})", true, false}, {R"({"IsUnlockAwardPool":1})", false, true}}) {
        ownAlso(one.own);
        crossMonopolyMod().setTodayMonopolyLocalData(MonopolyVisitMod::fullPoolMark, one.isTicked);
        // An entry left from the previous case would make this one look as if it had been queued.
        monopolyVisitMod().clearPopEventList();
        monopolyVisitMod().initPopEventList(Value::parse(R"({"AffairInfo":{"AffairContent":{"PoolAwardList":[1]}}})"));
        EXPECT_EQ(monopolyVisitMod().isWaiting(poolChoice), !one.isForgone) << one.own;
        // Stops the test here on a mismatch, because the answer below needs a pending request.
        // Answering it also lets the next case start without one.
        ASSERT_EQ(isAsked(20042), one.isForgone) << one.own;
        if (one.isForgone) agree(20042);
    }
}

// The two ways of clearing differ. clearPopEventList drops an entry that was never shown, so the
// next init queues it again. clearForcePopEventList stands for an entry that was shown, and after
// it the reward is not queued a second time.
TEST_F(CrossMonopolyModTest, TheLapRewardIsAskedForOnceUnlessItsEntryWasDropped) {
    constexpr int lapReward = 3;
    MonopolyVisitMod& visit = monopolyVisitMod();
    // The fixture logs in with a reward already chosen; 0 brings back the state in which it must
    // be asked for.
    own().set("LapAwardType", 0);
    visit.initPopEventList({});
    visit.clearPopEventList();
    visit.initPopEventList({});
    EXPECT_TRUE(visit.isWaiting(lapReward));
    visit.clearForcePopEventList();    // as when it was shown
    visit.initPopEventList({});
    EXPECT_FALSE(visit.isWaiting(lapReward));
}

TEST_F(CrossMonopolyModTest, RequestsSendTheirFieldsAndOnlySomeRefusalsCloseTheBoard) {
    struct Case {
        int action;
        // A plain function pointer, so the lambdas in the table cannot capture anything and have
        // to reach the modules through their accessors.
        void (*ask)();
        const char* fields;
        bool closes;
    };
    // markPveNpc takes no id and must send this one.
    own().set("AffairId", "own");
    Heard heard{"cross_monopoly_close"};
    // Some arguments change on their way out: pool award 3 is sent as index 2, and discarding
    // award 1 is sent as the text "[0]", since the server side counts from 0. In monopolyBuyVit
    // the 5 is not sent at all.
    for (const Case& one : std::initializer_list<Case>{
             {20005, [] { monopolyDiceMod().selectMinimumReward(2); }, R"({"LapAwardType":2})", true},
             {20006, [] { monopolyDiceMod().throwingDice(1, 0); }, R"({"RollType":1,"DiceNum":0})", false},
             {20007, [] { monopolyDiceMod().monopolyBuyVit(2, 5, {}, 3); }, R"({"VitId":2,"Count":3})", false},
             {20020, [] { monopolyAffairMod().handleInvitation(1, "a"); }, R"({"AffairId":"a","IsAdopt":1})", false},
             {20021, [] { monopolyAffairMod().attackPveNpc(3); }, R"({"FightType":3})", true},
             {20023, [] { monopolyAffairMod().markPveNpc(); }, R"({"AffairId":"own"})", true},
             {20026, [] { monopolyPoolMod().selectPoolAwardPort(3); }, R"({"AwardIndex":2})", true},
             {20027, [] { monopolyPoolMod().discardPoolAwardPort(1); }, R"({"DiscardIndexList":"[0]"})", false},
             {20035, [] { monopolyAchievementMod().takeAchieveAward(2, 4, 1); },
                 R"({"TaskClass":9021,"TaskType":4,"Index":1})", false},
             {20037, [] { monopolyRankMod().getRankList(2); }, R"({"RankType":2,"Start":0,"End":100})", false},
             {20039, [] { monopolyAllianceMod().getMemberPosCfgList({}); }, R"({"notLoading":true})", false},
             {20041, [] { monopolyAffairMod().getOldMarkNpcData({}); }, "{}", false}}) {
        one.ask();
        // Every request gets the same refusal, Exit included, so whether the board closes depends
        // on the action asked and not on the reply.
        const Value sent = answer(one.action, {{"Stat", 1}, {"Info", "no"}, {"Exit", 1}});
        // Takes the common field out after checking it, which lets the table list only what is
        // particular to each request.
        EXPECT_EQ(sent.remove("ActivityId"), 31);
        EXPECT_TRUE(same(sent, one.fields)) << one.action;
        EXPECT_EQ(heard.take().size(), one.closes ? 1u : 0u) << one.action;
    }
}

// With an ally's affair given, fight type 3 sends nothing and type 2 does. The reply's score is
// the player's and is merged, but its AffairId and AffairContent belong to the ally and must not
// overwrite the player's own.
TEST_F(CrossMonopolyModTest, AFightForAnAllyLeavesThePlayersOwnAffair) {
    ownAlso(R"({"AffairId":"own","AffairContent":{"HP":9}})");
    monopolyAffairMod().attackPveNpc(3, {}, 77);
    EXPECT_FALSE(isAsked(20021));
    monopolyAffairMod().attackPveNpc(2, {}, 77);
    agree(20021, R"({"Score":8,"AffairId":77,"AffairContent":{"HP":0},"AssistAwardList":[[200,0,5]]})");
    EXPECT_TRUE(own()["Score"] == 8 && own()["AffairId"] == "own" && own()["AffairContent"]["HP"] == 9);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);

    bool isRefreshed = false;
    monopolyAffairMod().attackPveNpc(2, {}, 77, [&] { isRefreshed = true; });
    // The refusal names Refresh with the value 0, and the callback runs all the same.
    answer(20021, {{"Stat", 1}, {"Info", "gone"}, {"Refresh", 0}});
    EXPECT_TRUE(isRefreshed);
}

TEST_F(CrossMonopolyModTest, CallsForHelpAreThoseOfThisEventTheNewestFirst) {
    Value calls;
    monopolyAllianceMod().getAllianceHelpPort([&](const Value& list) { calls = list; });
    // The call of activity 30 is dropped. The others are ordered by MarkTime or, for a trap, by
    // the TrapTime inside its content: 11:30 comes before 11:00. A call without a NickName is
    // shown as "Ally".
    agree(20024,
        R"({"AllianceMarkList":[{"ActivityId":31,"AffairId":1,"MarkTime":"2026-05-01 11:00:00"},{"ActivityId":30,"AffairId":2}],
        "AllianceTrapList":[{"ActivityId":31,"AffairId":3,"NickName":"Mio","AffairContent":{"TrapTime":"2026-05-01 11:30:00"}}]})");
    const Value all = MonopolyAllianceMod::getBattleAndTrapReport(MonopolyAllianceMod::allCalls, calls);
    // The checks below index from 1 up to 2, so a shorter list must stop the test here.
    ASSERT_EQ(all.size(), 2);
    EXPECT_TRUE(all[1]["NickName"] == "Mio" && all[2]["NickName"] == "Ally");
    EXPECT_EQ(MonopolyAllianceMod::getBattleAndTrapReport(MonopolyAllianceMod::foesOnly, calls)[1]["AffairId"], 1);
}

TEST_F(CrossMonopolyModTest, TheShopLightsUpAtTheEndForWhatCanStillBeBought) {
    MonopolyShopMod& shop = monopolyShopMod();
    // Product 5 is just within reach, with score 10 of 10 and coins 3 of 3. Product 6 has a limit
    // of 0, and product 7 awards the item with id 8, which is handed out below.
    setServerTable(
        "TbCrossMonopolyShopCfg", R"([{"TemplateId":2,"ProductId":5,"UnlockScore":10,"CostNum":3,"LimitTimes":1},
        {"TemplateId":2,"ProductId":6,"LimitTimes":0},{"TemplateId":2,"ProductId":7,"LimitTimes":1,"AwardList":[[9056,8,1]]}])");
    shop.initShopCfgData();
    itemMod().addCrossItemActivity(
        {{"ActivityId", 31}, {"ItemType", ITEMTYPE::MONOPOLY_IMAGE_ITEM}, {"ItemId", 8}, {"Count", 1}});
    // The record belongs to activity 30, so it must not use up the limit of 1 in event 31.
    ownAlso(R"({"Score":10,"Coin":3,"ShopRoleRecordList":[{"ActivityId":30,"RoleGuid":7,"ProductId":5,"BuyNum":1}]})");
    EXPECT_FALSE(shop.checkExchange());
    setNow(awardStage);
    EXPECT_TRUE(shop.checkExchange());
    shop.buyShopItem(5, 1);
    // The record for event 31 uses up product 5, and nothing else keeps the shop lit. The coins
    // stay at 3 because the reply names no new amount and the client does not subtract the price
    // itself.
    agree(20031, R"({"RoleShopRecord":{"ActivityId":31,"RoleGuid":7,"ProductId":5,"BuyNum":1}})");
    EXPECT_EQ(own()["Coin"], 3);
    EXPECT_FALSE(shop.checkExchange());
}

TEST_F(CrossMonopolyModTest, ClaimsOutlastRepliesThatDoNotNameThem) {
    ownAlso(R"({"ActiveSpecialAwardStatus":[1],"AllianceRank":2})");
    monopolyPassMod().claim(2);
    // The reply names only the free claims; the special ones must not be emptied for being absent.
    agree(20032, R"({"ActiveFreeAwardStatus":[1,2]})");
    EXPECT_TRUE(same(own()["ActiveSpecialAwardStatus"], "[1]"));

    // Rank 2 falls into the range from 1 to 2, so its award becomes claimable (1) in the award
    // stage and claimed (2) once the request is agreed to.
    crossMonopolyMod().updateCrossMonopolyData(Value::parse(R"({"AllianceRangeList":[[1,2]]})"));
    setNow(awardStage);
    EXPECT_EQ(monopolyRankMod().getRankBoardDetails()[2]["AchieveStatus"], 1);
    monopolyRankMod().getRankListAward(2);
    agree(20038);
    EXPECT_EQ(monopolyRankMod().getRankBoardDetails()[2]["AchieveStatus"], 2);

    monopolyRankMod().getRankList(1);
    // The player's score in the reply also updates the role record. Each rank row is cut down and
    // reordered: name, then 90 and 55, then 1001.
    agree(20037, R"({"PersonScore":6,"PersonRankList":[["Ann",0,1001,90,55]]})");
    EXPECT_EQ(own()["Score"], 6);
    EXPECT_TRUE(same(monopolyRankMod().getRankDataForTenWithPersonalAndAlliance(1), R"([["Ann",90,55,1001]])"));

    monopolyAchievementMod().setPersonalAchievementRed(true);
    // The mark is kept for each player: 7 finds it again after logging in anew, and 8 does not.
    // `role` has to be set before the login, which reads it.
    for (const int player : {7, 8}) {
        logout();
        role = player;
        loginToBoard();
        EXPECT_EQ(monopolyAchievementMod().getPersonalAchievementRed(), player == 7);
    }
}
