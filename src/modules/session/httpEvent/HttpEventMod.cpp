/*
 * Passes a reply on to the modules that follow what the player does, one after the other. The
 * first three calls need a certain field in the reply and the last one a switch; those between are
 * made for every reply.
 */
#include "modules/session/httpEvent/HttpEventMod.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/publisher/buriedPoint/BuriedPointMod.h"
#include "modules/rewards/achieve/AchieveMod.h"
#include "modules/rewards/dailyTask/DailyTaskMod.h"
#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "modules/rewards/welfare/BlessingMod.h"
#include "modules/session/behaviourCount/BehaviourCountMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "runtime/Switches.h"

// Stat isn't looked at here, so refused replies are handed on too. Whoever is called must judge
// that alone, as behavioursIn does for the counts.
void HttpEventMod::tell(const Value& reply) {
    const Value action = reply["ActionId"];
    if (reply["IsGodShow"]) blessingMod().godShow(reply, action);
    if (reply["MinisterPower"]) ministerMod().updateMinisterPowerWithList(reply);
    if (reply["ActivityClass"]) activityMod().activityEndUseItemBox(reply);
    behaviourCountMod().updateCountNum(reply);    // before the tasks, some of which read the counts
    givingGiftsMod().checkDataCondition(int(action.integer()), reply);
    storyTaskMod().updateTaskWithActionId(action, reply);
    dailyTaskMod().updateTaskWithActionId(action, reply);
    achieveMod().updateTaskWithActionId(action, reply);
    redDotMod().updateRedDotWithActionId(reply);
    if (switches().i18n["OPEN_BURIED_POINT"]) buriedPointMod().updateBuriedPointData(reply);
}
