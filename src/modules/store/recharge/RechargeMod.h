// Every purchase for money begins here: the player's account is checked and the publisher is asked to take the payment.
// The order that comes of it is the order book's.
#pragma once
#include "modules/Module.h"

#include <optional>
#include <vector>

// What a screen sells. The server knows it by kind and details, joined by "_": "30_501_2".
struct Product {
    Value kind, amount;                 // `ProductId` and `Amount` of its row in TcRecharge
    std::vector<Value> details = {};    // the ids that tell it from others of its kind
    std::string name = {};
    Value row = {};      // where several rows have that kind and amount, the one that is meant
    Value event = {};    // whose it is, where the next edition sells its own under the same id

    std::string id() const;
};

struct PayRequest {
    Value index;              // the store's `PurchaseId`
    double rmb = 0;           // the `Amount`, never the shown price
    Value payProductIndex;    // the product's id
    std::string productName = {};
    Value event = {};         // the product's
    Value isexamount = {};    // for the publisher's older interface
    // Each runs at most once, and only in the session that asked. The screen may be gone by then.
    Reply listener = {};                   // delivered
    Callback<> awardCloseListener = {};    // the plain award box of the delivery has closed
};

class RechargeMod : public Module {
public:
    // `newPay` for the product's row. Without a row the player is told that it is not for sale.
    void buy(const Product& product);
    bool newPay(PayRequest request);    // true: dropped as the second half of a double tap
    bool getPayFlag() const;            // account and platform allow paying; false after telling why not

    // Prices as they are shown, in the edition's currency. None without a row.
    Value getTcRechargeAmount(const Value& row, const Value& rechargeId = {}) const;
    std::string getRetailIdRechargeAmount(const Value& price) const;    // "" unless this channel shows another

private:
    bool isDoubleTap();
    bool passesMonthlyCap(double amount) const;

    std::optional<std::int64_t> lastPayTime;    // device clock
};

inline RechargeMod& rechargeMod() { return module<RechargeMod>(); }
