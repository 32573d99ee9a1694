#include "scene/chat/talks.h"

#include "enum/CHAT.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/love/LoveMod.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/Feed.h"
#include "scene/chat/lines.h"
#include "scene/page/Page.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace page;

namespace chatDialog {
namespace {
// `person` has a name and a portrait.
Row talkRow(const char* channel, const Value& roleId, const Value& person) {
    const std::string name = ChatMod::excerpt(firstOf({person["Name"], person["NickName"], common("NAMELESS")}), 24);
    const int unread = chatFriendMod().talksOf(channel).unreadCount(roleId);
    return {.icon = Icon::player(person),
        .title = name,
        .note = unread > 0 ? text("UNREAD", {{"{num}", unread}}) : "",
        .actions = {{text("TALK"), [=] { showTalk(channel, roleId, name); }}},
        .hasDot = unread > 0};
}

// The record of a secret friend need not tell how he looks; his whispers do.
Row secretFriendRow(const Value& roleId) {
    Value person = loveMod().getFriendChatData()[roleId];
    for (const Value& message : chatFriendMod().talksOf(CHAT::WHISPER).of(roleId).items())
        if (isSameId(chat::senderOf(message), roleId)) person = message;
    return talkRow(CHAT::WHISPER, roleId, person);
}
}

void showFriends(Sheet& sheet) {
    sheet.whenEmpty(text("NO_FRIENDS"));
    sheet.rows(chatFriendMod().getFriendData()["friendInfo"],
        [](const Value& row) { return talkRow(CHAT::FRIENDLY_COUNTRY, row["RoleGuid"], row); });
}

void showSecretFriends(Sheet& sheet) {
    const Value roleIds = Value::table();
    for (const auto& [roleId, record] : loveMod().getFriendChatData().fields()) roleIds.push(roleId.text());
    sheet.whenEmpty(text("NO_FRIENDS"));
    sheet.rows(roleIds, secretFriendRow);
}

void showTalk(const Value& channel, const Value& friendRid, const std::string& name) {
    const auto feed = std::make_shared<Feed>(Feed::Source{channel, friendRid});
    feed->onMessages = [=](const Value&) {
        if (chatFriendMod().talksOf(channel).unreadCount(friendRid) == 0) return;
        chatFriendMod().talksOf(channel).markRead(friendRid);
        if (channel == CHAT::WHISPER) eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
    };
    open({.title = name,
        .tabs = {{.show = [feed](Sheet& sheet) { showConversation(sheet, feed); }}},
        .refreshOn = {std::begin(Feed::events), std::end(Feed::events)},
        .opened = [feed] { feed->listen(); }});
}
}
