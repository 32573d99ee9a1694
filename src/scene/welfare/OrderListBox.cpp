/*
 * Shows recharge orders that are still pending, in two kinds of box. `open` leads to a list that
 * loads page by page and also includes this ruler's own notes of orders that the server hasn't
 * listed. openOrders shows a fixed set, for stray orders or for those that hold up a new purchase,
 * and closes once all are delivered. In both, the button of a row asks the order book to check
 * that order again.
 */
#include "scene/welfare/OrderListBox.h"

#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/OrderWatch.h"
#include "modules/store/recharge/orderLists.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace page;

namespace {
std::string orderText(Key key, const Value& values = {}) { return words("PAYMENT", key, values); }

// Gathers the pages loaded so far. Orders are put in by their OrderId, so one that moves to the
// next page between two requests doesn't appear twice.
struct Orders {
    Value list = Value::table();
    int pages = 0;
    bool hasMore = false;

    void take(const Value& page) {
        for (const Value& order : page.items()) putRecord(list, "OrderId", order);
        pages++;
        // A full page suggests that another follows. With a page size of 10, 7 orders end the
        // list; if the last page happens to hold 10, one more request brings an empty page and
        // ends it then.
        hasMore = page.size() >= orderLists::pageSize();
    }
};

Row orderRow(const Value& order) {
    const auto check = [order] {
        orderBook().orderCheck({.orderId = order["OrderId"], .productId = order["ProductId"], .reCheck = true});
    };
    const std::string name = order["ProductName"].text();
    const Value noted = order["PaidAt"] ? Value(secToDate(order["PaidAt"].integer())) : Value();
    // The server's time of creation comes first; the noted time of payment, kept in seconds, is
    // converted and used only without it.
    const Value time = firstOf({order["CreateTime"], noted});
    const bool mayBeAnothers = bool(orderNotes::ofAnother(order));
    // An order is done if the server has verified it or if the order book knows it as delivered,
    // whichever comes first.
    return {.title = name.empty() ? orderText("TITLE") : name,
        .detail = orderText("ORDER", {{"{num}", order["OrderId"]}}) +
                  (time ? "   " + dateToString2(time, DateForm::dateAndTime) : "") +
                  (mayBeAnothers ? "\n" + orderText("PERHAPS_ANOTHERS") : ""),
        .actions = {{orderText("CHECK"), check}},
        .isDone = order["HasVerify"].integer() != 0 || OrderBook::isDelivered(order["OrderId"])};
}

// They close by themselves once all of them are delivered.
void openOrders(
    const Value& orders, const char* why, const std::vector<Action>& buttons = {}, const std::string& more = {}) {
    const auto show = [=](Sheet& sheet) {
        sheet.paragraph(orderText(why));
        if (!more.empty()) sheet.paragraph(more);
        sheet.rows(orders, orderRow);
        for (const Action& button : buttons) sheet.button(button);
    };
    // Delivery is looked up anew at each call. An empty list counts as delivered, so a box without
    // orders is over from the start.
    const auto areDelivered = [orders] {
        return filter(orders, [](const Value& order) { return !OrderBook::isDelivered(order["OrderId"]); }).size() == 0;
    };
    openBox({.title = orderText("PENDING"), .tabs = {{.show = show}}, .isOver = areDelivered});
}

// This ruler's orders of which the server does not know yet.
Value unlistedNotes(const Value& listed) {
    return filter(orderNotes::of(runtime().rid),
        [&](const Value& note) { return !findById(listed, "OrderId", note["OrderId"]); });
}

Row unlistedRow(const Value& note) {
    Row row = orderRow(note);
    row.note = orderText("UNCONFIRMED");
    return row;
}

void openList(const Value& firstPage) {
    // The list is shared because `show` and `more` both outlive this function: what `more` loads
    // must be what `show` draws next.
    const auto orders = std::make_shared<Orders>();
    orders->take(firstPage);
    const auto more = [orders](const Done& done) {
        orderBook().getOrdersByType(
            ORDER_TYPE::UN_VERIFY, orders->pages + 1, done.after([orders](const Value& page) { orders->take(page); }));
    };
    const auto show = [orders, more](Sheet& sheet) {
        sheet.whenEmpty(orderText("NO_ORDERS"));
        // The notes appear only after the last page. Until then an order on a later page would be
        // taken for one that the server doesn't know.
        if (!orders->hasMore) sheet.rows(unlistedNotes(orders->list), unlistedRow);
        sheet.rows(orders->list, orderRow);
        if (orders->hasMore) sheet.button({orderText("MORE"), more, Action::plain});
    };
    openBox({.title = orderText("PENDING"), .tabs = {{.show = show}}});
}

// The offer is noted as made whether or not the invitation was shown, as the argument is ignored.
const InvitationOf strayOrders({.name = "orders",
    .isUrgent = true,
    .isDue = [] { return orderWatch().getStrayOrders().size() > 0; },
    .setShown = [](bool) { orderWatch().setOffered(); },
    .open = [] { openOrders(orderWatch().getStrayOrders(), "STRAY"); }});

const EntranceOf ordersEntrance({.label = {"PAYMENT", "ENTRANCE"}, .glyph = "glyph_ticket", .open = [] {
                                     orderBook().getOrders(orderListBox::open);
                                 }});
}

// The server may not have heard of an order yet, or another device has collected it.
void orderListBox::open(const Value& firstPage) {
    // Passed for both outcomes of the search, so the list opens even if the search fails. The
    // offer to show unseen deliveries comes after it, on top of the list.
    const auto show = [firstPage] {
        openList(firstPage);
        if (orderBook().getUnseen().size() > 0) OrderBook::offerToShowUnseen();
    };
    orderBook().lookForDeliveries(unlistedNotes(firstPage), show, show);
}

void orderListBox::openWaiting(const Value& orders, const Callback<>& buyAnother, const std::string& more) {
    // The new purchase starts only after this box is closed, so that the two don't overlap.
    const auto pay = [buyAnother](const Done& done) { done.thenClose().after([buyAnother] { buyAnother(); })(); };
    // Without a way to buy another the box merely says that the orders are awaited, and `more`
    // isn't shown.
    if (buyAnother) openOrders(orders, "BUY_ANOTHER_QUESTION", {{orderText("BUY_ANOTHER"), pay, Action::danger}}, more);
    else openOrders(orders, "STILL_WAITING");
}
