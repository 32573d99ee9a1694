/*
 * Ties the SysTime of a reply to syncServerTime, with the flag evenIfOutdated.
 */
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock serverClock(
    syncReply::state, 10, "SysTime", [](const Value& time, const Value&) { dataMod().syncServerTime(time); },
    SyncBlock::evenIfOutdated);
}
