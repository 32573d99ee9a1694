/*
 * Keeps the player's secret friends in `login`: the role ids, the entries shown in the list, the
 * setting and a record of recent changes. The ids are there from `init`, while the entries stay
 * empty until `secretFriendInfo` has its reply or a friend is added. Requests change this state in
 * their replies, before the caller's `done` runs. Adding and deleting go through `login.changes`,
 * so that a list requested earlier does not undo them when it arrives.
 */
#include "modules/social/love/SecretFriendMod.h"

#include "configs/CfgManager.h"
#include "enum/CHAT.h"
#include "enum/loveCfg.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/entries.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"

namespace person = love::person;

namespace {
constexpr const char* friendsBlock = "LoginDataOfSecretFriendSys";

// The text is a template from the LOVE config, in which `#name#` gives way to the player's own
// nickname. It goes out as a whisper in the conversation that the entry names.
void greet(const Value& entry) {
    constexpr int greeting = 13;
    const Value text = cfgManager().contents("LOVE")["TXT"][greeting];
    chatMod().sendMsg({.content = extraStringGsub(text, {{"#name#", roleMod().getNickName()}}),
        .channel = CHAT::WHISPER,
        .privateId = entry[person::id],
        .toRole = entry[person::roleId]});
}
}

void SecretFriendMod::init() {
    login = {};
    // The keys of the stored dictionary are the role ids, so `judgeIsLoveFriend` can answer before
    // any list has been requested.
    for (const auto& [roleId, talk] : getFriendChatData().fields()) login.ids.push(roleId.text());
}

Value SecretFriendMod::getFriendChatData() const {
    return tableOr(dataMod().getRoleData("CrossCouple")[friendsBlock]["SecretFriendDict"]);
}

void SecretFriendMod::secretFriendInfo(Reply done) {
    // `redo` is taken as the request goes out. The reply replaces all entries, so it runs after
    // that, and before `done` looks at the list.
    send(22008, {}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        login.setting = reply["SecretSettingStatus"];
        login.entries = Value::table();
        setSecretFriendInfo(reply["SecretFriendInfoList"]);
        redo();
        done(reply);
    });
}

// Appends without clearing or looking for duplicates; `secretFriendInfo` empties the list first.
// The two client fields are written into the given entries themselves.
void SecretFriendMod::setSecretFriendInfo(const Value& entries) {
    for (const Value& entry : entries.items()) {
        if (!entry.isTable()) continue;
        entry.set(person::chatTime, chatFriendMod().getFriendChatTime(entry[person::roleId]));
        entry.set(person::unread, chatFriendMod().getLoveFriendChatUnreadNum(entry[person::roleId]));
        login.entries.push(entry);
    }
    // The counts are negated so that larger ones come first: 2 unread at time 100 gives (-2, -100)
    // and precedes 0 unread at time 900 with (0, -900). The role id settles ties, which keeps the
    // order stable between calls.
    sortBy(login.entries, [](const Value& entry) {
        const Value roleId = entry[person::roleId];
        return std::tuple(
            -entry[person::unread].integer(), -entry[person::chatTime].integer(), roleId.integer(), roleId.text());
    });
}

void SecretFriendMod::setOneSecretFriendInfo(const Value& entry) {
    if (entry.size() == 0) return;
    entry.set(person::chatTime, dataMod().getNowTime());
    entry.set(person::unread, 0);
    // The held entry of the same role goes first, so a repeated call moves the friend to the top
    // instead of listing him twice.
    login.entries.removeIf([&](const Value& held) { return isSameId(held[person::roleId], entry[person::roleId]); });
    login.entries.insert(1, entry);
}

void SecretFriendMod::addSecretFriend(const Value& roleId, Reply done) {
    constexpr double greetingDelay = 1010;
    send(22006, {{"FriendRoleGuid", roleId}}, [=, this](const Value& reply) {
        addSecretFriendData(reply);
        // Without a role id in the reply nobody is greeted, but `done` still runs. The delayed
        // call holds its own copy of `entry`, as the reply is gone by then.
        if (const Value entry = reply["SecretFriendInfo"]; entry[person::roleId])
            performWithDelay(greetingDelay, [entry] { greet(entry); });
        done(reply);
    });
}

