/*
 * Stores a synced GardenActivity block first, then tells the button's listeners, so that they read
 * the new state.
 */
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock sakuraBlock(syncReply::entrances, 380, "GardenActivity", [](const Value& garden, const Value&) {
    sakuraGardenMod().setGardenLoginData(garden);
    syncReply::tell({"ui_update_sakura_garden_btn_point", "ui_update_sakura_garden_btn_visible"});
});
}
