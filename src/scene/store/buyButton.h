// The button that buys something for money, and what the pages that sell have alike around it.
#pragma once
#include "modules/store/recharge/RechargeMod.h"
#include "scene/page/Row.h"

namespace store {
// A question to the records at hand and the server's time. There is no offer without one.
class Rule {
public:
    template <class Function>
    requires(!std::same_as<Function, Rule> && std::invocable<Function>) Rule(Function function)
        : holds(std::move(function)) {}
    bool operator()() const { return holds(); }

private:
    std::function<bool()> holds;
};

// What is sold, by the records at hand: the next event or a new price makes it another product.
class Offered {
public:
    Offered(Product product) : read([product] { return product; }) {}    // it stays as it is
    template <class Function>
    requires(!std::same_as<Function, Offered> && std::is_invocable_r_v<Product, Function>) Offered(Function function)
        : read(std::move(function)) {}
    Product operator()() const { return read(); }

private:
    std::function<Product()> read;
};
using Left = std::function<std::optional<std::int64_t>()>;    // how many more may be bought; none: no limit

// Product, rule and limit are asked for whenever the button is shown, at the tap, and again right before the payment.
struct Sale {
    Offered product;
    Rule isOnOffer;
    Left left = [] { return std::nullopt; };
    std::string label = {};       // before the price
    Value rivals = {};            // the ids of products that exclude this one
    std::string question = {};    // what the player has to know before he pays
    Callback<> beforePaying = {};
};

// Nobody is to pay twice, or for nothing: the one way by which pages sell for money.
page::Action buyButton(Sale sale);

inline bool always() { return true; }    // the rule of what is never taken off the shelf
// The limit of what the player has once or not at all.
template <class Function> Left onceUnless(Function isBought) {
    return [isBought] { return std::optional<std::int64_t>(isBought() ? 0 : 1); };
}

inline std::optional<std::int64_t> once() { return 1; }    // the limit of what is gone as soon as it was bought

std::string leftText(std::optional<std::int64_t> left);    // "2 left"; empty without a limit
page::Action soldOutButton();
page::Action rechargeButton();    // opens the page that sells gold
}
