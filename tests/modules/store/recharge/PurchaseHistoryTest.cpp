// Two rulers buy at random while everything goes wrong that can: answers are slow, lost, doubled or contradict each other,
// the program is killed, clocks jump. In the end each has what he paid for, none has paid for more than he agreed to, and
// whoever may buy can.
#include "PayTest.h"
#include "debug/DebugManager.h"
#include "engine/DeviceClock.h"
#include "engine/Loop.h"
#include "engine/files.h"
#include "modules/store/recharge/Market.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "scene/store/buyButton.h"
#include "tools/time.h"
#include "ui/Finger.h"
#include "ui/Loading.h"
#include "ui/widgets/StackPopup.h"

#include <iostream>
#include <random>
#include <set>
#include <sstream>

namespace {
class PurchaseHistoryTest : public PayTest, public testing::WithParamInterface<int> {
protected:
    PurchaseHistoryTest() : chance(unsigned(GetParam())) { connect(sdkManager().distributeToGameServer); }
    ~PurchaseHistoryTest() override { leave(); }

    void play(int steps) {
        enter();
        for (int step = 0; step < steps && !HasFailure(); step++) act();
    }

    void act() {
        const int what = random(0, 99);
        if (what < 45) press(random(0, int(market.wares.size()) - 1));
        else if (what < 65) wait(random(1, 100));
        else if (what < 75) collect();
        else if (what < 80) deviceTime += random(-5000, 5000);
        else if (what < 85) setLanguage("en"), enter();
        else if (what < 90) kill(), enter();
        else enter(random(7, 8));
    }

    // What was not told of yet is, and the line holds. An order that the client knows of arrives by itself, and one that it
    // may know of is offered.
    void settle() {
        isCalm = true;
        wait(400);
        for (const int ruler : {7, 8}) {
            enter(ruler);
            wait(10);
            const auto isWaiting = [](const Paid& paid) { return !paid.isDelivered; };
            const auto isForgotten = [](const Paid& paid) { return !paid.isDelivered && paid.isOrderTold; };
            const auto wasRefused = [](const Paid& paid) { return paid.isRefusalTold; };
            EXPECT_EQ(market.count(ruler, isForgotten), 0);
            if (market.count(ruler, isWaiting) > 0 && market.count(ruler, wasRefused) == 0) {
                EXPECT_GT(orderBook().getStrayOrders().size(), 0);
            }
            collect();
        }
    }

    void expectThatAllIsWell() {
        EXPECT_FALSE(loading().isShown());
        for (const Paid& paid : market.payments) EXPECT_TRUE(paid.isDelivered) << paid.order;
        for (const int ruler : {7, 8}) {
            enter(ruler);
            for (int ware = 0; ware < int(market.wares.size()); ware++) {
                const auto limit = market.wares[std::size_t(ware)].limit;
                EXPECT_EQ(shown[ware], market.delivered(ruler, ware)) << "ruler " << ruler << ", ware " << ware;
                const bool mayBuy = !limit || market.delivered(ruler, ware) < *limit;
                EXPECT_EQ(press(ware), mayBuy) << "ruler " << ruler << ", ware " << ware;
            }
        }
        if (HasFailure()) std::cout << story;
    }

private:
    using Part = std::function<void()>;
    using Agenda = std::multimap<double, Part>;

    template <class... Words> void tell(const Words&... words) {
        std::ostringstream line;
        line << now << ": ";
        ((line << words << " "), ...);
        story += line.str() + "\n";
    }

    int random(int low, int high) { return std::uniform_int_distribution(low, high)(chance); }
    bool happens(int percent) { return random(1, 100) <= percent; }
    double soon(int seconds) { return now + (isCalm ? 0.1 : random(0, seconds * 10) / 10.); }

    // The program

    void connect(const std::function<void(int, Value, Reply)>& others) {
        sdkManager().distributeToGameServer = [=, this](int action, Value fields, Reply answer) {
            action >= 90102 && action <= 90104 ? travel(action, fields, answer) : others(action, fields, answer);
        };
        sdkManager().pay = [this](const SdkManager::Payment& payment) { takePayment(payment); };
        sdkManager().getTill = [] { return Value(); };    // its payments outlive the program
        process<DeviceClock>().seconds = [this] { return deviceTime; };
    }

