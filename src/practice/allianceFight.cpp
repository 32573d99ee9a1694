// The soldiers whom the player sends into the alliance war.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "tools/lists.h"

namespace {
Value dispatchesOf(const Court& court) {
    return court.block("AllianceWar").make("Battle").make("AllianceBattleDispatch");
}
Value ownDispatch(const Court& court) {
    return findById(dispatchesOf(court), "RoleGuid", court.block("TbRole")["RoleGuid"]);
}

const PracticeRule dispatch(14603, [](Court& court, const Value& fields) -> Value {
    if (ownDispatch(court)) return Court::refusal("Your soldiers are at sea already.");
    const auto left = court.take(ITEMTYPE::SOLDIER, 0, fields["SoldierNum"].integer());
    if (!left) return Court::refusal("Not enough soldiers.");
    const Value row = picked(fields, {"BattleshipType", "SoldierNum"});
    row.set("RoleGuid", court.block("TbRole")["RoleGuid"]);
    dispatchesOf(court).push(row);
    return {{"SelfArmyNum", *left}, {"AllianceBattleDispatch", dispatchesOf(court)}};
});

const PracticeRule recall(14604, [](Court& court, const Value&) -> Value {
    const Value own = ownDispatch(court);
    if (!own) return Court::refusal("You have no soldiers at sea.");
    dispatchesOf(court).removeIf([&](const Value& row) { return row == own; });
    court.give(Value::list({Value::list({ITEMTYPE::SOLDIER, 0, own["SoldierNum"]})}));
    return {{"SelfArmyNum", court.count(ITEMTYPE::SOLDIER, 0)}};
});
}
