// A purchase is cut at every step in every way. What was paid arrives once, at the role that paid, and nothing else does.
#include "PayTest.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "runtime/Runtime.h"
#include "scene/store/buyButton.h"
#include "ui/Finger.h"
#include "ui/Loading.h"

#include <algorithm>

namespace {
enum class Step { paying, waiting, requestOnItsWay, replyOnItsWay, delivered };
enum class Cut {
    refusal,
    refusalsUntilItGivesUp,
    loss,
    logout,
    restart,
    anotherRole,
    secondReport,
    reportsAfterRestart,
    noticeAfterAMinute
};
constexpr int payer = 7, other = 8, gold = 60;

// The least helpful server that is still honest: it pays whichever role asks first, and tells everybody who asks
// afterwards of the same delivery again. It knows only of payments of which the publisher has told it.
struct Ledger {
    struct Order {
        const char* id;
        Value product;
        bool isVerified = false;
    };
    std::vector<Order> orders;
    int refusals = 0;
    std::map<std::int64_t, int> goldOf;

    Value replyTo(int action, const Value& fields) {
        if (action != 90102) return {{"Stat", 0}, {"OrderList", list(action == 90104)}};
        const auto order =
            std::ranges::find_if(orders, [&](const Order& known) { return fields["OrderId"] == known.id; });
        if (order == orders.end() || refusals-- > 0) return {{"Stat", 9}, {"Info", "No such payment"}};
        if (!std::exchange(order->isVerified, true)) goldOf[fields["Rid"].integer()] += gold;
        return {{"Stat", 0}, {"Amount", 6}, {"AwardList", Value::list({Value::list({203, 0, gold})})}};
    }

    Value list(bool areVerified) const {
        const Value listed = Value::table();
        for (const Order& order : orders)
            if (order.isVerified == areVerified)
                listed.push({{"OrderId", order.id}, {"ProductId", order.product}, {"HasVerify", int(areVerified)}});
        return listed;
    }
};

// Requests about orders travel in a line, and the test decides how far.
class OrderLine : public PayTest {
protected:
    OrderLine() {
        sdkManager().distributeToGameServer = [this, script = sdkManager().distributeToGameServer](
                                                  int action, Value fields, Reply answer) {
            if (action >= 90102 && action <= 90104) line.push_back({action, fields, answer});
            else script(action, fields, answer);
        };
    }

    void enterAs(int who) {
        role = who;
        login({{"TbResources", {{"Golds", ledger.goldOf[who]}}}});
        setTable("TcRecharge", R"([{"ProductId": "0", "Amount": 6}, {"ProductId": "0", "Amount": 30},
            {"ProductId": "5", "Amount": 6}])");
    }

    void serve() {
        for (Exchange& exchange : line)
            if (!exchange.reply) exchange.reply = ledger.replyTo(exchange.action, exchange.fields);
    }
    void bringReplies() {
        for (const Exchange& exchange : std::exchange(line, {}))
            if (exchange.reply) exchange.answer(exchange.reply);
            else line.push_back(exchange);
    }
    void settle() {
        for (int round = 0; round < 10; round++) {
            passTime(3000);
            serve();
            bringReplies();
        }
        EXPECT_EQ(roleMod().getResource("Golds"), ledger.goldOf[role])
            << "client and server disagree for role " << role;
        EXPECT_FALSE(loading().isShown());
    }

    // A button of a page that stays open. A pass can be bought once; the client sees by the gold whether it was.
    page::Action pass(int event = 301) const {
        return store::buyButton({.product = {"5", 6, {}, "Pass", {}, event},
            .isOnOffer = [this] { return !isOver; },
            .left = store::onceUnless([] { return roleMod().getResource("Golds") > 0; })});
    }

    // Up to the publisher, or to the box that stands in the way.
    void press(const page::Action& button) {
        deviceTime += 5;
        button.run({});
        for (int request = 0; request < 3; request++) {
            serve();
            bringReplies();
        }
        passTime(500);
    }

