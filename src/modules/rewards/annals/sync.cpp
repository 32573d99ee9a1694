/*
 * Hands the `CrossSaintAscendActivity` block of synced replies to the ascension module, the
 * activity first and its button's status second.
 */
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock saintAscent(
    syncReply::crossServer, 150, "CrossSaintAscendActivity", [](const Value& saint, const Value&) {
        annalsAscendMod().updateCrossSaintAscendActivity(saint);
        annalsAscendMod().setCrossSaintBtnStatus(saint["IsOpenSaint"]);
    });
}
