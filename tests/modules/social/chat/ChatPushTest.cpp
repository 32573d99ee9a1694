/*
 * Feeds numbered server pushes into the chat and checks the stores and events that result. Push
 * 301 brings a line of chat, and 302 withdraws lines by id or by sender. A Heard object must exist
 * before the push whose events it collects. Lists count from 1, so index 4 is the fourth line
 * held.
 */
#include "ChatFixture.h"
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/social/chat/ChatFriendMod.h"

using ChatPushTest = ChatFixture;
using testing::ElementsAre;

TEST_F(ChatPushTest, PushesAreHeardOnceHoweverOftenTheChatIsStarted) {
    // A repeated start must not add a second set of push handlers, or each name below would be
    // heard twice.
    chatMod().startPolling();
    Heard heard{"hide_a_chat", "update_red_packet_receive_txt", "update_cross_siege_box"};
    for (const int number : {302, 303, 1310}) push(number, Value::record({}));
    EXPECT_THAT(heard.take(), ElementsAre("hide_a_chat", "update_red_packet_receive_txt", "update_cross_siege_box"));
}

TEST_F(ChatPushTest, AMessageToSeveralFriendsIsOneForEach) {
    const auto toFriends = [](const char* json) { push(301, line({}, CHAT::FRIENDLY_COUNTRY, 0, json)); };
    // Friends and ids pair up by position: a gets 1, b gets 2, and c, left without an id, gets
    // nothing. When another role writes, only the entry for the player, 7, counts, so the next
    // push is kept as 4.
    toFriends(R"({"RoleGuid":"7","friendRid":"x","to_roles":["a","b","c"],"Id":[1,2]})");
    toFriends(R"({"to_roles":["a","7"],"Id":[3,4]})");
    chat::Talks& talks = chatFriendMod().talksOf(CHAT::FRIENDLY_COUNTRY);
    EXPECT_EQ(held(CHAT::FRIENDLY_COUNTRY), "1 2 4");
    EXPECT_EQ(ids(talks.of("a")) + ids(talks.of("b")) + ids(talks.of("9")), "124");
}

TEST_F(ChatPushTest, TheFirstSignOfAPushDecides) {
    Heard heard{"update_cross_naadam_box_new", "cross_tower_main_dialog_mini_chat_red", "cross_fight_mini_chat_red"};
    push(301, line(1, CHAT::GLOBAL, 1, R"({"Ext":{"CrossRedBoxGuid":"n","RedBoxCfgId":9001,"TowerRedBoxGuid":"t"}})"));
    push(301, line(2, CHAT::GLOBAL, 2, R"({"Ext":{"TowerRedBoxGuid":"t"}})"));
    push(301, line(3, CHAT::GLOBAL, 3, R"({"Ext":{"CrossFightChatType":1}})"));
    EXPECT_THAT(heard.take(), ElementsAre("update_cross_naadam_box_new", "update_cross_naadam_box_new",
                                  "cross_tower_main_dialog_mini_chat_red", "cross_fight_mini_chat_red"));
    // A pageant line loses its MessageId, the next takes it from Alliance, and one marked as a
    // whisper is not kept in the global channel.
    push(301, line(4, CHAT::GLOBAL, 4, R"({"MessageId":"old","Ext":{"PageantActivityId":1}})"));
    push(301, line(5, CHAT::GLOBAL, 5, R"({"Alliance":"40_2","Ext":{"SiegelordRoyalRedGuid":"r"}})"));
    push(301, line(6, CHAT::GLOBAL, 6, R"({"Ext":{"WHISPER":1}})"));
    EXPECT_EQ(held(CHAT::GLOBAL), "1 2 3 4 5");
    EXPECT_FALSE(heldIn(CHAT::GLOBAL)[4]["MessageId"]);
    EXPECT_EQ(heldIn(CHAT::GLOBAL)[5]["MessageId"], "40_2");

    const auto callToBoss = [](int id) {
        push(301, line(id, CHAT::GLOBAL, 7, R"({"Ext":{"BossGuid":"wolf","BossEndTime":"2026-05-01 13:00:00"}})"));
    };
    callToBoss(7);
    EXPECT_EQ(naadamMod().getCrossNaadamActivity().size(), 0) << "no festival is running";
    naadamMod().updateCrossNaadamActivity({{"ActivityId", "fair"}});
    callToBoss(8);
    push(301, line(9, CHAT::GLOBAL));
    EXPECT_EQ(naadamMod().getCrossNaadamActivity()["BossInfo"]["BossGuid"], "wolf");
}

TEST_F(ChatPushTest, WhatIsWithdrawnLeavesEveryStore) {
    Value withdrawn;
    const Listener onHide([&](Value event) { withdrawn = event["msgIdList"]; });
    eventManager().addEventListener("hide_a_chat", onHide);
    chatMod().addMsg(Value::list({line("s", CHAT::SUB_AREA, -1, R"({"MessageId":"g"})"), line("w", CHAT::WORLD),
        line("a", CHAT::ALLIES, -1, R"({"Team":"40_2"})"), line("x", CHAT::CROSS_SERVER, -1, R"({"MessageId":"cup"})"),
        line("p", CHAT::PALACE), line("f", CHAT::WHISPER), line("o", CHAT::WORLD, -1, R"({"RoleGuid":"8"})")}));
    // No line id is given, so the sender's lines in the named channel go; w, by the same sender,
    // stays because its channel is another.
    push(302, {{"RoleGuid", "9"}, {"Channel", CHAT::SUB_AREA}});
    EXPECT_TRUE(same(withdrawn, R"(["s"])"));
    // MessageId picks the conversation: 40_2 is that of the allies although the push says
    // cross-server, so a goes and x stays.
    push(302, {{"RoleGuid", "9"}, {"Channel", CHAT::CROSS_SERVER}, {"MessageId", "40_2"}});
    EXPECT_TRUE(same(withdrawn, R"(["a"])"));
    push(302, {{"MsgId", "p"}, {"Channel", CHAT::CROSS_SERVER}});
    push(302, {{"MsgId", "f"}, {"Channel", "whisper"}, {"ToRole", "7"}});
    announced();
    chatMod().getNewMsg({.channeList = Value::list({CHAT::SUB_AREA}), .subareaId = "g"});
    chatMod().getNewMsg({.channeList = Value::list({CHAT::PALACE})});
    EXPECT_EQ(announced(), "earlier()");
    EXPECT_EQ(chatFriendMod().getFriendChatTime("9"), 0);
    EXPECT_EQ(held(CHAT::WORLD) + held(CHAT::CROSS_SERVER), "w ox");
}
