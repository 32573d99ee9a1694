/*
 * Declares the red dots of the drill ground as one static table. An entry can have a check that
 * asks the modules for their present state and another that reads a sync reply. The "drill" entry
 * has only the unlock check of the scene.
 */
#include "modules/player/redDot/RedDots.h"
#include "enum/DRILL_STATUS.h"
#include "enum/SCENE.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/player/unlock/UnlockMod.h"

namespace {
constexpr int visits = 901;    // in the news of a sync

bool isOpen() { return unlockMod().getSceneUnlockState(SCENE::DRILLGROUND).first; }
bool wasVisited() { return drillMod().getBattleHistoryNum() > 0; }
bool saysVisited(const Value& reply) { return isReported(reply, visits); }

// A fight is possible both before one has begun and while one is under way; any other status
// leaves this check false.
bool canFight() {
    const Value state = drillMod().getDrillFightStat();
    return state == DRILL_STATUS::STAND_BY || state == DRILL_STATUS::ATTACKING;
}

bool saysFight(const Value& reply) { return bool(reply["DrillFieldRedDot"]["DrillUnRead"]); }
bool canConfer() { return ministerGrowthMod().adjustAllMinistersConfer(); }
bool canCatch() { return drillMod().checkCanCatchNpc(); }

// Visits and fights can also be told by a sync reply. Conferring and catching depend on the
// modules' state alone.
const RedDots dots{
    {"drill", {.unlockCheckFunc = isOpen}},
    {"drill_visit_record", {.actionListener = wasVisited, .syncListener = saysVisited}},
    {"drill_can_atk", {.actionListener = canFight, .syncListener = saysFight}},
    {"drill_minister_confer", {.actionListener = canConfer}},
    {"drill_catch_npc", {.actionListener = canCatch}},
};
}
