/*
 * Passes the contest part of a server sync on as an update while it carries an activity id, else
 * as a finished contest, and announces the change afterwards.
 */
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock contestBlock(
    syncReply::crossServer, 110, "CrossContendActivity", [](const Value& contest, const Value&) {
        if (contest["ActivityId"]) crossContendMod().updateCrossContendActivity(contest);
        else crossContendMod().syncCrossContendData(contest);    // it is over
        syncReply::tell({"cross_contend_update_tb_data"});
    });
}
