// Friends in other countries.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class FriendlyCountryMod : public Module {
public:
    Value getFriendCountryData() const { return unbuilt(); }
    Value getFriendRecord(const Value& /*roleId*/) const { return unbuilt(); }
};

inline FriendlyCountryMod& friendlyCountryMod() { return module<FriendlyCountryMod>(); }
