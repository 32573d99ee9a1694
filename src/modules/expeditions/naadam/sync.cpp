#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock naadamBlock(syncReply::crossServer, 100, "CrossNaadamActivity", [](const Value& naadam, const Value&) {
    if (naadam["ActivityId"]) {
        naadamMod().updateCrossNaadamActivity(naadam);    // first: the next festival empties what is known of bosses
        if (naadam["BossInfo"]) naadamBossMod().updateBigBossInfo(naadam["BossInfo"]);
    } else {
        naadamMod().syncCrossNaadamData(naadam);    // it is over
    }
    syncReply::tell({"cross_naadam_update_tb_data"});
});
}
