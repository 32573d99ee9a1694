/*
 * Builds the requests that fetch chat messages and turns their differently shaped replies into one
 * flat list. queryOf picks the form from the address of the first channel, and the background,
 * season and battle queries add their own conditions. An empty result means that there is nothing
 * to ask for, mostly because the player has no such conversation. Query::ask then adds the times,
 * sends the request and unpacks the reply.
 */
#include "modules/social/chat/queries.h"

#include "enum/CHAT.h"
#include "enum/SIEGE_LORD.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/quietRequest.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "tools/lists.h"

#include <vector>

namespace chat {
namespace {
// The server leaves out what the request has said.
Value named(const Value& messages, const Value& conversation) {
    for (const Value& message : messages.items())
        if (message.isTable()) message.set("MessageId", conversation);
    return messages;
}

Query acrossQuery(const Value& channel, const Value& conversations) {
    return {across, {{"Channel", channel}, {"MessageIdList", conversations.json()}}};
}

// Asks for a single conversation, because the reply does not say which one a message is from and
// its id is put on them all.
Query namingQuery(const Address& address) {
    Query query = acrossQuery(address.channel, Value::list({address.conversation}));
    query.messagesOf = [id = address.conversation](const Value& reply) { return named(reply["MsgList"], id); };
    return query;
}

Query fieldQuery(const std::vector<Address>& addresses) {
    const Value entries = Value::table();
    for (const Address& address : addresses)
        entries.push({{"channel", address.channel}, {"alliances", Value::list({address.conversation})}});
    // The addresses are captured by value, as the reply comes after the caller's list is gone.
    return {field, {{"ChannelMessageList", entries.json()}}, [addresses](const Value& reply) {
                const Value lists = Value::table();
                // The reply is sorted by channel and then by conversation. Going through the
                // addresses asked for tells which id to put on each list, and those without
                // messages are passed over.
                for (const Address& address : addresses)
                    if (const Value list = reply["MsgDict"][address.channel][address.conversation])
                        lists.push(named(list, address.conversation));
                return flattened(lists);
            }};
}

Query talkQuery(const Value& channel) {
    constexpr int talkLength = 30;
    const bool isWhisper = channel == CHAT::WHISPER;
    const Value fields = {{"PrivateIdList", "[]"}, {"Size", talkLength}};
    // Whispers have a request of their own, so the channel is named only for the friends' one.
    if (!isWhisper) fields.set("ChannelList", Value::list({channel}).json());
    return {isWhisper ? whispers : friends, fields, [channel](const Value& reply) {
                const Value messages = Value::table();
                for (const auto& [privateId, list] : reply["MsgDict"].fields()) {
                    const Value friendRid = chatFriendMod().talksOf(channel).friendOf(privateId);
                    for (const Value& message : list.items()) {
                        if (!message.isTable()) continue;
                        message.set("friendRid", friendRid);
                        // Details of the roles come once per role, beside the messages. They are
                        // merged into each message of that sender and replace fields of the same
                        // name; without details the message stays as it is.
                        message.merge(tableOr(reply["RoleInfoDict"][senderOf(message).text()]));
                        messages.push(message);
                    }
                }
                return messages;
            }};
}

std::optional<Query> inBackground(std::optional<Query> query) {
    if (query) query->fields.set("notLoading", true);
    return query;
}
}

// The caller gets a null if the request failed and a table, perhaps an empty one, if it succeeded.
// getNewMsg relies on that difference to tell a failure from an empty page.
void Query::ask(const Life& owner, const Value& time, const Value& afterTime, Reply ended) const {
    fields.merge({{"Time", time}, {"AfterTime", afterTime}});
    // messagesOf is copied into the callback, since the query itself may be gone when the reply
    // arrives.
    askQuietly(owner, action, fields,
        [ended, messagesOf = messagesOf](const Value& reply) { ended(reply ? tableOr(messagesOf(reply)) : Value()); });
}

Query ownServerQuery(const Value& channels) { return {ownServer, {{"ChannelList", channels.json()}}}; }

std::optional<Query> queryOf(const Value& channels, const Memberships& member) {
    // The first channel decides the form. The others count only for the own server's request,
    // which takes the whole list.
    const Value channel = channels[1];
    const Address address = addressOf(channel, member);
    switch (address.pull) {
    case ownServer: return ownServerQuery(channels);
    case friends:
    case whispers: return talkQuery(channel);
    case team:
        // Without a team there is no conversation to ask for, and the result is empty.
        if (!member.teamId) break;
        return Query{team, {{"Channel", channel}, {"TeamId", member.teamId}, {"notLoading", true}}};
    case field:
        if (!address.conversation) break;
        return fieldQuery({address});
    case across:
        // The saint's reign is asked for even without a conversation, which getSaintReignMsg
        // depends on.
        if (!address.conversation && channel != CHAT::SAINT_REIGN) break;
        if (channel == CHAT::ALLIES) return namingQuery(address);
        // This channel may have several conversations at once, so their ids come from the cross
        // module and not from the address.
        if (channel == CHAT::CROSS_SERVER) return acrossQuery(channel, chatCrossMod().getCrossChatIds());
        return acrossQuery(address.channel, Value::list({address.conversation}));
    }
    return std::nullopt;
}

std::optional<Query> backgroundQuery(const char* channel) {
    return inBackground(queryOf(Value::list({channel}), Memberships::now()));
}

// Asks for nothing once the season's stage has ended, even if the conversation is still known.
std::optional<Query> seasonQuery() {
    const Address address = addressOf(CHAT::WHOLE_AREA, Memberships::now());
    if (!address.conversation || seasonMod().checkSeasonStageIsEnd()) return std::nullopt;
    return namingQuery(address);
}

// Joins up to two conversations in one request. A player with an island country during the award
// stage asks for the temporary allies alone; with neither condition met no request is made.
std::optional<Query> battleQuery() {
    const Memberships member = Memberships::now();
    std::vector<Address> addresses;
    if (member.conquestId && crossSiegeLordMod().getCrossSiegeLordStage().stage != SIEGE_LORD::SIEGE_LORD_STATUS::AWARD)
        addresses.push_back(addressOf(CHAT::WAR_FIELD, member));
    if (member.hasTemporarySiege() || member.island.key()) addresses.push_back(addressOf(CHAT::TEMP_ALLIES, member));
    if (addresses.empty()) return std::nullopt;
    return inBackground(fieldQuery(addresses));
}
}
