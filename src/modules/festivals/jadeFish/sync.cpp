/*
 * Hands the synced Promotion block to jadeFishMod, then tells the button events, whose listeners
 * can read the new state.
 */
#include "modules/festivals/jadeFish/JadeFishMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock jadeFishBlock(syncReply::state, 210, "Promotion", [](const Value& fish, const Value&) {
    jadeFishMod().updateJadeFishLoginData(fish);
    syncReply::tell({"ui_update_jade_fish_btn_visible", "ui_update_jade_fish_btn_point"});
});
}
