/*
 * Passes one server reply on to the modules that follow what the player does. Special offers,
 * minister power and activity boxes hear of it only when the reply carries their field; counters,
 * gifts, tasks, achievements and red dots get each reply, in a fixed order. All share the same
 * reply and keep their own state.
 */
#include "modules/httpEvent/HttpEventMod.h"

#include "config/Switches.h"
#include "modules/achieve/AchieveMod.h"
#include "modules/activity/ActivityMod.h"
#include "modules/behaviourCount/BehaviourCountMod.h"
#include "modules/buriedPoint/BuriedPointMod.h"
#include "modules/dailyTask/DailyTaskMod.h"
#include "modules/givingGifts/GivingGiftsMod.h"
#include "modules/minister/MinisterMod.h"
#include "modules/redDot/RedDotMod.h"
#include "modules/storyTask/StoryTaskMod.h"
#include "modules/welfare/WelfareMod.h"

void HttpEventMod::tell(const Value& reply) {
    const Value action = reply["ActionId"];
    if (reply["IsGodShow"]) welfareMod().godShow(reply, action);
    if (reply["MinisterPower"]) ministerMod().updateMinisterPowerWithList(reply);
    if (reply["ActivityClass"]) activityMod().activityEndUseItemBox(reply);
    behaviourCountMod().updateCountNum(reply);    // before the tasks, some of which read the counts
    givingGiftsMod().checkDataCondition(int(action.integer()), reply);
    storyTaskMod().updateTaskWithActionId(action, reply);
    dailyTaskMod().updateTaskWithActionId(action, reply);
    achieveMod().updateTaskWithActionId(action, reply);
    redDotMod().updateRedDotWithActionId(reply);
    // Checked at each reply, so the switch takes effect without rebuilding anything here.
    if (switches().i18n["OPEN_BURIED_POINT"]) buriedPointMod().updateBuriedPointData(reply);
}
