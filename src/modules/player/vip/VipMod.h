// What the VIP levels give.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

class VipMod : public Module {
public:
    // Searches by the VipLv field, not by position, so the order of the rows does not matter.
    Value getVipCfg(const Value& vipLv) const { return findRecord(dataMod().getTcData("TcVip"), {{"VipLv", vipLv}}); }
};

inline VipMod& vipMod() { return module<VipMod>(); }
