/*
 * Finds talks by the server's id for them, counts unread messages and moves the read times
 * forward. The read times start from the friends' records when first needed and from then on are
 * kept here, with markRead() reporting each advance to the server.
 */
#include "modules/social/chat/Talks.h"

#include "modules/player/role/RoleMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "net/NetProtocol.h"
#include "value/lists.h"

namespace chat {
Value Talks::friendOf(const Value& privateId) const {
    for (const auto& [roleId, record] : circle.records().fields())
        if (isSameId(record[circle.privateId], privateId)) return roleId.text();
    return {};
}

Value Talks::newestTime(const Value& roleId) const {
    Value newest;
    // Date-times are compared as text, which gives their order as long as they share one
    // zero-padded form.
    for (const Value& message : of(roleId).items())
        if (message["Time"].text() > newest.text()) newest = message["Time"];
    return newest;
}

void Talks::seed() {
    if (!readTimes.empty()) return;
    for (const auto& [roleId, record] : circle.records().fields())
        readTimes[roleId.text()] = record["ReadTimeStamp"].integer();
}

std::int64_t Talks::readTime(const Value& roleId) {
    seed();
    const auto found = readTimes.find(roleId.text());
    return found == readTimes.end() ? 0 : found->second;
}

int Talks::unreadCount(const Value& roleId) {
    const std::int64_t read = readTime(roleId);
    int count = 0;
    // Hidden messages and the player's own don't count.
    for (const Value& message : of(roleId).items())
        if (isSameId(senderOf(message), roleId) && secondsOf(message) > read && !chatShieldMod().hides(message))
            count++;
    return count;
}

bool Talks::hasUnread() {
    for (const auto& [roleId, messages] : byKey().fields())
        if (circle.isFriend(roleId.text()) && unreadCount(roleId) > 0) return true;
    return false;
}

void Talks::markRead(const Value& roleId, const Value& seconds) {
    std::int64_t until = seconds.integer();
    if (!seconds)
        for (const Value& message : of(roleId).items())
            if (!roleMod().judgeIsSelf(senderOf(message))) until = std::max(until, secondsOf(message));
    // Seeding must come before the insertion: a map with one entry is no longer empty, and seed()
    // would then skip the other friends' times.
    seed();
    const auto [known, isNew] = readTimes.try_emplace(roleId.text(), until);
    // With 500 known, 500 again ends here without a request, while 501 is stored and sent. A
    // friend not yet known is stored and sent at once.
    if (!isNew && until <= known->second) return;
    known->second = until;
    netProtocol().action(
        circle.readAction, {{"ReadTimeStamp", until}, {"FriendIdList", Value::list({roleId}).json()}}, {});
}
}
