// No store stands behind this client. On the practice server a purchase costs nothing; elsewhere there is none.
#include "configs/CfgManager.h"
#include "modules/activities/common/CommonMod.h"
#include "practice/PracticeServer.h"
#include "practice/Till.h"
#include "sdkManager/SdkManager.h"
#include "ui/GameUi.h"

namespace {
std::string text(const char* name) { return cfgManager().contents("PAYMENT")[name].text(); }

void fail(const SdkManager::Payment& payment, const char* why) {
    payment.payOnComplete({{"statusCode", -1}, {"msg", why}});
}

void refuse(const SdkManager::Payment& payment, const char* reason) {
    gameUi().showConfirmDialog({.title = text("TITLE"), .body = text(reason), .hasCancel = false});
    fail(payment, "unavailable");
}

void payNothing(const SdkManager::Payment& payment) {
    const Value asked = payment.newParams;
    const Value row = Till(practiceServer().court).rowOf(asked["productId"], asked["purchaseId"]);
    if (!row) return refuse(payment, "NOT_FOR_SALE");
    const std::string name = asked["productName"].text();
    const auto pay = [=] { payment.successListener(Till(practiceServer().court).place(asked, row["Amount"])); };
    gameUi().showConfirmDialog({.title = text("TITLE"),
        .body = text("PRACTICE"),
        .confirm = pay,
        .cancel = [=] { fail(payment, "cancelled"); },
        .confirmText = text("TAKE"),
        .replaceTxt = {{"name", {name.empty() ? text("UNNAMED") : name, 3}},
            {"price", {commonMod().getShowRechargeText(row["ProductId"], row["Amount"]), 3}}}});
}
}

void SdkManager::offerPayment() {
    pay = [this](const Payment& payment) { hasServers() ? refuse(payment, "UNAVAILABLE") : payNothing(payment); };
}
