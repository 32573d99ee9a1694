/*
 * Collects what should keep the player from paying again for a product or for one that excludes
 * it. getNotedOrders answers at once from the device's notes and the deliveries not yet seen.
 * findWaitingOrders also asks the server for its unverified orders, and for limited products has
 * missing ones looked for before it answers. Both give an empty result while deliveries are being
 * tried.
 */
#include "modules/store/recharge/waitingOrders.h"

#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "tools/lists.h"

namespace {
// It holds its values by copy, because the callbacks of findWaitingOrders use it long after the
// caller's arguments may be gone.
struct Wanted {
    Product product;
    Value rivals;
    bool isLimited;

    // This is the loose test, by product id alone, for orders whose amount and event are unknown.
    // Those already delivered drop out, even if the server still lists them.
    bool hasId(const Value& order) const {
        const Value id = order["ProductId"];
        return !OrderBook::isDelivered(order["OrderId"]) && (isSameId(id, product.id()) || containsId(rivals, id));
    }

    // A rival excludes the product whatever it costs. Notes of older versions have no amount, and tell too little.
    bool isPaidBy(const Value& note) const {
        // For gold of 30, a note for gold of 6 does not count, nor does one from another event.
        // Without an amount, the note fails this test and its order can only come up as unknown.
        const Value same = {{"ProductId", product.id()}, {"Amount", product.amount}};
        return hasId(note) && note["Amount"] && note["Event"].text() == product.event.text() &&
               (containsId(rivals, note["ProductId"]) || orderNotes::isSameProduct(note, same));
    }
    Value paidBy(const Value& notes) const {
        return filter(notes, [this](const Value& note) { return isPaidBy(note); });
    }
};

// One that is not fully known may be for this.
Value unseenOf(const Wanted& wanted) {
    // An order with a Role carries the details of a note and gets the strict test. Without one,
    // only the product id can be compared.
    return filter(orderBook().getUnseen(),
        [&](const Value& order) { return order["Role"] ? wanted.isPaidBy(order) : wanted.hasId(order); });
}

Value listedOf(const Value& notes, const Value& orders, bool isListed = true) {
    return filter(
        notes, [&](const Value& note) { return bool(findById(orders, "OrderId", note["OrderId"])) == isListed; });
}

WaitingOrders notedFor(const Wanted& wanted) {
    const auto isNews = [](const Value& payment) { return !payment["IsKnown"]; };
    return {.noted = wanted.paidBy(orderNotes::of(runtime().rid)),
        .unseen = unseenOf(wanted),
        .begun = filter(wanted.paidBy(orderNotes::begunBy(runtime().rid)), isNews)};
}

// The ruler's own order counts as unknown, too, once its note is a week old.
WaitingOrders sorted(const Wanted& wanted, const Value& listed) {
    const auto isUnknown = [&](const Value& order) {
        const Value note = orderNotes::find(order["OrderId"]);
        const bool isOwn = isSameId(note["Role"], runtime().rid);
        // A note with an amount makes an order known. Another ruler's order stays known at any age
        // and is left out here, whereas the ruler's own would be in neither list after a week,
        // since orderNotes::of gives only younger notes.
        const bool isKnown = note["Amount"] && (!isOwn || orderNotes::isOfLastWeek(note));
        return order["HasVerify"] == 0 && wanted.hasId(order) && !isKnown;
    };
    WaitingOrders waiting = notedFor(wanted);
    // Where purchases are not limited, a noted order counts only if the server lists it as well.
    // For limited ones every noted order stays.
    if (!wanted.isLimited) waiting.noted = listedOf(waiting.noted, listed);
    waiting.unknown = filter(listed, isUnknown);
    return waiting;
}
}

WaitingOrders getNotedOrders(const Product& product, const Value& rivals) {
    // The `true` has no effect here, as notedFor does not look at isLimited.
    return OrderBook::isTryingDeliveries() ? WaitingOrders() : notedFor({product, rivals, true});
}

void findWaitingOrders(
    const Product& product, const Value& rivals, bool isLimited, Callback<const WaitingOrders&> done) {
    if (OrderBook::isTryingDeliveries()) return done(WaitingOrders());
    const Wanted wanted{product, rivals, isLimited};
    // Void notes go before anything is compared, or an order that can no longer be delivered would
    // hold up the purchase.
    orderNotes::removeVoid(dataMod().getNowTime());
    orderBook().getAllOrders(ORDER_TYPE::UN_VERIFY, [=](const Value& listed) {
        const Value unlisted = listedOf(notedFor(wanted).noted, listed, false);
        // The notes are read again when this runs, after lookForDeliveries has finished. Orders
        // delivered in the meantime are then no longer among those waiting, though `listed` is
        // still the earlier answer.
        const auto tell = [=] { done(sorted(wanted, listed)); };
        isLimited ? orderBook().lookForDeliveries(unlisted, tell) : tell();
    });
}
