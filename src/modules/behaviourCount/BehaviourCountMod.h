// How often the player did what.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "value/lists.h"

// Finds the player's record in TbRoleBehaviourStat whose BehaviourType equals the given one,
// reading the table from dataMod on each call.
class BehaviourCountMod : public Module {
public:
    Value getBehaviourInfoWithBehaviourType(const Value& behaviourType) const {
        return findRecord(dataMod().getRoleData("TbRoleBehaviourStat"), {{"BehaviourType", behaviourType}});
    }
};

inline BehaviourCountMod& behaviourCountMod() { return module<BehaviourCountMod>(); }
