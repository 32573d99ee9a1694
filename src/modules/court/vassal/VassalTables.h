// What the tables say of the vassal states.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

class VassalTables {
public:
    Value getVassalStateCfgList() const { return dataMod().getTcData("TcVassalState"); }
    Value getVassalStateCfg(const Value& stateId) const {
        return findRecord(getVassalStateCfgList(), {{"Id", stateId}});
    }
    Value getUpgradeCfg(const Value& stateId) const { return dataMod().getTcData("TcVassalStateUpgrade")[stateId]; }
    Value getUpgradeCfg(const Value& stateId, const Value& level) const {
        return findRecord(getUpgradeCfg(stateId), {{"Level", level}});
    }
    Value getVassalStoreCfg() const { return dataMod().getTcData("TcStoneShop"); }
    Value getOnekeyVassalNeedVip() const { return dataMod().getEnvCfg("TributeAllVipLv"); }

    // The table itself: each row is marked with `unlock`, a locked one with its `unlockCondition`, too. The unlocked ones
    // come first.
    Value getSortVassal() const;
    void showUnlockTip() const;
};
