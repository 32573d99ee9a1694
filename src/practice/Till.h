// What the practice server sells for money, and its orders. Any file may add products, beside their rows of TcRecharge:
//     "State": {"Products": [{"ProductId": "30_501_2", "Amount": 6, "Reply": {...}, "Account": {...}}]}
// `ProductId` is the whole id that the client sends, or its beginning up to a "_"; the longest that fits is sold.
// `Amount` is only needed where one id has several prices. `Reply` is that of the delivery, whose `Stat` is the
// product's kind unless it has one; the till books its `AwardList` and adds amount, VIP level and the month's total.
// `Account` is merged into the account's blocks, for the next login. An event's items need its `ActivityId` here.
#pragma once
#include "practice/Court.h"

#include <vector>

class Till {
public:
    explicit Till(Court& ofCourt) : court(ofCourt) {}

    Value rowOf(const Value& productId, const Value& purchaseId) const;    // of TcRecharge; none if it is not sold
    std::string place(const Value& payment, const Value& amount) const;    // a paid order: its id
    Value verify(const Value& orderId, const Value& role) const;           // the reply
    Value orders(bool areVerified, const Value& page, const Value& size) const;    // the newest first

private:
    Value productOf(const Value& productId, const Value& amount) const;
    void count(const Value& amount, const Value& reply) const;

    Court& court;
};

// Completes the reply to the purchase of a kind of product for which a fixed one is not enough, as where purchases are
// counted. `ids` are the parts of the product's id behind its kind. It registers itself, as a `PracticeRule` does.
struct PracticeSale {
    using Complete = void (*)(Court& court, const std::vector<Value>& ids, const Value& reply);
    PracticeSale(const std::string& kind, Complete complete);
};
