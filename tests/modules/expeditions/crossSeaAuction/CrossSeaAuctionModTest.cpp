/*
 * Tests the auction house from its opening hours to the boxes that announce results, across
 * ascending, sealed and descending auctions. Tests of running auctions load a view, then send a
 * bid or hand in a pushed change, and check that late or unrelated news does not overwrite what is
 * known. Lot times are built from a start, a duration, extensions and a closing delay, the last
 * three resting on tables set in the fixture. Results queue up as popups that a test closes one
 * after another, letting time pass in between.
 */
#include "modules/expeditions/crossSeaAuction/AscendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/AuctionResultMod.h"
#include "modules/expeditions/crossSeaAuction/DescendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/SealedAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/messages.h"
#include "modules/expeditions/crossSeaTrade/TradeTest.h"
#include "scene/chat/lines.h"
#include "tools/time.h"
#include "ui/Finger.h"
#include "ui/widgets/StackPopup.h"

using namespace crossSeaAuction;

namespace {
class CrossSeaAuctionModTest : public TradeTest {
protected:
    // An extension is worth 30 seconds, and 10 more pass between the end of a lot and its settled
    // state. Order 2 is listed before order 1 on purpose for the tests: row order must not matter.
    CrossSeaAuctionModTest() {
        setTable("ConfigEnvSet", R"({"CrossTradeAuctionIncreaseDelayTime":30,"CrossTradeAuctionDelayTime":10,
            "CrossTradeAuctionOpenTime":["20:00:00","21:00:00"]})");
        setTable(
            "TcCrossTradeAuctionOrder", R"([{"OrderId":2,"AuctionType":2,"StartTime":"12:30:00","EndTime":"12:45:00"},
            {"OrderId":1,"AuctionType":1,"StartTime":"12:00:00","EndTime":"12:30:00"}])");
        setTable(
            "TcCrossTradeAuctionIncrease", R"([{"LotId":1,"DurationTime":300,"MinPrice":50,"AwardList":[[203,0,1]]},
            {"LotId":2,"DurationTime":300,"MinPrice":60}])");
        setTable("TcCrossTradeAuctionSeal", R"([{"LotId":5,"AwardList":[[200,0,1]]}])");
    }

    // Loads order 1 with its later lot listed first. The given fields are merged over this reply
    // and may replace OrderId or LotId. Lists count from one, and after sorting by time lots()[1]
    // is lot 1.
    void view(const char* more = "{}") {
        const Value reply = Value::parse(R"({"Stat":0,"OrderId":1,"LotId":1,"LotList":[
            {"OrderId":1,"AuctionType":1,"LotId":2,"StartTime":"2026-05-01 12:10:00","EndTime":"2026-05-01 12:17:00"},
            {"OrderId":1,"AuctionType":1,"LotId":1,"StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 12:07:00"}]})");
        reply.merge(Value::parse(more));
        ascending.requestNormalAuctionViewData({});
        answer(21761, reply);
    }

    // How many boxes the player closes before the chain is done.
    static int closeBoxes() {
        int done = 0, closed = 0;
        // The second call must neither restart the chain nor drop the callback of the first, so
        // done has to end at exactly 1.
        auctionResultMod().showAwardPopups([&] { done++; });
        auctionResultMod().showAwardPopups();
        // With nothing to show, done is already 1 and the result is 0. The limit of 9 stops the
        // loop if the callback does not come.
        for (; done == 0 && closed < 9; closed++) {
            // Time passes before a close so that the box is up, and after it so that the chain can
            // go on.
            passTime(1000);
            stackPopup().closeTopPopup();
            passTime(1000);
        }
        EXPECT_EQ(done, 1);
        return closed;
    }

    const std::int64_t noon = dateToSec("2026-05-01 12:00:00");
    CrossSeaAuctionMod& house = crossSeaAuctionMod();
    AscendingAuctionMod& ascending = ascendingAuctionMod();
};
}

