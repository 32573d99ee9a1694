/*
 * Collects one price for each request: those written under "Prices" come first, and the costs of
 * the fixed replies fill the gaps. The table is then added to the settings for the client.
 */
#include "practice/prices.h"

#include "value/lists.h"

namespace {
// None where it depends on what is asked for.
Value priceOf(const Value& reply) {
    Value price = reply["$costs"][1];
    for (const Value& fitting : reply["$cases"].items())
        if (const Value other = fitting["$costs"][1]) {
            // A second price, be it from the reply itself or another case, makes the answer
            // uncertain, even if both are equal.
            if (price) return {};
            price = other;
        }
    return price;
}
}

Value practicePrices::among(const Value& known) {
    // Copied, so that the prices filled in below do not get into the practice files' own table.
    const Value prices = tableOr(known["Prices"]).copy();
    for (const auto& [request, reply] : known.fields())
        if (request.integer() > 0 && reply.isTable() && !prices[request]) prices.set(request, priceOf(reply));
    return prices;
}

void practicePrices::tell(const Value& known) {
    constexpr int id = 90000;
    known.make("Tables")
        .make("ConfigEnvSet")
        .push({{"Id", id}, {"OnlyServer", 0}, {"EnvKey", "RequestPrices"}, {"EnvValue", among(known)}});
}
