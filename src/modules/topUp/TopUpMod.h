// The recharge hub.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class TopUpMod : public Module {
public:
    Value getNewSkinList(const Value& /*itemType*/) const { return unbuilt(); }    // the ids of those newly on offer
};

inline TopUpMod& topUpMod() { return module<TopUpMod>(); }
