/*
 * Drives the award, task, shop and item modules of the fishing event and checks the red marks,
 * item counts and sorted rows that follow. A test puts fields into the shared activity and role
 * records or serves a table, makes a call, and then answers the request by its action number. That
 * answer has to come before the expectations, because it is the reply that changes the records.
 * Where the outgoing request matters too, the test compares what agree() hands back.
 */
#include "modules/games/fishGames/FishAwardMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/games/fishGames/FishTaskMod.h"
#include "modules/games/fishGames/FishingTest.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"

using namespace fishGames;
using FishAwardModTest = FishingTest;
using Status = FishTaskMod::Status;

TEST_F(FishAwardModTest, AchievementsOfBothClassesLightTheHubOnceItIsToldToLook) {
    serve("TbCrossFishAchievementCfg",
        R"([{"TaskClass":9028,"TaskType":1,"CountData":[5]},{"TaskClass":9029,"TaskType":1,"CountData":[5,10]}])");
    fishAwardMod().requestAchieveScene();
    // The personal count of 4 is short of its only step of 5. The allies' 7 has passed their first
    // step of 5 but not the second of 10.
    agree(
        21321, R"({"PersonalAchieveList":[{"TaskType":1,"Count":4}],"AlliesAchieveList":[{"TaskType":1,"Count":7}]})");
    // This only works out the two achievement flags. The hub's own mark, Cross_set, stays unlit
    // until setCrossFishSetBtnRed() gathers them, so the order of the two calls matters.
    fishAwardMod().setOneKeyAchievementTaskRed();
    EXPECT_FALSE(fishAwardMod().getPersonalAchievementRed());
    EXPECT_TRUE(fishAwardMod().getAlliesAchievementRed());
    EXPECT_FALSE(isRed("Cross_set"));
    fishGamesMod().setCrossFishSetBtnRed();
    EXPECT_TRUE(isRed("Cross_set"));

    fishAwardMod().getOneKeyAchieveRewared(FishAwardMod::allied);
    // With the step of 5 recorded as claimed and 7 still below 10, nothing allied is left to
    // claim. The Power in this reply must not turn up in the activity record.
    agree(21332, R"({"AlliesTaskStatus":{"1":1},"Power":7})");
    EXPECT_FALSE(activity()["Power"]);
    setActivity(R"({"AlliesAssistRed":1})");
    EXPECT_FALSE(fishGamesMod().setCrossFishSetBtnRed()) << "nor do a missing pass, missing stamina or waiting help";
    EXPECT_TRUE(fishGamesMod().getCrossFishMainRed());
}

TEST_F(FishAwardModTest, ThePassIsRedWhileAReachedLevelWaits) {
    serve("TbCrossFishActiveCfg", R"([{"StageId":1,"ActivityScore":50},{"StageId":2,"ActivityScore":90}])");
    EXPECT_FALSE(isRed("Active")) << "though the server has not told of a purchase";
    // A score of 50 reaches the level at exactly 50 and not the one at 90, so one level is
    // waiting.
    setOwn(R"({"ActiveScore":50})");
    EXPECT_TRUE(isRed("Active"));
    fishAwardMod().requestActiveAward(1);
    agree(21325, R"({"ActiveFreeAwardStatus":[1]})");
    EXPECT_FALSE(isRed("Active"));
    // The reply recorded only the free award of level 1. Once type 25 is unlocked, the same level
    // has something to claim again although the score has not moved.
    setOwn(R"({"RechargeUnlockType":25})");
    EXPECT_TRUE(isRed("Active"));
}

