// The player's heirs.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Both methods pass straight to unbuilt(), and addNewPrince does not read its argument.
class PrinceMod : public Module {
public:
    bool checkIfShowRedPoint() const { return unbuilt(); }
    void addNewPrince(const Value& /*prince*/) { unbuilt(); }
};

inline PrinceMod& princeMod() { return module<PrinceMod>(); }
