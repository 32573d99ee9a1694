/*
 * Merges the paid role record before the success event goes out, so that the level and task tabs
 * work out their badges from the buy level just paid for.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
const Update kingWarMakes(130, has("NewMonthlyRole"), newKingWarMakesMod, [](const Value& reply) {
    newKingWarMakesMod().updateSpecValueTo(picked(reply, {"NewMonthlyRole"}));
    syncReply::tell({"king_war_makes_recharge_success"});
    newKingWarMakesMod().tellTab(WeeklyTaskPass::levelTab);
    newKingWarMakesMod().tellTab(WeeklyTaskPass::taskTab);
});
}
}
