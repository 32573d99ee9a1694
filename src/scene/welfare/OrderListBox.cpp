#include "scene/welfare/OrderListBox.h"

#include "modules/store/recharge/OrderBook.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace page;

namespace {
std::string orderText(Key key, const Value& values = {}) { return words("PAYMENT", key, values); }

struct Orders {
    Value list = Value::table();
    int pages = 0;
    bool hasMore = false;

    void take(const Value& page) {
        for (const Value& order : page.items()) putRecord(list, "OrderId", order);
        pages++;
        hasMore = page.size() >= OrderBook::pageSize();
    }
};

Row orderRow(const Value& order) {
    const auto check = [order] {
        orderBook().orderCheck({.orderId = order["OrderId"], .productId = order["ProductId"], .reCheck = true});
    };
    const std::string name = order["ProductName"].text();
    return {.title = name.empty() ? orderText("TITLE") : name,
        .detail =
            orderText("ORDER", {{"{num}", order["OrderId"]}}) + "   " +
            dateToString2(firstOf({order["CreateTime"], secToDate(order["PaidAt"].integer())}), DateForm::dateAndTime),
        .actions = {{orderText("CHECK"), check}},
        .isDone = order["HasVerify"].integer() != 0 || OrderBook::isDelivered(order["OrderId"])};
}

const EntranceOf ordersEntrance({.label = {"PAYMENT", "ENTRANCE"}, .glyph = "glyph_ticket", .open = [] {
                                     orderBook().getOrders(orderListBox::open);
                                 }});
}

void orderListBox::open(const Value& firstPage) {
    const auto orders = std::make_shared<Orders>();
    orders->take(firstPage);
    const auto more = [orders](const Done& done) {
        orderBook().getOrdersByType(
            ORDER_TYPE::UN_VERIFY, orders->pages + 1, done.after([orders](const Value& page) { orders->take(page); }));
    };
    const auto show = [orders, more](Sheet& sheet) {
        sheet.whenEmpty(orderText("NO_ORDERS"));
        sheet.rows(orders->list, orderRow);
        if (orders->hasMore) sheet.button({orderText("MORE"), more, Action::plain});
    };
    openBox({.title = orderText("PENDING"), .tabs = {{.show = show}}});
}

void orderListBox::openWaiting(const Value& orders, Callback<> buyAnother) {
    const auto pay = [buyAnother](const Done& done) { done.thenClose().after([buyAnother] { buyAnother(); })(); };
    const auto show = [=](Sheet& sheet) {
        sheet.paragraph(orderText(buyAnother ? "BUY_ANOTHER_QUESTION" : "STILL_WAITING"));
        sheet.rows(orders, orderRow);
        if (buyAnother) sheet.button({orderText("BUY_ANOTHER"), pay, Action::danger});
    };
    const auto areDelivered = [orders] {
        return filter(orders, [](const Value& order) { return !OrderBook::isDelivered(order["OrderId"]); }).size() == 0;
    };
    openBox({.title = orderText("PENDING"), .tabs = {{.show = show}}, .isOver = areDelivered});
}
