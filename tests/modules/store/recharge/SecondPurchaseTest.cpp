// The player comes back for the same thing.
#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/OrderLine.h"
#include "modules/store/recharge/OrderWatch.h"
#include "modules/store/recharge/orderNotes.h"
#include "ui/widgets/StackPopup.h"

namespace {
// The two sources of truth are moved separately here: the callbacks in payments say what the
// publisher tells the phone, and ledger.orders holds what the game server has heard. A test makes
// them disagree, presses the same button again, and counts the payments to see whether the player
// was charged, asked or given his goods.
class SecondPurchaseTest : public OrderLine {
protected:
    static page::Action goldFor(int amount) {
        return store::buyButton({Product{"0", amount, {}, "Gold"}, store::always});
    }

    void collect() {
        tapText("Collect");
        settle();
    }

    // The publisher has the money, and the game server has not heard of it.
    void payWithoutNotice(const page::Action& button, const char* orderId) {
        // An ASSERT ends this helper but not the test that called it. The newest payment is the
        // one that gets the order.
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
    // The order is known from the publisher, so the second press offers to collect it. The server
    // cannot deliver yet, and the order must survive this failed attempt for the next press to
    // find it.
    press(pass());
    collect();
    EXPECT_EQ(payments.size(), 1u);
    ledger.orders.push_back({"A1", "5"});
    press(pass());
    collect();
    EXPECT_EQ(ledger.goldOf[payer], gold);
    EXPECT_FALSE(pass().refusal.empty());
    EXPECT_EQ(payments.size(), 1u);
}

TEST_F(SecondPurchaseTest, WhatTheServerLearnsAfterAMinuteArrivesByItself) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    ledger.orders.push_back({"A1", "5"});
    // Nobody presses anything: the order is checked again as time passes.
    passTime(60000);
    settle();
    EXPECT_EQ(ledger.goldOf[payer], gold);
}

TEST_F(SecondPurchaseTest, AnOrderThatIsNeverDeliveredBarsOnlyItsOwnPassAndOnlyOnItsDay) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    press(pass(302));
    EXPECT_EQ(payments.size(), 2u) << "the next edition's pass has the same id";
    press(goldFor(6));
    EXPECT_EQ(payments.size(), 3u);
    price = 30;
    press(pass());
    EXPECT_EQ(payments.size(), 3u) << "it is the same pass at a new price";
    // The order was paid on May 1 at noon and counts for seven days. An hour before they end the
    // player is still asked, and an hour after, at 13:00 on May 8, the press pays at once.
    for (const char* asked : {"2026-05-02 00:00:01", "2026-05-08 11:00:00"}) {
        setNow(asked);
        press(pass());
        EXPECT_EQ(payments.size(), 3u) << "it may still come";
        EXPECT_EQ(std::ranges::count(shownTexts(), "Pay Once More"), 1);
        stackPopup().closeTopPopup();
    }
    setNow("2026-05-08 13:00:00");
    press(pass());
    EXPECT_EQ(payments.size(), 4u);
}

TEST_F(SecondPurchaseTest, AnEarlierOrderIsNotPaidAgainWhileTheServerIsAskedForIt) {
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    ledger.orders.push_back({"A1", "5"});
    enterAs(payer, "2026-05-02 12:00:00");
    press(pass());
    // Looked at before settle, while the answer is still on its way: offering a second payment now
    // would be too early, as the order is about to arrive.
    EXPECT_EQ(std::ranges::count(shownTexts(), "Pay Once More"), 0);
    settle();
    EXPECT_EQ(payments.size(), 1u);
    EXPECT_EQ(ledger.goldOf[payer], gold);
}

TEST_F(SecondPurchaseTest, WaitingGoldIsCollectedOrBoughtOnceMoreAndNeverBarsOtherAmounts) {
    enterAs(payer);
    payWithoutNotice(goldFor(6), "A1");
    ledger.orders.push_back({"A1", "0"});
    // Gold of any amount has the id "0", and the server's entry for A1 names no amount. What the
    // phone noted when paying tells 6 from 30, so 30 is paid without a question and 6 is not.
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
    // A1 is on the server's list for the account, but this phone noted it as the other ruler's.
    // The next order has no such note, so the ruler has to be asked.
    EXPECT_EQ(payments.size(), 2u);

    ledger.orders.push_back({"paid on another device", "5"});
    press(pass());
    EXPECT_EQ(payments.size(), 2u) << "this one may be the ruler's own";
    picture("store_unknown_order");
    tapText("Pay Once More");
    passTime(500);
    EXPECT_EQ(payments.size(), 3u);
}

