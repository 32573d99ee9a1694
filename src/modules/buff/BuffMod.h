// The lasting boosts of the player and of single ministers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class BuffMod : public Module {
public:
    Value getBuffData(const Value& buffType) const {
        return {{"BuffType", buffType}, {"AddValue", 0}, {"AddPercent", 0}};
    }    // unbuilt()
    // What a minister's attribute gains; the deltas tell what the last update changed.
    struct MinisterBuff {
        double AddValue = 0, AddPercent = 0, deltaValue = 0, deltaPercent = 0;
    };
    MinisterBuff getMinisterBuffInfo(const Value& /*ministerId*/, int /*attributeType*/) const { return unbuilt(); }
    void updateBuffData(const Value& /*roleBuff*/, const Value& /*ministerId*/ = {}, const Value& /*attributes*/ = {},
        bool /*recompute*/ = true) {
        unbuilt();
    }
};

inline BuffMod& buffMod() { return module<BuffMod>(); }
