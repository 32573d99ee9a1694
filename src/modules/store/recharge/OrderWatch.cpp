#include "modules/store/recharge/OrderWatch.h"

#include "modules/session/archive/LocalMarks.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderLists.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
constexpr double aMinute = 60000;
constexpr std::int64_t aWeek = 7 * oneDay;

// When this ruler was first offered each order, by its id
constexpr const char* byOrder = "firstTimes";
LocalMarks offers() { return LocalMarks("orderOffers"); }
Value getFirstTimes() { return tableOr(offers().get(byOrder)); }

void forgetOffersExcept(const Value& orders) {
    const Value times = getFirstTimes();
    const auto isGone = [&](const Value& id, const Value&) { return !findById(orders, "OrderId", id); };
    if (times.removeIf(isGone) > 0) offers().set(byOrder, times);
}

// This ruler has paid for it, and it arrives by itself.
bool isExpected(const Value& order) {
    const Value note = orderNotes::find(order["OrderId"]);
    return isSameId(note["Role"], runtime().rid) && orderNotes::isOfLastWeek(note);
}

// What another ruler has ordered is his. Whether a payment that he has begun led to this order nobody knows: a week later
// it is offered all the same.
bool isAnothers(const Value& order) {
    const Value note = orderNotes::ofAnother(order);
    return note["OrderId"] || orderNotes::isOfLastWeek(note);
}
}

void OrderWatch::logout() {
    life.renew();
    login = {};
}

void OrderWatch::begin() {
    constexpr int repeats = 2;
    orderNotes::removeVoid(dataMod().getNowTime());
    look(repeats);
    keepLooking();
}

void OrderWatch::keepLooking() {
    performWithDelay(5 * aMinute, [this] {
        if (orderNotes::hasPaidLately(runtime().rid)) look();
        keepLooking();
    });
}

void OrderWatch::lookLater() {
    performWithDelay(aMinute, [this] { look(); });
}

// Whether to look again is decided by the clock, as an answer may never come.
void OrderWatch::look(int repeats) {
    login.isSettled = false;
    orderLists::readQuietly(
        orderLists::unverified, life, [this](const Value& orders, bool areAll) { take(orders, areAll); });
    if (repeats == 0) return;
    performWithDelay(aMinute, [=, this] {
        if (!login.isSettled) look(repeats - 1);
    });
}

// A noted order that is not listed may have been delivered while its reply was lost, and gets no check.
void OrderWatch::take(const Value& orders, bool areAll) {
    if (areAll) {
        login.isSettled = true;
        login.found = Value::table();
        forgetOffersExcept(orders);
    }
    for (const Value& order : filtered(orders, {{"HasVerify", 0}}).items())
        if (isExpected(order)) orderBook().checkQuietly(order["OrderId"]);
        else putRecord(login.found, "OrderId", order);
}

// An order of the player's own may have been noted since the list was read, or delivered.
Value OrderWatch::getStrayOrders() const {
    if (login.found.size() == 0) return login.found;
    const Value times = getFirstTimes();
    return filter(login.found, [&](const Value& order) {
        const Value id = order["OrderId"], first = times[id.text()];
        if (login.offered.contains(id.text()) || OrderBook::isDelivered(id) || isExpected(order)) return false;
        return !isAnothers(order) && (!first || first.integer() + aWeek >= dataMod().getNowTime());
    });
}

Value OrderWatch::firstOfferOf(const Value& orderId) { return getFirstTimes()[orderId.text()]; }

void OrderWatch::setOffered() {
    const Value times = getFirstTimes();
    for (const Value& order : getStrayOrders().items()) {
        const std::string id = order["OrderId"].text();
        login.offered.insert(id);
        if (!times[id]) times.set(id, dataMod().getNowTime());
    }
    offers().set(byOrder, times);
}
