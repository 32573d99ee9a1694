// The least helpful server that is still honest: it pays whichever role asks first, and tells everybody who asks
// afterwards of the same delivery again. It knows only of payments of which the publisher has told it.
#pragma once
#include "value/value.h"

#include <algorithm>
#include <map>
#include <vector>

struct Ledger {
    static constexpr int gold = 60;    // for each payment
    struct Order {
        const char* id;
        Value product;
        bool isVerified = false;
    };
    std::vector<Order> orders;
    int refusals = 0;
    std::map<std::int64_t, int> goldOf;

    Value replyTo(int action, const Value& fields) {
        if (action != 90102) return {{"Stat", 0}, {"OrderList", list(action == 90104)}};
        const auto order =
            std::ranges::find_if(orders, [&](const Order& known) { return fields["OrderId"] == known.id; });
        if (order == orders.end() || refusals-- > 0) return {{"Stat", 9}, {"Info", "No such payment"}};
        if (!std::exchange(order->isVerified, true)) goldOf[fields["Rid"].integer()] += gold;
        return {{"Stat", 0}, {"Amount", 6}, {"AwardList", Value::list({Value::list({203, 0, gold})})}};
    }

    Value list(bool areVerified) const {
        const Value listed = Value::table();
        for (const Order& order : orders)
            if (order.isVerified == areVerified)
                listed.push({{"OrderId", order.id}, {"ProductId", order.product}, {"HasVerify", int(areVerified)}});
        return listed;
    }
};
