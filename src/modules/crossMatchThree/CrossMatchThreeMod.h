// The match-three game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossMatchThreeMod : public Module {
public:
    Value getActivityData(Key /*key*/) const { return unbuilt(); }
    void requestMainDialog(Callback<> /*done*/) { unbuilt(); }
    void setActivityData(const Value& /*changes*/, bool /*reset*/ = false) { unbuilt(); }
};

inline CrossMatchThreeMod& crossMatchThreeMod() { return module<CrossMatchThreeMod>(); }