TEST_F(CrossSeaAuctionModTest, TheHouseCountsDownFromTheDayBeforeAndOpensOnlyInItsHours) {
    using Stage = CrossSeaAuctionMod::MAIN_AUCTION_STAGE;
    // The house is open from 11:00 to 13:00 on 1 May. The countdown begins at midnight of the day
    // before, 24 + 11 = 35 hours ahead. At 11:00 it becomes the 7200 seconds to the close, and at
    // 13:00 the 11 hours left of the day.
    const struct {
        const char* now;
        Stage stage;
        int left;
    } cases[] = {{"2026-04-29 23:59:59", Stage::WORK_DAY, 0}, {"2026-04-30 00:00:00", Stage::WAIT_OPEN, 35 * 3600},
        {"2026-05-01 11:00:00", Stage::IS_HOLD, 7200}, {"2026-05-01 13:00:00", Stage::IS_CLOSE, 11 * 3600},
        {"2026-05-02 00:00:00", Stage::WORK_DAY, 0}};
    for (const auto& c : cases) {
        setNow(c.now);
        EXPECT_EQ(house.checkMainAuctionStatus().status, c.stage) << c.now;
        EXPECT_EQ(house.checkMainAuctionStatus().useSec, c.left) << c.now;
        EXPECT_EQ(house.checkAuctionOpenStatus(), c.stage == Stage::IS_HOLD);
    }
    // With no activity, entering must stop at a message, whose hours are those of ConfigEnvSet.
    hold(R"({"MaxCityId":5,"CrossTradeActivity":[]})");
    house.enterAuctionMainDialog();
    EXPECT_FALSE(isAsked(21760));
    EXPECT_EQ(toasts().back(), "The auction house opens on auction days, 20:00-21:00.");
}

TEST_F(CrossSeaAuctionModTest, InItsLastSecondAnOrderHoldsThoughTheNextRuns) {
    // The table ends order 1 at 12:30:00, but this lot runs to 12:40:00 and carries the order into
    // the time of order 2. The closing delay of 10 seconds comes on top, which gives the
    // LastEndTime of 12:40:10.
    house.setAuctionData(Value::parse(
        R"({"LotList":[{"OrderId":1,"StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 12:40:00"}]})"));
    setNow("2026-05-01 12:30:00");
    EXPECT_TRUE(canEnterAuctionByOrderId(1));
    EXPECT_EQ(getAuctionOrderIdByTime(), 2);
    // While the two orders overlap the result is -1, although the clock alone already names order
    // 2. It becomes 2 once order 1 is over.
    EXPECT_EQ(getCapitalIntelligenceOrderId(), -1);
    setNow("2026-05-01 12:40:10");
    EXPECT_EQ(getAuctionStatusByOrderId(1).status, AUCTION_STATUS::IS_OVER);
    EXPECT_EQ(getNextOrderTimeByAuctionType(1).order["LastEndTime"], "12:40:10");
    EXPECT_EQ(getCapitalIntelligenceOrderId(), 2);
    // An order or type that the table lacks gives a plain no, not a failure.
    EXPECT_FALSE(canEnterAuctionByOrderId(9) || getNextOrderTimeByAuctionType(3).order);
}

TEST_F(CrossSeaAuctionModTest, SealedBidsBindMoneyAndWithoutMoneyNothingIsRed) {
    // Bids under both keys are bound, not just those of one order: 1000 - 300 - 200 leaves 500 to
    // spend.
    house.setAuctionRoleData(Value::parse(R"({"TradeMoney":1000,"AuctionSealDict":{"2":{"5":300},"4":{"1":200}}})"));
    EXPECT_EQ(house.getTradeMoneyByAuctionType(), 500);
    EXPECT_TRUE(same(sealedAuctionMod().getSelfBidUnknownLotList(2), R"([{"LotId":5,"Price":300}])"));
    EXPECT_TRUE(house.getEnterRedStatus());
    // This click clears the red mark at the entrance, while the building asked about next keeps
    // its own.
    house.setAuctionBuildingClickStatus(1, 1, true);
    EXPECT_FALSE(house.getEnterRedStatus());
    EXPECT_TRUE(house.getAuctionBuildingRedStatus(2, 2));
    // TradeMoney alone is replaced. The bids of 300 and 200 remain and now bind all 500, so there
    // is nothing left to bid with and no reason for a mark.
    house.setAuctionRoleData({{"TradeMoney", 500}});
    EXPECT_FALSE(house.getAuctionBuildingRedStatus(2, 2));
    for (const int type : {1, 2}) house.setAuctionItemIconClickStatus(type, 2, "lot", true);
    // Both types were marked in the loop, yet just type 2 reads back as clicked.
    EXPECT_TRUE(house.getAuctionItemIconClickStatus(2, 2, "lot"));
    EXPECT_FALSE(house.getAuctionItemIconClickStatus(1, 2, "lot") || house.getAuctionItemIconClickStatus(3, 2, "lot"));
}

