// The publisher and the game server as they truly are, whatever the client hears of them. The server pays whichever ruler
// asks first, and does it once. It learns of a payment from the publisher: soon, after days, or never.
#pragma once
#include "modules/store/recharge/RechargeMod.h"
#include "tools/time.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <vector>

struct Ware {
    Product product;
    std::optional<int> limit;
    enum { inAll, daily, byEdition } limitedFor = inAll;
};

struct Paid {
    static constexpr double never = std::numeric_limits<double>::infinity();

    std::string order;
    int ruler, ware, edition, installation;    // with which it was paid
    double at, isListedFrom, isRefundedFrom = never;
    bool isGoneWhenRefunded = false;    // else it stays listed for good
    double deliveredAt = never;
    // What the client and the player could know of it
    bool isOrderTold = false, isRefusalTold = false, hasAgreedToMore = false, wasOffered = false;

    bool isDelivered() const { return deliveredAt != never; }
    bool isRefunded(double now) const { return !isDelivered() && isRefundedFrom <= now; }
    bool isListed(double now) const {
        return isListedFrom <= now && !isDelivered() && !(isGoneWhenRefunded && isRefunded(now));
    }
};

class Market {
public:
    static constexpr int pass = 0, unlock = 20;
    // All gold has one id, and an event's pass that of the next edition.
    const std::vector<Ware> wares{{{"5", 6, {unlock}, "Pass"}, 1, Ware::byEdition}, {{"4", 6, {501}, "Pack"}, 2},
        {{"4", 6, {502}, "Purse"}, 1, Ware::daily}, {{"0", 6, {}, "Little Gold"}, {}},
        {{"0", 30, {}, "Much Gold"}, {}}};
    std::vector<Paid> payments;
    double now = 0;
    int edition = 301;    // of the pass's event, which runs now

    std::int64_t date() const { return dateToSec("2026-05-01 12:00:00") + std::int64_t(now); }
    bool isOfToday(double moment) const {
        return secToDate(date()).substr(0, 10) == secToDate(date() + std::int64_t(moment - now)).substr(0, 10);
    }

    const Ware& wareOf(const Paid& paid) const { return wares[std::size_t(paid.ware)]; }
    std::string productOf(const Paid& paid) const { return wareOf(paid).product.id(); }

    bool isOfNow(const Paid& paid) const {
        return wareOf(paid).limitedFor != Ware::byEdition || paid.edition == edition;
    }

    template <class Test> int count(int ruler, int ware, Test test) const {
        return int(std::ranges::count_if(
            payments, [&](const Paid& paid) { return paid.ruler == ruler && paid.ware == ware && test(paid); }));
    }
    int bought(int ruler, int ware) const {    // what counts for its limit
        const int all = count(ruler, ware, [&](const Paid& paid) {
            return paid.isDelivered() && isOfNow(paid) &&
                   (wareOf(paid).limitedFor != Ware::daily || isOfToday(paid.deliveredAt));
        });
        return ware == pass ? std::min(all, 1) : all;    // a second one adds nothing
    }

    Value replyTo(int action, const Value& fields) {
        if (action == 90102) return deliver(fields["OrderId"].text(), fields["Rid"].integer());
        const Value listed = Value::table();
        for (const Paid& paid : payments)
            if (action == 90104 ? paid.isDelivered() : paid.isListed(now))
                listed.push(
                    {{"OrderId", paid.order}, {"ProductId", productOf(paid)}, {"HasVerify", int(paid.isDelivered())}});
        return {{"Stat", 0}, {"OrderList", pageOf(listed, fields)}};
    }

private:
    Value deliver(const std::string& order, std::int64_t ruler) {
        const auto paid = std::ranges::find(payments, order, &Paid::order);
        if (paid == payments.end() || !paid->isListed(now) || paid->isRefunded(now)) return {{"Stat", 9}};
        EXPECT_EQ(paid->ruler, ruler) << "the other ruler has taken " << order;
        paid->deliveredAt = now;
        const Value reply{{"Stat", 0}, {"ProductId", productOf(*paid)}, {"Amount", wareOf(*paid).product.amount}};
        if (paid->ware == pass)
            reply.merge({{"Stat", 5}, {"RechargeUnlock", {{"UnlockId", unlock}, {"ActivityId", paid->edition}}}});
        return reply;
    }

    static Value pageOf(const Value& list, const Value& fields) {
        const int size = int(fields["Size"].integer()), first = (int(fields["Page"].integer()) - 1) * size;
        const Value page = Value::table();
        for (int at = first + 1; at <= first + size && list[at]; at++) page.push(list[at]);
        return page;
    }
};
