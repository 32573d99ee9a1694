// The button that buys something for money, and what the pages that sell have alike around it.
#pragma once
#include "modules/store/recharge/RechargeMod.h"
#include "scene/page/Row.h"

namespace store {
struct Sale {
    Product product;
    std::optional<std::int64_t> left = {};    // none: no limit
    std::string label = {};                   // before the price
    Value rivals = {};                        // the ids of products that exclude this one
    Callback<> beforePaying = {};
};

// Nobody is to pay twice: while an order of the product or a rival waits, a tap shows the pending orders instead.
page::Action buyButton(Sale sale);

std::string leftText(std::optional<std::int64_t> left);    // "2 left"; empty without a limit
page::Action soldOutButton();
page::Action rechargeButton();    // opens the page that sells gold
// First shows the awards of the reply.
page::Done withAwardBox(const page::Done& done, const char* field = "AwardList");
}
