// The recharge hub.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class TopUpMod : public Module {
public:
    void askTopUpList(Reply done) { done(unbuilt()); }
    Value getTopUpList() const { return unbuilt(); }
    Value getNewSkinList(const Value& /*itemType*/) const { return unbuilt(); }    // the ids of those newly on offer
};

inline TopUpMod& topUpMod() { return module<TopUpMod>(); }