TEST_F(FishAwardModTest, ARankAwardIsClaimedInTheAwardStageWithItsExtras) {
    // Read anew at each call, because the result depends on the clock as well as on the record: 0
    // before the award stage, 1 when claimable, 2 once claimed.
    const auto status = [] { return fishAwardMod().getRankAwardData(FishAwardMod::total)["AchieveStatus"]; };
    setActivity(R"({"ActiveRangeList":[[1,1],[2,100]]})");
    // The caller gives a start and a number, while the request carries a start and an end: 20 and
    // 10 go out as 20 and 30. The rank of 100 in the reply is the last place of the range [2,100],
    // so that upper end must count.
    fishAwardMod().requestRankListData({{"RankType", 2}, {"StartIndex", 20}, {"GetNum", 10}});
    EXPECT_TRUE(same(agree(21323, R"({"ActiveRank":100})"),
        R"({"ActionId":21323,"ActivityId":31,"RankType":2,"Start":20,"End":30})"));
    EXPECT_EQ(status(), 0);
    // Noon on 6 May lies between the end of the event (5 May, 22:00) and the end of the award time
    // (6 May, 22:00).
    setNow("2026-05-06 12:00:00");
    EXPECT_EQ(status(), 1);
    EXPECT_FALSE(isRed("Rank")) << "until the server tells that it is unclaimed";
    // The mark needs an explicit 0. A missing field is not taken as unclaimed, even when the award
    // itself is already claimable.
    setOwn(R"({"IsGetTotalAward":0})");
    EXPECT_TRUE(isRed("Rank"));

    fishAwardMod().getRankListAward(2);
    agree(21324, R"({"ExtraAwardList":[[37,9333,2]]})");
    EXPECT_EQ(getFishGamesItemActivityCount(9333), 2);
    EXPECT_EQ(status(), 2);
    EXPECT_FALSE(isRed("Rank"));
}

TEST_F(FishAwardModTest, ACollectionShowsTheStepAfterTheLastClaimedId) {
    setTable("TcCrossFishMapTask",
        R"([{"MapId":1,"ElementType":12,"TaskId":4,"Count":10},{"MapId":1,"ElementType":12,"TaskId":6,"Count":20},
        {"MapId":1,"ElementType":12,"TaskId":8,"Count":30},{"MapId":1,"ElementType":11,"TaskId":9,"Count":1},
        {"MapId":2,"ElementType":11,"TaskId":10,"Count":1}])");
    struct Case {
        int claimed, caught, shown;
        Status status;
    };
    // With steps 4, 6 and 8 asking for 10, 20 and 30, a claimed 4 leads to step 6, which 12
    // catches do not fill. A claimed 5 matches no step and is treated like 6, so step 8 is shown.
    // When nothing follows, as after 8 or 99, the last step stays on show as done.
    for (const Case& at :
        {Case{0, 12, 4, Status::claimable}, Case{4, 12, 6, Status::underWay}, Case{5, 30, 8, Status::claimable},
            Case{6, 30, 8, Status::claimable}, Case{99, 30, 8, Status::done}, Case{8, 30, 8, Status::done}}) {
        // Writes straight into the live role record, under the map and then the element type. The
        // returned values are handles to shared data, so no setter is needed afterwards.
        own().make("MapTaskRole").make("TaskStatus").make("1").set("12", at.claimed);
        const auto step =
            fishTaskMod().getFishGamesMapNowShowTaskCfg({{"MapId", 1}, {"ElementType", 12}, {"Count", at.caught}});
        EXPECT_EQ(step.row["TaskId"], at.shown) << at.claimed;
        EXPECT_EQ(step.status, at.status) << at.claimed;
    }

    // With nothing claimed, 30 catches make the type 12 task claimable, so its element 2 is listed
    // ahead of element 1, whose type has no catches yet.
    setOwn(R"({"MapTaskRole":{}})");
    setActivity(R"({"MapTaskData":[{"MapId":1,"ElementType":12,"Count":30}]})");
    EXPECT_EQ(column(fishTaskMod().getFishGamesMapTaskData()[1]["tasks"], "ElementId"), "[2,1]");
    EXPECT_FALSE(fishTaskMod().getFishGamesMapTaskRed(2));

    // Both element types of map 1 now stand at their last step. What keeps MapTask red is the
    // award for the map as a whole.
    setOwn(R"({"MapTaskRole":{"TaskStatus":{"1":{"11":9,"12":8}}}})");
    activity()["MapTaskData"].push({{"MapId", 1}, {"ElementType", 11}, {"Count", 1}});
    EXPECT_TRUE(isRed("MapTask"));
    // Empty task and element arguments ask for the whole map's award and go out as zeros.
    fishTaskMod().getFishGamesMapTaskAward(1, {}, {});
    EXPECT_TRUE(
        same(agree(21331, R"({"MapTaskRole":{"TaskStatus":{"1":{"11":9,"12":8}},"MapStatus":[1],"AllMapStatus":1}})"),
            R"({"ActionId":21331,"ActivityId":31,"MapId":1,"TaskId":0,"ElementType":0})"));
    EXPECT_FALSE(isRed("MapTask"));
    EXPECT_TRUE(isRed("MapTaskCompleteRed"));
}

