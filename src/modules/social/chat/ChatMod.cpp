#include "modules/social/chat/ChatMod.h"

#include "enum/CHAT.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatFriendMod.h"

void ChatMod::init() {
    login = {};
    if (archiveMod().getLocalData()["chatStorageStatus"].isNone()) getSetChatStorageStatus(true);
}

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

Value ChatMod::getPalaceMsg() const { return getChannelMsg(Value::list({CHAT::PALACE})); }

Value ChatMod::getCrossServerMsg() const { return getChannelMsg(Value::list({CHAT::CROSS_SERVER, CHAT::SYSTEM})); }

void ChatMod::cleanChannelMsg(const Value& channels) {
    for (const Value& channel : channels.items()) login.store.clear(channel);
}

bool ChatMod::judgeChannelChatUnread(const Value& channel) const {
    const auto isOfOthers = [](const Value& message) { return !roleMod().judgeIsSelf(message["RoleGuid"]); };
    const Value newest = login.store.newest(channel, {}, 1, isOfOthers)[1];
    return newest && chat::secondsOf(newest) > archiveMod().getLocalTouchTime(channel);
}

bool ChatMod::judgeAllianceChatUnread() const { return judgeChannelChatUnread(CHAT::ALLIANCE); }

bool ChatMod::judgeAlliesChatUnread() const { return judgeChannelChatUnread(CHAT::ALLIES); }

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
