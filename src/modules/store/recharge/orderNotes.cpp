/*
 * Keeps two lists in the device's local data: orders that are paid but not delivered, and payments
 * begun without a known order. begin writes a payment and gives it a number, by which end removes
 * it or refuse marks it. add writes the order's note, which stays until remove or removeVoid takes
 * it out. Every change is saved at once, so that the next session finds it.
 */
#include "modules/store/recharge/orderNotes.h"

#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/recharge/OrderWatch.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
constexpr const char *orders = "paidOrders", *payments = "begunPayments", *lastNumber = "lastPayment";
constexpr std::int64_t week = 7 * oneDay, month = 30 * oneDay;

// What this returns is the stored list itself, not a copy. Setting a field on a note found in it
// changes the local data, which then only needs saving.
Value notes(const char* topic = orders) { return archiveMod().getLocalData()[topic]; }

// The list may not exist yet on a fresh device, hence the test for a table. Nothing is saved when
// no note was removed.
template <class Test> void removeIf(const char* topic, Test test) {
    if (notes(topic).isTable() && notes(topic).removeIf(test) > 0) archiveMod().save();
}

void put(const char* topic, const Value& note) {
    archiveMod().getLocalData().make(topic).push(note);
    archiveMod().save();
}

// The limit itself still counts as young: a note made exactly `age` before `now` passes. A missing
// note does not.
bool isYoungerThan(std::int64_t age, const Value& note, std::int64_t now = dataMod().getNowTime()) {
    return note && note["PaidAt"].integer() + age >= now;
}

bool isOpen(const Value& payment) { return !payment["IsRefused"]; }

// Nothing that was begun later has led to an order that was known by then.
bool wasBegunBy(const Value& then, const Value& payment) {
    // With an order listed at 500, a payment begun at 480 may have led to it, one begun at 520
    // cannot have. If the time is unknown, no payment is ruled out.
    return !then || payment["PaidAt"].integer() <= then.integer();
}

// Those for which it holds, if there are any.
template <class Test> Value preferred(const Value& begun, Test test) {
    const Value some = filter(begun, test);
    return some.size() > 0 ? some : begun;
}

Value ofRole(const Value& role, const char* topic) { return filtered(notes(topic), {{"Role", role.text()}}); }
}

void orderNotes::add(const Value& orderId, const Value& productId, const Value& payment) {
    // The first note of an order stays. A second report of the same order must not replace its
    // payer or its time.
    if (find(orderId)) return;
    const Value note = payment.copy();
    note.merge({{"OrderId", orderId.text()}, {"ProductId", productId.text()}});
    put(orders, note);
}

void orderNotes::remove(const Value& orderId) {
    removeIf(orders, [&](const Value& note) { return isSameId(note["OrderId"], orderId); });
}

void orderNotes::removeVoid(std::int64_t now) {
    const Value till = sdkManager().getTill();
    const auto isVoid = [&](const Value& note) {
        // A note goes after 30 days, or at once if it names a different Till from the present one.
        // One without a Till only ages. A note of ten days stays, though `of` no longer gives it,
        // because find and ofAnother still need it.
        return note["PaidAt"].integer() + month < now || (note["Till"] && !isSameId(note["Till"], till));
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

Value orderNotes::of(const Value& role) { return filter(ofRole(role, orders), isOfLastWeek); }

bool orderNotes::isOfLastWeek(const Value& note) { return isYoungerThan(week, note); }

std::int64_t orderNotes::begin(const Value& payment) {
    const Value device = archiveMod().getLocalData(), note = payment.copy();
    // The counter is stored apart from the list, so the number of an ended payment is not given
    // out again: after 7 comes 8, even if 7 is gone. The save in `put` writes both the counter and
    // the note.
    const std::int64_t number = device[lastNumber].integer() + 1;
    device.set(lastNumber, number);
    note.set("Number", number);
    put(payments, note);
    return number;
}

void orderNotes::end(std::int64_t number) {
    removeIf(payments, [=](const Value& begun) { return begun["Number"] == number; });
}

void orderNotes::refuse(std::int64_t number) {
    const Value refused = findRecord(notes(payments), {{"Number", number}});
    if (!refused) return;
    // The note is marked and not removed, because an order may still turn up for it. endOneFor and
    // ofAnother go on considering it, while begunBy leaves it out.
    refused.set("IsRefused", true);
    archiveMod().save();
}

// Players change their minds all the time: what was refused before the order counts as one.
void orderNotes::endOneFor(const Value& delivered) {
    const Value begun = filter(ofRole(delivered["Role"], payments), [&](const Value& payment) {
        return isSameProduct(payment, delivered) && wasBegunBy(delivered["ListedAt"], payment);
    });
    // Lists count from 1, so this is the oldest open payment. Only that one ends, since a second
    // purchase of the same thing may still await its order. If two refused payments and one open
    // one match, the open one ends and the refused ones stay; without an open one, all the refused
    // ones end.
    if (const Value open = filter(begun, isOpen)[1]) return end(open["Number"].integer());
    for (const Value& refused : begun.items()) end(refused["Number"].integer());
}

void orderNotes::setKnown(const Value& begun) {
    // This writes into the records it is given, so they have to be those from begunBy and not
    // copies, or the save would store nothing new.
    for (const Value& payment : begun.items()) payment.set("IsKnown", true);
    archiveMod().save();
}

Value orderNotes::begunBy(const Value& role) { return filter(filter(ofRole(role, payments), isOpen), isOfLastWeek); }

bool orderNotes::hasPaidLately(const Value& role) {
    const Value all = joined({ofRole(role, orders), ofRole(role, payments)});
    return filter(all, [](const Value& note) { return isYoungerThan(oneDay, note); }).size() > 0;
}

Value orderNotes::ofAnother(const Value& order) {
    const auto isOwn = [](const Value& note) { return isSameId(note["Role"], runtime().rid); };
    // A note for this very order settles the matter: the ruler's own gives none, another's is the
    // answer. Only without one do the begun payments have to be weighed.
    if (const Value note = find(order["OrderId"])) return isOwn(note) ? Value() : note;
    const Value ofProduct = filtered(
        notes(payments), {{"ProductId", order["ProductId"].text()}, {"Uid", loginMod().getData("uid").text()}});
    const Value offeredAt = OrderWatch::firstOfferOf(order["OrderId"]);
    // The week is measured back from the first offer, or from now if there was none. The answer
    // therefore does not change as payments grow older after the offer.
    const auto wasRecent = [then = offeredAt.integer(dataMod().getNowTime())](
                               const Value& payment) { return isYoungerThan(week, payment, then); };
    const Value begun = filter(ofProduct, [&](const Value& payment) { return wasBegunBy(offeredAt, payment); });
    // Age is weighed before refusal. A refused payment of yesterday beats an open one of nine days
    // ago, because only the recent one is left when the second choice is made.
    const Value likely = preferred(preferred(begun, wasRecent), isOpen);
    // One likely payment of the ruler's own is enough to name nobody else. Otherwise the last is
    // taken, which is the latest begun, as `put` adds at the end.
    return filter(likely, isOwn).size() > 0 ? Value() : likely[likely.size()];
}

bool orderNotes::isSameProduct(const Value& one, const Value& other) {
    constexpr const char* gold = "0";
    // Gold for 6 and gold for 30 are different products. Any other product is the same at 6 as at
    // 30.
    return isSameId(one["ProductId"], other["ProductId"]) &&
           (one["ProductId"].text() != gold || one["Amount"].number() == other["Amount"].number());
}
