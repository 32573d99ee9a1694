/*
 * Announces the online time and anti-addiction state from a sync reply, only at switch 0, where
 * syncAntiAddictionServer asks nobody.
 */
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock playTime(
    syncReply::state, 70,
    [](const Value& reply) {
        if (banAddictMod().getBanAntiSceneSwitch() == 0)
            syncReply::tell(
                {"update_ban_satus"}, {{"onlineTime", reply["OnlineTime"]}, {"antiAddiction", reply["AntiAddiction"]}});
    },
    SyncBlock::evenIfOutdated);
}
