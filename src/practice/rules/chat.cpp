// The chat: every line is kept for the history, and somebody answers the player's a moment later. Others talk, too, and
// share packets.
#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/others.h"
#include "practice/phrased.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/random.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int messagePush = 301, pageLength = 8;
constexpr double answerDelay = 1500;    // ms

Value chatOf(const Court& court) { return court.state("Chat"); }
// Requests carry their lists as text.
Value listIn(const Value& fields, Key name) { return Value::parse(fields[name].text()); }
Value self(const Court& court) { return court.block("TbRole"); }

// What is shown beside a sender's name. Others are looked up among the known people, while the
// player's own honours are read from his blocks, so they are current.
Value honoursOf(const Court& court, const Value& roleId) {
    const Value role = self(court);
    if (!isSameId(roleId, role["RoleGuid"])) return tableOr(chatOf(court)["People"][roleId]);
    const Value own = picked(role, {"RoleLv", "VipLv", "IsAdornSaintMedal", "SaintMedalLv"});
    // A message spells "headFrameId" with a small letter, unlike the role.
    own.merge({{"LastSeasonDan", court.account()["CrossSeasonActivity"]["LastSeasonHistory"]["Dan"]},
        {"headFrameId", role["HeadFrameId"]}, {"BubbleId", role["BubbleId"]}});
    return own;
}

// As it travels: with what is known of its sender.
Value dressed(const Court& court, const Value& line) {
    // The honours go onto a copy, so the history keeps the bare line. An old line therefore
    // travels with the sender's honours of today.
    const Value message = line.copy();
    message.merge(honoursOf(court, line["RoleGuid"]));
    return message;
}

// Number and time are written into the line that was passed in, and callers such as `post` read
// them from it afterwards. A template that is used again must be copied first.
Value keep(const Court& court, const Value& line, std::int64_t time) {
    line.merge({{"Id", "line" + chatOf(court).add("Written", 1).text()}, {"Time", secToDate(time)}});
    chatOf(court)["Lines"].push(line);
    return line;
}

// The last page before the request's time.
template <class Test> Value history(const Court& court, const Value& fields, Test isAsked) {
    // Times are compared as text, which holds as long as dates are written so that their order as
    // text is their order in time. A line from the very moment of the request is not included.
    const Value lines = filter(chatOf(court)["Lines"],
        [&](const Value& line) { return line["Time"].text() < fields["Time"].text() && isAsked(line); });
    const Value page = Value::table();
    // Read from the end, so the newest line comes first. Of 20 fitting lines the page has numbers
    // 20 down to 13.
    for (int at = lines.length(); at >= 1 && page.length() < pageLength; at--) page.push(dressed(court, lines[at]));
    return page;
}

// The page is cut for the whole channel and sorted into conversations afterwards, so all of them
// share its eight lines.
Value talksIn(const Court& court, const Value& fields, const char* channel) {
    const Value talks = Value::record({});
    for (const Value& line :
        history(court, fields, [&](const Value& one) { return one["Channel"] == channel; }).items())
        talks.make(line["PrivateId"]).push(line);
    return {{"MsgDict", talks}};
}

// By channel and conversation.
Value battlefieldTalks(Court& court, const Value& fields) {
    // Here each conversation gets a page of its own, unlike in `talksIn`.
    const Value talks = Value::record({});
    for (const Value& asked : listIn(fields, "ChannelMessageList").items())
        for (const Value& id : asked["alliances"].items())
            talks.make(asked["channel"]).set(id, history(court, fields, [&](const Value& line) {
                return isSameId(line["MessageId"], id);
            }));
    return {{"MsgDict", talks}};
}

// Turns the id of a private conversation into the friend's role. Ordinary friends keep it as
// "InfoId", secret ones as "PrivateId". Null means that the line is not addressed to a friend.
Value friendOf(const Court& court, const Value& privateId) {
    for (const auto& [roleId, record] : court.account()["LoginDataOfFriendSys"]["FriendDict"].fields())
        if (isSameId(record["InfoId"], privateId)) return roleId.text();
    const Value secretFriends = court.account()["CrossCouple"]["LoginDataOfSecretFriendSys"]["SecretFriendDict"];
    for (const auto& [roleId, record] : secretFriends.fields())
        if (isSameId(record["PrivateId"], privateId)) return roleId.text();
    return {};
}

