/*
 * These tests follow a single hand of the voyage: listing and pricing goods, limiting a purchase,
 * selling, moving on to the next round, and settling. The fixture puts a hand in mid-voyage into
 * the store, and the free market and settlement functions as well as the voyage module read from
 * it. Requests take their current values from that hand, and answers are merged back into it.
 * Several tests edit the stored hand or event directly to reach a state without playing up to it.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "TradeTest.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"
#include "modules/expeditions/crossSeaTrade/market.h"
#include "modules/expeditions/crossSeaTrade/settlement.h"

using namespace crossSeaTrade;
using testing::ElementsAre;

namespace {
class CrossSeaTradeVoyageModTest : public TradeTest {
protected:
    CrossSeaTradeVoyageModTest() {
        // A city item is its price and its trend: goods 3 fall, 5 rise, 7 and 8 are steady. A held
        // item is its count and its price, so 350 of goods 5 fill the hold of 400 up to a room of
        // 50. Goods 8 have an entry with a count of 0, which must not pass for stock.
        hold(R"({"CrossTradeSeaRoleHand":{"Morale":9,"CityId":2,"Capacity":400,"TradeMoney":1000,"RoundId":3,
            "CityItems":{"3":[100,-1],"5":[30,1],"7":[101,0],"8":[0,0]},"Items":{"5":[350,20],"8":[0,0]}}})");
    }

    // Buying and selling are percentages added to the price, at the third and fourth place of
    // EventData. The set reaches the store although own() returns by value, since the Value shares
    // its contents.
    static void happens(int type, int status, int buying, int selling) {
        own().set("CrossTradeSeaRoleEvent",
            {{"EventType", type}, {"EventStatus", status}, {"EventData", Value::list({0, 0, buying, selling})}});
    }

    CrossSeaTradeVoyageMod& voyage = crossSeaTradeVoyageMod();
};
}

TEST_F(CrossSeaTradeVoyageModTest, GoodsAreListedByTrendThenByTheHold) {
    // Falling goods come first, then rising, then steady ones; of the two steady goods, 8 leads 7
    // because it has an entry in the hold.
    EXPECT_EQ(column(getCrossSeaTradeGoods(Side::buying, false, true), "goodsId"), "3 5 8 7");
    EXPECT_EQ(column(getCrossSeaTradePriceChangeGoods(), "goodsId"), "5 3");
    // Only goods 5 are really in stock, and the price listed is the 20 from the hold, not the
    // city's 30.
    EXPECT_EQ(column(getCrossSeaTradeGoods(Side::selling), "goodPrice"), "20");
    EXPECT_EQ(column(getCrossSeaTradeHaveGoodsRisePriceData(), "goodsId"), "5");
    setTable("TcCrossTradeSeaItemCfg", R"([{"ItemId":8},{"ItemId":3},{"ItemId":5}])");
    EXPECT_EQ(column(getCrossSeaTradeWarehouseCfg(), "goodsId"), "5 3 8");
}

TEST_F(CrossSeaTradeVoyageModTest, PriceEventsRoundUpAsTheServerDoes) {
    using namespace SEA_TRADE::EVENT_ID_CFG;
    happens(PINCE_PENNIES, 1, 15, -10);
    // 101 plus 15 percent is 116.15, which rounds up to 117.
    EXPECT_EQ(getCrossSeaTradeGoodsSellBuffPrice(7, Side::buying), 117);
    EXPECT_EQ(getCrossSeaTradeGoodsSellBuffPrice(3, Side::selling), 90);
    EXPECT_FALSE(getCrossSeaTradeGoodsSellBuffPrice(4, Side::buying));
    happens(PINCE_PENNIES, 2, 10, 0);
    EXPECT_EQ(getCrossSeaTradeGoodsSellBuffPrice(3, Side::buying), 100);
    happens(ERRORS, 2, 10, 0);
    // The exact result would be 110, but in doubles 100 * 1.1 is slightly more than 110 and rounds
    // up to 111. Integer arithmetic would break this match.
    EXPECT_EQ(getCrossSeaTradeGoodsSellBuffPrice(3, Side::buying), 111);
    EXPECT_EQ(getCrossSeaTradeTriggerBuffEvent()->position, 2);
}

// At a price of 30, 1000 buys 33 and money is the bound; 1500 buys 50, which equals the room left,
// and the tie counts as the hold. Goods 8 cost 0, so only the room limits them and no division by
// the price may happen. The city does not sell goods 4.
TEST_F(CrossSeaTradeVoyageModTest, MoneyOrTheHoldLimitsAPurchase) {
    const struct {
        int goods, money, most;
        TradeLimit::Bound bound;
    } cases[] = {{5, 1000, 33, TradeLimit::money}, {5, 1500, 50, TradeLimit::hold}, {8, 0, 50, TradeLimit::hold},
        {4, 1000, 0, TradeLimit::none}};
    for (const auto& c : cases) {
        hand().set("TradeMoney", c.money);
        const TradeLimit limit = getCrossSeaTraSelectGoodsSliderNum(Side::buying, c.goods);
        EXPECT_EQ(std::pair(int(limit.most), limit.bound), std::pair(c.most, c.bound)) << c.goods << " " << c.money;
    }
}

TEST_F(CrossSeaTradeVoyageModTest, TheLastRoundSettlesOnlyOnceAllIsSold) {
    EXPECT_TRUE(voyage.getCrossSeaTradeCanSettlementFlag());
    const Value before = hand().copy();
    for (const char* end : {R"({"RoundId":40})", R"({"Morale":0})", R"({"IsConcludeHand":1})"}) {
        // A fresh copy goes in on each pass, because the merge changes the stored hand in place
        // and would otherwise carry one ending over into the next.
        own().set("CrossTradeSeaRoleHand", before.copy());
        hand().merge(Value::parse(end));
        EXPECT_FALSE(voyage.getCrossSeaTradeCanSettlementFlag()) << end;
    }
    voyage.getCrossSeaTradeSellGoods(5, 350, 30, {});
    EXPECT_TRUE(same(
        agree(21736, R"({"Items":{"5":[0,20]}})"), R"({"ActionId":21736,"ItemId":5,"ItemNum":350,"ItemPrice":30})"));
    EXPECT_TRUE(voyage.getCrossSeaTradeCanSettlementFlag());
    // The sale does not add 350 * 30 by itself; money changes only when an answer brings a new
    // amount.
    EXPECT_EQ(hand()["TradeMoney"], 1000);
}

TEST_F(CrossSeaTradeVoyageModTest, TheNextHandKeepsNothingOfTheLast) {
    // Two different actions can begin a hand, and each must clear the end flag, the event and the
    // intelligence of the one before.
    for (const int action : {21731, 21745}) {
        happens(SEA_TRADE::EVENT_ID_CFG::ERRORS, 0, 50, 0);
        voyage.getCrossSeaTradeContinueRound(4, {});
        EXPECT_TRUE(same(agree(21737, R"({"CrossTradeSeaRoleSellLog":[],"CrossTradeSeaRoleItemInfo":{"Id":1}})"),
            R"({"ActionId":21737,"CityId":4,"RoundId":3})"));
        EXPECT_TRUE(own()["endTradeFlag"] && voyage.getCrossSeaTradeShowIntelligenceBoxFlag());
        voyage.enterCrossSeaTradeMainDialog({});
        agree(21701);
        EXPECT_FALSE(own()["TradeSeaHanding"]);
        if (action == 21731) voyage.enterSecondView({});
        else voyage.getCrossSeaTradeUseItem({});
        agree(action);
        EXPECT_TRUE(own()["TradeSeaHanding"]);
        EXPECT_FALSE(
            own()["endTradeFlag"] || getCrossSeaTradeTriggerBuffEvent() || voyage.getCrossSeaTradeIntelligenceFlag());
    }
}

// Both requests go out in sea t1 and are answered after t2 has begun. The old hand must not enter
// the new store, but the award is still credited to the role.
TEST_F(CrossSeaTradeVoyageModTest, ALateAnswerOfTheLastSeaLeavesTheNextOneAlone) {
    voyage.getCrossSeaTradeContinueRound(4, {});
    crossSeaTradeRankMod().getCrossSeaTradeGroupRankAward({});
    crossSeaTradeMod().syncSeaTradeData(sea("t2"));
    agree(21737, R"({"CrossTradeSeaRoleHand":{"RoundId":4}})");
    agree(21742, R"({"AwardList":[[203,0,5]]})");
    EXPECT_EQ(own().size(), 0);
    EXPECT_EQ(roleMod().getResource("Golds"), 105);
}

TEST_F(CrossSeaTradeVoyageModTest, MoraleAndRoomAreBoughtFromWhatTheHandHas) {
    voyage.getCrossSeaTradeBuyMorale(2, {});
    EXPECT_TRUE(same(agree(21740, R"({"Morale":11})"), R"({"ActionId":21740,"Morale":9,"Num":2,"CityId":2})"));
    EXPECT_TRUE(same(picked(hand(), {"Morale", "oldMorale"}), R"({"Morale":11,"oldMorale":9})"));
    Heard heard{"cross_sea_trade_upgrade_ship"};
    for (const int capacity : {120, 140}) {
        voyage.getCrossSeaTradeBuyCapacity(1, {});
        answer(21739, {{"Stat", 0}, {"Capacity", capacity}});
        // Taking the heard events empties the list, so each pass counts its own: 120 announces an
        // upgraded ship, 140 does not.
        EXPECT_EQ(heard.take().size(), capacity == 120 ? 1u : 0u);
    }
}

TEST_F(CrossSeaTradeVoyageModTest, TheSettlementSumsSalesAndEvents) {
    setTable("TcCrossTradeSeaEventCfg",
        R"([{"EventType":9001,"EventId":1,"Name":"Broker"},{"EventType":9002,"EventId":2,"Name":"Error"}])");
    hold(R"({"CrossTradeSeaRoleSellLog":[[0,0,5,2,60],[0,0,3,1,90],[0,0,5,4,70]]})");
    hand().merge(Value::parse(R"({"EventStats":{"9001-1":2,"9001-3":1,"9002-2":5,"odd":7},"CitySets":[1,2]})"));
    // Sales are summed by goods and listed by id: goods 5 have 2 + 4 sold for 60 + 70.
    EXPECT_TRUE(same(getCrossSeaTradeAllSellDetail(), R"([{"id":3,"num":1,"money":90},{"id":5,"num":6,"money":130}])"));
    EXPECT_EQ(getCrossSeaTradeSellDetail()[3], 3);
    EXPECT_EQ(getCrossSeaTradeSellNum(), 7);
    // Counts are summed by the type before the dash, so Broker has 2 + 1, and the largest sum
    // leads. The key without a dash is left out.
    EXPECT_TRUE(same(getCrossSeaTradeSettlementEvent(), R"([["Error",5],["Broker",3]])"));
    EXPECT_THAT(getCrossSeaTradeSettlementValue(), ElementsAre(Grade::high, Grade::middling, Grade::low));
    EXPECT_EQ(voyage.getCrossSeaTradeShipToward(1).first, CrossSeaTradeVoyageMod::Heading::upRight);
    EXPECT_EQ(voyage.getCrossSeaTradeShipToward(2).first, CrossSeaTradeVoyageMod::Heading::downLeft);
}
