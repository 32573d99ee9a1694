// The player's year in review.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class AnnualFootstepMod : public Module {
public:
    void setAnnualActivity(const Value& /*changes*/) { unbuilt(); }
    void updateTbYearsInfo(const Value& /*block*/) { unbuilt(); }
};

inline AnnualFootstepMod& annualFootstepMod() { return module<AnnualFootstepMod>(); }
