// Banquets across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossBanquetMod : public Module {
public:
    // Each gives what is stored, after storing what it is given.
    Value getBanquetInviteCount(const Value& /*count*/ = {}) { return unbuilt(); }
    Value getIsBanquetEnter(const Value& /*flag*/ = {}) { return unbuilt(); }
    Value getRedStatus(const Value& /*flag*/ = {}) { return unbuilt(); }
};

inline CrossBanquetMod& crossBanquetMod() { return module<CrossBanquetMod>(); }