void SecretFriendMod::addSecretFriendData(const Value& reply) {
    const Value entry = reply["SecretFriendInfo"], roleId = entry[person::roleId];
    if (!roleId) return;
    // This may run again over a newer list, so it must bear repetition: the id is pushed only if
    // it is lacking, and the entry replaces its predecessor.
    login.changes.make([=, this] {
        if (!judgeIsLoveFriend(roleId)) login.ids.push(roleId);
        setOneSecretFriendInfo(entry);
    });
    // The block may not exist yet, in which case `tableOr` supplies a table that belongs to
    // nothing. That is why it is handed back with `setCoupleData` at the end.
    const Value friends = tableOr(loveMod().getCoupleData(friendsBlock));
    friends.make("SecretFriendDict")
        .set(roleId.text(),
            {{"ReadTimeStamp", 0}, {"PrivateId", entry[person::id]}, {"FriendSrvId", entry[person::server]}});
    loveMod().setCoupleData(friendsBlock, friends);
}

void SecretFriendMod::deleteSecretFriend(const Value& privateId, Callback<> done) {
    send(22007, {{"PrivateId", privateId}}, [=, this](const Value&) {
        // The server is told the conversation's id, but the removal below works by role id. The
        // entries may not be loaded, so the chat module is asked as well.
        const Value listed = findById(login.entries, person::id, privateId)[person::roleId];
        deleteSecretFriendPush(Value::list({firstOf({listed, chatFriendMod().getLoveFriendRid(privateId)})}));
        eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
        done();
    });
}

void SecretFriendMod::deleteSecretFriendPush(const Value& roleIds) {
    // Friends known by id alone, whose chats must go too. They are gathered before the loop, since
    // afterwards the entries it removes would look unlisted and have their chats deleted twice.
    const Value unlisted = filter(roleIds,
        [&](const Value& id) { return judgeIsLoveFriend(id) && !findById(login.entries, person::roleId, id); });
    for (int at = 1; at <= login.entries.length();) {
        const Value roleId = login.entries[at][person::roleId];
        if (!containsId(roleIds, roleId)) {
            at++;
            continue;
        }
        // `at` stays, because the next entry moves into this place. Removing the first two of
        // three therefore sends index 1 twice: each index holds for the list as it is at that
        // moment.
        login.entries.remove(at);
        chatFriendMod().deleteLoveChat(roleId);
        eventManager().dispatchEvent("update_delete_love_friend_chat", {{"index", at}, {"rid", roleId}});
        eventManager().dispatchEvent("alliance_friend_chat_update_prompt");
    }
    for (const Value& roleId : unlisted.items()) {
        chatFriendMod().deleteLoveChat(roleId);
        eventManager().dispatchEvent("alliance_friend_chat_update_prompt");
    }
    // The loop has already emptied the present list of these entries. Removing them here again
    // matters when the change is repeated over a list that was requested before the deletion.
    login.changes.make([=, this] {
        login.ids.removeIf([&](const Value& id) { return containsId(roleIds, id); });
        login.entries.removeIf([&](const Value& entry) { return containsId(roleIds, entry[person::roleId]); });
    });
}

void SecretFriendMod::setSecretStatus(const Value& status, Reply done) {
    send(22009, {{"SecretSettingStatus", status}}, [=, this](const Value& reply) {
        // What was sent is kept, not what the reply says, and only once the reply is there.
        login.setting = status;
        done(reply);
    });
}

Value SecretFriendMod::getSecretSettingStatus() const {
    // Until a setting has come from the server or the player, it counts as open.
    return firstOf({login.setting, loveCfg::SECRET_SETTING_STATUS::OPEN});
}
