#include "modules/store/recharge/orderNotes.h"

#include "modules/session/archive/ArchiveMod.h"
#include "value/lists.h"

namespace {
constexpr const char* orders = "paidOrders";
constexpr const char* payments = "begunPayments";

Value notes(const char* topic = orders) { return archiveMod().getLocalData()[topic]; }

template <class Test> void removeIf(const char* topic, Test test) {
    if (notes(topic).isTable() && notes(topic).removeIf(test) > 0) archiveMod().save();
}

void put(const char* topic, const Value& note) {
    archiveMod().getLocalData().make(topic).push(note);
    archiveMod().save();
}

bool areForTheSame(const Value& one, const Value& other) {
    const auto isSame = [&](const char* name) { return one[name].text() == other[name].text(); };
    return isSame("Role") && isSame("ProductId") && isSame("Event") &&
           one["Amount"].number() == other["Amount"].number();
}
}

void orderNotes::add(const Value& orderId, const Value& productId, const Value& payment) {
    if (find(orderId)) return;
    const Value note = payment.copy();
    note.merge({{"OrderId", orderId.text()}, {"ProductId", productId.text()}});
    put(orders, note);
}

void orderNotes::remove(const Value& orderId) {
    removeIf(orders, [&](const Value& note) { return isSameId(note["OrderId"], orderId); });
}

void orderNotes::removeOld(std::int64_t now) {
    constexpr std::int64_t week = 7 * 86400;
    for (const char* topic : {orders, payments})
        removeIf(topic, [=](const Value& note) { return note["PaidAt"].integer() + week < now; });
}

Value orderNotes::find(const Value& orderId) { return findRecord(notes(), {{"OrderId", orderId.text()}}); }

Value orderNotes::of(const Value& role) { return filtered(notes(), {{"Role", role.text()}}); }

void orderNotes::begin(const Value& payment) {
    end(payment);
    put(payments, payment);
}

void orderNotes::end(const Value& payment) {
    removeIf(payments, [&](const Value& begun) { return areForTheSame(begun, payment); });
}

Value orderNotes::begunBy(const Value& role) { return filtered(notes(payments), {{"Role", role.text()}}); }
