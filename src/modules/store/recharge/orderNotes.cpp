#include "modules/store/recharge/orderNotes.h"

#include "modules/session/archive/ArchiveMod.h"
#include "value/lists.h"

namespace {
constexpr const char* topic = "paidOrders";

Value notes() { return archiveMod().getLocalData()[topic]; }

template <class Test> void removeIf(Test test) {
    if (notes().isTable() && notes().removeIf(test) > 0) archiveMod().save();
}
}

void orderNotes::add(const Value& orderId, const Value& productId, const Value& payment) {
    if (find(orderId)) return;
    const Value note = payment.copy();
    note.merge({{"OrderId", orderId.text()}, {"ProductId", productId.text()}});
    archiveMod().getLocalData().make(topic).push(note);
    archiveMod().save();
}

void orderNotes::remove(const Value& orderId) {
    removeIf([&](const Value& note) { return isSameId(note["OrderId"], orderId); });
}

void orderNotes::removeOld(std::int64_t now) {
    constexpr std::int64_t week = 7 * 86400;
    removeIf([=](const Value& note) { return note["PaidAt"].integer() + week < now; });
}

Value orderNotes::find(const Value& orderId) { return findRecord(notes(), {{"OrderId", orderId.text()}}); }

Value orderNotes::of(const Value& role) { return filtered(notes(), {{"Role", role.text()}}); }
