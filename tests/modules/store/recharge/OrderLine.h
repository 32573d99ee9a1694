// Requests about orders travel in a line, and the test decides how far.
#pragma once
#include "Ledger.h"
#include "PayTest.h"
#include "interceptRequests.h"
#include "modules/player/role/RoleMod.h"
#include "scene/store/buyButton.h"
#include "ui/Finger.h"
#include "ui/Loading.h"

class OrderLine : public PayTest {
protected:
    static constexpr int payer = 7, other = 8, gold = Ledger::gold;

    OrderLine() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            onRequest(action);
            if (action >= 90102 && action <= 90104) line.push_back({action, fields, answer});
            else server(action, fields, answer);
        });
    }

    void enterAs(int who, const char* now = "2026-05-01 12:00:00") {
        role = who;
        login({{"TbResources", {{"Golds", ledger.goldOf[who]}}}}, now);
        setTable("TcRecharge", R"([{"ProductId": "0", "Amount": 6}, {"ProductId": "0", "Amount": 30},
            {"ProductId": "5", "Amount": 6}, {"ProductId": "5", "Amount": 30}])");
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
        return store::buyButton({.product =
                                     [=, this] {
                                         return Product{"5", price, {}, "Pass", {}, event + laterEditions};
                                     },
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
    Callback<int> onRequest;    // hears of every request
    Ledger ledger;
    // Of the pass's event
    bool isOver = false;
    int price = 6, laterEditions = 0;
};
