/*
 * Turns a reply into behaviours by the rules of the BEHAVIOUR table. The action leads to its types
 * in ACTION_ID_CFG, and each type to a rule in CONDIT_KEY_VALUE_CONFIG with conditions and the
 * field that holds the amount. Replies that tellsOfBehaviour turns down give an empty list.
 */
#include "modules/session/behaviourCount/behaviours.h"

#include "configs/CfgManager.h"
#include "value/lists.h"

#include <algorithm>

namespace {
constexpr int collectAll = 11204;    // the taxes of every kind at once

Value rules() { return cfgManager()["envset"]["BEHAVIOUR"]; }

// A condition is a field with its value, or one that must be there.
bool isMet(const Value& condition, const Value& record) {
    const Value field = record[condition[1]];
    return condition.size() == 1 ? bool(field) : field == condition[2];
}

void add(std::vector<Behaviour>& behaviours, const Value& type, const Value& record, const Value& action) {
    // A rule for this very action stands in for the general one as a whole. Its conditions and
    // amount key are not mixed with the general ones.
    const Value general = rules()["CONDIT_KEY_VALUE_CONFIG"][type.text()], own = general["ActionCfg"][action.text()];
    const Value rule = own ? own : general, amount = rule["addValueKey"];
    for (Value condition : rule["keyValueList"].items())
        if (!isMet(condition, record)) return;
    // Without an amount key the behaviour counts once.
    behaviours.push_back({type.integer(), amount ? record[amount].integer() : 1});
}
}

bool tellsOfBehaviour(const Value& reply) {
    return reply["Stat"] == 0 && !containsId(rules()["SKIP_CHECK_ACTION_Id"], reply["ActionId"]);
}

std::vector<Behaviour> behavioursIn(const Value& reply) {
    std::vector<Behaviour> behaviours;
    if (!tellsOfBehaviour(reply)) return behaviours;
    const Value action = reply["ActionId"], types = rules()["ACTION_ID_CFG"][action.text()];
    if (action != collectAll) {
        for (Value type : types.items()) add(behaviours, type, reply, action);
        return behaviours;
    }
    // The order must match that of the action's types in the table, which count from 1: grains, at
    // 1 here, goes by types[2].
    const std::pair<const char*, const char*> taxes[] = {
        {"silvers", "Silvers"}, {"grains", "Grains"}, {"soldiers", "Soldiers"}};
    for (int at = 0; at < 3; at++)
        if (const Value collected = reply[taxes[at].first]) {
            // Set before add, so that a condition can ask for the kind of tax.
            collected.set("CollectType", taxes[at].second);
            add(behaviours, types[at + 1], collected, action);
        }
    return behaviours;
}
