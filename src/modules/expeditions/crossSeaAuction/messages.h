// What is said in the auction house, and about it in the chat.
#pragma once
#include "value/value.h"

namespace crossSeaAuction {
enum class MsgType { chat = 1, arrival, bid, item, seat };

// {MsgType, IsVip, IsSelf, SmallHeadId, ServerNickName, Msg, TextType, ReplaceTxtCfg, AllFontColor}. The `item` among
// its replacements is {ItemType, ItemId}, of which the screen makes the icon.
Value dealDataToMsgData(const Value& data, MsgType type);

Value dealSystemChatPushMsg(const Value& message);    // {Name, Text}; the text is empty if there is nothing to tell
}
