/*
 * Keeps two sets of talks, one with friends and one of whispers, and builds the rows of the friend
 * list. Each set reads its records and its test of friendship from another module through
 * functions, so neither is copied here. getFriendInfo asks the server for details and hands the
 * reply to setFriendInfo, which joins it with the friend records and the times of the talks. Talks
 * and rows share `login`, which init replaces as a whole.
 */
#include "modules/social/chat/ChatFriendMod.h"

#include "enum/CHAT.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "modules/social/love/SecretFriendMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value friendRecords() { return friendlyCountryMod().getFriendCountryData()["FriendDict"]; }

Value noFriends() {
    return {{"FriendDict", Value::table()}, {"RoleInfoDict", Value::table()}, {"friendInfo", Value::table()}};
}

Value rowOf(const Value& roleId, const Value& info, const Value& club) {
    using namespace friendlyCountry::roleInfo;
    return {{"RoleGuid", roleId}, {"RoleLv", info[level]}, {"Sex", info[sex]}, {"VipLv", info[vipLevel]},
        {"Name", info[nickName]}, {"HeadId", info[head]}, {"onlineTime", info[onlineTime]},
        {"SmallHeadId", info[smallHead]}, {"HeadFrameId", info[headFrame]}, {"ServerId", info[server]},
        {"tarnelGemLv", club[1]}, {"isTarnelGemLv", club[2]}};
}
}

ChatFriendMod::Login::Login()
    : friends({friendRecords, [](const Value& id) { return friendlyCountryMod().judgeIsFriend(id); }, "InfoId", 15243}),
      whispers({[] { return secretFriendMod().getFriendChatData(); },
          [](const Value& id) { return secretFriendMod().judgeIsLoveFriend(id); }, "PrivateId", 22029}),
      data(noFriends()) {}

chat::Talks& ChatFriendMod::talksOf(const Value& channel) {
    return channel == CHAT::WHISPER ? login.whispers : login.friends;
}

void ChatFriendMod::getFriendInfo(Callback<> done) {
    // Without friends no request is sent, and `done` runs before this method returns.
    if (friendlyCountryMod().getFriendCountryData()["FriendIdList"].size() == 0) {
        login.data = noFriends();
        return done();
    }
    send(15242, Value::table(), [=, this](const Value& reply) {
        login.data.merge({{"FriendDict", tableOr(friendRecords())}, {"RoleInfoDict", tableOr(reply["RoleInfoDict"])}});
        setFriendInfo(reply);
        done();
    });
}

void ChatFriendMod::setFriendInfo(const Value& reply, bool append) {
    const Value added = reply["RoleInfoDict"], rows = append ? login.data["friendInfo"] : Value::table();
    // Rows that the reply brings again are taken out first, so that appending leaves one row for
    // each friend.
    rows.removeIf([&](const Value& row) { return added[row["RoleGuid"]]; });
    for (const auto& [key, info] : added.fields()) {
        const Value roleId = key.text(), record = friendlyCountryMod().getFriendRecord(roleId);
        const Value row = rowOf(roleId, info, reply["TarnelDict"][key]);
        // A friend without any talk yet is placed by the BuildTime of the record.
        row.merge({{"friendlinessNum", record["IntimacyNum"]},
            {"recentlyChatTime", firstOf({login.friends.newestTime(roleId), record["BuildTime"]})}});
        rows.push(row);
    }
    // Times are compared as text, where "9" counts as later than "10", so they need a fixed width
    // with the largest unit first.
    rows.sort(
        [](const Value& a, const Value& b) { return a["recentlyChatTime"].text() > b["recentlyChatTime"].text(); });
    login.data.set("friendInfo", rows);
}

std::int64_t ChatFriendMod::getFriendChatTime(const Value& roleId) const {
    return dateToSec(login.whispers.newestTime(roleId));
}
