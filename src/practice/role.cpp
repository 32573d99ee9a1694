/*
 * Sells clothes colours and stores the colours chosen for each head. Unlocking looks the colour up
 * in the tables, takes its cost and then gives the colour as an ordinary award, while saving only
 * writes the choice to the account.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
const PracticeRule unlockColour(10130, [](Court& court, const Value& fields) -> Value {
    const Value id = Value::parse(fields["ItemList"].text())[1];
    const Value colour = findRecord(court.tables()["TcItemClothesColor"], {{"ItemId", id}});
    if (!colour) return Court::refusal("There is no such colour.");
    // The cost is taken only once the colour is known to exist, and the colour is given only if
    // the payment succeeded.
    const auto left = court.take(ITEMTYPE::CLOTHES_COLOR_COST, colour["CostType"], colour["Cost"].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    const Value dye = {{"ItemType", ITEMTYPE::CLOTHES_COLOR_COST}, {"ItemId", colour["CostType"]}, {"Count", *left}};
    const Value unlocked = {{"ItemType", ITEMTYPE::CLOTHES_COLOR}, {"ItemId", id}, {"Count", 1}};
    return {{"AwardList", court.give(Value::list({unlocked}))}, {"CostItem", Value::list({dye})}};
});

const PracticeRule saveColours(10131, [](Court& court, const Value& fields) -> Value {
    const Value colours = Value::parse(fields["ClothesColor"].text());
    // HeadId is the key, so each head has its own colours.
    putRecord(court.block("RoleClothesColor"), "HeadId", {{"HeadId", fields["HeadId"]}, {"DefaultColor", colours}});
    return {{"HeadId", fields["HeadId"]}, {"ClothesColor", colours}};
});
}
