/*
 * Reads a whole list of orders by asking for one page after another. Each full page leads to a
 * request for the next, and all orders gather in one table that `done` gets at the end.
 */
#include "modules/store/recharge/orderLists.h"

#include "configs/CfgManager.h"
#include "modules/quietRequest.h"
#include "modules/session/login/LoginMod.h"

namespace {
using Done = Callback<const Value&, bool>;

// `read` is the same table through all the calls, so each page adds to it. `owner` is held by
// reference and has to outlive the requests.
void readQuietlyFrom(orderLists::List list, const Life& owner, int page, const Value& read, const Done& done) {
    const Value fields = orderLists::pageFields(page);
    fields.set("notLoading", true);
    askQuietly(owner, list, fields, [=, &owner](const Value& reply) {
        // A failed reply has no orders and so looks like a short page. That ends the reading, and
        // bool(reply) reports it as false.
        const Value orders = reply["OrderList"];
        for (const Value& order : orders.items()) read.push(order);
        if (orderLists::hasNextPage(page, orders)) readQuietlyFrom(list, owner, page + 1, read, done);
        else done(read, bool(reply));
    });
}
}

std::int64_t orderLists::pageSize() { return cfgManager()["enum"]["ORDER_ASK_NUM"].integer(10); }

Value orderLists::pageFields(int page) {
    return {{"Page", page}, {"Size", pageSize()}, {"Uid", loginMod().getData("uid")}};
}

bool orderLists::hasNextPage(int page, const Value& ordersOnIt) {
    constexpr int mostPages = 100;
    // With a size of 10, a list of 20 orders takes three requests, the third of which comes back
    // empty. The limit on pages ends the loop even if the server keeps sending full ones.
    return ordersOnIt.size() >= pageSize() && page < mostPages;
}

void orderLists::readQuietly(List list, const Life& owner, const Done& done) {
    readQuietlyFrom(list, owner, 1, Value::table(), done);
}
