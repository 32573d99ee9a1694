/*
 * Builds the row in which an item raises someone's strength. strengthRow knows only the cost, the
 * progress and a function to call, while strengthRows fills these in for a minister. If the item
 * is lacking, the player may pay with another that the growth module accepts.
 */
#include "scene/imperialAcademy/strengthening.h"

#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"

using namespace page;
using academy::text;

namespace {
Cell replacementCell(const Value& item) {
    return {.icon = Icon::item(item), .label = itemName(item), .note = amount(itemMod().getItemNum(item[1], item[2]))};
}
}

Row academy::strengthRow(const Strengthening& step) {
    const std::string lack = lackOf(Value::list({step.cost}));
    // Replacements are looked for only when the item itself is lacking.
    const Value others = lack.empty() ? Value::table() : ministerGrowthMod().replacementsAtHand(step.who, step.kind);
    const auto pay = [=, strengthen = step.strengthen](const Done& done) {
        // No replacement to choose from means paying with the item itself, so an empty Value is
        // passed on.
        if (others.size() == 0) return strengthen(done, {});
        pickOne({.title = text("PAY_WITH"), .among = others}, replacementCell,
            [=](const Value& chosen) { strengthen(done, chosen); });
    };
    // The button is refused only if both the item and any replacement are lacking.
    return {.icon = Icon::item(step.cost[1], step.cost[2]),
        .title = text("STRENGTH"),
        .progress = step.level,
        .actions = {withPrice(
            {.label = text("STRENGTHEN"), .run = pay, .refusal = others.size() > 0 ? "" : lack}, step.cost)},
        .isDone = step.level.reached >= step.level.goal};
}

std::vector<Row> academy::strengthRows(const Value& id, Place place) {
    const Value cost = ministerCfgMod().getTcMinisterGroup(id)["NeedItem"];
    // A minister without an item for this has no row at all.
    if (!cost) return {};
    const std::int64_t level = ministerMod().getStrengthenWithMinisterId(id).integer();
    const std::int64_t limit = ministerGrowthMod().getMinisterStrenthenLimit(id);
    // From the showdown the request goes out with 2, from any other place with 1.
    const auto strengthen = [id, cost, place](const Done& done, const Value& replacement) {
        constexpr int asks = 1, isSure = 2;
        // Set before the request, so that it is there by the time the question comes.
        crossTalentPowerMod().setLocalData("itemInfo", cost);    // which the showdown's question names
        ministerGrowthMod().strengthenMinister(
            {id, replacement, int(place), place == Place::showdown ? isSure : asks}, done);
    };
    return {strengthRow({id, cost, BreakThroughRules::Bound::minister, {level, limit}, strengthen})};
}