TEST_F(SecondPurchaseTest, NothingIsPaidForAnOfferThatEndsOrChangesWhileItsPageIsOpen) {
    struct Case {
        const char* what;
        std::function<void()> change, changeBack;
    };
    enterAs(payer);
    const page::Action button = pass();
    // The button keeps the offer it was made with, and the offer is compared twice. The first
    // press meets the change at once. The second starts while the offer holds, and meets the
    // change when the server's list comes back. That makes two toasts a case and no payment.
    for (const auto& [what, change, changeBack] : {Case{"it is over", [&] { isOver = true; }, [&] { isOver = false; }},
             {"it has another price", [&] { price = 30; }, [&] { price = 6; }},
             {"the next event has begun", [&] { laterEditions = 1; }, [&] { laterEditions = 0; }}}) {
        SCOPED_TRACE(what);
        const std::size_t toldBefore = toasts().size();
        change();
        press(button);
        changeBack();
        // Gets past the double-tap guard, which would otherwise drop this attempt for the wrong
        // reason.
        deviceTime += 5;
        button.run({});
        change();    // before the server has listed the orders
        serve();
        bringReplies();
        changeBack();
        EXPECT_TRUE(payments.empty());
        ASSERT_EQ(toasts().size(), toldBefore + 2);
        EXPECT_EQ(toasts().back(), "This offer is over.");
    }
    isOver = true;
    EXPECT_EQ(pass().refusal, "This offer is over.");
}

TEST_F(SecondPurchaseTest, NothingIsPaidOnceThePlayerHasLeftThePage) {
    enterAs(payer);
    const auto page = stackPopup().newPopup();
    stage().root()->insert(page);
    // The errand belongs to the page, so the reply that comes after closing it must not lead to a
    // payment.
    Errand::begin(*page, [&] { pass().run({}); });
    page->closePopup();
    serve();
    bringReplies();
    EXPECT_TRUE(payments.empty());
}

TEST_F(SecondPurchaseTest, ABegunPaymentEndsOnlyWithWhatIsKnownOfItself) {
    using Payment = SdkManager::Payment;
    struct Case {
        const char* answer;
        std::function<void(const Payment&)> tell;
        bool isEnd;
    };
    const auto result = [](int status) { return Value{{"statusCode", status}}; };
    enterAs(payer);
    press(goldFor(6));
    // isEnd says whether the answer removes the note of the begun payment. Status 0 without an
    // order leaves it, since money may have been taken and the order may still come.
    for (const auto& [answer, tell, isEnd] :
        {Case{"an order", [](const Payment& paid) { paid.successListener("A1"); }, true},
            {"refused", [=](const Payment& paid) { paid.payOnComplete(result(-1)); }, true},
            {"over a limit", [=](const Payment& paid) { paid.payOnComplete(result(3)); }, true},
            {"paid, but no order", [=](const Payment& paid) { paid.payOnComplete(result(0)); }, false},
            {"failed", [=](const Payment& paid) { paid.afterIAPCallback(result(-1)); }, true},
            {"went well", [=](const Payment& paid) { paid.afterIAPCallback(result(0)); }, false},
            {"an earlier order is in the way", [](const Payment& paid) { paid.consumeOrderListener(); }, true}}) {
        SCOPED_TRACE(answer);
        deviceTime += 5;
        // Goes past the button, which would ask about the gold already begun. That first payment
        // stays open as a bystander: two notes become one with the first answer, and repeating the
        // answer must not remove the other.
        rechargeMod().buy({"0", 6, {}, "Gold"});
        const int begun = orderNotes::begunBy(payer).size();
        tell(payments.back());
        tell(payments.back());
        EXPECT_EQ(orderNotes::begunBy(payer).size(), begun - int(isEnd)) << "another one is for the same gold";
    }
}

TEST_F(SecondPurchaseTest, AnOrderCountsWhateverElseThePublisherTells) {
    // A refusal before the order must not make it be ignored, and one after it must not cancel it.
    // Each round brings its gold, hence twice the amount at the end.
    for (const bool isRefusedFirst : {true, false}) {
        enterAs(payer);
        const char* order = isRefusedFirst ? "A1" : "A2";
        press(goldFor(6));
        ledger.orders.push_back({order, "0"});
        const auto refuse = [&] { payments.back().payOnComplete({{"statusCode", -1}}); };
        if (isRefusedFirst) refuse();
        payments.back().successListener(order);
        if (!isRefusedFirst) refuse();
        settle();
    }
    EXPECT_EQ(ledger.goldOf[payer], 2 * gold);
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
    // Until now the phone could not tell whether the pass had come. The new login brings fresh
    // records without it, so the player may pay.
    enterAs(payer);
    press(pass());
    EXPECT_EQ(payments.size(), 2u) << "as the records say that the pass is not there";
}

TEST_F(SecondPurchaseTest, RecordsShowADeliveryOnlyIfTheyAreAMinuteYounger) {
    struct Case {
        const char* login;
        bool isShown;
    };
    // The order was last asked about at 12:00. Records from 12:00:30 are too close to it to prove
    // that the delivery is in them, so the player is asked. Those from 12:05 are trusted, and he
    // can buy again.
    for (const auto& [at, isShown] : {Case{"2026-05-01 12:00:30", false}, {"2026-05-01 12:05:00", true}}) {
        SCOPED_TRACE(at);
        enterAs(payer);
        orderNotes::add("A1", "5",
            {{"Role", std::to_string(payer)}, {"PaidAt", dataMod().getNowTime()}, {"Amount", 6}, {"Event", "301"}});
        orderNotes::setAskedAt("A1", dataMod().getNowTime());
        ledger.orders = {{"A1", "5", true}};
        enterAs(payer, at);
        const std::size_t before = payments.size();
        press(pass());
        EXPECT_EQ(payments.size() > before, isShown);
        if (!isShown) tapText("Later");
    }
}