TEST_F(CrossSeaAuctionModTest, BiddingEndsByItsDurationAndExtensions) {
    using Status = AscendingAuctionMod::NORMAL_AUCTION_STATUS;
    view(R"({"LotDelayTime":2})");
    const Value lots = getAuctionItemList(AUCTION_TYPE::NORMAL);
    // Lot 1 starts at noon and lasts 300 seconds, and two extensions of 30 move the end of bidding
    // to 360. Packing fills the time to its EndTime at 420, and after the delay of 10 it counts as
    // failed at 430. The last column is the time to the next bound, or 0 when none is counted.
    const struct {
        int second;
        Status status;
        int left;
    } cases[] = {{-5, Status::WAIT_OPEN, 5}, {359, Status::IS_AUCTION, 1}, {360, Status::WAIT_PACK, 60},
        {420, Status::WAIT_TASK, 0}, {430, Status::FAIL_END, 0}};
    for (const auto& c : cases) {
        EXPECT_EQ(ascending.getAuctionItemStatus(lots[1], noon + c.second).status, c.status) << c.second;
        EXPECT_EQ(ascending.getAuctionItemStatus(lots[1], noon + c.second).left, c.left) << c.second;
        // Lot 1 stays on show through all these stages, even after it has failed, because it is
        // not yet settled.
        EXPECT_EQ(ascending.getCurrentShowAuctionItem(lots, noon + c.second)["LotId"], 1);
    }
    // IsAccount marks the lots as settled. The show then moves on to lot 2, even at noon, ten
    // minutes before that lot starts.
    for (const Value& lot : lots.items()) lot.set("IsAccount", 1);
    EXPECT_EQ(ascending.getAuctionItemStatus(lots[1]).status, Status::FINAL_END);
    for (const int second : {0, 600}) EXPECT_EQ(ascending.getCurrentShowAuctionItem(lots, noon + second)["LotId"], 2);
}

TEST_F(CrossSeaAuctionModTest, WithinOneItemTheHigherBidWinsAndAnotherStartsAfresh) {
    const auto priceOf = [&](int lot) { return ascending.getCurrentNormalAuctionPrice(getAuctionItemLotCfg(1, lot)); };
    view(R"({"SeatList":[{"SeatId":1,"Gold":80,"RoleGuid":7}]})");
    ascending.requestNormalAuctionBid({.lotId = 1, .tradeMoney = 700}, {});
    // This push overtakes the player's own bid, which is still waiting for its answer. When the
    // answer comes with 700 and one extension, it is lower on both counts and must not replace 900
    // and 2.
    ascending.takeBid(1, 1, Value::parse(R"({"FirstRoleInfo":["Fan",900],"LotDelayTime":2})"));
    EXPECT_TRUE(same(agree(21763, R"({"FirstRoleInfo":["Me",700],"LotDelayTime":1})"),
        R"({"ActionId":21763,"ActivityId":"t1","OrderId":1,"BidType":1,"LotId":1,"TradeMoney":700})"));
    EXPECT_EQ(priceOf(1), 900);
    EXPECT_EQ(ascending.getAuctionItemStatus(ascending.lots()[1]).extensions, 2);
    // Nobody has bid on lot 2, so its price is the MinPrice.
    EXPECT_EQ(priceOf(2), 60);
    // Another lot starts with its own leader, so 65 stands although 900 was seen on lot 1. Seats
    // carry over within the order, where 79 does not beat the player's 80.
    view(R"({"LotId":2,"FirstRoleInfo":["Wei",65],"SeatList":[{"SeatId":1,"Gold":79,"RoleGuid":8}]})");
    EXPECT_EQ(ascending.getFirstRoleInfo()["Money"], 65);
    EXPECT_EQ(ascending.getSelfVipSeatId(), 1);
    // A new order drops the old seats, so here 50 is enough to take seat 1. The push that follows
    // belongs to order 1 and must be passed over, although its lot number matches the one on view.
    view(R"({"OrderId":3,"LotId":2,"SeatList":[{"SeatId":1,"Gold":50,"RoleGuid":8}]})");
    ascending.takeBid(1, 2, Value::parse(R"({"FirstRoleInfo":["Fan",900]})"));
    EXPECT_FALSE(ascending.getFirstRoleInfo() || ascending.getSelfVipSeatId());
}