Value noteRead(const Value& friends, const Value& fields) {
    // Ids that are not among these friends are passed over.
    for (const Value& roleId : listIn(fields, "FriendIdList").items())
        if (const Value record = friends[roleId]) record.set("ReadTimeStamp", fields["ReadTimeStamp"]);
    return Value::table();
}

void answer(const Court& court, const Value& line) {
    const Value answers = chatOf(court)["Answers"];
    // The answers take turns. With three of them the first line gets number 2, then come 3 and 1.
    // It has to be a copy, since conversation, number and time are written into it.
    const Value next = answers[chatOf(court).add("Answered", 1).integer() % answers.length() + 1].copy();
    next.merge(picked(line, {"Channel", "MessageId", "PrivateId", "ClientMsgType"}));
    if (const Value host = chatOf(court)["Hosts"][line["MessageId"].text()]) next.set("RoleGuid", host);
    // This comes after the host, as a private line must be answered by the one it was sent to,
    // whoever hosts the conversation. Sender and receiver change places.
    if (line["to_role"]) next.merge({{"RoleGuid", line["to_role"]}, {"to_role", line["RoleGuid"]}});
    // The answer is kept at once and only its push is delayed. Its time is one second after the
    // present, so it sorts behind the line it answers.
    court.push(messagePush, dressed(court, keep(court, next, Court::now() + 1)), answerDelay);
}

// Once all has been said, it is said anew, and the history forgets the first time.
const PracticeDeed talk("chatRemark", 12, [](const Court& court) {
    const Value remarks = chatOf(court)["Remarks"], line = practiceOthers::next(remarks), extras = line["Ext"];
    chatOf(court)["Lines"].removeIf(
        [&](const Value& old) { return old["Text"] == line["Text"] && old["RoleGuid"] == line["RoleGuid"]; });
    // The copy goes back into the list before number, time and packet id are written into the
    // line, so the next round starts from the bare remark.
    remarks.push(line.copy());
    // Without an alliance nobody hears this one. It has been put back already, so the round goes
    // on.
    if (line["Channel"] == CHAT::ALLIANCE && !court.account()["TbAlliance"]["Id"]) return;
    // Receipts are found by this id, so a repeated remark needs a new one, or its packet would
    // count as opened. "Written" grows with each line kept, which makes the id new.
    if (extras["RedId"]) extras.set("RedGuid", "packet" + chatOf(court)["Written"].text());
    court.push(messagePush, dressed(court, keep(court, line, Court::now())));
});

Value post(const Court& court, const Value& fields, const Value& text, const Value& extras) {
    const Value role = self(court), line = picked(fields, {"Channel", "MessageId", "PrivateId", "ClientMsgType"});
    line.merge({{"Text", text}, {"Ext", extras}, {"RoleGuid", role["RoleGuid"].text()}, {"Name", role["NickName"]},
        {"SmallHeadId", role["SmallHeadId"]}, {"to_role", friendOf(court, fields["PrivateId"])}});
    // `keep` has to run first: it gives the line the number and time that the reply tells, and
    // puts it into the history ahead of its answer.
    answer(court, keep(court, line, Court::now()));
    return {{"Id", line["Id"]}, {"Content", text}, {"Ext", extras}, {"ChatTime", {{fields["Channel"], line["Time"]}}}};
}

Value say(Court& court, const Value& fields) {
    const Value extras = picked(fields, {"CritTextId"});
    if (fields["EmoticonsId"]) extras.set("PayEmoticons", true);
    return post(court, fields, fields["Content"], extras);
}

