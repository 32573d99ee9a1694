// The line of dragon emperors.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

class DragonEmperorMod : public Module {
public:
    bool checkDragonEmperorOpenStatus() const { return unbuilt(); }
    Value getMinisterIdWithItem(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getTcBadgeForBadgeId(const Value& badgeId) const {
        return findRecord(dataMod().getTcData("TcBadge"), {{"BadgeId", badgeId}});
    }
    void syncDragonEmperorRed(const Value& /*block*/) { unbuilt(); }
};

inline DragonEmperorMod& dragonEmperorMod() { return module<DragonEmperorMod>(); }
