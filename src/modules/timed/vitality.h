// The strength that events take, give back and sell.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

inline Value getCommonVit(const Value& vitType, const Value& rowId) {
    if (!vitType) return {};    // else any event's row would do
    return findRecord(dataMod().getTcData("TcCommonVitCfg"), {{"VitType", vitType}, {"VitId", rowId}});
}

// Gives the counter {Remaining, MaxRounds, ChargeAt} what time has brought back by now. Without a record of it nothing
// happens.
void refillVitality(const Value& counter, const Value& vitType);
