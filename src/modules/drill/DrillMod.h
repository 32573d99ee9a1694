// The drill ground.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

// Gives callers the interface to the drill ground. Just the lookup of an NPC works on real data, a
// search by `Id` in its configuration table; the other methods pass to `unbuilt()`.
class DrillMod : public Module {
public:
    Value getDrillNpcCfg(const Value& npcId) const {
        return findRecord(dataMod().getTcData("TcDrillNPC"), {{"Id", npcId}});
    }
    Value getDrillFightStat() const { return unbuilt(); }
    int getBattleHistoryNum() const { return unbuilt(); }
    bool checkCanCatchNpc() const { return unbuilt(); }
    Value getMoraleLimit() const { return unbuilt(); }
    void addMorale(const Value& /*amount*/) { unbuilt(); }
    void updateDirllRankActivityStatus(const Value& /*status*/) { unbuilt(); }
};

inline DrillMod& drillMod() { return module<DrillMod>(); }
