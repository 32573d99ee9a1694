/*
 * Drives an order from join through attempt and ask until deliver or fail takes it out of
 * `checks`, which tells what is under way. A failure either goes back to attempt or ends the
 * chain, and after a lost reply the list of verified orders is read to learn whether the delivery
 * happened anyway. Such orders move from the notes or `lost` to `unseen`, which a new login can
 * show. The ids in delivered() keep an order from being applied twice and, unlike `checks`,
 * survive logout.
 */
#include "modules/store/recharge/OrderBook.h"

#include "configs/CfgManager.h"
#include "engine/display/Errand.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/recharge/OrderWatch.h"
#include "modules/store/recharge/delivery/delivery.h"
#include "modules/store/recharge/orderLists.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/Loading.h"
#include "value/lists.h"

#include <algorithm>
#include <array>

namespace {
constexpr int verifyOrder = 90102;
// Not the action's own key, which the connection takes away after every reply.
constexpr int indicator = -verifyOrder;

// Outlives a restart, as the publisher's memory of a payment does.
struct DeliveredOrders {
    std::set<std::string> ids;
};
std::set<std::string>& delivered() { return process<DeliveredOrders>().ids; }

// Here `Stat` tells the kind of product that was delivered, and only a few values a failure.
bool isDelivery(const Value& reply) {
    // A reply without Stat reads as -1 and so fails, as does 40 or more: 8 is a delivery, 9 and 40
    // are not.
    static constexpr std::array failures{9, 12, 32, 34};
    const std::int64_t kind = reply["Stat"].integer(-1);
    return kind >= 0 && kind < 40 && !std::ranges::count(failures, kind);
}

// The offer behind these kinds may be over, and then no patience helps.
bool isNeverRetried(const OrderCheck& order) {
    static constexpr std::array kinds{4, 6, 8, 9, 10, 11, 13, 14, 15, 16, 17, 18};
    return order.reCheck && std::ranges::count(kinds, delivery::kindOf(order.productId).integer());
}

bool isLoggedIn(const Value& role) { return runtime().alreadyLogin && isSameId(role, runtime().rid); }

// Asks for no further page than the one on which it is.
void findWaitingOrder(const Value& productIds, int page, const Callback<bool>& done) {
    // No failure callback is given, so `done` is not called when a page cannot be read. A hit on
    // an early page ends the search without reading the rest.
    orderBook().getOrdersByType(ORDER_TYPE::UN_VERIFY, page, [=](const Value& orders) {
        for (const Value& id : productIds.items())
            if (findRecord(orders, {{"HasVerify", 0}, {"ProductId", id}})) return done(true);
        if (orderLists::hasNextPage(page, orders)) findWaitingOrder(productIds, page + 1, done);
        else done(false);
    });
}

void readOn(int orderType, int page, const Value& read, const Reply& done, const Callback<>& failed) {
    const auto take = [=](const Value& orders) {
        for (const Value& order : orders.items()) read.push(order);
        if (orderLists::hasNextPage(page, orders)) readOn(orderType, page + 1, read, done, failed);
        else done(read);
    };
    orderBook().getOrdersByType(orderType, page, take, failed);
}
}

bool OrderBook::isDelivered(const Value& orderId) { return delivered().contains(orderId.text()); }

bool OrderBook::isTryingDeliveries() { return !switches().BUILDVER && switches().DEBUG_CFG.CHECK_VALIDATION; }

void OrderBook::logout() {
    life.renew();
    checks.clear();
    lookedFor.clear();
    unseen = Value::table();
    lost = Value::table();
    failedForGood.reset();
    showIndicator();
}

void OrderBook::takePaid(const OrderCheck& order, const Value& payment) {
    if (isDelivered(order.orderId)) return;
    // Written before the role is compared, so that a payment reported while its payer is not
    // logged in still leaves a note for his next session.
    orderNotes::add(order.orderId, order.productId, payment);
    if (isLoggedIn(orderNotes::find(order.orderId)["Role"])) join(order.orderId.text(), order);
}

bool OrderBook::orderCheck(const OrderCheck& order) {
    const std::string id = order.orderId.text();
    if (const Value note = orderNotes::find(id); orderNotes::isOfLastWeek(note) && !isLoggedIn(note["Role"])) {
        toast("PAYMENT", "OTHER_ROLE");
        return true;
    }
    // Repeats the stored reason without a new request. Reading the first page of a list empties
    // the map, and then the player may ask again.
    if (order.reCheck && failedForGood && failedForGood->contains(id)) {
        toast(failedForGood->at(id));
        return true;
    }
    join(id, order);
    return false;
}

