/*
 * Turns a tap on something for sale into a payment, or into a message saying why there is none.
 * `buy` finds the store's row and builds the request, and `newPay` puts it through the gates in
 * turn: double tap, trial delivery, account, channel, monthly cap. The first gate that stops a
 * request ends it, so the player gets at most one explanation. The same class also works out
 * displayed prices, which stay apart from the `Amount` that is charged.
 */
#include "modules/store/recharge/RechargeMod.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/payment.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
// The numbers are keys into the texts of `GET_PLAY_FLAG`, so a changed or inserted entry shifts
// the wording of those behind it. Counting on from 1, `roleOfAppStore` is 7; 9 is set by hand
// because 8 is not used here.
enum Reason {
    cannotPay = 1,
    isTourist,
    registerNow,
    hasNoIdentity,
    bindNow,
    roleOfOtherStore,
    roleOfAppStore,
    channelSellsNothing = 9
};

std::string textOf(Reason reason) { return cfgManager().contents("VIP")["GET_PLAY_FLAG"][reason].text(); }

void askToComplete(Reason reason, Reason button, const Callback<>& view) {
    constexpr int reminder = 17;
    gameUi().showConfirmDialog({.title = cfgManager().contents("VASSAL")["FOREIGN_UPGRADE"][reminder].text(),
        .body = textOf(cannotPay) + "\n" + textOf(reason),
        .confirm = view,
        .hasCancel = false,
        .confirmText = textOf(button),
        .useStackPopup = false});
}

// Concerns one app only; others pass at once, as do roles of the exempt channel. The guest state
// is asked before the identity, so one dialog opens at most. A false result means that the dialog
// is already up and the caller need not add a message.
bool isAccountComplete() {
    constexpr int appOfRealNames = 1010, exemptRetail = 162, tourist = 2;
    if (!isSameId(loginMod().getData("appid"), appOfRealNames)) return true;
    if (isSameId(roleMod().getRoleInfo("RetailId"), exemptRetail)) return true;
    const Value account = loginMod().getData("getAccountInfo");
    if (account["Status"] == tourist) askToComplete(isTourist, registerNow, sdkManager().showTouristCenterView);
    else if (account["IsExtraBonus"] == 0) askToComplete(hasNoIdentity, bindNow, sdkManager().showBindingIdentityView);
    else return true;
    return false;
}

// Compares the store of this client with the store in which the role was made. An App Store client
// with a role from elsewhere gives `roleOfOtherStore`, the reverse gives `roleOfAppStore`. The two
// channels that sell nothing are refused first, whatever the language.
std::optional<Reason> objectionOfChannel() {
    const std::int64_t retail = loginMod().getData("retailId").integer();
    if (retail == 43 || retail == 44) return channelSellsNothing;
    const bool isAppStore = dataMod().isIosRetail();
    if (switches().LANGUAGE == "vi-vn" || isAppStore == dataMod().isIosRetail(roleMod().getRoleInfo("RetailId")))
        return std::nullopt;
    return isAppStore ? roleOfOtherStore : roleOfAppStore;
}

// Lets developers try a delivery with an order that they have placed on the server by hand.
void checkWaitingOrder(const PayRequest& request) {
    // The request is captured by value, since the orders may arrive after `newPay` has returned.
    // Without an unverified order for this product nothing happens.
    orderBook().getOrders([request](const Value& orders) {
        const std::string product = request.payProductIndex.text("0");
        if (const Value order = findRecord(orders, {{"HasVerify", 0}, {"ProductId", product}}))
            orderBook().orderCheck({order["OrderId"], product, request.listener, request.awardCloseListener});
    });
}
}

std::string Product::id() const {
    std::string text = kind.text();
    for (const Value& detail : details) text += "_" + detail.text();
    return text;
}

void RechargeMod::buy(const Product& product) {
    const Value row = product.row ? product.row : cashMod().getCashGiftRechargeInfo(product.amount, product.kind);
    if (!row) return toast("PAYMENT", "NOT_FOR_SALE");
    newPay({.index = row["PurchaseId"],
        .rmb = row["Amount"].number(),
        .payProductIndex = product.id(),
        .productName = product.name,
        .event = product.event});
}

bool RechargeMod::newPay(PayRequest request) {
    // Comes before everything else, so that a second tap neither repeats a dialog nor starts a
    // second payment.
    if (isDoubleTap()) return true;
    if (OrderBook::isTryingDeliveries()) {
        checkWaitingOrder(request);
        return false;
    }
    std::erase_if(request.productName, [](char letter) { return letter == '(' || letter == ')'; });
    // The order matters: `getPayFlag` tells its own reason, and the cap is looked at only when
    // that has passed.
    if (getPayFlag() && passesMonthlyCap(request.rmb)) payment::begin(std::move(request));
    return false;
}

// With a tap at 100, one at 101 is dropped and one at 102 goes through. A dropped tap does not
// move `lastPayTime`, so steady tapping cannot block paying for good. If the device clock was set
// back, the stored time lies ahead of `now`; the tap then counts as new and its time replaces the
// old one.
bool RechargeMod::isDoubleTap() {
    constexpr int pause = 2;    // seconds
    const std::int64_t now = deviceSeconds();
    if (lastPayTime && *lastPayTime <= now && now < *lastPayTime + pause) return true;
    lastPayTime = now;
    return false;
}

bool RechargeMod::getPayFlag() const {
    if (!isAccountComplete()) return false;
    const auto objection = objectionOfChannel();
    if (objection) toast(textOf(*objection));
    return !objection;
}

// The cap itself may still be reached: 4 spent and 6 more make 10 and pass, 4 and 7 make 11 and do
// not. An adult, or a role with no monthly sum on record, is not limited.
bool RechargeMod::passesMonthlyCap(double amount) const {
    constexpr int cap = 10, adult = 1;
    const Value spent = roleMod().getRoleInfo("MonthRecharge");
    if (!spent || spent.number() + amount <= cap || banAddictMod().getAdultFlag() == adult) return true;
    toast("TIPS", "RECHARGE_LIMIT_TIPS");
    return false;
}

// An empty row counts as no row, and the id is looked up instead. `ShowAmount` goes before the
// row's plain column for the currency, and a price set for the channel replaces either.
Value RechargeMod::getTcRechargeAmount(const Value& row, const Value& rechargeId) const {
    const Value sold = row.size() > 0 ? row : findRecord(dataMod().getTcData("TcRecharge"), {{"Id", rechargeId}});
    const std::string currency = switches().i18n["GROWTH_PLAN_CURRENCY_TYPE"].text();
    const Value price = sold["ShowAmount"][currency] ? sold["ShowAmount"][currency] : sold[currency];
    const std::string ofChannel = getRetailIdRechargeAmount(price);
    return ofChannel.empty() ? price : ofChannel;
}

// Looked up by app, then channel, then the text of the usual price, so a changed price in the
// store's table needs its entry here changed as well.
std::string RechargeMod::getRetailIdRechargeAmount(const Value& price) const {
    const Value ofApp = cfgManager()["rechargeAmountConfig"][loginMod().getData("appid").text()];
    return ofApp[loginMod().getData("retailId").text()][price.text()].text();
}
