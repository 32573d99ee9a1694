// An affair that is a fight, as the lists of marked affairs show it.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

#include <functional>
#include <optional>

struct MarkDialogInfo {
    Value affairId, npcId, enemyMinisterId, costumeId;
    std::string targetName;
    std::int64_t hp = 0, maxHp = 0;
    Value scoreNum, hadaNum, allianceNum, prestigeNum, killAwardList, assistAwardList;
    std::function<DisplayPtr()> createIcon, createListIcon;    // the latter's place is its upper left corner
};

std::optional<MarkDialogInfo> affairInfoToMarkDialogInfo(const Value& affair);
