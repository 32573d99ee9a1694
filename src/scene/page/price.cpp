#include "scene/page/price.h"

#include "modules/player/item/ItemMod.h"

std::string page::lackOf(const Value& costs) {
    for (const Value& cost : costs.items())
        if (itemMod().getItemNum(cost[1], cost[2]) < cost[3].integer())
            return common("LACK", {{"{name}", itemName(cost)}});
    return {};
}

page::Action page::priced(Action action, const Value& costs) {
    if (const Value first = costs[1]; first[3].integer() > 0) action.cost = Value::list({first[1], first[2], first[3]});
    if (action.refusal.empty()) action.refusal = lackOf(costs);
    return action;
}
