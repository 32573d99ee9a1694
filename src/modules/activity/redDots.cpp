/*
 * Registers, at static initialization, a red dot that lights when the personal or the server
 * achievement has status 1.
 */
#include "modules/redDot/RedDots.h"
#include "modules/activity/CrossRankMod.h"

namespace {
bool hasAchieved() {
    const Value awards = crossRankMod().getTbCrossActivity()["AchieveStatus"];
    return awards["Personal"] == 1 || awards["Server"] == 1;
}

const RedDots dots{{"cross_activity_achievement", {.actionListener = hasAchieved}}};
}