TEST_F(FishAwardModTest, TheShopsSortTheirRowsAndOnlyRareCoinsLightThem) {
    serve("TbCrossFishShopCfg", R"([{"ShopType":1,"ShopId":1,"BuyType":1,"CostNum":1},
        {"ShopType":1,"ShopId":2,"BuyType":1,"CostNum":1,"LimitType":1},{"ShopType":1,"ShopId":3,"BuyType":5,"CostNum":10},
        {"ShopType":2,"ShopId":4,"BuyType":1,"LimitType":1,"LimitTimes":3},{"ShopType":2,"ShopId":5,"BuyType":1},
        {"ShopType":2,"ShopId":6,"BuyType":2,"LimitType":1,"LimitTimes":3}])");
    // The counts belong to a shop type: the 3 under shop 1 must not use up row 6 of shop 2, which
    // has 1 of 3 bought. Row 4 has 4 of 3 bought and sinks to the end.
    setActivity(R"({"ShopBuyStat":{"1":{"6":3},"2":{"4":4,"6":1}}})");
    // The limited row 2 comes before the unlimited row 1, and row 3 with its BuyType 5 is left
    // out.
    EXPECT_EQ(column(FishShopMod::getFishGamesShopCfg()[1], "ShopId"), "[2,1]");
    EXPECT_EQ(column(fishShopMod().getFishGamesSeniorShopCfg(), "ShopId"), "[6,5,4]");
    // Sorting must leave the served table as it was, so the sold-out row 4 has no buyStatus there.
    EXPECT_FALSE(getCrossFishGamesTbData("TbCrossFishShopCfg")[4]["buyStatus"]);

    // Nine of 9333 are one short of the 10 that row 3 costs, and the next one lights the mark. The
    // five of 9331 do not light it, though getIsEnoughCoin(true) already says yes.
    itemMod().saveAwardList(Value::parse("[[37,9331,5],[37,9333,9]]"), 31);
    EXPECT_FALSE(isRed("Shop"));
    EXPECT_TRUE(fishShopMod().getIsEnoughCoin(true));
    itemMod().saveAwardList(Value::parse("[[37,9333,1]]"), 31);
    EXPECT_TRUE(isRed("Shop"));
}

TEST_F(FishAwardModTest, APurchaseSetsWhatIsLeftAndProlongsAHeadThatIsOwned) {
    // Both rounds report the same remaining amounts, 40 gold and 3 coins. The totals at the end
    // are still 40 and 3, so the reply sets the amounts and does not add them.
    for (const char* until : {"2026-06-01 00:00:00", "2026-07-01 00:00:00"}) {
        fishShopMod().fishGamesShopBuyItem({{"ShopType", 1}, {"ShopId", 2}, {"Count", 1}});
        answer(
            21329, {{"Stat", 0},
                       {"RemainItemList", Value::parse(R"([{"GameGold":40},{"ItemType":37,"ItemId":9331,"Count":3}])")},
                       {"ItemAward", {{"ItemType", ITEMTYPE::HEAD_ITEM}, {"ItemId", 8}, {"Count", 1},
                                         {"ExpireTime", until}, {"IsTimeLimit", 1}}}});
        EXPECT_EQ(itemMod().getItemInfo(ITEMTYPE::HEAD_ITEM, 8)["ExpireTime"], until);
    }
    // With IsTimeLimit 0 the head is owned without an end, whatever its old ExpireTime says. A
    // timed copy must then change neither that date nor the number owned.
    itemMod().getItemInfo(ITEMTYPE::HEAD_ITEM, 8).merge({{"ExpireTime", "2010-01-01 00:00:00"}, {"IsTimeLimit", 0}});
    fishShopMod().fishGamesShopBuyItem({{"ShopType", 1}, {"ShopId", 2}, {"Count", 1}});
    agree(21329,
        R"({"ItemAward": {"ItemType": 22, "ItemId": 8, "ExpireTime": "2026-08-01 00:00:00", "IsTimeLimit": 1}})");
    EXPECT_EQ(itemMod().getItemInfo(ITEMTYPE::HEAD_ITEM, 8)["ExpireTime"], "2010-01-01 00:00:00") << "his for good";
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, 8), 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    EXPECT_EQ(getFishGamesItemActivityCount(9331), 3);
}

