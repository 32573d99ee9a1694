// Chat: its channels, messages and friends.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"
#include "value/unbuilt.h"

class ChatMod : public Module {
public:
    struct Message {
        Value content, channel, privateId, toRole;
    };
    void sendMsg(const Message& /*message*/, Reply sent = {}) { sent(unbuilt()); }
    void getAllNewMsg(const Value& /*after*/ = {}, bool /*fromNow*/ = false) { unbuilt(); }
    void setMsgGetNewList(const Value& /*channels*/) { unbuilt(); }
    void cleanChannelMsg(const Value& /*channels*/) { unbuilt(); }

    // Friends
    void setFriendInfo(const Value& /*friends*/, bool /*append*/ = false) { unbuilt(); }
    std::int64_t getFriendChatTime(const Value& /*roleId*/) const { return unbuilt(); }
    int getLoveFriendChatUnreadNum(const Value& /*roleId*/) const { return unbuilt(); }
    bool judgeLoveFriendChatUnread() const { return unbuilt(); }
    void deleteLoveChat(const Value& /*roleId*/) { unbuilt(); }

    // Cross-server events
    void updateCrossActivityData(const Value& /*reply*/, const Value& /*action*/ = {}) { unbuilt(); }
    void setCrossChessData(const Value& /*block*/) { unbuilt(); }

    // A server's name in two: its zone and the rest
    Value getZoneNameTable(const Value& /*serverId*/) const { return unbuilt(); }
    Value getZoneNameTableWithStr(const Value& /*serverName*/) const { return unbuilt(); }

    // None if the player is not offered it
    Value getEmoticonsCfg(const Value& /*itemId*/) const { return unbuilt(); }
    Value getRedBoxCfg(const Value& redBoxId = 1) const {
        return findRecord(dataMod().getTcData("TcRedBoxCfg"), {{"RedBoxId", redBoxId}});
    }
};

inline ChatMod& chatMod() { return module<ChatMod>(); }
