#include "scene/welfare/OrderListBox.h"

#include "modules/store/recharge/OrderBook.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "value/lists.h"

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
        .detail = orderText("ORDER", {{"{num}", order["OrderId"]}}) + "   " +
                  dateToString2(order["CreateTime"], DateForm::dateAndTime),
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
