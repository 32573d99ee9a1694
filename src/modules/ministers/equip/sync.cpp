/*
 * Stores the history and achievement lists of an equipment sync, and only then tells
 * update_equip_achieve_red_point, so that listeners find the new data.
 */
#include "modules/ministers/equip/EquipMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const SyncBlock equipmentBlock(syncReply::state, 160, "Equipment", [](const Value& equipment, const Value&) {
    equipMod().setEquipData(picked(equipment, {"EquipmentHistoryList"}));
    equipMod().setEquipData(picked(equipment, {"AchievementList"}));
    syncReply::tell({"update_equip_achieve_red_point"});
});
}
