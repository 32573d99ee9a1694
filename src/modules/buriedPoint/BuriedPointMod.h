// The named events of the publisher's statistics.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class BuriedPointMod : public Module {
public:
    void updateBuriedPointData(const Value& /*reply*/) { unbuilt(); }
    void sdkSendEvent(const std::string& /*event*/) { unbuilt(); }
};

inline BuriedPointMod& buriedPointMod() { return module<BuriedPointMod>(); }
