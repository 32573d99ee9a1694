#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock topUpButton(syncReply::entrances, 30, [](const Value& reply) {
    syncReply::tell({"ui_update_top_up_btn_point", "ui_update_top_up_btn_visible"}, reply);
});
}