    void enter(int ruler = 0) {
        masks = std::make_shared<int>();
        if (ruler) role = ruler;
        stackPopup().cleanStack();
        login(Value::table(), secToDate(start + std::int64_t(now)).c_str());
        setTable("TcRecharge", R"([{"PurchaseId": 0, "ProductId": "5", "Amount": 6},
            {"PurchaseId": 1, "ProductId": "4", "Amount": 6}, {"PurchaseId": 2, "ProductId": "0", "Amount": 6},
            {"PurchaseId": 3, "ProductId": "0", "Amount": 30}])");
        for (int ware = 0; ware < int(market.wares.size()); ware++) shown[ware] = market.delivered(role, ware);
        tell("ruler", role, "enters");
        eventManager().addEventListener("recharge_success", onDelivery);
    }

    void leave() {
        atClient.clear();
        if (runtime().alreadyLogin) logout();
    }

    void kill() {
        tell("the program is killed");
        atClient.clear();
        const auto others = sdkManager().distributeToGameServer;
        registry::endProcess();
        files::setRoot(Folder::documents, documents);
        switches().BUILDVER = false;
        process<ToolsOnOffer>().areWanted = false;
        sdkManager().isZVGame = sdkManager().getThirdUserInfo = [] { return Value(); };
        connect(others);
    }

    void wait(double seconds) {
        for (const double end = now + seconds; now < end; now += 0.5) {
            loop().advance(500);
            for (Agenda* agenda : {&atServer, &atClient})
                while (!agenda->empty() && agenda->begin()->first <= now) {
                    const Part part = agenda->extract(agenda->begin()).mapped();
                    part();
                }
        }
    }

    // The line

    void travel(int action, const Value& fields, const Reply& answer) {
        const std::shared_ptr<void> mask = fields["notLoading"] ? nullptr : masks;
        const auto lost = [&] { return !isCalm && happens(15); };
        const auto bring = [=, this](const Value& reply) {
            atClient.emplace(soon(4), [answer, reply, mask] { answer(reply); });
        };
        if (lost()) {
            tell(action, "is lost");
            return bring({});
        }
        const bool isReplyLost = lost();
        atServer.emplace(soon(4), [=, this] {
            const Value reply = market.replyTo(action, fields, now);
            if (action == 90102) tell("the server is asked for", fields["OrderId"].text(), reply.json());
            bring(isReplyLost ? Value() : reply);
        });
    }

    // The publisher

    void takePayment(const SdkManager::Payment& payment) {
        const bool isKept = !isCalm && happens(70);
        const int ware = int(payment.newParams["purchaseId"].integer());
        tell("the publisher is asked by", role, "for", ware, isKept ? "and paid" : "and not paid",
            market.payments.size());
        expectAgreement(ware);
        wasAsked = true;
        const std::size_t at = market.payments.size();
        if (isKept) {
            const double notice = now + (happens(80) ? random(0, 20) : random(20, 300));
            market.payments.push_back({"P" + std::to_string(at), role, ware, notice});
        }
        const auto tellOrder = [=, this](const Reply& tell, const Value& what) {
            return [=, this] {
                this->tell("the publisher tells of order", at);
                market.payments[at].isOrderTold = true;
                tell(what);
            };
        };
        const auto refuse = [=, this](const Reply& tell) {
            return [=, this] {
                this->tell("the publisher refuses", at);
                if (isKept) market.payments[at].isRefusalTold = true;
                tell({{"statusCode", happens(50) ? -1 : 2}, {"msg", "no"}});
            };
        };
        const std::string order = "P" + std::to_string(at);
        std::vector<Part> answers;
        if (isKept) {
            if (happens(60)) answers.push_back(tellOrder(payment.successListener, order));
            if (happens(40)) answers.push_back(tellOrder(payment.payOnComplete, {{"orderId", order}}));
            if (happens(20)) answers.push_back([=] { payment.payOnComplete({{"statusCode", 0}}); });
            if (happens(30)) answers.push_back([=] { payment.afterIAPCallback({{"statusCode", 0}}); });
            if (happens(10)) answers.push_back(refuse(payment.payOnComplete));
        } else if (happens(80)) answers.push_back(refuse(payment.payOnComplete));
        else if (happens(30)) answers.push_back([=] { payment.consumeOrderListener(); });
        for (const Part& answer : answers)
            for (int time = 0; time < (happens(20) ? 2 : 1); time++) atClient.emplace(soon(30), answer);
    }

