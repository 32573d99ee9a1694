#include "modules/store/recharge/orderNotes.h"

#include "modules/session/archive/ArchiveMod.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

namespace {
constexpr const char *orders = "paidOrders", *payments = "begunPayments", *lastNumber = "lastPayment";

Value notes(const char* topic = orders) { return archiveMod().getLocalData()[topic]; }

template <class Test> void removeIf(const char* topic, Test test) {
    if (notes(topic).isTable() && notes(topic).removeIf(test) > 0) archiveMod().save();
}

void put(const char* topic, const Value& note) {
    archiveMod().getLocalData().make(topic).push(note);
    archiveMod().save();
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

void orderNotes::removeVoid(std::int64_t now) {
    constexpr std::int64_t week = 7 * 86400;
    const Value till = sdkManager().getTill();
    const auto isVoid = [&](const Value& note) {
        return note["PaidAt"].integer() + week < now || (note["Till"] && !isSameId(note["Till"], till));
    };
    for (const char* topic : {orders, payments}) removeIf(topic, isVoid);
}

void orderNotes::setAskedAt(const Value& orderId, std::int64_t now) {
    const Value note = find(orderId);
    if (!note) return;
    note.set("AskedAt", now);
    archiveMod().save();
}

Value orderNotes::find(const Value& orderId) { return findRecord(notes(), {{"OrderId", orderId.text()}}); }

Value orderNotes::of(const Value& role) { return filtered(notes(), {{"Role", role.text()}}); }

std::int64_t orderNotes::begin(const Value& payment) {
    const Value device = archiveMod().getLocalData(), note = payment.copy();
    const std::int64_t number = device[lastNumber].integer() + 1;
    device.set(lastNumber, number);
    note.set("Number", number);
    put(payments, note);
    return number;
}

void orderNotes::end(std::int64_t number) {
    removeIf(payments, [=](const Value& begun) { return begun["Number"] == number; });
}

void orderNotes::endOneFor(const Value& delivered) {
    const Value paid =
        findRecord(notes(payments), {{"Role", delivered["Role"].text()}, {"ProductId", delivered["ProductId"].text()},
                                        {"Amount", delivered["Amount"]}});
    if (paid) removeIf(payments, [&](const Value& begun) { return begun == paid; });
}

void orderNotes::setKnown(const Value& begun) {
    for (const Value& payment : begun.items()) payment.set("IsKnown", true);
    archiveMod().save();
}

Value orderNotes::begunBy(const Value& role) { return filtered(notes(payments), {{"Role", role.text()}}); }
