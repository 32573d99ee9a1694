#include "scene/store/buyButton.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/welfare/OrderListBox.h"

using namespace page;

namespace {
void pay(const store::Sale& sale, bool isWaiting) {
    if (isWaiting) {
        Module::toast("PAYMENT", "STILL_WAITING");
        return orderBook().getOrders(orderListBox::open);
    }
    sale.beforePaying();
    rechargeMod().buy(sale.product);
}
}

Action store::buyButton(Sale sale) {
    const Product& product = sale.product;
    if (sale.left.value_or(1) <= 0) return soldOutButton();
    if (!commonMod().getRechargeInfo(product.kind, product.amount))
        return {.label = sale.label.empty() ? common("BUY") : sale.label, .refusal = words("PAYMENT", "NOT_FOR_SALE")};
    const std::string price = commonMod().getShowRechargeText(product.kind, product.amount);
    const auto buy = [sale](const Done& done) {
        orderBook().haveNoValidation(joined({Value::list({sale.product.id()}), sale.rivals}),
            [sale, done](bool isWaiting) { done.after([=] { pay(sale, isWaiting); })(); });
    };
    return {.label = sale.label.empty() ? price : sale.label + " " + price, .run = buy, .style = Action::danger};
}

std::string store::leftText(std::optional<std::int64_t> left) {
    return left && *left > 0 ? common("LEFT", {{"{num}", amount(*left)}}) : "";
}

Action store::soldOutButton() { return {.label = common("SOLD_OUT"), .isEnabled = false}; }

Action store::rechargeButton() {
    return {words("WELFARE", "RECHARGE"), [] { sceneManager().showOverlay("welfare.rechargeDialog"); }};
}

Done store::withAwardBox(const Done& done, const char* field) {
    return done.after([field](const Value& reply) { awardBox({.awards = reply[field]}); });
}
