/*
 * Compares two sources of the list of pending orders: what pay() leaves on the device and what the
 * ledger of the server holds. A test pays, changes the ledger to suit its case, and calls open()
 * to ask the server and read the box. The rows and remarks then show how the two were brought
 * together.
 */
#include "scene/welfare/OrderListBox.h"

#include "modules/store/recharge/OrderLine.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class OrderListBoxTest : public OrderLine {
protected:
    // With what the server says to the question for deliveries
    void open(const Value& deliveries = {}) {
        while (!stackPopup().isEmpty()) stackPopup().closeTopPopup();
        orderBook().getOrders(orderListBox::open);
        // A reply may lead to a further request, hence several rounds. Each sets the reply to a
        // waiting 90104 before serve() handles the line.
        for (int request = 0; request < 3; request++) {
            for (Exchange& exchange : line)
                if (exchange.action == 90104) exchange.reply = deliveries;
            serve();
            bringReplies();
        }
        passTime(500);
    }

    void pay(const char* orderId) {
        press(goldFor6());
        ASSERT_FALSE(payments.empty());
        // Without an order id the payment ends through the other callback, with status -1, so the
        // device does not learn which order it was.
        orderId ? payments.back().successListener(orderId) : payments.back().payOnComplete({{"statusCode", -1}});
        settle();
    }

private:
    static page::Action goldFor6() { return store::buyButton({Product{"0", 6, {}, "60 Gold"}, store::always}); }
};
}

TEST_F(OrderListBoxTest, WhatIsPaidForIsListedBeforeTheServerKnowsOfIt) {
    enterAs(payer);
    open();
    EXPECT_TRUE(isShown("No order is waiting to be delivered."));
    pay("A1");
    // This reply carries no orders, so the row that follows can come only from what the device
    // noted when it paid.
    open({{"Stat", 1}, {"Info", "Busy"}});
    EXPECT_TRUE(isShown("60 Gold"));
    EXPECT_TRUE(isShown("Not confirmed yet"));
    picture("store_pending_unconfirmed");
    ledger.orders.push_back({"A1", "0"});
    open();
    EXPECT_FALSE(isShown("Not confirmed yet"));
    EXPECT_EQ(timesShown("Collect"), 1);
}

TEST_F(OrderListBoxTest, WhatMayStandOnALaterPageIsNotCalledUnconfirmed) {
    enterAs(payer);
    pay("A1");
    ledger.orders.push_back({"A1", "0"});
    const Value fullPage = Value::table();
    // The ids run from 1 to 10 and A1 is not among them. As more pages may follow, its absence
    // proves nothing yet.
    for (int order = 1; order <= 10; order++) fullPage.push({{"OrderId", order}, {"ProductId", "0"}, {"HasVerify", 0}});
    orderListBox::open(fullPage);
    for (const bool areMore : {true, false}) {
        serve();
        bringReplies();
        passTime(500);
        EXPECT_EQ(isShown("Show More"), areMore);
        EXPECT_FALSE(isShown("Not confirmed yet"));
        if (areMore) tapText("Show More");
    }
}

TEST_F(OrderListBoxTest, WhatAnotherDeviceHasCollectedIsNotListedAnyMore) {
    enterAs(payer);
    pay("A1");
    ledger.orders.push_back({"A1", "0", true});
    open();
    EXPECT_TRUE(isShown("No order is waiting to be delivered."));
}

TEST_F(OrderListBoxTest, TheRowTellsThatAnotherRulerMayHavePaid) {
    const char* withRemark = "Order A1\nAnother of your rulers may have paid for this.";
    enterAs(other);
    pay(nullptr);
    ledger.orders.push_back({"A1", "0"});
    enterAs(payer);
    open();
    EXPECT_TRUE(isShown(withRemark));
    picture("store_pending_anothers");
    enterAs(other);
    open();
    EXPECT_FALSE(isShown(withRemark));
}
