/*
 * Supplies two red dots of the banquets: one once the player's own banquet is finished or full,
 * one while the configured number of attendances exceeds those used.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/dinner/DinnerMod.h"

namespace {
bool isOver() { return dinnerMod().getDinnerMyself()["IsFinish"] == 1 || dinnerMod().getDinnerMyself()["IsFull"] == 1; }

bool canAttend() {
    return dataMod().getEnvCfg("DinnerHavingNums").integer() >
           dinnerMod().getDinnerRoleInfo()["HavingDinnerNum"].integer();
}

const RedDots dots{
    {"dinner_room_finish", {.actionListener = isOver}}, {"dinner_attend_num", {.actionListener = canAttend}}};
}
