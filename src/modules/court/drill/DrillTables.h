// What the tables say of the drill ground.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

class DrillTables {
public:
    Value getDrillNpcCfgList() const { return dataMod().getTcData("TcDrillNPC"); }
    Value getDrillNpcCfg(const Value& npcId) const { return findRecord(getDrillNpcCfgList(), {{"Id", npcId}}); }
    Value getDrillSeclusionCfgList() const { return dataMod().getTcData("TcDrillSeclusionCfg"); }
    Value getRandomDrillAward(int ofNpc) const;    // 1 for fights against NPCs, 0 for those against players
};
