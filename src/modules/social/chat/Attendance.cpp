/*
 * Remembers which conversation belongs to each channel and, on update(), tells which channels the
 * player has left or joined since the last call. The conversations are compared as text, with
 * empty text for none.
 */
#include "modules/social/chat/Attendance.h"

#include "enum/CHAT.h"
#include "modules/social/chat/channels.h"

namespace chat {
namespace {
// Palaces and the season's groups are missing, as their conversations are held apart.
constexpr const char* changing[] = {CHAT::ALLIANCE, CHAT::ALLIES, CHAT::TEMP_ALLIES, CHAT::TEAM, CHAT::CROSS_SERVER,
    CHAT::WHOLE_AREA, CHAT::CELEBRATION_WHOLE_AREA, CHAT::WAR_FIELD, CHAT::LEAGUE, CHAT::MATCH, CHAT::SAINT_REIGN};

std::string conversationIn(const Value& channel, const Memberships& member) {
    if (channel == CHAT::ALLIANCE) return member.allianceId.text();
    if (channel == CHAT::TEAM) return member.teamId.text();
    // The whole list of servers is the conversation, so a change in it counts as a move to another
    // one.
    if (channel == CHAT::CROSS_SERVER) return member.crossIds.size() > 0 ? member.crossIds.json() : "";
    return addressOf(channel, member).conversation.text();
}
}

Attendance::Changes Attendance::update(const Memberships& member) {
    Changes changes;
    for (const char* channel : changing) {
        std::string conversation = conversationIn(channel, member);
        // A channel met for the first time is only recorded: it equals itself below and is
        // reported neither as left nor as joined.
        const auto [known, isNew] = conversations.try_emplace(channel, conversation);
        if (known->second == conversation) continue;
        // Going from one conversation straight to another puts the channel into both lists; losing
        // it puts it into `left` only.
        if (!known->second.empty()) changes.left.push(channel);
        if (!conversation.empty()) changes.joined.push(channel);
        known->second = std::move(conversation);
    }
    return changes;
}

std::string Attendance::at(const Value& channel) const {
    const auto found = conversations.find(channel.text());
    return found == conversations.end() ? "" : found->second;
}
}
