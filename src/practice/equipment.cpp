// Ministers change what they wear. The practice server has no formulas of its own: it asks the client's.
#include "modules/ministers/equip/EquipWearMod.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
Value piecesOf(const Court& court, const Value& uids) {
    const Value pieces = Value::table();
    for (const Value& uid : uids.items())
        pieces.push(findRecord(court.block("Equipment")["RoleEquipmentList"], {{"EquipmentUid", uid}}));
    return pieces;
}

void addToPower(const Court& court, const Value& attributes, int sign) {
    constexpr const char* names[] = {"Business", "Agricultural", "Political", "Military"};
    const Value power = court.block("TbIndicators");
    // The order of `names` matters, as type 1 goes to the first of them. Each part is added to
    // three totals: by type, by name and the comprehensive one.
    for (int type = 1; type <= 4; ++type)
        for (const Value& part : attributes[type].items()) {
            const double amount = sign * part.number();
            power["ByMinister"].add(type, amount);
            power.add(names[type - 1], amount);
            power.add("Comprehensive", amount);
        }
}

Value dress(const Court& court, const Value& minister, const Value& uids) {
    const Value before = piecesOf(court, minister["EquipmentDict"]), after = piecesOf(court, uids);
    const Value changes = equipWearMod().getMinisterWearing({minister["Id"], minister, before, after});
    // Old pieces are let go before the new ones are taken: a piece worn both before and after
    // would otherwise end up with minister 0.
    for (const Value& piece : before.items()) piece.set("MinisterId", 0);
    for (const Value& piece : after.items()) piece.set("MinisterId", minister["Id"]);
    // The old attributes must be taken off before `merge` overwrites them. Going from 7 to 9
    // changes the power by -7 + 9 = 2.
    addToPower(court, minister["Attribute"], -1);
    addToPower(court, changes["Attribute"], 1);
    // Added to the changes, so that both the minister's record and the reply have the new pieces.
    changes.set("EquipmentDict", uids);
    minister.merge(changes);
    return changes;
}

const PracticeRule replace(20401, [](Court& court, const Value& fields) -> Value {
    const Value equipment = court.block("Equipment"), ministers = Value::table();
    if (equipment["RemainReplaceEquipmentTimes"].integer() <= 0) return Court::refusal("No more changes today.");
    // A minister who is not found is skipped. However many are dressed, the request uses up one
    // change.
    for (const Value& change : Value::parse(fields["MinisterData"].text()).items())
        if (const Value minister = findRecord(court.block("TbMinister"), {{"Id", change["MinisterId"]}}))
            ministers.set(minister["Id"].text(), dress(court, minister, change["EquipmentDict"]));
    return {{"MinisterDataDict", ministers},
        {"RemainReplaceEquipmentTimes", equipment.add("RemainReplaceEquipmentTimes", -1)}};
});
}
