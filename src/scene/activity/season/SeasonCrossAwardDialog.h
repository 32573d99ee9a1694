// What one cross-server event pays into the season's stage: its milestones, and the ranks of the player's group.
#pragma once
#include "value/value.h"

struct SeasonCrossAward {
    Value response;           // to `getSecondStageData`
    Value secondStageList;    // the event's milestones
    Value taskTypeCfg;        // its `TaskDesc` describes them all
    Value taskType, activityId, activityType;
};

void showSeasonCrossAwardDialog(const SeasonCrossAward& event);
