// How often the player did what. The counts are the login record's own, so that whoever reads it sees them grow.
#pragma once
#include "modules/Module.h"
#include "value/lists.h"

class BehaviourCountMod : public Module {
public:
    void updateCountNum(const Value& reply);
    Value getBehaviourInfoWithBehaviourType(const Value& behaviourType) const {    // {BehaviourType, Count}
        return findRecord(counts, {{"BehaviourType", behaviourType}});
    }

private:
    void init() override;

    Value counts;
};

inline BehaviourCountMod& behaviourCountMod() { return module<BehaviourCountMod>(); }
