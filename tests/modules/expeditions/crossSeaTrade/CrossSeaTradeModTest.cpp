/*
 * These tests drive the deal, rank, shop and auction modules against one trade sea built by the
 * fixture. Records enter the shared store through hold or through answers to requests, and the
 * expectations then read them back through the modules. The clock is moved with setNow, because
 * phase, award and day flag are worked out from the current time. Where a test compares what agree
 * returns, it checks the request that the module sent.
 */
#include "TradeTest.h"
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeShopMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/chat/channels.h"

using namespace SEA_TRADE::CROSS_SEA_TRADE_DEAL_STATUS;
using Stage = CrossSeaTradeMod::Stage;
using Shelf = CrossSeaTradeShopMod::Shelf;
using CrossSeaTradeModTest = TradeTest;

// Status and stage change at different seconds. At 22:00:00 on 2 May trading still reads FREE_OPEN
// with 0 seconds left while the stage is already awards, and the sea's own end second still
// belongs to awards. The full countdown of 36 * 3600 runs from 10:00 on 1 May to 22:00 on 2 May.
TEST_F(CrossSeaTradeModTest, TheSeaGoesThroughItsPhasesWithTheirEdgeSeconds) {
    // Rank 50 is the last one inside the fixture's range [4,50], so an award can be claimed as
    // soon as the stage is awards.
    hold(R"({"GroupRank":50,"CrossTradeRole":{"TotalHand":1,"CurrentHand":0,"HasAward":0}})");
    const struct {
        const char* now;
        Type status;
        int left;
        Stage stage;
    } cases[] = {{"2026-04-30 23:59:59", NOT_OPEN, 0, Stage::none},
        {"2026-05-01 00:00:00", NOT_OPEN, 0, Stage::trading},
        {"2026-05-01 09:59:59", OPEN_TIME_COUNT_DOWN, 1, Stage::trading},
        {"2026-05-01 10:00:00", FREE_OPEN, 36 * 3600, Stage::trading},
        {"2026-05-02 22:00:00", FREE_OPEN, 0, Stage::awards}, {"2026-05-02 22:00:01", WEEK_CLOSE, 0, Stage::awards},
        {"2026-05-03 22:00:00", WEEK_CLOSE, 0, Stage::awards}, {"2026-05-03 22:00:01", UNLOCK_DEAL, 0, Stage::over}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.now);
        setNow(c.now);
        EXPECT_EQ(crossSeaTradeMod().getCrossSeaTradeDealEntranceStatus().status, c.status);
        EXPECT_EQ(crossSeaTradeMod().getCrossSeaTradeDealEntranceStatus().left, c.left);
        EXPECT_EQ(crossSeaTradeMod().getCrossTradeDealActivityStage(), c.stage);
        EXPECT_EQ(crossSeaTradeRankMod().getRankAwardData()["AchieveStatus"], c.stage == Stage::awards ? 1 : 0);
    }
}

TEST_F(CrossSeaTradeModTest, TheCitiesNeedLevelMinistersAndAServerOfEightDays) {
    EXPECT_FALSE(crossSeaTradeMod().getCrossSeaTradeLockStatus());
    begin(R"([{"Id":1},{"Id":2},{"Id":3},{"Id":4},{"Id":5}])");
    crossSeaTradeMod().setRedPointStvaluesetatus({{"TradeCityStarAward", {{"2", true}}}});
    EXPECT_TRUE(crossSeaTradeMod().getWorldMapSeaTradeRed());
    // Exactly seven days have passed since the opening date of 24 April at this second, so the
    // server does not count as old enough, and the flag that is still lit no longer shows.
    setNow("2026-05-01 00:00:00");
    EXPECT_FALSE(crossSeaTradeMod().getWorldMapSeaTradeRed());
}

// A sync without an activity leaves the push group and clears the chat id but keeps the role's
// records. A new id drops what belonged to the old sea, such as rank and trade money, while
// TradeGold and PrivilegeExp carry over.
TEST_F(CrossSeaTradeModTest, ThePushGroupTheChatAndTheSeasRecordsFollowItsId) {
    EXPECT_TRUE(pushMod().joined().contains("t1"));
    hold(R"({"TradeGold":7,"GroupRank":2,"PrivilegeExp":9,"CrossTradeRole":{"TradeMoney":500},"Unknown":1})");
    EXPECT_EQ(crossSeaAuctionMod().getTradeMoneyByAuctionType(), 500);
    const auto sync = [this](const Value& block) {
        updateTaskMod().compulsorySyncGameData(10051);
        answer(10051, {{"Stat", 0}, {"TradeSea", block}});
    };
    sync({{"WorshipRed", true}});
    EXPECT_FALSE(pushMod().joined().contains("t1"));
    EXPECT_FALSE(chat::Memberships::now().tradeId);
    EXPECT_EQ(own()["GroupRank"], 2);
    sync(sea("t2"));
    EXPECT_TRUE(pushMod().joined().contains("t2"));
    EXPECT_EQ(chat::Memberships::now().tradeId, "t2");
    EXPECT_TRUE(same(own(), R"({"TradeGold":7,"PrivilegeExp":9})"));
    EXPECT_EQ(crossSeaAuctionMod().getTradeMoneyByAuctionType(), 0);
    EXPECT_EQ(crossSeaAuctionMod().getAuctionActivityId(), "t2");
}

