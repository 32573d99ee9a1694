// Two rulers of one account buy at random for weeks, on phones of which everything goes wrong that can. In the end each
// has what he paid for, or was offered it, none has paid for more than he agreed to, and whoever may buy can.
#include "modules/store/recharge/OrderWatch.h"
#include "modules/store/recharge/Phones.h"
#include "scene/store/buyButton.h"
#include "ui/Finger.h"
#include "ui/Loading.h"
#include "ui/widgets/StackPopup.h"
#include "value/lists.h"

#include <cstdlib>
#include <iostream>

namespace {
class PurchaseHistoryTest : public Phones, public testing::WithParamInterface<int> {
protected:
    PurchaseHistoryTest() : Phones(unsigned(GetParam())) {}
    ~PurchaseHistoryTest() override {
        if (HasFailure()) std::cout << story;
    }

    void play(int steps) {
        enter();
        for (int step = 0; step < steps && !HasFailure(); step++) act();
    }

    // He buys once more and stays. What is not told of yet comes late or never, and the line holds.
    void calmDown() {
        press(random(0, int(market.wares.size()) - 1));
        isCalm = true;
        wait(1000);
    }

    void expectThatFreshOrdersNeedNoLogin() {
        const auto isLate = [this](const Paid& paid) {
            return paid.isOrderTold && paid.installation == installation() && market.now - paid.at < 86000 &&
                   paid.isListedFrom < market.now - 350 && !paid.isDelivered() && !paid.isRefunded(market.now);
        };
        for (int ware = 0; ware < int(market.wares.size()); ware++)
            EXPECT_EQ(market.count(role, ware, isLate), 0) << ware;
    }

    // Both rulers look at both phones, and take what is offered.
    void visitAll() {
        for (const std::size_t phone : {0u, 1u}) {
            take(phone);
            for (const int ruler : {7, 8}) {
                enter(ruler);
                wait(20);
                acceptOffers();
                wait(10);
                EXPECT_FALSE(loading().isShown());
            }
        }
    }

    void expectThatAllHasArrived() {
        for (const Paid& paid : market.payments) {
            const bool canArrive = paid.isListedFrom < market.now && !paid.isRefunded(market.now);
            EXPECT_TRUE(paid.isDelivered() || paid.wasOffered || !canArrive) << paid.order;
        }
    }

    void expectThatWhoeverMayBuyCan() {
        for (const int ruler : {7, 8}) {
            enter(ruler);
            wait(10);    // what is on its way arrives first
            for (int ware = 0; ware < int(market.wares.size()); ware++) {
                SCOPED_TRACE("ruler " + std::to_string(ruler) + ", ware " + std::to_string(ware));
                const bool isSold = press(ware);
                const auto limit = market.wares[std::size_t(ware)].limit;
                EXPECT_EQ(isSold, !limit || market.bought(ruler, ware) < *limit);
                EXPECT_EQ(shown(ware), market.bought(ruler, ware));
            }
        }
    }

private:
    void act() {
        const int what = random(0, 99);
        if (what < 45) press(random(0, int(market.wares.size()) - 1));
        else if (what < 60) wait(random(1, 400));
        else if (what < 65) acceptOffers();
        else if (what < 70) collect();
        else if (what < 74) deviceTime += random(-5000, 5000);
        else if (what < 78) setLanguage("en"), enter();
        else if (what < 82) kill(), enter();
        else if (what < 84) installAnew(), enter();
        else if (what < 88) take(std::size_t(random(0, 1))), enter(random(7, 8));
        else if (what < 94) travel(random(1, happens(20) ? 400 : 60) / 20.), enter(random(7, 8));
        else enter(random(7, 8));
    }

