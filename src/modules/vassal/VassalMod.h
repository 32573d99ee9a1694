// The vassal states.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Answers vassal data on the spot: `done` runs before askVassalData returns, so callers must be
// ready for it beforehand.
class VassalMod : public Module {
public:
    void addForeignPoint(const Value& /*amount*/) { unbuilt(); }
    Value getRecentTributeVassalId() const { return unbuilt(); }
    void askVassalData(Reply done, Callback<> /*failed*/ = {}) { done(unbuilt()); }
};

inline VassalMod& vassalMod() { return module<VassalMod>(); }
