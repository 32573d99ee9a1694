// Destiny levels and awakening of ministers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class DestinyAwakenMod : public Module {
public:
    Value destinyLvCfg(const Value& /*level*/ = {}) const { return unbuilt(); }    // all rows without a level
    Value destinyAwakenLvCfg(const Value& /*ministerId*/, const Value& /*level*/) const { return unbuilt(); }
    // The share, and its percentage
    std::pair<std::int64_t, std::int64_t> ministerDestinyWakeAdd(const Value& /*ministerId*/,
        const Value& /*curAttribute*/, int /*attributeType*/, double /*extraAddNum*/ = 0) const {
        return unbuilt();
    }
    void updateMinisterDestiny(const Value& /*ministerId*/, const Value& /*changes*/) { unbuilt(); }
};

inline DestinyAwakenMod& destinyAwakenMod() { return module<DestinyAwakenMod>(); }
