#include "modules/session/updateTask/syncReply.h"
#include "modules/social/chat/ChatCrossMod.h"

namespace {
const SyncBlock climbChat(syncReply::crossServer, 71, "CrossChessActivity",
    [](const Value& climb, const Value&) { chatCrossMod().setCrossChessData(climb); });
const SyncBlock crossChat(syncReply::crossServer, 120,
    [](const Value& reply) { chatCrossMod().updateCrossActivityData(reply, reply["ActionId"]); });
}
