/*
 * Registers two hooks: one asks for the dice event's news, the other announces entrance replies to
 * its button's listeners.
 */
#include "modules/games/gambling/GamblingMod.h"
#include "modules/session/login/unsyncedMarks.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const UnsyncedMark awards([] { gamblingMod().askNews(); });

const SyncBlock diceButton(syncReply::entrances, 50, [](const Value& reply) {
    syncReply::tell({"ui_update_gambling_btn_visible", "ui_update_gambling_btn_point"}, reply);
});
}
