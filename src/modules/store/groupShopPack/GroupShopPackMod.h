// Group purchases.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class GroupShopPackMod : public Module {
public:
    void setGroupShopRed(const Value& /*flag*/) { unbuilt(); }
    void updateGroupShopActivityCfg(const Value& /*block*/) { unbuilt(); }
};

inline GroupShopPackMod& groupShopPackMod() { return module<GroupShopPackMod>(); }
