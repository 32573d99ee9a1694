/*
 * Merges the role record that a bought pass track brings before the success event goes out and the
 * level and repeat tabs are told, so that whoever reacts finds the purchase recorded.
 */
#include "modules/publisher/buriedPoint/BuriedPointMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
const Unlock passTracks({22, 23, 24}, [](const Value&, const Value& reply) {
    monthlyPassMod().updateSpecValueTo(picked(reply, {"MonthlyRepeatRole"}));
    syncReply::tell({"monthly_pass_recharge_success"});
    monthlyPassMod().tellTab(WeeklyTaskPass::levelTab);
    monthlyPassMod().tellTab(WeeklyTaskPass::repeatTab);
    buriedPointMod().sdkSendEvent("Imperial_War_Order");
});
}
}
