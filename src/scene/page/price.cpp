/*
 * Words prices, finds the first cost that the player can't pay, and puts both into buttons and
 * questions. `priced` adds the refusal and goes on to `withPrice`; its two forms share
 * `tellPrice`, as an action and a question keep their text in different fields.
 */
#include "scene/page/price.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/ItemUi.h"

namespace {
// It is the same question as long as nothing else in it changes.
std::string withoutNumbers(std::string question) {
    // "Buy 3 for {price}?" and "Buy 5 for {price}?" become the same key, so silencing one covers
    // the other.
    std::erase_if(question, [](char letter) { return letter >= '0' && letter <= '9'; });
    return question;
}

template <class Asked> void tellPrice(Asked& asked, std::string& question, const Value& price) {
    if (price[3].integer() > 0) {
        asked.cost = Value::list({price[1], price[2], price[3]});
        // The key is taken while "{price}" is still in the text; filled in first, the placeholder
        // would no longer be found. A price without a positive count gets neither cost nor key, so
        // that question can't be silenced.
        if (question.find("{price}") != std::string::npos) asked.silencedAs = withoutNumbers(question);
    }
    question = page::filled(question, {{"{price}", page::priceText(price)}});
}
}

Value page::goldPrice(const Value& count) {
    return count ? Value::list({ITEMTYPE::GAME_GOLD, 0, count.integer()}) : Value();
}

std::string page::priceText(const Value& price) {
    if (price[3].integer() <= 0) return common("SOME_GOLD");
    if (price[1] == ITEMTYPE::GAME_GOLD) return common("GOLD", {{"{num}", amount(price[3])}});
    return amountOf(itemName(price), price[3]);
}

std::string page::amountOf(const std::string& thing, const Value& count) {
    return common("AMOUNT", {{"{num}", amount(count)}, {"{name}", thing}});
}

std::string page::lackOf(const Value& costs) {
    for (const Value& cost : costs.items())
        if (!itemMod().holds(cost)) {
            // The source is looked up for the lacking item alone and left out, with its space,
            // when empty.
            const std::string source = ItemUi::source(cost[1], cost[2]);
            return common("LACK", {{"{name}", itemName(cost)}}) + (source.empty() ? "" : " " + source);
        }
    return {};
}

page::Action page::withPrice(Action action, const Value& price) {
    tellPrice(action, action.question, price);
    return action;
}

page::Question page::withPrice(Question asked, const Value& price) {
    tellPrice(asked, asked.text, price);
    return asked;
}

page::Action page::priced(Action action, const Value& costs) {
    if (action.refusal.empty()) action.refusal = lackOf(costs);
    return withPrice(std::move(action), costs[1]);
}

Value page::priceOf(int request) { return dataMod().getEnvCfg("RequestPrices")[request]; }
