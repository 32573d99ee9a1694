/*
 * Plays the sea trade: cities and teams, voyages between ports, and an auction house with open,
 * sealed and falling-price sales. Tests press buttons by their texts, let time run with passTime()
 * in milliseconds and compare requests, texts and holdings. Trade Money ties the parts together,
 * as voyages add to it and bids bind it. Tests that shift the trading hours do so in the court's
 * block and call enter() before opening the sea, so that the game starts with the changed times.
 */
#include "WalkTest.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "practice/clock.h"
#include "ui/shown.h"

namespace {
// The auction house lies behind the sea page, so openAuction() goes through openSea().
class CrossSeaTradePageTest : public WalkTest {
protected:
    void openSea() {
        visit("Sea Trade");
        press("Sea");
    }

    void openAuction() {
        openSea();
        press("Auction House", "Enter");
    }
};
}

// Follows one city from conquest to income. Its yield and the store depend on the appointment, so
// Collect comes after it.
TEST_F(CrossSeaTradePageTest, ACityIsConqueredStaffedAndBuiltAndItsCoinsAreSpent) {
    visit("Sea Trade");
    press("Reed Harbour", "Unlock");
    press("Reed Harbour", "Enter");
    for (const char* stronghold : {"The Breakwater", "The Customs House"}) {
        press(stronghold, "Attack");
        EXPECT_TRUE(sees("Victory"));
        press("OK");
    }
    press("Win 3 stars", "Claim");
    press("OK");
    press("Appoint");
    press("+25");
    press("OK");
    EXPECT_EQ(sent(21706)["DispatchMsg"], R"({"1":[12]})");
    EXPECT_TRUE(sees("Reed Harbour: from 100 to 125"));
    press("OK");
    press("Appoint");
    press("OK");
    // Confirming the same appointment again must not announce a change; the first time the text
    // read "from 100 to 125".
    EXPECT_FALSE(sees("Reed Harbour: from")) << "nothing has changed";
    press("Build");
    look("trade_city");
    back();
    // The store fills while the test runs, so the last digits of the coins and of the time are
    // left open here and in the coin checks below.
    EXPECT_TRUE(sees("In store 1,25") && sees("Full in 06:5"));
    press("Collect");
    EXPECT_TRUE(sees("Trade Coins 2,15") && sees("Yield an hour 1,250"));
    look("trade_cities");
    press("Teams");
    press("Team 2", "Choose");
    press("Level 96");
    press("OK");
    // Minister 12 joins the second team alone, with zeros for the empty places, and the first team
    // stays as it was.
    EXPECT_TRUE(sent(21703)["TeamList"].text().starts_with("[[1,2,3,4,5],[12,0,0,0,0],"));
    look("trade_teams");
    press("Shop");
    press("Sailing Permit", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Trade Coins 1,85") && sees("2 left"));
    look("trade_shop");
    press("Merchant's Pack", "US$4.99");
    press("Pay Nothing");
    passTime(3600);
    press("OK");
    EXPECT_TRUE(sees("Merchant's Pack 1 left"));
    expectOwnsWhatTheServerSays();
}

// The first voyage makes a small profit and ends by choice; the second meets pirates and a crew
// that loses heart. The ports are chosen for what happens in them, so their order matters.
TEST_F(CrossSeaTradePageTest, GoodsAreBoughtInOnePortAndSoldInTheNextAtThePricesShown) {
    openSea();
    look("trade_sea");
    tap(*shownImages("glyph_chat").back());
    passTime(500);
    type("Fair winds!");
    press("Send");
    EXPECT_TRUE(sees("Fair winds!"));
    back();
    press("Set Sail");
    press("Choose a Port");
    press("Reed Harbour");
    press("Tea", "Buy");
    press("OK");
    EXPECT_TRUE(same(sent(21735), R"({"ItemId":1,"ItemNum":1,"ItemPrice":40})"));
    press("Sail On");
    press("Pearl Bay");
    EXPECT_TRUE(sees("Pepper is cheap in Spice Cape") && sees("cheered up in Spice Cape"));
    press("A thrifty broker", "Accept");
    look("trade_market");
    press("End Voyage");
    press("OK");
    press("Finish");
    // Goods in the hold block the end of the voyage. The tea has to be sold first.
    EXPECT_EQ(lastToast(), "Sell your goods first.");
    press("Tea", "Sell");
    press("OK");
    EXPECT_EQ(sent(21736)["ItemPrice"], 63);
    press("Finish");
    // The ship starts with 5,000: less 40 for the tea, plus 63 from its sale, gives 5,023. Added
    // to the 20,000 at home this makes the 25,023 below.
    EXPECT_TRUE(sees("You return with 5,023 Trade Money."));
    press("OK");
    EXPECT_TRUE(sees("Trade Money 25,023") && sees("Free voyages: 0"));

    press("Set Sail");    // for a permit; a hold that stays empty lets the hand end, too
    press("OK");
    press("Choose a Port");
    press("Spice Cape");
    press("Ship");
    press("A larger hold", "Buy");
    look("trade_ship");
    EXPECT_TRUE(sees("Blessing of the Sea Goddess"));
    press("Market");
    press("Tea", "Buy");
    press("OK");
    press("Sail On");
    press("Pearl Bay");
    EXPECT_TRUE(sees("The pirates took 1 Tea."));
    look("trade_pirates");
    // The condition is never met, so this scrolls to the end and moves the port's heading out of
    // view. Only then does finding the next heading on the screen prove that the page has gone
    // back to the top.
    scrollThrough([] { return false; });
    EXPECT_FALSE(isShown("Pearl Bay, round 2 of 5"));
    press("Sail On");
    press("Spice Cape");
    EXPECT_TRUE(isShown("Spice Cape, round 3 of 5")) << "each port is shown from the top";
    EXPECT_TRUE(sees("Morale 30"));
    look("trade_morale");
    press("Morale", "Buy");
    press("OK");
    // The one point bought doesn't save the voyage: after the next port the crew sails home, in
    // round 4 of 5.
    EXPECT_TRUE(sees("Morale 31"));
    press("Sail On");
    press("Pearl Bay");
    EXPECT_TRUE(sees("A crew without morale sails home.") && !sees("cheered up")) << "no port lies ahead";
    look("trade_homesick");
    press("Finish");
    EXPECT_TRUE(sees("You return with 2,460 Trade Money.")) << "Spice Cape has other prices than on the last voyage";
    EXPECT_TRUE(sees("Pirates") && sees("Luck: low, Ports seen: fair, Profit: low"));
    look("trade_result");
    expectOwnsWhatTheServerSays();
}

// The tea is still in the hold when trading ends. It is credited at its price of 40, so the ship
// brings back her full 5,000 and the total is 25,000, with no profit or loss.
TEST_F(CrossSeaTradePageTest, AShipThatIsAtSeaWhenTradingEndsComesHomeWithHerMoneyOnce) {
    practiceClock::begin(court().block("TradeSea")["CrossTradeActivity"]["TradeOpenTime"], "2");
    enter();
    openSea();
    press("Set Sail");
    press("Choose a Port");
    press("Reed Harbour");
    press("Tea", "Buy");
    press("OK");
    passTime(62'000);
    EXPECT_TRUE(sees("Rewards end in") && sees("Trade Money 25,000")) << "her goods fetch what they have cost";
    // Calls the module directly because the page no longer offers the step. The late request must
    // be refused without paying the ship's money a second time.
    crossSeaTradeVoyageMod().getCrossSeaTradeContinueRound(1, {});    // as if the tap had been on its way
    passTime(100);
    EXPECT_EQ(lastToast(), "Your ship has come home already.");
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSeaTradePageTest, TheAuctionHouseKeepsItsHoursHoweverSoonTheTradingEnds) {
    practiceClock::moveOn(court().block("TradeSea")["CrossTradeActivity"], 3 * 3600);
    enter();
    openSea();
    EXPECT_TRUE(sees("Ends in 2d 06:5") && sees("Open on auction days from 00:00 to 23:59"));
}

TEST_F(CrossSeaTradePageTest, AnOpenBidIsSentOnceAtThePriceThatWasAskedAboutAndItsItemArrives) {
    openAuction();
    press("Speak");
    press("This one is mine!", "Send");
    passTime(100);
    EXPECT_TRUE(sees("This one is mine!"));
    look("auction_open");
    press("Bid");
    EXPECT_TRUE(sees("Bid 1,050 Trade Money"));
    // A rival's bid arrives while the question is still open. The player agreed to 1,050, which
    // still beats 1,040, so that sum has to be sent and not a newly raised one.
    court().push(21763, Value::parse(R"({"OrderId":1,"LotId":1,"FirstRoleInfo":["Wei",1040,1,9]})"));
    passTime(1500);
    press("OK");
    EXPECT_EQ(timesSent(21763), 1);
    EXPECT_EQ(sent(21763)["TradeMoney"], 1050);
    EXPECT_TRUE(sees("Trade Money 18,950")) << "the rest is all that he can bid on other items";
    passTime(31'000);
    press("Result");
    passTime(1000);
    EXPECT_TRUE(sees("Won for 1,050 Trade Money"));
    press("OK");
    // The 1,050 were taken off the 20,000 when the bid was made. Winning must not take them again.
    EXPECT_TRUE(sees("Trade Money 18,950"));
    expectOwnsWhatTheServerSays();
}

// Covers losing in two forms: being outbid in the open auction, where the money comes free at
// once, and a sealed bid that turns out too low when the results are opened.
TEST_F(CrossSeaTradePageTest, WhoBidsLessThanARivalLosesTheItemAndKeepsHisMoney) {
    const auto bid = [this](const char* sum) {
        press("Other Sum");
        type(sum);
        press("OK");
    };
    openAuction();
    passTime(31'000);
    press("Result");
    passTime(1000);
    EXPECT_TRUE(sees("Sailing Permit Lady Fan (S1 Practice) leads with 2,000")) << "nobody tells of what he let pass";
    bid("2100");
    EXPECT_TRUE(sees("Practice (S1 Practice) leads with 2,100"));
    passTime(3000);
    // The rival has answered the 2,100, so that sum is no longer bound and all 20,000 are
    // available again.
    EXPECT_TRUE(sees("Lady Fan (S1 Practice) leads with 2,206") && sees("Trade Money 20,000"));
    passTime(31'000);
    press("Result");
    passTime(1000);
    look("auction_lost");
    EXPECT_TRUE(sees("went to Lady Fan (S1 Practice) for 2,206"));
    press("OK");

    press("Sealed Auction");
    for (const char* goods : {"Silver", "Grain"}) {
        press(goods, "Bid");
        type("600");
        press("OK");
    }
    back();
    press("Auction House", "Enter");
    press("OK");
    // Two bids of 600 had bound 1,200. Silver is won and its 600 are spent; Grain goes to the
    // rival for 750 and its 600 return, which leaves 19,400.
    EXPECT_TRUE(sees("Trade Money 19,400")) << "the second one was worth 750 to the rival";
    press("Records");
    press("Sealed Auction", "View");
    press("Grain", "Bids");
    EXPECT_TRUE(sees("Lady Fan (S1 Practice) 750 Practice (S1 Practice) 600"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSeaTradePageTest, ASealedBidBindsItsMoneyAndAFallingPriceIsPaidAsItWasShown) {
    openAuction();
    press("Sealed Auction");
    EXPECT_TRUE(sees("Ends in"));
    // Only the last sum may be sent. "6e2" would be 600 as a number but isn't written in plain
    // digits, 499 is too low, and 20001 is one more than the player has.
    for (const char* sum : {"6e2", "499", "20001", "600"}) {
        press("Silver", "Bid");
        type(sum);
        press("OK");
    }
    EXPECT_EQ(timesSent(21766), 1);
    EXPECT_TRUE(sees("Your bid: 600") && sees("Trade Money 19,400"));
    look("auction_sealed");
    press("Falling Prices");
    passTime(61'000);
    look("auction_falling");
    press("Buy");
    // The price falls on while the question is open. The purchase still has to go out at the 1,000
    // that was shown when Buy was pressed.
    passTime(60'000);
    press("OK");
    EXPECT_TRUE(same(sent(21768), R"({"ActivityId":"sea1","OrderId":3,"LotId":1,"TradeMoney":1000,"LotNum":1})"));
    press("OK");
    EXPECT_TRUE(sees("4 left") && sees("Yours: 1"));
    back();
    press("Auction House", "Enter");
    EXPECT_TRUE(sees("Won at the auction"));
    press("OK");
    press("Records");
    press("Sealed Auction", "View");
    press("Bids");
    EXPECT_TRUE(sees("600"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossSeaTradePageTest, GoldBuysASeatFromItsHolderAndALookIntoAPurse) {
    openAuction();
    press("Seats");
    // 60 isn't enough to take the seat from its holder and must not be sent; 70 is.
    for (const char* sum : {"60", "70"}) {
        press("Seat of honour 1", "Take");
        type(sum);
        press("OK");
    }
    EXPECT_EQ(timesSent(21762), 1);
    EXPECT_TRUE(same(sent(21762), R"({"ActivityId": "sea1", "OrderId": 1, "SeatId": 1, "Gold": 70})"));
    EXPECT_FALSE(sees("Lady Fan"));
    look("auction_seats");
    back();
    press("Records");
    press("Purses");
    EXPECT_FALSE(sees("21,500"));
    press("Lady Fan", "Look Into");
    // The payment opens one purse. The other sum must stay hidden.
    EXPECT_TRUE(sees("21,500") && !sees("18,200"));
    look("auction_purses");
    expectOwnsWhatTheServerSays();
    backToPalace();
    // A new login drops what the page remembered, so the figure can be seen again only if the
    // purchase itself was kept.
    enter();
    openAuction();
    press("Records");
    press("Purses");
    EXPECT_TRUE(sees("21,500")) << "after the next login, too";
}

TEST_F(CrossSeaTradePageTest, TheRankingsAreReadAndNothingIsLeftBehind) {
    visit("Sea Trade");
    press("Ranking");
    look("trade_ranking");
    press("Pay Homage");
    // Homage can be paid once, so its button has to disappear after the tap.
    EXPECT_FALSE(sees("Pay Homage"));
    press("All Servers");
    EXPECT_TRUE(sees("Admiral Ho"));
    back();
    press("Rank Rewards");
    look("trade_rank_award");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Sea Trade", {"Teams", "Shop", "Ranking", "Sea", "Enter", "Sealed Auction", "Falling Prices"});
}