void OrderBook::join(const std::string& id, const std::optional<OrderCheck>& caller) {
    if (id.empty() || isDelivered(id)) return;
    // Only a new entry starts a chain of requests; a later caller is added to the running check
    // and shares its outcome. One who joins a quiet check makes it a visible one, with indicator,
    // toasts and repeats.
    const auto [check, isNew] = checks.try_emplace(id);
    if (caller) check->second.callers.push_back(*caller);
    showIndicator();
    if (isNew) attempt(id);
}

// The publisher needs a moment to tell the game server of the payment.
void OrderBook::attempt(const std::string& id) {
    performWithDelay(3000, [=, this] { ask(id); });
}

void OrderBook::ask(const std::string& id) {
    constexpr double patience = 40000;    // more than the client's own connection has
    if (!checks.contains(id)) return;     // an earlier request was answered after all
    const Value fields = {
        {"Uid", loginMod().getData("uid")}, {"OrderId", id}, {"DeviceId", loginMod().getData("deviceId")}};
    // Noted before sending, because takeVerified needs the time of a request whose reply never
    // comes.
    orderNotes::setAskedAt(id, dataMod().getNowTime());
    // Each request has its own number, from 1 on, and fail sets that of the check to 0. If request
    // 7 has failed and 8 is out, a late failure of 7 matches neither 0 nor 8 and is dropped, so
    // one request cannot count twice.
    const int request = checks.at(id).request = ++lastRequest;
    const auto failed = [=, this](const Value& reply) {
        const auto check = checks.find(id);
        if (check != checks.end() && check->second.request == request) fail(id, reply);
    };
    // Whoever joins a quiet check is not to wait until the line is back: he is asked whether to send again. A publisher's
    // connection may never end it.
    if (checks.at(id).isQuiet()) {
        fields.merge({{"notLoading", true}, {"notRequest", true}});
        performWithDelay(patience, [failed] { failed({}); });
    }
    // A delivery is taken whatever the number of its request, so a late agreement still counts;
    // only failures must belong to the current one.
    const auto answered = [=, this](const Value& reply) { isDelivery(reply) ? deliver(id, reply) : failed(reply); };
    netProtocol().action(verifyOrder, fields, life.whileAlive(answered), life.whileAlive([failed] { failed({}); }));
}

void OrderBook::fail(const std::string& id, const Value& reply) {
    constexpr int mostRequests = 4;
    Check& check = checks.at(id);
    check.request = 0;
    lookedFor.erase(id);
    // Stays set through the repeats, since one lost reply may have brought the delivery even if a
    // later request is refused.
    if (!reply) check.isReplyLost = true;
    if (!reply && !orderNotes::find(id) && !check.isQuiet())
        putRecord(lost, "OrderId", {{"OrderId", id}, {"ProductId", check.callers.front().productId}});
    if (!check.isQuiet()) {
        const bool isFinal = reply && std::ranges::all_of(check.callers, isNeverRetried);
        // Failures 1, 2 and 3 each start another request and the 4th gives up. The early return
        // keeps the check in the map, and with it the indicator.
        if (!isFinal && ++check.failures < mostRequests) return attempt(id);
        std::string why = reply["Info"].text();
        if (why.empty()) why = cfgManager().contents("PAYMENT")["NOT_CONFIRMED"].text();
        if (isFinal && failedForGood) (*failedForGood)[id] = why;
        toast(why);
    }
    if (check.isQuiet()) orderWatch().takeFailure();
    else if (orderNotes::find(id)) orderWatch().lookLater();
    if (check.isReplyLost) lookForDelivery(id);
    checks.erase(id);
    showIndicator();
}

void OrderBook::lookForDelivery(const std::string& id) {
    orderLists::readQuietly(orderLists::verified, life, [=, this](const Value& orders, bool) {
        takeVerified(orders);
        if (findRecord(unseen, {{"OrderId", id}})) offerToShowUnseen();
    });
}

