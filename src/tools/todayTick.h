// "Not again today": the tick in a box that opens by itself. It counts for this player until midnight.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

struct TodayTick {
    Value activityType, activityId, popupType;    // which box
    bool selectFlag = false;                      // to be stored
    Callback<> listener{};                        // a tick of an earlier day has just run out
};

void setLocalCfgData(const TodayTick& tick);
bool checkLocalCfgData(const TodayTick& tick);    // the box may open
