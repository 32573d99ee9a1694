/*
 * Registers, at static initialization, a handler that stores the season's login data before it
 * tells the interface to renew the button.
 */
#include "modules/activities/season/SeasonMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock seasonBlock(
    syncReply::crossServer, 200, "CrossSeasonActivity",
    [](const Value& season, const Value&) {
        seasonMod().setSeasonLoginData(season);
        syncReply::tell({"ui_update_season_btn"});
    },
    SyncBlock::ifFilled);
}
