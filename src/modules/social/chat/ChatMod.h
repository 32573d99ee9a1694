// Chat: the messages of all channels, however they come, and the way to send one. Screens hear of them as
// "chat_get_earlierMsg" and "chat_get_newMsg", each with a `MsgList` that begins with the oldest.
#pragma once
#include "modules/Module.h"
#include "modules/social/chat/Attendance.h"
#include "modules/social/chat/ChatTables.h"
#include "modules/social/chat/ChatTexts.h"
#include "modules/social/chat/MessageStore.h"

#include <optional>

class ChatMod : public Module, public ChatTables, public ChatTexts {
public:
    // Sending. The player is told why a message does not go.
    struct Message {
        Value content = {}, channel = {};     // the world, if none is named
        Value privateId = {}, toRole = {};    // of a talk between two
        Value msgLenLimit = {};               // for what the game says in the player's name, at any level
        Value emoticonsId = {}, critId = {};
    };
    void sendMsg(const Message& message, Callback<> listener = {});
    bool chatRealNameJudge() const;

    // History. A page is served from what is held, and else by the server.
    struct Page {
        Value channeList;
        Value timeNum = {};    // only messages before it
        Value afterTime = 0;
        Value friendRid = {}, subareaId = {};
        Reply listener = {};    // gets a page that was held
        Reply fetched = {};     // gets the server's page as it came, with the lines of shielded players
        Callback<> failListener = {};
    };
    void getNewMsg(const Page& page);
    void getAllNewMsg(const Value& afterTime = {}, bool isResumed = false);    // of all that the player is part of
    // From now on, the first page of every other list of channels comes from the server.
    void setMsgGetNewList(const Value& pullKeys) { login.pulledKeys = pullKeys; }
    void getSaintReignMsg();

    void startPolling();    // hears the server's pushes until the logout

    // Files messages where they belong, each once, and announces those that are new. The records stay as they are.
    struct Arrival {
        Value afterTime = {};    // 0: earlier history, which is announced even if there is none
        bool isLive = false, isBarrage = false, isCelebration = false;
        Value served = {};    // held messages that are announced with them; with a list there is always an announcement
    };
    void addMsg(const Value& records) { addMsg(records, Arrival()); }
    void addMsg(const Value& records, const Arrival& arrival);

    // What is held, the oldest first
    Value getChannelMsg(const Value& channels) { return currentStore().of(channels); }
    Value getNewestMsg(const Value& channel, int most, const chat::MessageStore::Test& passes) {
        return currentStore().newest(channel, {}, most, passes);
    }
    Value getPalaceMsg();
    Value getCrossServerMsg();
    void cleanChannelMsg(const Value& channels);    // their next page comes from the server
    bool judgeChannelChatUnread(const Value& channel);
    bool judgeAllianceChatUnread();
    bool judgeAlliesChatUnread();

    // Switches. A shielded channel raises no badges.
    void setShieldList(Key channel, bool isShielded) { login.quietChannels.set(channel, isShielded); }
    Value getShieldList(Key channel) const { return login.quietChannels[channel]; }
    bool setGetbarrageSwitchStatus(std::optional<bool> isOn = {});
    bool setGetCelebrationSwitchStatus(std::optional<bool> isOn = {});
    bool getSetChatStorageStatus(std::optional<bool> isOn = {});    // kept on the device
    void setLocalData(Key key, const Value& value) { login.local.set(key, value); }
    Value getLocalData(Key key) const { return login.local[key]; }

private:
    class Router;
    class Refresh;
    struct Login {
        chat::MessageStore store;
        chat::Conversations subAreas, palace;
        chat::Attendance attendance;
        Value quietChannels = Value::table(), local = Value::table(), pulledKeys, pullCursor;
        Value unasked = Value::table();    // channels whose next page comes from the server, whatever is held
        std::int64_t lastSendTime = 0;
        bool hasBarrage = true, hasCelebration = true;
    };

    void init() override;
    void logout() override;
    bool maySend(const Message& message);
    chat::MessageStore& currentStore();    // without the lines of what the player has left
    bool mustAskServer(const Value& channels);
    Value heldPage(const Page& page);
    void takePage(const Page& page, const Arrival& arrival, const Value& messages);
    chat::Conversations* conversationsOf(const Value& channel);    // null if the channel has none apart from the store
    void takePush(const Value& message);
    void withdraw(const Value& withdrawal);

    Login login;
    Life session;
    Listener onMessage{[this](Value push) { takePush(push["data"]); }};
    Listener onWithdrawal{[this](Value push) { withdraw(push["data"]); }};
};

inline ChatMod& chatMod() { return module<ChatMod>(); }
