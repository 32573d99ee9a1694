/*
 * Plays the server for the order book and counts what it is asked. The fixture logs in and answers
 * the order list (90103) first, so that checks (90102) start from a quiet session. A check begins
 * with orderCheck or takePaid, but its requests go out only as passTime moves the clock.
 * answerChecks replies to them and counts them, and that number shows whether a reply has ended
 * the check or left it running.
 */
#include "modules/store/recharge/OrderBook.h"

#include "PayTest.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/orderLists.h"
#include "modules/store/recharge/orderNotes.h"
#include "ui/Finger.h"
#include "ui/Loading.h"
#include "ui/NetPopup.h"

namespace {
class OrderBookTest : public PayTest {
protected:
    OrderBookTest() {
        login();
        agree(90103);
    }

    // Answers every check of the next minute like this, and counts them.
    int answerChecks(const Value& reply) {
        // Twenty rounds of 3 seconds make the minute, ample for a check of four requests. The
        // inner loop goes on until nothing is asked, because checks of several orders can fall due
        // in one round.
        int requests = 0;
        for (int round = 0; round < 20; round++) {
            passTime(3000);
            for (; isAsked(90102); requests++) answer(90102, reply.copy());
        }
        return requests;
    }
    int refuseChecks() { return answerChecks({{"Stat", 9}, {"Info", "Not yet"}}); }

    void pay(const char* orderId) {
        orderBook().takePaid({orderId, "4"}, {{"Role", std::to_string(role)}, {"PaidAt", dataMod().getNowTime()}});
    }
};
}

TEST_F(OrderBookTest, MostValuesOfStatAreDeliveries) {
    int order = 0;
    const auto requestsFor = [&](const Value& stat) {
        // Each value needs a new id, since a delivered order is not asked for again and would give
        // 0.
        orderBook().orderCheck({++order, "1"});
        return answerChecks({{"Stat", stat}});
    };
    for (int kind : {0, 2, 8, 10, 11, 13, 31, 33, 35, 39}) EXPECT_EQ(requestsFor(kind), 1) << kind;
    EXPECT_TRUE(toasts().empty());
    for (const Value& stat : {Value(-1), Value(9), Value(12), Value(32), Value(34), Value(40), Value(), Value("no")})
        EXPECT_EQ(requestsFor(stat), 4) << stat.json();
}

TEST_F(OrderBookTest, EachOrderHasFourRequestsOfItsOwnThreeSecondsApart) {
    pay("a");
    passTime(2900);
    EXPECT_FALSE(isAsked(90102));
    passTime(100);
    const Value sent = answer(90102, {{"Stat", 9}});
    EXPECT_EQ(sent["Uid"], sdkManager().getUserId());
    EXPECT_EQ(sent["DeviceId"], sdkManager().getDeviceId());
    pay("b");
    // Order a has had one request already, so these rounds bring its second to fourth and b's
    // first to third. Only a runs out and shows its Info; b's fourth is left for the lost reply
    // below.
    for (int round = 0; round < 3; round++) {
        passTime(3000);
        EXPECT_EQ(answer(90102, {{"Stat", 9}, {"Info", "No a"}})["OrderId"], "a");
        EXPECT_EQ(answer(90102, {{"Stat", 9}, {"Info", "No b"}})["OrderId"], "b");
        loading().cancel(90102);    // as the connection does
        EXPECT_TRUE(loading().isShown());
    }
    EXPECT_EQ(toasts(), std::vector<std::string>{"No a"});
    EXPECT_EQ(answerChecks({}), 1) << "a lost reply counts as well";
    EXPECT_EQ(toasts().back(), "Your payment is not confirmed yet. You will find it among your pending orders.");
    EXPECT_FALSE(loading().isShown());
}

TEST_F(OrderBookTest, TheIndicatorNeverCoversTheOfferToSendAgain) {
    pay("a");
    bool isSentAgain = false;
    netProtocol().reRequestPopup([&] { isSentAgain = true; }, {}, {});
    pay("b");
    passTime(500);
    tapText("Try again");
    EXPECT_TRUE(isSentAgain);
    logout();
    EXPECT_FALSE(loading().isShown());
}