// In the conversation that the channel has had so far.
void announce(const Court& court, const Value& channel, const Value& text) {
    // Any earlier line of the channel shows which conversation it uses. If there is none, the new
    // line carries the channel alone. Unlike in `post`, nobody answers, and the player gets his
    // own line by a push, as the reply does not contain it.
    const Value line = picked(findRecord(chatOf(court)["Lines"], {{"Channel", channel}}), {"Channel", "MessageId"}),
                role = self(court);
    line.merge({{"Channel", channel}, {"Text", text}, {"RoleGuid", role["RoleGuid"].text()}, {"Name", role["NickName"]},
        {"SmallHeadId", role["SmallHeadId"]}});
    court.push(messagePush, dressed(court, keep(court, line, Court::now())));
}

Value inviteToFeast(Court& court, const Value& fields) {
    const Value feast = court.block("Love")["Feast"], role = self(court);
    if (!isSameId(feast["FeastId"], fields["FeastId"])) return Court::refusal("This feast is over.");
    const Value invited = feast.make("ShareRoleDict").make(role["RoleGuid"].text());
    for (const Value& channel : listIn(fields, "ChannelList").items()) {
        // The feast remembers its channels, so each can be invited once.
        if (invited[channel]) return Court::refusal("This channel has been invited.");
        invited.set(channel, true);
        announce(court, channel, phrased("We are holding a feast. Come and celebrate with us!"));
    }
    return Value::table();
}

Value postPacket(const Court& court, const Value& fields, int itemType, const char* guid, const char* id) {
    // The packet is taken from the bag before anything is posted, so without one no line appears.
    // `guid` and `id` are the field names, which differ between the two kinds of packet.
    const auto left = court.take(itemType, fields["RedId"], 1);
    if (!left) return Court::refusal("You have no such red packet.");
    const Value reply = post(court, fields, fields["RedText"],
        {{guid, "packet" + std::to_string(Court::now()) + "-" + chatOf(court)["Written"].text()},
            {id, fields["RedId"]}});
    reply.set("LeftItem", *left);
    return reply;
}

// Packets, boxes and chests share one list of receipts, and "RedGuid" alone tells them apart.
Value receiptsOfOne(const Court& court, const Value& guid) {
    return filtered(chatOf(court)["Receipts"], {{"RedGuid", guid}});
}

Value receiptsOf(const Court& court, const Value& guids) {
    const Value lists = Value::record({});
    for (const Value& guid : guids.items()) lists.set(guid, receiptsOfOne(court, guid));
    return lists;
}

// All who talk in the chat open a packet together with the player. Each draws a share, and the last takes what is left.
void shareOut(const Court& court, const Value& guid) {
    // The player stands first, followed by the talkers who have no receipt for this packet yet.
    const Value opened = receiptsOfOne(court, guid),
                takers = Value::list({picked(self(court), {"RoleGuid", "NickName"})});
    for (const Value& talker : chatOf(court)["Answers"].items())
        if (const Value id = talker["RoleGuid"]; !findRecord(opened, {{"RoleGuid", id}}))
            takers.push({{"RoleGuid", id}, {"NickName", chatOf(court)["People"][id]["Name"]}});
    // The packet's third place is its whole sum. What earlier receipts took is subtracted, so the
    // shares cannot exceed the rest.
    std::int64_t left = chatOf(court)["Packet"][3].integer();
    for (const Value& receipt : opened.items()) left -= receipt["RedItemNum"].integer();
    for (int number = 1; number <= takers.length(); number++) {
        const int waiting = takers.length() - number;
        // With 100 left for five takers the most is 2 * 100 / 5 - 1 = 39. Draws from 1 to 39
        // centre on 20, which is the even share.
        const double most = 2.0 * double(left) / (waiting + 1) - 1;    // so all get the same in the long run
        const std::int64_t share = waiting == 0 ? left : randomNumber(1, most);
        takers[number].merge({{"RedGuid", guid}, {"RedItemNum", share}});
        chatOf(court)["Receipts"].push(takers[number]);
        left -= share;
    }
}

