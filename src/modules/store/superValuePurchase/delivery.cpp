/*
 * Merges the record that comes with a recharge delivery into the player's super value record.
 */
#include "modules/store/recharge/delivery/rows.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"

namespace delivery {
namespace {
const Update superValue(180, has("SuperWelfareRecord"),
    [](const Value& reply) { superValuePurchaseMod().updateRoleRecord(reply["SuperWelfareRecord"]); });
}
}
