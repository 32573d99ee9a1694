/*
 * Takes orders and delivers them once they are verified. `place` notes an order as unverified;
 * `verify` finds its product, marks it, builds the reply, lets the sales of its kind complete
 * that, books the awards and counts the money. Orders, products and account all live in the court,
 * so a `Till` can be made anew for each request.
 */
#include "practice/Till.h"

#include "practice/PracticeRule.h"
#include "practice/records.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <map>

namespace {
std::multimap<std::string, PracticeSale::Complete>& sales() {
    // More than one sale may register for a kind, and `verify` runs them all.
    static std::multimap<std::string, PracticeSale::Complete> byKind;
    return byKind;
}

std::string kindOf(const Value& productId) { return split(productId.text(), "_").front(); }

// Numbers as numbers, since the tables have them so.
std::vector<Value> idsOf(const Value& productId) {
    // "30_501_2" gives the numbers 501 and 2, without the kind 30. A part such as "05" stays text,
    // since the number 5 reads differently.
    std::vector<Value> ids;
    for (const std::string& part : split(productId.text(), "_")) {
        const Value number = Value(part).integer();
        ids.push_back(number.text() == part ? number : Value(part));
    }
    ids.erase(ids.begin());
    return ids;
}

// Most other values tell of a delivery.
Value failure(const std::string& why) { return {{"Stat", 9}, {"Info", why}}; }

std::int64_t earnedVipLevel(const Court& court) {
    const Value levels = court.tables()["TcVip"];
    return levels[lastReached(levels, "VipExp", court.block("TbRole")["VipExp"])]["VipLv"].integer();
}

const PracticeRule raiseVipLevel(10108, [](Court& court, const Value&) -> Value {
    const Value role = court.block("TbRole");
    // A level that was given without the experience for it is never lowered here.
    const std::int64_t before = role["VipLv"].integer(), level = std::max(before, earnedVipLevel(court));
    role.set("VipLv", level);
    return {{"VipLv", level}, {"UpdateFlag", level > before}};
});

const PracticeRule verifyOrder(
    90102, [](Court& court, const Value& fields) { return Till(court).verify(fields["OrderId"], fields["Rid"]); });

const PracticeRule listUnverified(90103, [](Court& court, const Value& fields) -> Value {
    return {{"OrderList", Till(court).orders(false, fields["Page"], fields["Size"])}};
});

const PracticeRule listVerified(90104, [](Court& court, const Value& fields) -> Value {
    return {{"OrderList", Till(court).orders(true, fields["Page"], fields["Size"])}};
});
}

PracticeSale::PracticeSale(const std::string& kind, Complete complete) { sales().emplace(kind, complete); }

Value Till::productOf(const Value& productId, const Value& amount) const {
    Value best;
    for (const Value& product : court.state("Products").items()) {
        const std::string id = product["ProductId"].text();
        // The added "_" lets only whole parts fit: "30_50" does not fit "30_501_2", though the
        // text begins with it.
        const bool fits =
            (productId.text() + "_").starts_with(id + "_") && (!product["Amount"] || product["Amount"] == amount);
        // Only a longer id replaces the best so far, so of two equally long ones the first is
        // sold.
        if (fits && id.size() > best["ProductId"].text().size()) best = product;
    }
    return best;
}

Value Till::rowOf(const Value& productId, const Value& purchaseId) const {
    const Value row =
        findRecord(court.tables()["TcRecharge"], {{"ProductId", kindOf(productId)}, {"PurchaseId", purchaseId}});
    return productOf(productId, row["Amount"]) ? row : Value();
}

std::string Till::place(const Value& payment, const Value& amount) const {
    const Value all = court.state("Orders");
    // The device remembers orders longer than this server lives.
    const std::string id = "P" + std::to_string(Court::now()) + "-" + std::to_string(all.size() + 1);
    // The newest goes to the front, which is the order that `orders` tells.
    all.insert(1,
        {{"OrderId", id}, {"ProductId", payment["productId"].text()}, {"ProductName", payment["productName"]},
            {"Amount", amount}, {"Rid", payment["roleId"]}, {"CreateTime", secToDate(Court::now())}, {"HasVerify", 0}});
    return id;
}

Value Till::verify(const Value& orderId, const Value& role) const {
    const Value order = findRecord(court.state("Orders"), {{"OrderId", orderId}});
    if (!isSameId(order["Rid"], role)) return failure("No such order was paid.");
    if (order["HasVerify"] == 1) return failure("This order has been delivered.");
    // Marked before anything is booked, so that asking again gives nothing twice.
    order.set("HasVerify", 1);

    const Value id = order["ProductId"], product = productOf(id, order["Amount"]);
    const Value reply = {{"Stat", Value(kindOf(id)).integer()}, {"ProductId", id}, {"Amount", order["Amount"]}};
    // The product's own `Stat` replaces the kind here. A copy is merged, as the reply is changed
    // further on and the product must stay as it is for the next sale.
    reply.merge(tableOr(product["Reply"]).copy());
    for (const auto& [name, changes] : product["Account"].fields()) court.block(name).mergeDeep(changes);
    for (auto [sale, end] = sales().equal_range(kindOf(id)); sale != end; ++sale) sale->second(court, idsOf(id), reply);
    // This comes after the sales, so awards that they add to the reply are booked too.
    if (reply["AwardList"]) reply.set("AwardList", court.give(reply["AwardList"], product["ActivityId"]));
    count(order["Amount"], reply);
    return reply;
}

void Till::count(const Value& amount, const Value& reply) const {
    const Value role = court.block("TbRole");
    for (const char* total : {"TotalRecharge", "MonthRecharge", "VipExp"}) role.add(total, amount);
    // The experience must have been added before, as `earnedVipLevel` reads it. The highest
    // counts: with level 3 held, 4 earned and 2 in the reply, it becomes 4.
    const std::int64_t level = std::max({role["VipLv"].integer(), earnedVipLevel(court), reply["VipLv"].integer()});
    role.merge({{"HasFirstRecharge", 1}, {"VipLv", level}});
    reply.merge(picked(role, {"MonthRecharge", "HasFirstRecharge", "VipLv"}));
    reply.set("RechargeTime", secToDate(Court::now()));
}

Value Till::orders(bool areVerified, const Value& page, const Value& size) const {
    return practiceRecords::page(filtered(court.state("Orders"), {{"HasVerify", int(areVerified)}}), page, size);
}