Value grab(Court& court, const Value& fields) {
    const Value packet = chatOf(court)["Packet"], me = self(court)["RoleGuid"], guid = fields["RedGuid"];
    // Whoever has a receipt already is paid nothing more and just sees the list again.
    if (!findRecord(receiptsOfOne(court, guid), {{"RoleGuid", me}})) {
        shareOut(court, guid);
        const Value share = findRecord(receiptsOfOne(court, guid), {{"RoleGuid", me}})["RedItemNum"];
        // The packet names type and id of what is inside, and the drawn share takes the place of
        // the count.
        court.give(Value::list({Value::list({packet[1], packet[2], share})}));
    }
    return {{"RedGuid", guid}, {"RedInfo", receiptsOfOne(court, guid)}, {"RedItemType", packet[1]},
        {"RedItemId", packet[2]}, {"GoldNum", court.count(packet[1], packet[2])}};
}

// A box of an event pays what its fixed reply says, and tells who has opened it.
template <int action> Value openBox(Court& court, const Value& fields) {
    // All three kinds of box share this code, and the action's number picks the fixed reply. If
    // that is a refusal, no receipt is written.
    const Value reply = fixedReplies::booked(court, action, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // A chest is known by its "MercenaryUuid". It differs from a box in the fields of its receipt
    // and in the name under which the reply lists them.
    const bool isChest = bool(fields["MercenaryUuid"]);
    const Value guid = fields[isChest ? "MercenaryUuid" : "RedBoxGuid"], name = self(court)["NickName"];
    const Value receipt = isChest
                              ? Value{{"ChestReceiveNickName", name}, {"ChestReceiveServerId", court.server()["id"]}}
                              : picked(self(court), {"RoleGuid", "NickName"});
    // Chests, too, store their id under this name, because `receiptsOfOne` looks for no other.
    receipt.set("RedGuid", guid);
    chatOf(court)["Receipts"].push(receipt);
    reply.set(isChest ? "ReceiveInfo" : "RedBoxInfo", receiptsOfOne(court, guid));
    return reply;
}

// Both a rule of its own and a helper, hence the second parameter that may be left out. `release`
// removes entries through the result, so the lists in it must be the stored ones and not copies.
Value shields(Court& court, const Value& = {}) {
    return picked(chatOf(court), {"RoleShieldList", "CrossRoleShieldList"});
}

Value release(Court& court, const Value& fields) {
    const Value roleIds = listIn(fields, "ShieldedRoleList");
    for (const Value& list : shields(court).items())
        list.removeIf([&](const Value& entry) {
            // The two lists name the shielded role by different fields, and an entry has one of
            // them.
            return containsId(roleIds, firstOf({entry["RoleGuid"], entry["ShieldRoleGuid"]}));
        });
    return shields(court);
}

// Requests that differ only in their number share a handler. A handler gets the request's fields
// and returns the reply.
const PracticeRule rules[] = {
    {18001, say},
    {18005, say},
    {18023, say},
    {18030, say},
    {18033, say},
    {22021, inviteToFeast},
    {18003,
        [](Court& court, const Value& fields) -> Value {
            const Value channels = listIn(fields, "ChannelList");
            // The page of eight is shared by all the channels asked for, not cut for each.
            return {{"MsgList",
                history(court, fields, [&](const Value& line) { return containsId(channels, line["Channel"]); })}};
        }},
    {18032,
        [](Court& court, const Value& fields) -> Value {
            const Value ids = listIn(fields, "MessageIdList");
            return {{"MsgList",
                history(court, fields, [&](const Value& line) { return containsId(ids, line["MessageId"]); })}};
        }},
    {18034,
        [](Court& court, const Value& fields) -> Value {
            return {{"MsgList",
                history(court, fields, [&](const Value& line) { return line["Channel"] == fields["Channel"]; })}};
        }},
    {18044, battlefieldTalks},
    {18024, [](Court& court, const Value& fields) { return talksIn(court, fields, CHAT::FRIENDLY_COUNTRY); }},
    {18025, [](Court& court, const Value& fields) { return talksIn(court, fields, CHAT::WHISPER); }},
    {15242,
        [](Court& court, const Value&) -> Value {
            // The state may know more people than the player's friends, so the reply is built from
            // the friend list.
            const Value known = Value::record({});
            for (const auto& [roleId, record] : court.account()["LoginDataOfFriendSys"]["FriendDict"].fields())
                known.set(roleId, court.state("Friends")["RoleInfoDict"][roleId]);
            return {{"RoleInfoDict", known}};
        }},
    {15243,
        [](Court& court, const Value& fields) {
            return noteRead(court.account()["LoginDataOfFriendSys"]["FriendDict"], fields);
        }},
    {22029,
        [](Court& court, const Value& fields) {
            return noteRead(court.account()["CrossCouple"]["LoginDataOfSecretFriendSys"]["SecretFriendDict"], fields);
        }},

    {18010,
        [](Court& court, const Value& fields) {
            return postPacket(court, fields, ITEMTYPE::RED_PACKET_ITEM, "RedGuid", "RedId");
        }},
    {18040,
        [](Court& court, const Value& fields) {
            const Value reply =
                postPacket(court, fields, ITEMTYPE::UNLIMIT_RED_PACKET_ITEM, "UnLimitRedGuid", "UnLimitRedId");
            // A refusal has no "Id", and then there is no line to make a packet from.
            if (!reply["Id"]) return reply;
            // The packet is made from the line as it was kept, and remembered apart from the chat,
            // so that the two rules below can find it.
            const Value packet =
                UnlimitedPacketMod::postedWith(findRecord(chatOf(court)["Lines"], {{"Id", reply["Id"]}}));
            packet.set("EndTime", UnlimitedPacketMod::getEndTime(packet));
            chatOf(court).make("OwnPackets").push(packet);
            return reply;
        }},
    {18041,
        [](Court& court, const Value& fields) {
            const Value reply = fixedReplies::booked(court, 18041, fields);
            const Value packet = findRecord(chatOf(court)["OwnPackets"], {{"RedGuid", fields["RedGuid"]}});
            // Only a packet of the player's own is marked, and only if the booking went through.
            if (packet && reply["Stat"].integer() == 0) packet.set("IsReceive", 1);
            return reply;
        }},
    {18042,
        [](Court& court, const Value&) -> Value {
            // The packets of the fixed reply come first, then those the player has posted himself.
            return {{"RedList", joined({court.fixedReply(18042)["RedList"], chatOf(court)["OwnPackets"]})}};
        }},
    {18011, grab},
    {18012, grab},
    {18015,
        [](Court& court, const Value& fields) -> Value {
            return {{"ReceiveInfoDict", receiptsOf(court, listIn(fields, "RedGuidList"))},
                {"GlobalReceiveInfoDict", receiptsOf(court, listIn(fields, "GlobalRedGuidList"))}};
        }},

    {18013, openBox<18013>},
    {20236, openBox<20236>},
    {15738, openBox<15738>},
    {18014,
        [](Court& court, const Value& fields) -> Value {
            return {{"ReceiveInfoDict", receiptsOf(court, listIn(fields, "RedBoxGuidList"))}};
        }},
    {15739,
        [](Court& court, const Value& fields) -> Value {
            return {{"ReceiveInfo", receiptsOf(court, listIn(fields, "MercenaryUuidList"))}};
        }},

    {14003, shields},
    {14004, release},
    {14013, release},
    {14002,
        [](Court& court, const Value& fields) {
            const Value id = fields["ShieldedRoleId"], person = chatOf(court)["People"][id];
            // `release` finds the entry by "RoleGuid" here, and by "ShieldRoleGuid" in the list
            // across servers.
            putRecord(chatOf(court)["RoleShieldList"], "RoleGuid",
                {{"RoleGuid", id}, {"NickName", person["Name"]}, {"ServiceId", person["ServiceId"]}});
            return Value::table();
        }},
    {14011,
        [](Court& court, const Value& fields) {
            const Value id = fields["ShieldRoleGuid"], person = chatOf(court)["People"][id];
            putRecord(chatOf(court)["CrossRoleShieldList"], "ShieldRoleGuid",
                {{"ShieldRoleGuid", id}, {"ShieldNickName", person["Name"]}, {"ShieldServiceId", person["ServiceId"]},
                    {"ShieldServerId", fields["ShieldServerId"]}});
            // Unlike the rule above, which answers with an empty table, this one returns both
            // lists.
            return shields(court);
        }},
};
}
