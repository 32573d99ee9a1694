#include "practice/PracticeRule.h"

namespace {
// The line-up comes as ids, and goes back as entries that begin with them.
const PracticeRule editTeams(20608, [](Court& court, const Value& fields) -> Value {
    const Value teams = Value::record({});
    for (const auto& [number, ids] : Value::parse(fields["TeamDataList"].text()).fields())
        for (const Value& id : ids.items()) teams.make(number).push(Value::list({id}));
    court.block("FightRole").set("TeamData", teams);
    return {{"TeamData", teams.copy()}};
});
}
