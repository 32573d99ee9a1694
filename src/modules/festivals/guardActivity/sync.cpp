/*
 * Passes a sync's reply on to the two events of the twisted-egg button.
 */
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock eggButton(syncReply::entrances, 33, [](const Value& reply) {
    syncReply::tell({"ui_update_twisted_egg_btn_point", "ui_update_twisted_egg_btn_visible"}, reply);
});
}