// Also by an answer for which nobody waits any more, and after the list of deliveries has told of it.
void OrderBook::deliver(const std::string& id, const Value& reply) {
    if (!delivered().insert(id).second) return;
    const auto check = checks.extract(id);
    const std::vector<OrderCheck> callers = check ? check.mapped().callers : std::vector<OrderCheck>();
    // takeVerified may already have moved the note to `unseen`, so it is sought there too before
    // that entry is dropped.
    const Value noted = orderNotes::find(id), note = noted ? noted : findRecord(unseen, {{"OrderId", id}});
    unseen.removeIf([&](const Value& order) { return isSameId(order["OrderId"], id); });
    if (!note && !callers.empty())
        orderNotes::endOneFor({{"Role", runtime().rid}, {"ProductId", callers.front().productId},
            {"Amount", reply["Amount"]}, {"ListedAt", OrderWatch::firstOfferOf(id)}});
    orderNotes::remove(id);
    showIndicator();
    delivery::apply(reply, callers, note);
}

void OrderBook::showIndicator() const {
    if (std::ranges::all_of(checks, [](const auto& entry) { return entry.second.isQuiet(); }))
        loading().cancel(indicator);
    else loading().create(indicator);
}

void OrderBook::getOrdersByType(int orderType, int page, Reply done, Callback<> failed) {
    const int action = orderType == ORDER_TYPE::UN_VERIFY ? orderLists::unverified : orderLists::verified;
    const auto agreed = [=, this](const Value& reply) {
        if (page == 1) failedForGood.emplace();
        done(tableOr(reply["OrderList"]));
    };
    send(action, orderLists::pageFields(page), agreed, [failed](const Value&) { failed(); });
}

void OrderBook::getAllOrders(int orderType, Reply done, Callback<> failed) {
    readOn(orderType, 1, Value::table(), done, failed);
}

void OrderBook::haveNoValidation(const Value& productIds, Callback<bool> done) {
    if (isTryingDeliveries()) return done(false);
    findWaitingOrder(productIds.isTable() ? productIds : Value::list({productIds}), 1, done);
}

void OrderBook::lookForDeliveries(const Value& notes, Callback<> done, Callback<> failed) {
    constexpr int verified = 2;    // any type but UN_VERIFY
    std::set<std::string> unknown;
    for (const Value& order : joined({notes, lost}).items())
        if (const std::string id = order["OrderId"].text(); !lookedFor.contains(id)) unknown.insert(id);
    // Ids already looked for are skipped until fail erases them, so with nothing new `done` is
    // called at once and no request is sent.
    if (unknown.empty()) return done();
    const auto take = [=, this](const Value& orders) {
        takeVerified(orders);
        // Marked whether found or not, but only once the whole list has come; after a failed read
        // they are asked for again.
        lookedFor.insert(unknown.begin(), unknown.end());
        done();
    };
    getAllOrders(verified, take, failed);
}

void OrderBook::takeVerified(const Value& orders) {
    constexpr std::int64_t aMinute = 60;    // within which the server has mostly done what it was asked
    const std::int64_t writtenAt = dateToSec(dataMod().getTbData()["SysTime"]);
    for (const Value& order : orders.items()) {
        const Value id = order["OrderId"], note = orderNotes::find(id), unnoted = findRecord(lost, {{"OrderId", id}});
        const bool isUnderWay = checks.contains(id.text());    // its own reply may still come
        // Orders skipped here keep their notes, so those of another role are still there when he
        // logs in.
        if (isDelivered(id) || isUnderWay || !(unnoted || isLoggedIn(note["Role"]))) continue;
        // A `lost` order failed in this session and goes to `unseen` without a comparison. A noted
        // one is compared: asked at 1000, it is unseen if the records were written up to 1060,
        // while those of 1061 are taken to hold the delivery.
        if (unnoted) putRecord(unseen, "OrderId", unnoted);
        else if (note["AskedAt"].integer() + aMinute >= writtenAt) unseen.push(note);
        orderNotes::remove(id);
    }
}

void OrderBook::offerToShowUnseen() {
    const Value texts = cfgManager().contents("PAYMENT");
    // Logging in again is what brings records that hold the goods of a lost reply. The cancel
    // button has no action, so `unseen` stays as it is.
    const auto enterAnew = [] {
        loginMod().handleLogout();
        loginMod().handleLogin();
    };
    const auto ask = [&] {
        gameUi().showConfirmDialog({.title = texts["TITLE"].text(),
            .body = texts["UNSEEN"].text(),
            .confirm = enterAnew,
            .confirmText = texts["SHOW_UNSEEN"].text(),
            .cancelText = cfgManager().contents("UI_BOXES")["LATER"].text()});
    };
    Errand().goOn(ask);    // wherever the player is by now
}