    page::Action button(int ware) {
        const Ware& sold = market.wares[std::size_t(ware)];
        Product product = sold.product;
        if (ware == Market::pass) product.event = market.edition;
        store::Sale sale{product, store::always};
        if (sold.limit) sale.left = [=, this, limit = *sold.limit] { return limit - shown(ware); };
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
        hasAgreed = wasAsked = false;
        tell("ruler", role, "presses", ware, "of which he sees", shown(ware));
        const page::Action buy = button(ware);
        if (!buy.refusal.empty()) return false;
        deviceTime += 5;
        buy.run({});
        if (!isCalm && happens(10)) return leaveSoon();
        waitForMasks();
        const bool isCovered = sees("Show It");
        if (sees("Pay Once More") && !isCovered && (isCalm || happens(60))) {
            hasAgreed = true;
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

    // What he has paid for today uses up the limit. For more than that he pays only if he was asked, as soon as anything
    // on this phone or on the server tells of an order that waits.
    void expectAgreement(int ware) override {
        const auto limit = market.wares[std::size_t(ware)].limit;
        if (!limit) return;
        const auto isTold = [this](const Paid& paid) {
            return !paid.isDelivered() && paid.isOrderTold && paid.installation == installation() &&
                   market.isOfNow(paid);
        };
        const auto isToldToday = [&](const Paid& paid) { return isTold(paid) && market.isOfToday(paid.at); };
        const auto mayWait = [&](const Paid& paid) {
            if (paid.isDelivered() || market.now - paid.at > 6 * oneDay || !market.isOfNow(paid)) return false;
            const bool isOpen = !paid.isRefusalTold && !paid.hasAgreedToMore && paid.installation == installation();
            return isTold(paid) || isOpen || paid.isListed(market.now - 20);
        };
        EXPECT_LT(market.bought(role, ware) + market.count(role, ware, isToldToday), *limit) << "ware " << ware;
        if (!hasAgreed) { EXPECT_EQ(market.count(role, ware, mayWait), 0) << "ware " << ware; }
    }

    // He knows which orders are his.
    void collectIf(const std::function<bool(const Paid&)>& isKnown) {
        for (const Paid& paid : market.payments)
            if (paid.ruler == role && isKnown(paid))
                orderBook().orderCheck({.orderId = paid.order, .productId = market.productOf(paid), .reCheck = true});
        waitForMasks();
    }
    void collect() {
        collectIf([this](const Paid& paid) { return paid.isListed(market.now); });
    }

    void acceptOffers() {
        const Value offered = orderWatch().getStrayOrders();
        orderWatch().setOffered();
        const auto isOffered = [&](const Paid& paid) { return bool(findRecord(offered, {{"OrderId", paid.order}})); };
        for (Paid& paid : market.payments) {
            if (!isOffered(paid)) continue;
            tell("ruler", role, "is offered", paid.order, "of", paid.ruler);
            if (paid.ruler == role) paid.wasOffered = true;
            else
                EXPECT_FALSE(
                    paid.isOrderTold && paid.installation == installation() && market.now - paid.at < 29 * oneDay);
        }
        if (isCalm || happens(60)) collectIf(isOffered);
    }

    static bool sees(const std::string& text) { return std::ranges::count(shownTexts(), text) > 0; }

    bool hasAgreed = false;    // to pay once more
};

int seeds() {
    const char* asked = std::getenv("PURCHASE_SEEDS");
    return asked ? std::atoi(asked) : 20;
}
}

TEST_P(PurchaseHistoryTest, EndsWell) {
    play(60);
    calmDown();
    expectThatFreshOrdersNeedNoLogin();
    const bool isNextDay = GetParam() % 2 == 0;
    travel(isNextDay ? 1 : 8);
    if (isNextDay) {
        expectThatWhoeverMayBuyCan();
        travel(8);
    }
    visitAll();
    travel(8);    // by now nobody else's payment stands in the way of an offer
    visitAll();
    expectThatAllHasArrived();
    expectThatWhoeverMayBuyCan();
}

INSTANTIATE_TEST_SUITE_P(Random, PurchaseHistoryTest, testing::Range(0, seeds()));
