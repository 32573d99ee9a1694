// No store stands behind this client. On the practice server a purchase costs nothing; elsewhere there is none.
#include "configs/CfgManager.h"
#include "event/EventManager.h"
#include "modules/activities/common/CommonMod.h"
#include "practice/PracticeServer.h"
#include "practice/Till.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "ui/GameUi.h"

#include <optional>

namespace {
std::string text(const char* name) { return cfgManager().contents("PAYMENT")[name].text(); }

// Reports through payOnComplete alone; a status below 0 means that the payment failed.
void fail(const SdkManager::Payment& payment, const char* why) {
    payment.payOnComplete({{"statusCode", -1}, {"msg", why}});
}

// The payment fails at once, without waiting for the player to close the box.
void refuse(const SdkManager::Payment& payment, const char* reason) {
    gameUi().showConfirmDialog({.title = text("TITLE"), .body = text(reason), .hasCancel = false});
    fail(payment, "unavailable");
}

// The box that asks for a payment. A logout takes it away without a word, and then nothing was paid.
class PaymentBox {
public:
    void open(const SdkManager::Payment& payment) {
        // A payment still open is reported as cancelled first; overwriting its callback would
        // leave its caller without an answer.
        leave();
        cancel = [=] { fail(payment, "cancelled"); };
        onLogout.emplace([this](Value) { leave(); });
        eventManager().addEventListener("__logout", *onLogout);
    }
    // For a payment that went through: it drops the cancellation, so a later logout has nothing
    // left to report.
    void close() { cancel = {}; }
    // The callback is taken out before it runs, so it fires once at most, even if it leads back
    // here. With none set the call does nothing.
    void leave() { std::exchange(cancel, {})(); }

private:
    Callback<> cancel;
    std::optional<Listener> onLogout;
};
PaymentBox& box() { return process<PaymentBox>(); }

void payNothing(const SdkManager::Payment& payment) {
    const Value asked = payment.newParams;
    // The till looks the product up by itself; a purchase it has no row for is refused before any
    // box opens.
    const Value row = Till(practiceServer().court).rowOf(asked["productId"], asked["purchaseId"]);
    if (!row) return refuse(payment, "NOT_FOR_SALE");
    const std::string name = asked["productName"].text();
    const auto pay = [=] {
        // Closed before the success is announced. If the listener led to a logout, the box would
        // otherwise report the paid order as cancelled too.
        box().close();
        // The amount comes from the till's row and not from what the caller asked.
        payment.successListener(Till(practiceServer().court).place(asked, row["Amount"]));
    };
    box().open(payment);
    gameUi().showConfirmDialog({.title = text("TITLE"),
        .body = text("PRACTICE"),
        .confirm = pay,
        .cancel = [] { box().leave(); },
        .confirmText = text("TAKE"),
        .replaceTxt = {{"name", {name.empty() ? text("UNNAMED") : name, Colour::heading}},
            {"price", {commonMod().getShowRechargeText(row["ProductId"], row["Amount"]), Colour::heading}}}});
}
}

void SdkManager::offerPayment() {
    pay = [this](const Payment& payment) { hasServers() ? refuse(payment, "UNAVAILABLE") : payNothing(payment); };
    // The number is drawn once, when the closure is made, so it stays the same for the whole run
    // and will almost surely differ in the next.
    getTill = [this, thisRun = randomNumber(1, largestInteger)] { return hasServers() ? Value() : Value(thisRun); };
}
