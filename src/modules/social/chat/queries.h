// What the server is asked for when the lines of a channel are fetched.
#pragma once
#include "modules/social/chat/channels.h"
#include "net/Server.h"

#include <functional>
#include <optional>

class Life;

namespace chat {
// A request but for its times, and how its reply becomes a list of messages.
struct Query {
    int action;
    Value fields;
    std::function<Value(const Value& reply)> messagesOf = [](const Value& reply) { return reply["MsgList"]; };

    void ask(const Life& owner, const Value& time, const Value& afterTime, Reply ended) const;    // none: it failed
};

// None for a channel that the player is not part of.
std::optional<Query> queryOf(const Value& channels, const Memberships& member);
std::optional<Query> backgroundQuery(const char* channel);    // the same without an indicator

Query ownServerQuery(const Value& channels);
std::optional<Query> seasonQuery();
std::optional<Query> battleQuery();    // of the conquest's battlefield and the temporary country, but for the patrol's
}