TEST_F(CrossSeaAuctionModTest, AnOlderReplyTakesBackNeitherTimeNorSales) {
    const auto extensions = [&] { return ascending.getAuctionItemStatus(ascending.lots()[1]).extensions; };
    const auto viewed = [](const char* delay) {
        return Value::parse(R"({"Stat":0,"OrderId":1,"LotId":1,"LotList":[{"OrderId":1,"AuctionType":1,"LotId":1,
            "StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 12:07:00"}],"LotDelayTime":)" +
                            std::string(delay) + "}");
    };
    view(R"({"LotDelayTime":1})");
    // This view is asked for before the bid but answered after it. The bid's reply has meanwhile
    // raised the extensions to 2, and taking the view's 1 would end the bidding 30 seconds early.
    ascending.requestNormalAuctionViewData({});
    ascending.requestNormalAuctionBid({.lotId = 1, .tradeMoney = 700}, {});
    agree(21763, R"({"FirstRoleInfo":["Me",700],"LotDelayTime":2})");
    answer(21761, viewed("1"));
    EXPECT_EQ(extensions(), 2);
    // Nothing came between this request and its reply, so the lower number is accepted.
    view(R"({"LotDelayTime":1})");
    EXPECT_EQ(extensions(), 1) << "a view that nothing has overtaken is right";

    // Stock can only go down through sales, so after a LeftNum of 3 a 4 must be older news.
    for (const int left : {5, 3, 4})
        descendingAuctionMod().takeStock(
            {{"ReduceList", Value::list({{{"OrderId", 3}, {"LotId", 1}, {"LeftNum", left}}})}});
    EXPECT_EQ(descendingAuctionMod().lots()[1]["LeftNum"], 3);
}

TEST_F(CrossSeaAuctionModTest, ADescendingPriceFallsInStepsToItsFloor) {
    const Value row = Value::parse(R"({"MaxPrice":1000,"ReducePrice":0.5,"ReduceTime":60,"MinPrice":100})");
    const auto priceAt = [&](int second, int end = 999) {
        return DescendingAuctionMod::getDepreciateItemPriceByTime(row, Value::list({0, end}), second);
    };
    // The price halves for each full 60 seconds since the start. At 130 two steps give 250, and
    // the third is due at 180, in 50 seconds. At 240 four steps would give 62.5, so the floor of
    // 100 holds while the countdown goes on. Before the start the price is full and the wait runs
    // to the start itself, not to the first step.
    const struct {
        int second, price, toNext;
    } cases[] = {{-130, 1000, 130}, {59, 1000, 1}, {60, 500, 60}, {130, 250, 50}, {180, 125, 60}, {240, 100, 60}};
    for (const auto& c : cases) {
        EXPECT_EQ(priceAt(c.second), c.price);
        EXPECT_EQ(DescendingAuctionMod::getNextReduceSec(0, c.second, row), c.toNext);
    }
    // Time after the end does not count: by 70 there was one step, so the price stays at 500.
    EXPECT_EQ(priceAt(500, 70), 500);
    // Zero means no steps at all; it must not be divided by.
    row.set("ReduceTime", 0);
    EXPECT_EQ(priceAt(500), 1000);
}

TEST_F(CrossSeaAuctionModTest, APurchaseThatTheServerPassedOverChangesNothing) {
    // Order 2 ended at 12:45, so no order is running and the request goes out without an OrderId.
    setNow("2026-05-01 12:50:00");
    int answers = 0;
    // BuyStat 1 is the purchase passed over. Its award has to be ignored, so two replies with 5
    // gold each raise 100 to just 105, though the callback runs for both.
    for (const int passedOver : {1, 0}) {
        descendingAuctionMod().requestDepreciateAuctionBid({.lotId = 1, .tradeMoney = 5}, [&](Value) { answers++; });
        const Value reply{{"Stat", 0}, {"BuyStat", passedOver}, {"AwardList", Value::parse("[[203,0,5]]")}};
        EXPECT_FALSE(answer(21768, reply)["OrderId"]);
    }
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(roleMod().getResource("Golds"), 105);
}

