// The publisher and the game server as they truly are, whatever the client hears of them. The server pays whichever ruler
// asks first, and does it once. It learns of a payment from the publisher, sooner or later.
#pragma once
#include "modules/store/recharge/RechargeMod.h"

#include <algorithm>
#include <map>
#include <optional>
#include <vector>

struct Ware {
    Product product;
    std::optional<int> limit;
};

struct Paid {
    std::string order;
    int ruler, ware;
    double isListedFrom;    // when the server has learned of it
    bool isDelivered = false;
    // What the client could know of it
    bool isOrderTold = false, isRefusalTold = false, hasAgreedToMore = false;
};

class Market {
public:
    // All gold has one id, and an event's pass that of the next edition.
    const std::vector<Ware> wares{{{"5", 6, {}, "Pass", {}, 301}, 1}, {{"4", 6, {501}, "Pack"}, 2},
        {{"0", 6, {}, "Little Gold"}, {}}, {{"0", 30, {}, "Much Gold"}, {}}};
    std::vector<Paid> payments;

    template <class Test> int count(int ruler, Test test, std::optional<int> ware = {}) const {
        return int(std::ranges::count_if(payments, [&](const Paid& paid) {
            return paid.ruler == ruler && paid.ware == ware.value_or(paid.ware) && test(paid);
        }));
    }
    int delivered(int ruler, int ware) const {
        return count(
            ruler, [](const Paid& paid) { return paid.isDelivered; }, ware);
    }

    Value replyTo(int action, const Value& fields, double now) {
        if (action == 90102) return deliver(fields["OrderId"].text(), fields["Rid"].integer(), now);
        const Value listed = Value::table();
        for (const Paid& paid : payments)
            if (paid.isListedFrom <= now && paid.isDelivered == (action == 90104))
                listed.push({{"OrderId", paid.order}, {"ProductId", wares[std::size_t(paid.ware)].product.id()},
                    {"HasVerify", int(paid.isDelivered)}});
        return {{"Stat", 0}, {"OrderList", pageOf(listed, fields)}};
    }

private:
    Value deliver(const std::string& order, std::int64_t ruler, double now) {
        const auto paid = std::ranges::find(payments, order, &Paid::order);
        if (paid == payments.end() || paid->isListedFrom > now || paid->isDelivered) return {{"Stat", 9}};
        EXPECT_EQ(paid->ruler, ruler) << "the other ruler has taken " << order;
        paid->isDelivered = true;
        const Product& product = wares[std::size_t(paid->ware)].product;
        return {{"Stat", 0}, {"ProductId", product.id()}, {"Amount", product.amount}};
    }

    static Value pageOf(const Value& list, const Value& fields) {
        const int size = int(fields["Size"].integer()), first = (int(fields["Page"].integer()) - 1) * size;
        const Value page = Value::table();
        for (int at = first + 1; at <= first + size && list[at]; at++) page.push(list[at]);
        return page;
    }
};