TEST_F(SecondPurchaseTest, TheListOfDeliveriesIsReadOnceUntilTheOrderIsCheckedAgain) {
    int lists = 0;
    const auto pressAndCount = [&] {
        lists = 0;
        press(pass());
        return lists;
    };
    onRequest = [&](int action) { lists += action == 90104; };
    enterAs(payer);
    payWithoutNotice(pass(), "A1");
    // The first press fetches the list and the second reuses it. Collecting checks the order
    // again, which may change the list, so the next press has to fetch it anew.
    EXPECT_EQ(pressAndCount(), 1);
    EXPECT_EQ(pressAndCount(), 0);
    collect();
    EXPECT_EQ(pressAndCount(), 1);
}

TEST_F(SecondPurchaseTest, WhatWasBegunWhenTheProgramEndedIsNotPaidAgainWithoutAQuestion) {
    enterAs(payer);
    press(pass());
    ASSERT_EQ(payments.size(), 1u);
    enterAs(payer);    // the publisher's answer went with the program, and its notice takes a while
    for (const page::Action& unrelated : {pass(302), goldFor(6)}) press(unrelated);
    EXPECT_EQ(payments.size(), 3u);
    // Ends the two unrelated payments, so that the question below can be only about the pass begun
    // before the restart.
    for (std::size_t later : {1u, 2u}) payments[later].payOnComplete({{"statusCode", -1}});
    press(pass());
    EXPECT_EQ(payments.size(), 3u);
    picture("store_begun_payment");
    tapText("Pay Once More");
    passTime(500);
    ASSERT_EQ(payments.size(), 4u);
    // This refusal ends the second payment for the pass. The first is still open, but by agreeing
    // to pay once more the player has accepted that, and is not asked again.
    payments[3].payOnComplete({{"statusCode", -1}, {"msg", "cancelled"}});
    press(pass());
    EXPECT_EQ(payments.size(), 5u) << "the publisher said that nothing was paid, and the player knows of the other";
}

TEST_F(SecondPurchaseTest, APaymentThatThePlayerKnowsOfIsNotAskedAboutButItsOrderIsOffered) {
    enterAs(payer);
    press(pass());
    enterAs(payer);
    press(pass());
    tapText("Pay Once More");
    passTime(500);
    payments.back().payOnComplete({{"statusCode", -1}});
    ledger.orders.push_back({"A1", "5"});
    enterAs(payer);
    settle();
    // The publisher never named A1 to this phone, so no note ties it to a ruler. It is therefore
    // offered as a stray order and not collected by itself.
    EXPECT_EQ(ledger.goldOf[payer], 0) << "it may be another ruler's";
    EXPECT_EQ(orderWatch().getStrayOrders().size(), 1);
}

TEST_F(SecondPurchaseTest, AnOrderThatComesWhileThePlayerIsAskedIsShownInsteadOfPaidAgain) {
    enterAs(payer);
    press(pass());
    press(pass());
    payments[0].successListener("A1");
    settle();    // the server has not heard of it
    // The question was about a payment without an order. Now that A1 is known the agreement is out
    // of date, and the tap leads to collecting.
    tapText("Pay Once More");
    passTime(500);
    EXPECT_EQ(payments.size(), 1u);
    ledger.orders.push_back({"A1", "5"});
    collect();
    EXPECT_EQ(ledger.goldOf[payer], gold);
}

TEST_F(SecondPurchaseTest, ACollectedOrderEndsThePaymentOfItsAmount) {
    enterAs(payer);
    // The 30 is begun first, so removing simply the oldest note would leave the wrong one. The
    // check itself names no amount. Lists in a Value count from 1.
    for (const int amount : {30, 6}) press(goldFor(amount));
    ledger.orders.push_back({"A1", "0"});    // for 6
    orderBook().orderCheck({"A1", "0"});
    settle();
    const Value begun = orderNotes::begunBy(payer);
    ASSERT_EQ(begun.size(), 1);
    EXPECT_EQ(begun[1]["Amount"], 30);
}

TEST_F(SecondPurchaseTest, AnOrderThatAnOlderVersionNotedStandsInTheWay) {
    enterAs(payer);
    // This note lacks the Amount and Event that newer ones have. It then has to match by product
    // id alone, and bars the pass of an event as well as the one without.
    orderNotes::add("A1", "5", {{"Role", std::to_string(payer)}, {"PaidAt", dataMod().getNowTime()}});
    ledger.orders.push_back({"A1", "5"});
    for (const page::Action& button : {pass(), store::buyButton({Product{"5", 6, {}, "Pass"}, store::always})}) {
        press(button);
        EXPECT_TRUE(payments.empty());
        EXPECT_EQ(std::ranges::count(shownTexts(), "Collect"), 1);
        stackPopup().closeTopPopup();
    }
}