TEST_F(OrderBookTest, AFinalFailureIsRememberedUntilTheListIsFetchedAnew) {
    const auto recheck = [](const char* product) { return orderBook().orderCheck({"a", product, {}, {}, true}); };
    recheck("13_5");
    EXPECT_EQ(refuseChecks(), 1);
    EXPECT_FALSE(recheck("16")) << "there is no list yet to remember it for";
    orderBook().getOrders({});
    agree(90103);
    // This refusal belongs to the recheck of "16" above, and by now there is a list to remember it
    // for. The next recheck is therefore turned away (true) without a request, and its message is
    // the third toast after those of the two refusals.
    EXPECT_EQ(refuseChecks(), 1);
    EXPECT_TRUE(recheck("16"));
    EXPECT_EQ(refuseChecks(), 0);
    EXPECT_EQ(toasts().size(), 3u);

    // A later page leaves the failure remembered; only the first page, fetched below, makes the
    // list new and forgets it.
    orderBook().getOrdersByType(2, 2, {});
    agree(90104);
    EXPECT_TRUE(recheck("16"));
    orderBook().getOrdersByType(2, 1, {});
    EXPECT_EQ(agree(90104)["Size"], 10);
    EXPECT_FALSE(recheck("130_4"));
    EXPECT_EQ(refuseChecks(), 4);
}

TEST_F(OrderBookTest, ASecondCallerJoinsTheCheckAndDoesNotShortenIt) {
    std::string told;
    orderBook().orderCheck({"a", "4", [&](Value) { told += "flow "; }});
    orderBook().orderCheck({"a", "4", [&](Value) { told += "list "; }, {}, true});
    passTime(3000);
    answer(90102, {{"Stat", 9}});
    // The refusal just before did not end the check, so one more request brings the delivery. Both
    // callers hear of it, in the order in which they joined.
    EXPECT_EQ(answerChecks({{"Stat", 4}}), 1);
    EXPECT_EQ(told, "flow list ");

    logout();
    setLanguage("en");
    login();
    pay("a");
    orderBook().orderCheck({"a", "4"});
    EXPECT_EQ(refuseChecks(), 0) << "not even a restart forgets the delivery";
    EXPECT_FALSE(orderNotes::find("a"));
}

TEST_F(OrderBookTest, AWaitingOrderIsFoundByItsProductAsText) {
    const auto isWaiting = [&](const Value& products) {
        // Stays empty until the callback runs, so value() would throw if the lookup gave no
        // answer. Products are compared as text: "24" is found, the number 24 is not.
        std::optional<bool> found;
        orderBook().haveNoValidation(products, [&](bool answered) { found = answered; });
        agree(90103, R"({"OrderList": [{"ProductId": "24", "HasVerify": 0}, {"ProductId": "30", "HasVerify": 1}]})");
        return found.value();
    };
    EXPECT_TRUE(isWaiting("24"));
    EXPECT_TRUE(isWaiting(Value::list({"1", "24"})));
    EXPECT_FALSE(isWaiting(24));
    EXPECT_FALSE(isWaiting("30"));
}

TEST_F(OrderBookTest, AWaitingOrderIsLookedForOnEveryPageAndAnUnreadPageClearsNoPayment) {
    // Filled up to pageSize(), the first page cannot be the last, and as its orders are of another
    // product, the answer depends on page 2.
    const Value full = Value::table();
    while (full.size() < orderLists::pageSize()) full.push({{"ProductId", "1"}, {"HasVerify", 0}});
    struct Case {
        const char* secondPage;
        std::optional<bool> isWaiting;
    };
    for (const auto& [secondPage, isWaiting] :
        {Case{R"({"Stat": 0, "OrderList": [{"ProductId": "24", "HasVerify": 0}]})", true},
            Case{R"({"Stat": 0, "OrderList": []})", false}, Case{R"({"Stat": 1, "Info": "Busy"})", std::nullopt}}) {
        // After a refused second page this must still be empty: neither yes nor no is known, so
        // the callback may not run.
        std::optional<bool> found;
        orderBook().haveNoValidation("24", [&](bool answered) { found = answered; });
        answer(90103, {{"Stat", 0}, {"OrderList", full}});
        EXPECT_EQ(answer(90103, Value::parse(secondPage))["Page"], 2);
        EXPECT_EQ(found, isWaiting) << secondPage;
        EXPECT_FALSE(isAsked(90103));
    }
}
