#include "modules/games/gambling/GamblingMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin news(gamblingMod);    // asks whether awards wait

const SyncBlock diceButton(syncReply::entrances, 50, [](const Value& reply) {
    syncReply::tell({"ui_update_gambling_btn_visible", "ui_update_gambling_btn_point"}, reply);
});
}
