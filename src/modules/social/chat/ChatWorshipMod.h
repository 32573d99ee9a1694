// On the day a cross-server event ends, the players pay their respects to its winner from the chat.
#pragma once
#include "modules/Module.h"

class ChatWorshipMod : public Module {
public:
    Value getChatWorshipRequestData() const;    // [activity id, activity type] of each such event
    // `done` gets the reply and those events. Without any there is nothing to ask.
    void requestWorshipList(Callback<Value, Value> done);
    void requestChatWorship(const Value& activityId, const Value& activityType, Reply done);
    void requestChatLike(const Value& activityId, const Value& activityType, Reply done);
    void getRunRankList(Reply done);
};

inline ChatWorshipMod& chatWorshipMod() { return module<ChatWorshipMod>(); }
