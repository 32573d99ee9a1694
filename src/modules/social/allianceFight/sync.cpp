/*
 * When the state reply brings DayId, stores it together with AllianceBattleRankRed, then tells the
 * interface that a button's visibility may have changed.
 */
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/allianceFight/AllianceFightMod.h"

namespace {
const SyncBlock warDay(syncReply::state, 20, "DayId", [](const Value& day, const Value& reply) {
    allianceFightMod().setDayId(day);
    dataMod().getTbData()["RoleData"].set("AllianceBattleRankRed", reply["AllianceBattleRankRed"]);
    syncReply::tell({"ui_update_hetuala_btn_visible"});
});
}
