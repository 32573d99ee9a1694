// Talks between two: with friends in other countries, and in whispers with secret friends ("love").
#pragma once
#include "modules/Module.h"
#include "modules/social/chat/Talks.h"

class ChatFriendMod : public Module {
public:
    chat::Talks& talksOf(const Value& channel);

    // Friends
    int getFriendChatUnreadNum(const Value& roleId) { return login.friends.unreadCount(roleId); }
    bool judgeFriendChatUnread() { return login.friends.hasUnread(); }
    std::int64_t getChatLookStatus(const Value& roleId) { return login.friends.readTime(roleId); }
    void saveFriendChatLookRecord(const Value& roleId, const Value& time = {}) { login.friends.markRead(roleId, time); }
    Value getFriendRid(const Value& infoId) const { return login.friends.friendOf(infoId); }

    // The rows of the list of friends, the latest talk first
    void getFriendInfo(Callback<> done);
    void setFriendInfo(const Value& reply, bool append = false);
    Value getFriendData() const { return login.data; }    // {FriendDict, RoleInfoDict, friendInfo: the rows}

    // Secret friends
    int getLoveFriendChatUnreadNum(const Value& roleId) { return login.whispers.unreadCount(roleId); }
    bool judgeLoveFriendChatUnread() { return login.whispers.hasUnread(); }
    std::int64_t getLoveChatLookStatus(const Value& roleId) { return login.whispers.readTime(roleId); }
    void saveLoveFriendChatLookRecord(const Value& roleId, const Value& time = {}) {
        login.whispers.markRead(roleId, time);
    }
    Value getLoveFriendRid(const Value& privateId) const { return login.whispers.friendOf(privateId); }
    std::int64_t getFriendChatTime(const Value& roleId) const;    // of the newest whisper, 0 without any
    void deleteLoveChat(const Value& roleId) { login.whispers.drop(roleId); }

private:
    struct Login {
        Login();
        chat::Talks friends, whispers;
        Value data;
    };

    void init() override { login = {}; }

    Login login;
};

inline ChatFriendMod& chatFriendMod() { return module<ChatFriendMod>(); }
