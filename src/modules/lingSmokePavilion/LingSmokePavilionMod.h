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
    void updateCostumeInfo(
        const Value& /*cfgId*/, int /*costumeType*/, const Value& /*costumeId*/, const Value& /*costumeLv*/) {
        unbuilt();
    }
    bool getCostumeRedStatus(int /*costumeType*/, const Value& /*cfgId*/) const { return unbuilt(); }
    // Takes the marks of a sync reply
    Value getSetLingSmokePavilionMapRed(const Value& /*reply*/ = {}) { return unbuilt(); }
};

inline LingSmokePavilionMod& lingSmokePavilionMod() { return module<LingSmokePavilionMod>(); }
