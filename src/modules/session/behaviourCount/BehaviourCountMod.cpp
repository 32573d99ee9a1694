/*
 * Raises the counts by what behavioursIn finds in a reply. A type met for the first time is
 * entered with 0 and then raised like the others, and listeners hear one event after the whole
 * reply is counted, not one for each type.
 */
#include "modules/session/behaviourCount/BehaviourCountMod.h"

#include "modules/session/behaviourCount/behaviours.h"
#include "modules/session/data/DataMod.h"

void BehaviourCountMod::init() { counts = tableOr(dataMod().getRoleData("TbRoleBehaviourStat")); }

void BehaviourCountMod::updateCountNum(const Value& reply) {
    const std::vector<Behaviour> behaviours = behavioursIn(reply);
    for (const auto& [type, amount] : behaviours) {
        if (!getBehaviourInfoWithBehaviourType(type)) counts.push({{"BehaviourType", type}, {"Count", 0}});
        getBehaviourInfoWithBehaviourType(type).add("Count", amount);
    }
    if (!behaviours.empty()) eventManager().dispatchEvent("behaviour_count_update");
}