TEST_F(CrossSeaTradeModTest, ANameChangesOnlyALitFlagAndADayFlagEndsAtMidnight) {
    CrossSeaTradeMod& trade = crossSeaTradeMod();
    trade.setRedPointStvaluesetatus("HaveRankAward", true);
    EXPECT_FALSE(trade.getRedPointStatus("Have_Rank_Award"));
    trade.setRedPointStvaluesetatus({{"HaveRankAward", true}});
    // A null in the table form does not put the flag out, so the main flag stays red.
    trade.setRedPointStvaluesetatus({{"HaveRankAward", Value()}});
    EXPECT_TRUE(trade.getCrossSeaTradeDealMainRedFlag());
    trade.setCrossSeaTradeLocalSaveData("poster", false);
    EXPECT_FALSE(trade.getCrossSeaTradeLocalSaveData("poster"));
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(trade.getCrossSeaTradeLocalSaveData("poster"));
}

// Rank 51 lies outside both ranges and has no award; the list's answer moves the role to rank 3,
// which has one. Claiming adds 5 to the 100 Golds of the login, puts the red flag out and turns
// the status to 2. The EndTime shown is the close of trading, not the end of the sea.
TEST_F(CrossSeaTradeModTest, AClaimedRankAwardIsSavedAndReadsAsClaimed) {
    setNow("2026-05-03 12:00:00");
    hold(R"({"GroupRank":51,"CrossTradeRole":{"HasAward":0},"TradeRed":{"HaveRankAward":true}})");
    EXPECT_EQ(crossSeaTradeRankMod().getRankAwardData()["AchieveStatus"], 0);
    crossSeaTradeRankMod().getCrossSeaTradeGroupRankList({}, {}, {});
    EXPECT_TRUE(same(agree(21741, R"({"GroupRank":3})"), R"({"ActionId":21741,"Start":1,"End":100})"));
    crossSeaTradeRankMod().getCrossSeaTradeGroupRankAward({});
    agree(21742, R"({"AwardList":[[203,0,5]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 105);
    EXPECT_FALSE(crossSeaTradeMod().getRedPointStatus("Have_Rank_Award"));
    EXPECT_TRUE(same(picked(crossSeaTradeRankMod().getRankAwardData(), {"AchieveStatus", "ActivityId", "EndTime"}),
        R"({"AchieveStatus":2,"ActivityId":"t1","EndTime":"2026-05-02 22:00:00"})"));
}

TEST_F(CrossSeaTradeModTest, TheShelvesKeepTheirOwnCountsAndOrders) {
    setTable("TcTradeShopCfg",
        R"([{"ShopId":1,"ShopType":3,"CityNum":1,"Index":5},{"ShopId":2,"ShopType":3,"CityNum":4,"Index":1},
        {"ShopId":3,"ShopType":3,"CityNum":2,"Index":3},{"ShopId":4,"ShopType":1,"LimitType":1,"LimitNum":3,"Index":1},
        {"ShopId":5,"ShopType":2,"Index":2},{"ShopId":6,"ShopType":2,"LimitType":1,"LimitNum":3,"Index":3},
        {"ShopId":7,"ShopType":1,"LimitType":1,"LimitNum":3,"Index":4,"GiftType":2}])");
    hold(R"({"MaxCityId":2,"ShopDayBuyCount":{"3":{"6":3},"1":{"4":1}},"ShopMonthBuyCount":{"2":{"4":4}}})");
    const CrossSeaTradeShopMod& shop = crossSeaTradeShopMod();
    // MaxCityId is 2, so the goods of cities 2 and 1 come first, by Index 3 and 5. ShopId 2 needs
    // city 4 and goes last in spite of its Index 1.
    EXPECT_EQ(column(shop.getOrdinaryShopCfg(), "ShopId"), "3 1 2");
    // ShopId 4 is sold out and goes last. The count of 3 for id 6 stands under shelf 3, so it does
    // not use up the senior item 6.
    EXPECT_EQ(column(shop.getSeniorShopCfg(), "ShopId"), "7 6 5 4");
    // The 4 bought comes from the month's count, not from the day's 1. With a limit of 3 the
    // remainder stops at 0 instead of going to -1. Lists count from 1, so [4] is the last row.
    EXPECT_TRUE(
        same(shop.getSeniorShopCfg()[4]["buyStatus"], R"({"limitType":1,"buyNum":4,"remainNum":0,"statusId":2})"));
    // The buy status goes on a copy of the row; the shared config must stay without it.
    EXPECT_FALSE(crossSeaTrade::getCrossTcSeaTradeCfg("TcTradeShopCfg", 4)["buyStatus"]);
    setNow("2026-05-03 12:00:00");
    EXPECT_EQ(column(shop.getSeniorShopCfg(), "ShopId"), "6 7 5 4");
}

TEST_F(CrossSeaTradeModTest, PurchasesAndPaidPacksReachTheStores) {
    crossSeaTradeShopMod().crossTradeShopBuyItem({{"ShopType", 3}, {"ShopId", 1}, {"BuyCount", 2}}, {});
    agree(21710,
        R"({"TradeRoleData":{"TradeGold":4},"GameGoldLeft":[{"GameGold":12},{"ItemType":37,"ItemId":5,"Count":6}]})");
    EXPECT_EQ(crossSeaTradeMod().getTradeCoinCount(), 4);
    // GameGold in the answer is the new balance, not a gain: 100 becomes 12, not 112.
    EXPECT_EQ(roleMod().getResource("Golds"), 12);
    EXPECT_EQ(itemMod().getItemNum(37, 5, "t1"), 6);
    Heard heard{"update_cross_trade_cash_gift_Limit"};
    deliver(R"({"Stat":29,"TradeRoleData":{"PrivilegeExp":3000,"ShopDayBuyCount":{"1":{"4":1}}}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(crossSeaTradeShopMod().getTradeShopData(Shelf::senior)[4], 1);
    EXPECT_TRUE(crossSeaAuctionMod().isHasVipPrivilege({}, true));
}
