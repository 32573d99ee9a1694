// A line of requests about orders, and a server that pays for what is in it.
#pragma once
#include "PayTest.h"
#include "modules/player/role/RoleMod.h"
#include "scene/store/buyButton.h"
#include "ui/Finger.h"
#include "ui/Loading.h"

#include <algorithm>

// The least helpful server that is still honest: it pays whichever role asks first, and tells everybody who asks
// afterwards of the same delivery again. It knows only of payments of which the publisher has told it.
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

// Requests about orders travel in a line, and the test decides how far.
class OrderLine : public PayTest {
protected:
    static constexpr int payer = 7, other = 8, gold = Ledger::gold;

    OrderLine() {
        sdkManager().distributeToGameServer = [this, script = sdkManager().distributeToGameServer](
                                                  int action, Value fields, Reply answer) {
            if (action >= 90102 && action <= 90104) line.push_back({action, fields, answer});
            else script(action, fields, answer);
        };
    }

    void enterAs(int who) {
        role = who;
        login({{"TbResources", {{"Golds", ledger.goldOf[who]}}}});
        setTable("TcRecharge", R"([{"ProductId": "0", "Amount": 6}, {"ProductId": "0", "Amount": 30},
            {"ProductId": "5", "Amount": 6}])");
    }

    void serve() {
        for (Exchange& exchange : line)
            if (!exchange.reply) exchange.reply = ledger.replyTo(exchange.action, exchange.fields);
    }
    void bringReplies() {
        for (const Exchange& exchange : std::exchange(line, {}))
            if (exchange.reply) exchange.answer(exchange.reply);
            else line.push_back(exchange);
    }
    void settle() {
        for (int round = 0; round < 10; round++) {
            passTime(3000);
            serve();
            bringReplies();
        }
        EXPECT_EQ(roleMod().getResource("Golds"), ledger.goldOf[role])
            << "client and server disagree for role " << role;
        EXPECT_FALSE(loading().isShown());
    }

    // A button of a page that stays open. A pass can be bought once; the client sees by the gold whether it was.
    page::Action pass(int event = 301) const {
        return store::buyButton({.product = {"5", 6, {}, "Pass", {}, event},
            .isOnOffer = [this] { return !isOver; },
            .left = store::onceUnless([] { return roleMod().getResource("Golds") > 0; })});
    }

    // Up to the publisher, or to the box that stands in the way.
    void press(const page::Action& button) {
        deviceTime += 5;
        button.run({});
        for (int request = 0; request < 3; request++) {
            serve();
            bringReplies();
        }
        passTime(500);
    }

    struct Exchange {
        int action;
        Value fields;
        Reply answer;
        Value reply = {};
    };
    std::vector<Exchange> line;
    Ledger ledger;
    bool isOver = false;    // the pass's event
};
