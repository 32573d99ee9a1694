/*
 * Hands parts of the cross-server sync reply to chatCrossMod, by nothing more than constructing
 * these objects at namespace scope.
 */
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/EmoticonMod.h"

namespace {
const MadeAtLogin emoticons(emoticonMod);    // hears of emoticons among the awards
const SyncBlock climbChat(syncReply::crossServer, 71, "CrossChessActivity",
    [](const Value& climb, const Value&) { chatCrossMod().setCrossChessData(climb); });
// Without a key the whole reply arrives, from which `ActionId` is read.
const SyncBlock crossChat(syncReply::crossServer, 120,
    [](const Value& reply) { chatCrossMod().updateCrossActivityData(reply, reply["ActionId"]); });
}
