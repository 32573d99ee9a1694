// What the island gives besides items: debris, gems, alliance score and score. Lists that are shown have them as
// {SpecType, Count}, and are never saved.
#pragma once
#include "value/value.h"

namespace island {
// A new list: the gains of the record and of the list, ordered by their kind, and then the items of the list.
Value dealWithAwardData(const Value& record, const Value& list = {});
Value pickPositiveGains(const Value& record);    // of `AddGem` and `AddScore`

void addGainsToRole(const Value& gains, const Value& reply);    // unless the reply has brought the totals
Value takeDefeatAward(const Value& reply);                      // stores it, and gives all that the fight won

struct Prize {
    Value gains = Value::table(), items = Value::table();
};
Prize getHelpWarPvpAward(const Value& affairType, const Value& cfgId, bool isDefeated);    // else that of a helper
}