    // He may only be asked for money beyond the limit if he knows of what he has paid already.
    void expectAgreement(int ware) {
        const auto limit = market.wares[std::size_t(ware)].limit;
        if (!limit) return;
        const auto isKnown = [hasAgreed = agreed.contains(ware)](const Paid& paid) {
            if (paid.isDelivered || paid.isOrderTold) return true;
            return !hasAgreed && !paid.isRefusalTold && !paid.hasAgreedToMore;
        };
        EXPECT_LT(market.count(role, isKnown, ware), *limit) << "ruler " << role << " pays again for " << ware;
    }

    // The player

    page::Action button(int ware) {
        const Ware& sold = market.wares[std::size_t(ware)];
        store::Sale sale{sold.product, store::always};
        if (sold.limit) sale.left = [=, this, limit = *sold.limit] { return limit - shown[ware]; };
        return store::buyButton(sale);
    }

    // Under them nothing can be touched.
    void waitForMasks() {
        while (masks.use_count() > 1 || loading().isShown()) wait(0.5);
        wait(0.5);    // boxes have opened
    }

    bool leaveSoon() {
        wait(random(0, 6));
        if (happens(50)) kill();
        enter();
        return false;
    }

    bool press(int ware) {
        waitForMasks();
        agreed.erase(ware);
        wasAsked = false;
        tell("ruler", role, "presses", ware, "of which he sees", shown[ware]);
        const page::Action buy = button(ware);
        if (!buy.isEnabled) return false;
        deviceTime += 5;
        buy.run({});
        if (!isCalm && happens(10)) return leaveSoon();
        waitForMasks();
        if (sees("Pay Once More") && (isCalm || happens(60))) {
            agreed.insert(ware);
            tell("he agrees to pay once more");
            for (Paid& paid : market.payments)
                if (paid.ruler == role && paid.ware == ware) paid.hasAgreedToMore = true;
            tapText("Pay Once More");
            wait(1);
        }
        const bool isUnseen = sees("Show It");
        while (!stackPopup().isEmpty()) stackPopup().closeTopPopup();
        if (isUnseen) enter();
        return isUnseen && isCalm ? press(ware) : wasAsked;
    }

    // He knows which orders are his.
    void collect() {
        orderBook().forgetStrayOrders();
        for (const Paid& paid : market.payments)
            if (paid.ruler == role && !paid.isDelivered && paid.isListedFrom <= now)
                orderBook().orderCheck({.orderId = paid.order,
                    .productId = market.wares[std::size_t(paid.ware)].product.id(),
                    .reCheck = true});
        waitForMasks();
    }

    static bool sees(const std::string& text) { return std::ranges::count(shownTexts(), text) > 0; }

    std::string story;    // for whoever looks for the reason of a failure
    const std::int64_t start = dateToSec("2026-05-01 12:00:00");
    std::mt19937 chance;
    Market market;
    std::map<int, int> shown;    // how many of each ware the records at hand have
    double now = 0;
    Agenda atServer, atClient;
    std::set<int> agreed;    // the wares for which he pays once more
    bool wasAsked = false, isCalm = false;
    std::shared_ptr<void> masks;    // each request that the player waits for holds them
    Listener onDelivery{[this](const Value& reply) {
        for (int ware = 0; ware < int(market.wares.size()); ware++) {
            const Product& product = market.wares[std::size_t(ware)].product;
            if (reply["ProductId"] == product.id() && reply["Amount"] == product.amount) shown[ware]++;
        }
    }};
};
}

TEST_P(PurchaseHistoryTest, EndsWell) {
    play(60);
    settle();
    expectThatAllIsWell();
}

INSTANTIATE_TEST_SUITE_P(Random, PurchaseHistoryTest, testing::Range(0, 20));
