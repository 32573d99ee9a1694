/*
 * Feeds the years-info block of a sync into the module, first the activity and then the entrance,
 * before the screens are told to redraw.
 */
#include "modules/festivals/annualFootstep/AnnualFootstepMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock annualReview(syncReply::entrances, 370, "YearsInfoActivity", [](const Value& years, const Value&) {
    if (const Value activity = years["Activity"]; activity && activity != "")
        annualFootstepMod().setAnnualActivity(activity);
    annualFootstepMod().updateTbYearsInfo(years);
    syncReply::tell({"set_annual_show", "update_foot_step_scene_red"}, years);
});
}
