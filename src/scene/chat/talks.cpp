/*
 * Lists the friends and secret friends with whom the player can talk, and opens the page of a
 * single talk. Both lists build their rows with talkRow, whose button calls showTalk. There a Feed
 * is made for the channel and friend, starts to listen when the page opens, and marks the talk as
 * read as messages come in.
 */
#include "scene/chat/talks.h"

#include "enum/CHAT.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "modules/social/love/entries.h"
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
    const std::string name =
        ChatMod::excerpt(firstOf({person["Name"], person["NickName"], common("NAMELESS")}), longestName);
    const int unread = chatFriendMod().talksOf(channel).unreadCount(roleId);
    return {.icon = Icon::player(person),
        .title = name,
        .note = unread > 0 ? text("UNREAD", {{"{num}", unread}}) : "",
        .actions = {{text("TALK"), [=] { showTalk(channel, roleId, name); }}},
        .hasDot = unread > 0};
}

Row secretFriendRow(const Value& entry) {
    namespace person = love::person;
    // talkRow reads fields by name, so the entry's values are put under the names it expects.
    return talkRow(CHAT::WHISPER, entry[person::roleId],
        {{"NickName", entry[person::nickName]}, {"SmallHeadId", entry[person::smallHead]}});
}
}

void showFriends(Sheet& sheet) {
    sheet.whenEmpty(text("NO_FRIENDS"));
    sheet.rows(chatFriendMod().getFriendData()["friendInfo"],
        [](const Value& row) { return talkRow(CHAT::FRIENDLY_COUNTRY, row["RoleGuid"], row); });
}

void showSecretFriends(Sheet& sheet) {
    sheet.whenEmpty(text("NO_FRIENDS"));
    sheet.rows(secretFriendMod().getSecretFriendList(), secretFriendRow);
}

void showTalk(const Value& channel, const Value& friendRid, const std::string& name) {
    const auto feed = std::make_shared<Feed>(Feed::Source{channel, friendRid});
    // Only the channel and the friend's id are captured. Capturing feed here would make it own
    // itself through its handler, and it would never be freed.
    feed->onMessages = [=](const Value&) {
        // Leaves early when nothing is unread, which spares a needless mark and a needless update
        // of the red dot.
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
