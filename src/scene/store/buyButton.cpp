/*
 * Makes the buttons for goods sold for money and guards the way to the payment. A tap first looks
 * for orders still waiting; payUnlessWaiting then shows them, asks about a payment already begun,
 * or goes straight on to pay. The offer is checked again at each stage, because it may end while
 * an answer, a list or a question is open. Only pay hands the product to rechargeMod.
 */
#include "scene/store/buyButton.h"

#include "engine/display/Errand.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderNotes.h"
#include "modules/store/recharge/waitingOrders.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/welfare/OrderListBox.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace page;

namespace {
std::string refusalOf(const store::Sale& sale) {
    if (!sale.isOnOffer()) return words("PAYMENT", "OVER");
    // No value means no limit, so 1 stands in for it and passes; a limit that has reached 0 is
    // sold out.
    return sale.left().value_or(1) <= 0 ? common("SOLD_OUT") : "";
}

bool isRefused(const store::Sale& sale) {
    const std::string refusal = refusalOf(sale);
    if (!refusal.empty()) Module::toast(refusal);
    return !refusal.empty();
}

// The same id is not enough: a changed amount or event makes it another offer.
bool isSame(const Product& one, const Product& other) {
    return one.id() == other.id() && one.amount.number() == other.amount.number() &&
           one.event.text() == other.event.text();
}

// What has not come on the day of its payment may never come, unless the server is asked for it right now.
bool isOnItsWay(const Value& note) { return isToday(note["PaidAt"]) || orderBook().isAskedFor(note["OrderId"]); }

// What is paid for already uses up the limit.
bool isTaken(const store::Sale& sale, const WaitingOrders& waiting) {
    const auto left = sale.left();
    const Value coming = filter(waiting.noted, isOnItsWay);
    // Orders on their way and unseen ones count together: with 2 left, one of each gives 1 + 1,
    // which is not below 2, so nothing more may be bought. Without a limit the answer is always
    // false.
    if (!left || coming.size() + waiting.unseen.size() < *left) return false;
    if (coming.size() > 0) orderListBox::openWaiting(coming, {});
    else OrderBook::offerToShowUnseen();
    return true;
}

// While a list or a question was open, the offer may have ended, and an order may have come.
void pay(const store::Sale& sale) {
    // The waiting orders are read anew here instead of using those found at the tap.
    if (isRefused(sale) || isTaken(sale, getNotedOrders(sale.product(), sale.rivals))) return;
    // Runs only once all checks have passed, right before the payment.
    sale.beforePaying();
    rechargeMod().buy(sale.product());
}

std::string begunText(const Value& begun) {
    if (begun.size() == 0) return "";
    const std::string time = dateToString2(secToDate(begun[1]["PaidAt"].integer()), DateForm::dateAndTime);
    return words("PAYMENT", "BEGUN", {{"{time}", time}});
}

void payUnlessWaiting(const store::Sale& sale, const WaitingOrders& waiting) {
    if (Errand::isLate()) return;    // the player has gone to another page
    if (isRefused(sale) || isTaken(sale, waiting)) return;
    const Value orders = joined({waiting.noted, waiting.unknown}), begun = waiting.begun;
    const auto payAgain = [=] {
        // The begun payments are marked as known only when the player decides to pay again.
        orderNotes::setKnown(begun);
        pay(sale);
    };
    // Waiting orders go before begun payments; if there are both, the list carries the text about
    // the begun one as well.
    if (orders.size() > 0) orderListBox::openWaiting(orders, payAgain, begunText(begun));
    else if (begun.size() > 0)
        question({.title = words("PAYMENT", "TITLE"),
            .text = begunText(begun),
            .confirm = payAgain,
            .confirmLabel = words("PAYMENT", "BUY_ANOTHER")});
    else pay(sale);
}
}

Action store::buyButton(Sale sale) {
    const Product product = sale.product();
    // Takes the original functions along before they are replaced below; otherwise the check would
    // call itself. It compares the product offered now with the one the button was built for.
    const auto isStillOffered = [=, offered = sale.product, isOnOffer = sale.isOnOffer] {
        return isOnOffer() && isSame(offered(), product);
    };
    sale.product = product;    // what is paid for is what the player has seen
    sale.isOnOffer = isStillOffered;
    if (sale.left().value_or(1) <= 0) return soldOutButton();
    // With no recharge info there is no price to show, so the button is built with a refusal and
    // nothing to run.
    if (!commonMod().getRechargeInfo(product.kind, product.amount))
        return {.label = sale.label.empty() ? common("BUY") : sale.label, .refusal = words("PAYMENT", "NOT_FOR_SALE")};
    const std::string price = commonMod().getShowRechargeText(product.kind, product.amount);
    const auto buy = [sale](const Done& done) {
        if (isRefused(sale)) return;
        // The third argument tells whether the sale has a limit at all, not how much is left.
        findWaitingOrders(sale.product(), sale.rivals, sale.left().has_value(),
            [=](const WaitingOrders& waiting) { done.after([=] { payUnlessWaiting(sale, waiting); })(); });
    };
    return {.label = sale.label.empty() ? price : sale.label + " " + price,
        .run = buy,
        .style = Action::danger,
        .refusal = sale.isOnOffer() ? "" : words("PAYMENT", "OVER"),
        .question = sale.question};
}

// Both no limit and nothing left give an empty text; only a count above 0 is worth telling.
std::string store::leftText(std::optional<std::int64_t> left) {
    return left && *left > 0 ? common("LEFT", {{"{num}", amount(*left)}}) : "";
}

Action store::soldOutButton() { return {.label = common("SOLD_OUT"), .refusal = common("IS_SOLD_OUT")}; }

Action store::rechargeButton() {
    return {words("WELFARE", "RECHARGE"), [] { sceneManager().showOverlay("welfare.rechargeDialog"); }};
}
