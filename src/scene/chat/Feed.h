// The lines of one conversation as a screen shows them: what the chat held when it was opened, and what has been announced
// since. So they stay under the player's eyes when the chat trims a busy channel.
#pragma once
#include "engine/Callback.h"
#include "engine/Life.h"
#include "event/EventManager.h"
#include "modules/social/chat/MessageStore.h"

#include <optional>
#include <set>

namespace chatDialog {
class Feed {
public:
    static constexpr const char* events[] = {"chat_get_newMsg", "chat_get_earlierMsg", "hide_a_chat"};

    struct Source {
        Value channel;
        Value friendRid = {};    // of a talk between two
    };
    explicit Feed(Source of);
    Feed(const Feed&) = delete;

    const Source source;
    Callback<Value> onMessages;    // with each list of lines that it takes

    void listen();    // and fetches what the chat lacks
    Value messages() const;
    std::optional<bool> isKnown() const { return wasTold; }    // what was written here; none until the server answers
    bool mayHaveEarlier() const;
    void askEarlier(Callback<> failed);    // which is held until the server has answered

private:
    bool belongs(const Value& message) const;
    void take(const Value& messages);
    void trim();
    void ask(const Value& of, const Value& before, Callback<> failed);
    void notePage(const Value& of, const Value& before, const Value& page);
    Value knownSince(const Value& channel) const;
    Value commonStart() const;

    Value channels, conversation;
    chat::MessageStore lines;
    // How far back the player has read, by channel. Older lines may have come that he does not want to see.
    Value oldest = Value::table();
    std::set<std::string> complete;    // channels
    Value shownSince;                  // older lines wait; none while all are shown
    std::optional<bool> wasTold;
    Listener onNew, onEarlier, onWithdrawn;
    Life life;
};
}