TEST_F(CrossSeaAuctionModTest, AViewWithoutItemsStillSavesWhatWasWon) {
    sealedAuctionMod().requestUnknownAuctionViewData([](Value) { FAIL(); }, {}, 2, 0);
    // An OrderId of 0 means that nothing is on sale: the view's callback must not run, and neither
    // AuctionRole nor the sealed data is kept. The awards are still owed, so 5 and 6 gold make
    // 111, and both share one box.
    agree(21765, R"({"SealInfo":{"OrderId":0,"LotId":5},"SealList":[{"LotId":5}],"AuctionRole":{"TradeMoney":1},
        "IsGetAward":true,"LotAwardList":[{"AwardList":[[203,0,5]]},{"AwardList":[[203,0,6]]}]})");
    EXPECT_EQ(toasts().back(), "Nothing is up for auction now.");
    EXPECT_FALSE(house.getAuctionRoleData() || sealedAuctionMod().getUnknownAuctionData());
    EXPECT_EQ(roleMod().getResource("Golds"), 111);
    EXPECT_EQ(closeBoxes(), 1);
}

TEST_F(CrossSeaAuctionModTest, EveryResultBoxLeadsOnOnceHoweverItGoes) {
    // In the first row the player's own win and the list of winners make two boxes. Two lots won
    // by others give one each. A lot without winners adds none, a win of lot 9 is shown although
    // the table lacks that lot, and keys of an unknown type or another form are skipped.
    for (const auto& [winners, boxes] : {std::pair(R"({"2_5":[["A",5,1,9],["Me",7,1,7]]})", 2),
             {R"({"2_5":[["A",5,1,9]],"1_1":[["A",5,1,9]]})", 2}, {R"({"1_1":[["Me",5,1,7]],"1_2":[]})", 1},
             {R"({"1_9":[["Me",5,1,7]]})", 1}, {R"({"9_9":[["A"]],"odd":[["A"]]})", 0}}) {
        house.requestSingeAuctionAward(2, 5, {});
        answer(21773, {{"Stat", 0}, {"IsGetAward", true}, {"AuctionRankInfo", Value::parse(winners)}});
        EXPECT_EQ(closeBoxes(), boxes) << winners;
    }
}

TEST_F(CrossSeaAuctionModTest, SealedWinnersStandByPriceAndThenByRole) {
    house.requestSingeAuctionAward(2, 5, {});
    // Al leads with 7. Bo and Cy are level at 5 and stand by role, b before c, although the reply
    // names Cy first.
    agree(21773, R"({"IsGetAward":true,"AuctionRankInfo":{"2_5":[["Cy",5,1,"c"],["Bo",5,1,"b"],["Al",7,1,7]]}})");
    auctionResultMod().showAwardPopups();
    passTime(1000);
    stackPopup().closeTopPopup();    // the player's own win
    passTime(1000);
    std::string order;
    for (const std::string& text : shownTexts())
        for (const char* name : {"Al", "Bo", "Cy"})
            if (text.starts_with(name)) order += name;
    EXPECT_EQ(order, "AlBoCy");
}

TEST_F(CrossSeaAuctionModTest, MessagesAreWordedForTheHallAndTheChat) {
    setTable("TcCrossTradeAuctionChat", R"([{"Id":1,"Msg":"Mine!"}])");
    // The chat table has no row 7, so the words of row 1 are used instead.
    const Value data{{"RoleGuid", 7}, {"MsgId", 7}, {"PrivilegeExp", 3000}, {"AwardList", Value::parse("[[203,0,4]]")}};
    EXPECT_TRUE(same(picked(dealDataToMsgData(data, MsgType::chat), {"Msg", "AllFontColor", "IsVip"}),
        R"({"Msg":"Mine!","AllFontColor":17,"IsVip":true})"));
    EXPECT_EQ(dealDataToMsgData({}, MsgType::chat)["Msg"], "");
    EXPECT_TRUE(same(picked(dealDataToMsgData(data, MsgType::item), {"ReplaceTxtCfg", "AllFontColor"}),
        R"({"ReplaceTxtCfg":{"replace":["",17],"item":{"ItemType":203,"ItemId":0},"num":["x4",17]},"AllFontColor":1})"));
    // ChatType chooses the sentence, and AuctionType supplies the auction's name within it.
    const auto told = [](int kind, int type) {
        return chatDialog::wordsOf({{"RoleGuid", "system"}, {"Ext", {{"ChatType", kind}, {"AuctionType", type}}}});
    };
    EXPECT_EQ(told(2, 2), "The bidding has ended: Sealed Auction.");
    EXPECT_EQ(told(2, 3), "");
}
