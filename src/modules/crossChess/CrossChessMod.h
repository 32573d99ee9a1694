// The climb by teams.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Gives callers the interface to the team climb: two checks and two methods that take a block,
// each passing straight to `unbuilt()`.
class CrossChessMod : public Module {
public:
    bool checkCanGetAward() const { return unbuilt(); }
    bool checkCanHelpTeam() const { return unbuilt(); }
    void syncCrossChessData(const Value& /*block*/) { unbuilt(); }
    void resetTeam(const Value& /*block*/) { unbuilt(); }
};

inline CrossChessMod& crossChessMod() { return module<CrossChessMod>(); }
