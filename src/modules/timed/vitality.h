// The strength that events take, gives back and sell.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

inline Value getCommonVit(const Value& vitType, const Value& rowId) {
    return findRecord(dataMod().getTcData("TcCommonVitCfg"), {{"VitType", vitType}, {"VitId", rowId}});
}
