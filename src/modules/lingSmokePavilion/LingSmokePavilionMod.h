// The costume pavilion.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

class LingSmokePavilionMod : public Module {
public:
    Value getTcCostume(const Value& costumeId) const {
        return findRecord(dataMod().getTcData("TcCostume"), {{"CostumeId", costumeId}});
    }
    // The ids, lowest first
    Value getCostumeList(int /*costumeType*/, const Value& /*cfgId*/) const { return unbuilt(); }
    // None if the player does not have the costume
    Value getRoleCostumeData(int /*costumeType*/, const Value& /*costumeId*/) const { return unbuilt(); }
    // All that the levels up to this one bring
    struct Upgrade {
        Value awards;
        std::int64_t strengthenLv = 0;    // more levels for the wearer
        Value consume;                    // what the last of them took
    };
    Upgrade getCostumeUpgradeCfg(const Value& /*costumeId*/, const Value& /*level*/) const { return unbuilt(); }
    void updateCostumeInfo(
        const Value& /*cfgId*/, int /*costumeType*/, const Value& /*costumeId*/, const Value& /*costumeLv*/) {
        unbuilt();
    }
    bool getCostumeRedStatus(int /*costumeType*/, const Value& /*cfgId*/) const { return unbuilt(); }
    // Takes the marks of a sync reply
    Value getSetLingSmokePavilionMapRed(const Value& /*reply*/ = {}) { return unbuilt(); }
};

inline LingSmokePavilionMod& lingSmokePavilionMod() { return module<LingSmokePavilionMod>(); }
