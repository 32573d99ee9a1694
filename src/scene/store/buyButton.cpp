#include "scene/store/buyButton.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderNotes.h"
#include "modules/store/recharge/waitingOrders.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/welfare/OrderListBox.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;

namespace {
std::string refusalOf(const store::Sale& sale) {
    if (!sale.isOnOffer()) return words("PAYMENT", "OVER");
    return sale.left().value_or(1) <= 0 ? common("SOLD_OUT") : "";
}

bool isRefused(const store::Sale& sale) {
    const std::string refusal = refusalOf(sale);
    if (!refusal.empty()) Module::toast(refusal);
    return !refusal.empty();
}

void pay(const store::Sale& sale) {
    if (isRefused(sale)) return;
    sale.beforePaying();
    rechargeMod().buy(sale.product);
}

void payAgain(const store::Sale& sale, const Value& begun) {
    for (const Value& payment : begun.items()) orderNotes::end(payment);
    pay(sale);
}

void askAboutBegun(const store::Sale& sale, const Value& begun) {
    question({.title = words("PAYMENT", "TITLE"),
        .text = words("PAYMENT", "BEGUN",
            {{"{time}", dateToString2(secToDate(begun[1]["PaidAt"].integer()), DateForm::dateAndTime)}}),
        .confirm = [=] { payAgain(sale, begun); },
        .confirmLabel = words("PAYMENT", "BUY_ANOTHER")});
}

// Until the server has listed the orders, the offer may have ended or been delivered.
void payUnlessWaiting(const store::Sale& sale, const WaitingOrders& waiting) {
    if (isRefused(sale)) return;
    const auto left = sale.left();
    const Value orders = joined({waiting.noted, waiting.unknown});
    const bool isTaken = left && waiting.noted.size() + waiting.unseen.size() >= *left;
    if (isTaken && waiting.noted.size() == 0) orderBook().offerToShowUnseen();
    else if (isTaken) orderListBox::openWaiting(waiting.noted, {});
    else if (orders.size() > 0)
        orderListBox::openWaiting(orders, [=, begun = waiting.begun] { payAgain(sale, begun); });
    else if (waiting.begun.size() > 0) askAboutBegun(sale, waiting.begun);
    else pay(sale);
}
}

Action store::buyButton(Sale sale) {
    const Product& product = sale.product;
    if (sale.left().value_or(1) <= 0) return soldOutButton();
    if (!commonMod().getRechargeInfo(product.kind, product.amount))
        return {.label = sale.label.empty() ? common("BUY") : sale.label, .refusal = words("PAYMENT", "NOT_FOR_SALE")};
    const std::string price = commonMod().getShowRechargeText(product.kind, product.amount);
    const auto buy = [sale](const Done& done) {
        if (isRefused(sale)) return;
        findWaitingOrders(sale.product, sale.rivals, sale.left().has_value(),
            [=](const WaitingOrders& waiting) { done.after([=] { payUnlessWaiting(sale, waiting); })(); });
    };
    return {.label = sale.label.empty() ? price : sale.label + " " + price,
        .run = buy,
        .style = Action::danger,
        .refusal = sale.isOnOffer() ? "" : words("PAYMENT", "OVER"),
        .question = sale.question};
}

std::string store::leftText(std::optional<std::int64_t> left) {
    return left && *left > 0 ? common("LEFT", {{"{num}", amount(*left)}}) : "";
}

Action store::soldOutButton() { return {.label = common("SOLD_OUT"), .isEnabled = false}; }

Action store::rechargeButton() {
    return {words("WELFARE", "RECHARGE"), [] { sceneManager().showOverlay("welfare.rechargeDialog"); }};
}
