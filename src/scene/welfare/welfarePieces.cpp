/*
 * Gives the welfare tabs their texts, turns recharge rows into products for the buy button, and
 * shows the awards of a claim.
 */
#include "scene/welfare/welfarePieces.h"

#include "scene/page/boxes.h"
#include "tools/firstOf.h"

namespace welfare {
std::string text(Key key, const Value& values) { return page::words("WELFARE", key, values); }

Product productOf(const Value& row, const std::string& name, std::vector<Value> details) {
    return {.kind = row["ProductId"], .amount = row["Amount"], .details = std::move(details), .name = name, .row = row};
}

// A reply may name its awards in either of two fields.
void showClaimed(const Value& reply) { page::awardBox({.awards = firstOf({reply["AwardList"], reply["Award"]})}); }
}
