// The battle pass.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class NewKingWarMakesMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    void updateSpecValueTo(const Value& /*block*/) { unbuilt(); }
};

inline NewKingWarMakesMod& newKingWarMakesMod() { return module<NewKingWarMakesMod>(); }
