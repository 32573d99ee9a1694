// Gift offers that the player's actions trigger.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class GivingGiftsMod : public Module {
public:
    void checkDataCondition(int /*action*/, const Value& /*reply*/) { unbuilt(); }
    void checkPlayerActionCondition(int /*triggerType*/, const Value& /*values*/) { unbuilt(); }
    Value getComprehensive(const Value& /*nationalPower*/ = {}) { return unbuilt(); }    // stores it if one is given
    Value getGiftTriggerValueCountList(int /*triggerType*/) const { return unbuilt(); }
    void updateFullTbGiftsData(const Value& /*block*/, const Value& /*flag*/ = {}) { unbuilt(); }
};

inline GivingGiftsMod& givingGiftsMod() { return module<GivingGiftsMod>(); }
