// What the tables say of ministers, the player's or not.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

#include <utility>

class MinisterCfgMod : public Module {
public:
    // A copy of the row; no id is minister 1
    Value getMinisterCfg(const Value& /*ministerId*/) const { return unbuilt(); }
    Value getMinisterCfgListWithPowerClass(const Value& /*powerClass*/) const { return unbuilt(); }
    Value getSomeGroupIdMinisterList(const Value& /*groupId*/) const { return unbuilt(); }    // rows of TcMinister
    Value getTcMinisterGroup(const Value& ministerId) const {
        return findRecord(dataMod().getTcData("TcMinisterGroup"), {{"MinisterId", ministerId}});
    }
    Value getMinisterRankCfg(const Value& rank) const {
        return findRecord(dataMod().getTcData("TcMinisterRank"), {{"Rank", rank}});
    }
    Value getMinsiterSpecialCfg(const Value& specialId) const {
        return findRecord(dataMod().getTcData("TcMinisterSpecial"), {{"Id", specialId}});
    }
    Value getGuardCfgById(const Value& /*guardItemId*/) const { return unbuilt(); }    // row of TcItemGuard
    Value getTcMinisterGuard(const Value& /*level*/, const Value& /*guardId*/) const { return unbuilt(); }
    Value getGuardLv(const Value& /*ministerId*/, const Value& /*guardId*/) const { return unbuilt(); }
    int getMinisterType(const Value& /*ministerId*/) const { return unbuilt(); }
    Value getMinisterIdWithRecruitItem(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getEmperorMinisterIdWithRecruitItem(const Value& /*itemId*/) const { return unbuilt(); }
    bool getShowSpecialMinister(const Value& /*ministerId*/) const { return unbuilt(); }
    // The campaign scene now, and the one that unlocks the minister
    std::pair<int, int> turnMinisterLockConditionData(const Value& /*ministerId*/) const { return unbuilt(); }

    // What the minister wears and stands before
    // The costume's id and its entry
    std::pair<Value, Value> getMinisterCurrentCostumeId(const Value& /*ministerId*/) const { return unbuilt(); }
    Value getMinisterBgId(const Value& /*ministerId*/) const { return unbuilt(); }
    void setMinisterBgId(const Value& /*ministerId*/, const Value& /*backgroundId*/) { unbuilt(); }
};

inline MinisterCfgMod& ministerCfgMod() { return module<MinisterCfgMod>(); }
