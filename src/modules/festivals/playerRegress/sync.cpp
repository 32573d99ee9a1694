/*
 * Passes a synced PlayerRegressData block to playerRegressMod(), after telling the button's
 * listeners its ShowRed flag.
 */
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock regressBlock(syncReply::state, 140, "PlayerRegressData", [](const Value& regress, const Value&) {
    syncReply::tell({"ui_update_player_regress_btn_point"}, regress["ShowRed"]);
    playerRegressMod().updateDataPlayerRegressData(regress);
});
}
