// The player comes back for the same thing.
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/OrderLine.h"
#include "modules/store/recharge/orderNotes.h"

namespace {
class SecondPurchaseTest : public OrderLine {
protected:
    static page::Action goldFor(int amount) { return store::buyButton({{"0", amount, {}, "Gold"}, store::always}); }

    void collect() {
        tapText("Collect");
        settle();
    }

    // The publisher has the money, and the game server has not heard of it.
    void payWithoutNotice(const page::Action& button, const char* orderId) {
        press(button);
        ASSERT_FALSE(payments.empty());
        payments.back().successListener(orderId);
        settle();
    }
};
}

TEST_F(SecondPurchaseTest, ALateNoticeDeliversThePassThatNobodyCouldPayTwice) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    press(pass());
    collect();
    EXPECT_EQ(payments.size(), 1u);
    ledger.orders.push_back({"A1", "5"});
    press(pass());
    collect();
    EXPECT_EQ(ledger.goldOf[payer], gold);
    EXPECT_FALSE(pass().isEnabled);
    EXPECT_EQ(payments.size(), 1u);
}

TEST_F(SecondPurchaseTest, WhatTheServerLearnsAfterAMinuteArrivesByItself) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    ledger.orders.push_back({"A1", "5"});
    passTime(60000);
    settle();
    EXPECT_EQ(ledger.goldOf[payer], gold);
}

TEST_F(SecondPurchaseTest, AnOrderThatIsNeverDeliveredBarsOnlyItsOwnPassAndOnlyForAWeek) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    press(pass(302));
    EXPECT_EQ(payments.size(), 2u) << "the next edition's pass has the same id";
    press(goldFor(6));
    EXPECT_EQ(payments.size(), 3u);
    setNow("2026-05-08 11:00:00");
    press(pass());
    EXPECT_EQ(payments.size(), 3u);
    setNow("2026-05-08 13:00:00");
    press(pass());
    EXPECT_EQ(payments.size(), 4u);
}

TEST_F(SecondPurchaseTest, WaitingGoldIsCollectedOrBoughtOnceMoreAndNeverBarsOtherAmounts) {
    enterAs(payer);
    payWithoutNotice(goldFor(6), "A1");
    ledger.orders.push_back({"A1", "0"});
    press(goldFor(30));
    EXPECT_EQ(payments.size(), 2u);
    press(goldFor(6));
    EXPECT_EQ(payments.size(), 2u);
    picture("store_waiting_orders");
    tapText("Pay Once More");
    passTime(500);
    EXPECT_EQ(payments.size(), 3u);
    press(goldFor(6));
    collect();
    EXPECT_EQ(ledger.goldOf[payer], gold);
}

TEST_F(SecondPurchaseTest, AnotherRulersOrderStandsInNobodysWay) {
    enterAs(other);
    payWithoutNotice(pass(), "A1");
    ledger.orders.push_back({"A1", "5"});
    enterAs(payer);
    press(pass());
    EXPECT_EQ(payments.size(), 2u);

    ledger.orders.push_back({"paid on another device", "5"});
    press(pass());
    EXPECT_EQ(payments.size(), 2u) << "this one may be the ruler's own";
    tapText("Pay Once More");
    passTime(500);
    EXPECT_EQ(payments.size(), 3u);
}

TEST_F(SecondPurchaseTest, NothingIsPaidForAnOfferThatEndsWhileItsPageIsOpen) {
    enterAs(payer);
    const page::Action button = pass();
    isOver = true;
    press(button);
    isOver = false;
    deviceTime += 5;
    button.run({});
    isOver = true;    // before the server has listed the orders
    serve();
    bringReplies();
    EXPECT_TRUE(payments.empty());
    EXPECT_EQ(toasts(), (std::vector<std::string>{"This offer is over.", "This offer is over."}));
    EXPECT_EQ(pass().refusal, "This offer is over.");
}

TEST_F(SecondPurchaseTest, ADeliveryWhoseReplyWasLostIsNotPaidForAgain) {
    enterAs(payer);
    press(pass());
    payments[0].successListener("A1");
    ledger.orders.push_back({"A1", "5", true});    // the server has delivered it, and refuses to do so again
    ledger.refusals = 4;
    settle();
    press(pass());
    EXPECT_EQ(payments.size(), 1u);
    tapText("Later");
    press(pass());
    EXPECT_EQ(payments.size(), 1u) << "only the next login shows what it has brought";
    enterAs(payer);
    press(pass());
    EXPECT_EQ(payments.size(), 2u) << "as the records say that the pass is not there";
}

TEST_F(SecondPurchaseTest, WhatWasBegunWhenTheProgramEndedIsNotPaidAgainWithoutAQuestion) {
    enterAs(payer);
    press(pass());
    ASSERT_EQ(payments.size(), 1u);
    enterAs(payer);    // the publisher's answer went with the program, and its notice takes a while
    for (const page::Action& unrelated : {pass(302), goldFor(6)}) press(unrelated);
    EXPECT_EQ(payments.size(), 3u);
    for (std::size_t later : {1u, 2u}) payments[later].payOnComplete({{"statusCode", -1}});
    press(pass());
    EXPECT_EQ(payments.size(), 3u);
    picture("store_begun_payment");
    tapText("Pay Once More");
    passTime(500);
    ASSERT_EQ(payments.size(), 4u);
    payments[3].payOnComplete({{"statusCode", -1}, {"msg", "cancelled"}});
    press(pass());
    EXPECT_EQ(payments.size(), 5u) << "the publisher said that nothing was paid";
}

TEST_F(SecondPurchaseTest, AnOrderThatAnOlderVersionNotedStandsInTheWay) {
    enterAs(payer);
    orderNotes::add("A1", "5", {{"Role", std::to_string(payer)}, {"PaidAt", dataMod().getNowTime()}});
    ledger.orders.push_back({"A1", "5"});
    press(pass());
    EXPECT_TRUE(payments.empty());
}
