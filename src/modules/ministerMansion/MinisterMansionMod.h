// The mansions of the ministers.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

#include <utility>

class MinisterMansionMod : public Module {
public:
    bool ministerMansionLockFlag() { return unbuilt(); }
    bool getMinisterMansionMapRed() const { return unbuilt(); }
    // The houses, the buildings: the lists of the login record
    std::pair<Value, Value> getMinisterMansionHouseBuilding() const {
        return {
            tableOr(dataMod().getRoleData("TbMinisterHouse")), tableOr(dataMod().getRoleData("TbMinisterBuilding"))};
    }
    // unbuilt(): the limit of the houses' levels
    Value getMinisterMansionTcData(const std::string& table) const { return dataMod().getTcData(table); }
};

inline MinisterMansionMod& ministerMansionMod() { return module<MinisterMansionMod>(); }
