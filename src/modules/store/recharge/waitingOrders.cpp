#include "modules/store/recharge/waitingOrders.h"

#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "tools/lists.h"

namespace {
constexpr int verified = 2;    // any type but UN_VERIFY

struct Wanted {
    Product product;
    Value rivals;
    bool isLimited;

    bool hasId(const Value& order) const {
        const Value id = order["ProductId"];
        return !OrderBook::isDelivered(order["OrderId"]) && (isSameId(id, product.id()) || containsId(rivals, id));
    }

    // Gold of another amount has the same id. A rival excludes the product whatever it costs.
    bool isPaidBy(const Value& note) const {
        return hasId(note) && note["Event"].text() == product.event.text() &&
               (containsId(rivals, note["ProductId"]) || note["Amount"].number() == product.amount.number());
    }
    Value paidBy(const Value& notes) const {
        return filter(notes, [this](const Value& note) { return isPaidBy(note); });
    }
};

Value listedOf(const Value& notes, const Value& orders) {
    return filter(notes, [&](const Value& note) { return bool(findById(orders, "OrderId", note["OrderId"])); });
}

WaitingOrders sorted(const Wanted& wanted, const Value& listed) {
    const auto isUnknown = [&](const Value& order) {
        const bool isNoted = bool(orderNotes::find(order["OrderId"])["Amount"]);    // older versions noted no amount
        return order["HasVerify"] == 0 && wanted.hasId(order) && !isNoted;
    };
    const Value notes = wanted.paidBy(orderNotes::of(runtime().rid)), unknown = filter(listed, isUnknown);
    const Value begun = wanted.paidBy(orderNotes::begunBy(runtime().rid));
    if (wanted.isLimited) return {notes, wanted.paidBy(orderBook().getUnseen()), unknown, begun};
    return {.noted = listedOf(notes, listed), .unknown = unknown, .begun = begun};
}
}

void findWaitingOrders(
    const Product& product, const Value& rivals, bool isLimited, Callback<const WaitingOrders&> done) {
    if (OrderBook::isTryingDeliveries()) return done(WaitingOrders());
    const Wanted wanted{product, rivals, isLimited};
    orderNotes::removeOld(dataMod().getNowTime());
    orderBook().getAllOrders(ORDER_TYPE::UN_VERIFY, [=](const Value& listed) {
        const Value notes = wanted.paidBy(orderNotes::of(runtime().rid));
        if (!isLimited || listedOf(notes, listed).size() == notes.size()) return done(sorted(wanted, listed));
        orderBook().getAllOrders(verified, [=](const Value& delivered) {
            orderBook().takeVerified(delivered);
            done(sorted(wanted, listed));
        });
    });
}
