// The line of dragon emperors.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

// Answers questions about the dragon emperors. The rows for items and badges are looked up in the
// configuration tables at each call, so they need no data from the player; the other methods pass
// to `unbuilt()`.
class DragonEmperorMod : public Module {
public:
    bool checkDragonEmperorOpenStatus() const { return unbuilt(); }
    Value getDragonEmperorData() const { return unbuilt(); }    // one entry for each dragon emperor
    Value getSingleDragonEmperorData(const Value& /*ministerId*/) const { return unbuilt(); }
    // Matches on `ItemId` alone, without regard to the item type.
    Value getTcItemDragonEmperor(const Value& itemId) const {
        return findRecord(dataMod().getTcData("TcItemDragonEmperor"), {{"ItemId", itemId}});
    }
    Value getMinisterIdWithItem(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getTcBadgeForBadgeId(const Value& badgeId) const {
        return findRecord(dataMod().getTcData("TcBadge"), {{"BadgeId", badgeId}});
    }
    void syncDragonEmperorRed(const Value& /*block*/) { unbuilt(); }
};

inline DragonEmperorMod& dragonEmperorMod() { return module<DragonEmperorMod>(); }