    struct Exchange {
        int action;
        Value fields;
        Reply answer;
        Value reply = {};
    };
    std::vector<Exchange> line;
    Ledger ledger;
    bool isOver = false;    // the pass's event
};

class CutPurchaseTest : public OrderLine, public testing::WithParamInterface<std::tuple<Step, Cut, bool>> {
protected:
    void reach(Step goal) {
        for (; reached < goal; reached = Step(int(reached) + 1)) {
            if (reached == Step::paying) payments[0].successListener("A1");
            if (reached == Step::waiting) passTime(3000);
            if (reached == Step::requestOnItsWay) serve();
            if (reached == Step::replyOnItsWay) bringReplies();
        }
    }

    void cut(Cut how) {
        if (how == Cut::refusal || how == Cut::refusalsUntilItGivesUp) {
            ledger.refusals = how == Cut::refusal ? 1 : 4;
        } else if (how == Cut::loss) {
            for (const Exchange& lost : std::exchange(line, {})) lost.answer({});
        } else if (how == Cut::secondReport) {
            reportAgain();
        } else if (how == Cut::noticeAfterAMinute) {
            if (reached <= Step::requestOnItsWay) late = std::exchange(ledger.orders, {});
        } else {
            std::erase_if(
                line, [](const Exchange& exchange) { return !exchange.reply; });    // replies still arrive, late
            logout();
            if (how == Cut::restart || how == Cut::reportsAfterRestart) setLanguage("en");
            if (how == Cut::logout)
                reach(std::max(reached, Step::waiting));    // the publisher answers on the login screen
            enterAs(how == Cut::anotherRole ? other : payer);
            // A client that never saw the reply cannot know; that repetition is the server's to refuse.
            if (how == Cut::reportsAfterRestart && reached != Step::replyOnItsWay) reportAgain();
        }
    }

    void bringLateNotice() {
        ledger.orders.insert(ledger.orders.end(), late.begin(), late.end());
        late.clear();
    }

private:
    void reportAgain() { payments[0].payOnComplete({{"statusCode", 0}, {"orderId", "A1"}}); }

    std::vector<Ledger::Order> late;
    Step reached = Step::paying;
};
}

TEST_P(CutPurchaseTest, ArrivesOnceIfItWasPaid) {
    const auto [step, how, isPaid] = GetParam();
    int told = 0;
    enterAs(payer);
    const int session = runtime().loginCount;
    const auto listener = [&](Value) {
        told++;
        EXPECT_EQ(runtime().loginCount, session);
    };
    rechargeMod().newPay({.index = 1, .rmb = 6, .payProductIndex = "5", .event = 301, .listener = listener});
    if (isPaid) ledger.orders.push_back({"A1", "5"});

    reach(step);
    cut(how);
    reach(Step::delivered);
    settle();
    const bool needsNoLogin = how == Cut::refusal || how == Cut::loss || how == Cut::secondReport;
    if (needsNoLogin) { EXPECT_EQ(told, int(isPaid)); }

    enterAs(payer);
    press(pass());
    EXPECT_EQ(payments.size(), 1u) << "the pass was paid for";

    bringLateNotice();
    enterAs(payer);
    settle();
    EXPECT_EQ(ledger.goldOf[payer], isPaid ? gold : 0);
    EXPECT_EQ(ledger.goldOf[other], 0);
    EXPECT_LE(told, int(isPaid));
    press(pass());
    EXPECT_EQ(payments.size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(Every, CutPurchaseTest,
    testing::Combine(
        testing::Values(Step::paying, Step::waiting, Step::requestOnItsWay, Step::replyOnItsWay, Step::delivered),
        testing::Values(Cut::refusal, Cut::refusalsUntilItGivesUp, Cut::loss, Cut::logout, Cut::restart,
            Cut::anotherRole, Cut::secondReport, Cut::reportsAfterRestart, Cut::noticeAfterAMinute),
        testing::Bool()));

// The player comes back for the same thing.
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