TEST_F(FishAwardModTest, EachItemTellsTheScreenWhatItDid) {
    Heard heard{"fish_games_map_add_hook_power", "fish_games_reset_func", "fish_games_map_hook_power"};
    using Names = std::vector<std::string>;
    for (const auto& [itemId, events] :
        {std::pair(9011, Names{"fish_games_map_add_hook_power", "fish_games_map_hook_power"}),
            std::pair(9012, Names{"fish_games_map_hook_power"}),
            std::pair(9015, Names{"fish_games_reset_func", "fish_games_map_hook_power"})}) {
        // Resets the power for every round; otherwise the reply's 9 would bring no gain after the
        // first item.
        setActivity(R"({"Power":4})");
        fishItemMod().getFishGamesUseCheatItem({.itemId = itemId, .num = 1});
        EXPECT_EQ(agree(21313, R"({"Power":9,"RemainItem":[[37,9011,2]]})")["ElementUuid"], "");
        EXPECT_EQ(heard.take(), events);
    }
    // The effect shows the gain, 9 - 4 = 5, and not the new total. RemainItem came three times
    // with 2 and still leaves 2.
    EXPECT_EQ(gameUi().shownAwardEffects().back().itemList[1]["AddNum"], 5);
    EXPECT_EQ(getFishGamesItemActivityCount(9011), 2);

    fishItemMod().getFishGamesSendItem(1, "");
    // Power is already 9, so there is no rise to tell the screen about.
    agree(21306, R"({"Power":9})");
    EXPECT_TRUE(heard.take().empty()) << "this help brought no power";
}

TEST_F(FishAwardModTest, AStorysPointsAndCoinsAreShownButBookedOnce) {
    Value shown;
    fishItemMod().getFishGamesAnswerPlot(8, 1, [&](const Value& awards) { shown = awards; });
    agree(21312, R"({"CurScore":20,"AddScore":5,"AwardList":[{"ItemType":37,"ItemId":9011,"Count":1}],
        "CoinAwardList":[{"ItemType":37,"ItemId":9331,"Count":2}]})");
    // The points are put between the item and the coins for display only. The score goes from 20
    // to 25 once, and the coins end at 2.
    EXPECT_EQ(column(shown, "Count"), "[1,5,2]");
    EXPECT_EQ(activity()["CurScore"], 25);
    EXPECT_EQ(getFishGamesItemActivityCount(9331), 2);
}

TEST_F(FishAwardModTest, HelpIsGroupedByTheDayOfTheMonth) {
    const Value days = FishItemMod::handleAssistListData(Value::parse(R"([{"Id":1,"CreateTime":"2026-06-01 08:00:00"},
        {"Id":2,"CreateTime":"2026-05-31 08:00:00"},{"Id":3,"CreateTime":"2026-06-01 09:00:00"},{"Id":4}])"));
    // Groups are ordered by the day's number, downwards, so 31 May stands before 1 June. An entry
    // without a CreateTime falls under day 0, and within a day the later entry comes first.
    EXPECT_EQ(column(days, "day"), "[31,1,0]");
    EXPECT_EQ(column(days[2]["entries"], "Id"), "[3,1]");
}
