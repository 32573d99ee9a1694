#include "practice/Till.h"
#include "value/lists.h"

namespace {
// The client merges the purchases by position, so it gets all of them.
const PracticeSale sell("35", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value purchases = court.block("CrossCharity")["CharityGiftBuyList"];
    findRecord(purchases, {{"GiftId", ids.back()}}).add("BuyCount", 1);
    reply.set("CharityGiftBuyList", purchases.copy());
});
}
