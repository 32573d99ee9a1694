/*
 * Decides which held messages still count and which channels have something unread. Reads pass
 * through currentStore, which compares the player's memberships with those of the last call and
 * drops the lines of what was left. Channels that were joined or cleaned are noted in `unasked`.
 */
#include "modules/social/chat/ChatMod.h"

#include "enum/CHAT.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/channels.h"
#include "tools/lists.h"
#include "value/lists.h"

void ChatMod::init() {
    login = {};
    // Only a missing setting becomes true; a stored false stays.
    if (archiveMod().getLocalData()["chatStorageStatus"].isNone()) getSetChatStorageStatus(true);
}

// Of `login` only the store is emptied here; switches and attendance stay until init.
void ChatMod::logout() {
    login.store = {};
    session.renew();
}

chat::Conversations* ChatMod::conversationsOf(const Value& channel) {
    if (channel == CHAT::FRIENDLY_COUNTRY || channel == CHAT::WHISPER) return &chatFriendMod().talksOf(channel);
    if (channel == CHAT::SUB_AREA) return &login.subAreas;
    if (channel == CHAT::PALACE) return &login.palace;
    return nullptr;
}

chat::MessageStore& ChatMod::currentStore() {
    const chat::Memberships member = chat::Memberships::now();
    const auto [left, joined] = login.attendance.update(member);
    if (containsId(left, CHAT::CROSS_SERVER))    // several events share it, and some of them go on
        login.store.removeIf([&](const Value& message) {
            return message["Channel"] == CHAT::CROSS_SERVER && !containsId(member.crossIds, message["MessageId"]);
        });
    // The cross-server channel is spared: clearing it would remove the lines just kept for running
    // events.
    cleanChannelMsg(filter(left, [](const Value& channel) { return channel != CHAT::CROSS_SERVER; }));
    for (const Value& channel : joined.items()) login.unasked.set(channel.text(), true);
    return login.store;
}

Value ChatMod::getPalaceMsg() { return getChannelMsg(Value::list({CHAT::PALACE})); }

Value ChatMod::getCrossServerMsg() { return getChannelMsg(Value::list({CHAT::CROSS_SERVER, CHAT::SYSTEM})); }

void ChatMod::cleanChannelMsg(const Value& channels) {
    for (const Value& channel : channels.items()) {
        login.store.clear(channel);
        login.unasked.set(channel.text(), true);
    }
}

bool ChatMod::judgeChannelChatUnread(const Value& channel) {
    const auto isOfOthers = [](const Value& message) {
        return !roleMod().judgeIsSelf(message["RoleGuid"]) && !chatShieldMod().hides(message);
    };
    // Own and hidden messages are passed over before the newest is picked. With another player's
    // line at 100, an own one at 120 and a last look at 90, the line at 100 is found and the
    // channel is unread.
    const Value newest = getNewestMsg(channel, 1, isOfOthers)[1];
    return newest && chat::secondsOf(newest) > archiveMod().getLocalTouchTime(channel);
}

bool ChatMod::judgeAllianceChatUnread() { return judgeChannelChatUnread(CHAT::ALLIANCE); }

bool ChatMod::judgeAlliesChatUnread() { return judgeChannelChatUnread(CHAT::ALLIES); }

// Without an argument the switch is given its own value, so the call only reads it.
bool ChatMod::setGetbarrageSwitchStatus(std::optional<bool> isOn) {
    return login.hasBarrage = isOn.value_or(login.hasBarrage);
}

bool ChatMod::setGetCelebrationSwitchStatus(std::optional<bool> isOn) {
    return login.hasCelebration = isOn.value_or(login.hasCelebration);
}

bool ChatMod::getSetChatStorageStatus(std::optional<bool> isOn) {
    const Value settings = archiveMod().getLocalData();
    if (isOn) {
        settings.set("chatStorageStatus", *isOn);
        archiveMod().save();
    }
    return bool(settings["chatStorageStatus"]);
}
