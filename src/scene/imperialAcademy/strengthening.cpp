#include "scene/imperialAcademy/strengthening.h"

#include "modules/ministers/minister/MinisterGrowthMod.h"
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
    const Value others = lack.empty() ? Value::table() : ministerGrowthMod().replacementsAtHand(step.who, step.kind);
    const auto pay = [=, strengthen = step.strengthen](const Done& done) {
        if (others.size() == 0) return strengthen(done, {});
        pickOne({.title = text("PAY_WITH"), .among = others}, replacementCell,
            [=](const Value& chosen) { strengthen(done, chosen); });
    };
    return {.icon = Icon::item(step.cost[1], step.cost[2]),
        .title = text("STRENGTH"),
        .progress = step.level,
        .actions = {withPrice(
            {.label = text("STRENGTHEN"), .run = pay, .refusal = others.size() > 0 ? "" : lack}, step.cost)},
        .isDone = step.level.reached >= step.level.goal};
}
