/*
 * Exercises the services around the chat one by one: shield lists, reports, read times, the
 * friends list, emoticons, translations and worship. The pattern is the same throughout: a call
 * sends a numbered request, agree or answer supplies the reply and returns what was sent, and the
 * module's state is checked afterwards. Several cases reply with a refusal or an incomplete
 * record, since callbacks and stored state must then behave differently.
 */
#include "ChatFixture.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/ChatTranslationMod.h"
#include "modules/social/chat/ChatWorshipMod.h"
#include "modules/social/chat/EmoticonMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

using ChatServicesTest = ChatFixture;
using testing::ElementsAre;

TEST_F(ChatServicesTest, ShieldListsAreFetchedOnceAndKeptCurrent) {
    ChatShieldMod& shields = chatShieldMod();
    int answers = 0;
    const auto ask = [&] { shields.inquireShieldListMsg([&](Value, Value) { answers++; }); };
    ask();
    // This answer lacks CrossRoleShieldList, so the lists do not count as fetched and the second
    // call asks the server again. After the complete answer the third call needs no request.
    agree(14003, R"({"RoleShieldList":[]})");
    ask();
    agree(14003, R"({"RoleShieldList":[],"CrossRoleShieldList":[]})");
    ask();
    EXPECT_EQ(answers, 2);

    const Value near = line(1, CHAT::WORLD, 0, R"({"ServiceId":4})"),
                far = line(2, CHAT::WORLD, 0, R"({"ServiceId":5,"RoleGuid":"8"})");
    shields.shieldOneMsg(near, {});
    // The answer brings no list, so the module has to enter the sender itself; the cross-server
    // answer below brings the list to use.
    EXPECT_EQ(agree(14002)["ShieldedRoleId"], "9");
    shields.crossShieldOneMsg(far, {});
    agree(14011, R"({"CrossRoleShieldList":[{"ShieldRoleGuid":"8","ShieldServiceId":5}]})");
    EXPECT_TRUE(shields.hides(near) && shields.hides(far));
    EXPECT_TRUE(shields.hides({{"RoleGuid", "8"}})) << "a line need not name the service";
    EXPECT_FALSE(shields.hides({{"RoleGuid", "7"}}));
    shields.removeShieldList(Value::list({"9"}), {});
    EXPECT_EQ(agree(14004, R"({"RoleShieldList":[]})")["ShieldedRoleList"], R"(["9"])");
    shields.crossRemoveShieldList(Value::list({"8"}), [&](Value) { answers++; });
    // Without a list in the answer the removal does not take effect: far stays hidden and the
    // callback is not called.
    agree(14013);
    EXPECT_TRUE(!shields.hides(near) && shields.hides(far));
    EXPECT_EQ(answers, 2);
}

TEST_F(ChatServicesTest, AReportNamesTheChannelOfTheServerAndAlwaysThanks) {
    file(line(1, "2", 0, R"({"AllianceId":"","MessageId":"m","ServerId":3})"));
    // The line is stored under CHAT::ALLIANCE, but the server knows the channel as "2", so the
    // report needs the spelling it came with. The alliance is taken from MessageId.
    chatShieldMod().informOneMsg(heldIn(CHAT::ALLIANCE)[1], "rude", 2);
    // Even a refusal with a text of its own ends in the same thanks, and that text is not shown.
    const Value sent = answer(14001, {{"Stat", 1}, {"Info", "no"}});
    EXPECT_TRUE(same(picked(sent, {"Channel", "AllianceId", "ReportType", "ReportedServerId", "RoleGuid", "MsgTime"}),
        R"({"Channel":"2","AllianceId":"m","ReportType":"2","ReportedServerId":3,"RoleGuid":"9",
            "MsgTime":"2026-05-01 12:00:00"})"));
    EXPECT_THAT(toasts(), ElementsAre("Thank you for your report."));
}

TEST_F(ChatServicesTest, ReadTimesBeginWithTheFriendsRecordsAndNeverGoBack) {
    const std::int64_t noon = dateToSec("2026-05-01 12:00:00");
    const auto records = [] {
        return Value{{"9", {{"InfoId", "p"}, {"ReadTimeStamp", std::to_string(dateToSec("2026-05-01 12:00:01"))}}}};
    };
    // The talks get their friends from outside: the records with the last read time, a test of who
    // is a friend, the field that names the conversation, and the action that reports reading.
    chat::Talks talks({records, [](const Value& id) { return id == "9"; }, "InfoId", 15243});
    talks.add("9", line(3, {}, 3));
    talks.add("9", line(1, {}, 1));
    talks.add("9", line(4, {}, 4, R"({"send_role":"7"})"));
    talks.add("8", line(5, {}, 5, R"({"RoleGuid":"8"})"));
    EXPECT_EQ(talks.friendOf("p"), "9");
    EXPECT_FALSE(talks.friendOf({}));
    EXPECT_EQ(talks.unreadCount("9"), 1);
    EXPECT_TRUE(talks.hasUnread());

    talks.markRead("9");
    const Value sent = agree(15243);
    // Reading runs up to the friend's last line, at 3 seconds, and not to the player's own at 4.
    EXPECT_EQ(sent["ReadTimeStamp"], noon + 3);
    EXPECT_EQ(sent["FriendIdList"], R"(["9"])");
    EXPECT_FALSE(talks.hasUnread()) << "8 is no friend any more";
    // The same time again brings nothing new, so no request is sent.
    talks.markRead("9", noon + 3);
    EXPECT_FALSE(isAsked(15243));
    // Nothing was ever said with 6, and the time reported is then 0.
    talks.markRead("6");
    EXPECT_EQ(agree(15243)["ReadTimeStamp"], 0);
}

TEST_F(ChatServicesTest, FriendsAreListedByTheirLatestTalk) {
    chatMod().addMsg(Value::list({line(1, CHAT::FRIENDLY_COUNTRY, 9), line(2, CHAT::FRIENDLY_COUNTRY, 1),
        line(3, CHAT::FRIENDLY_COUNTRY, 5, R"({"RoleGuid":"8"})"), line(4, CHAT::WHISPER, 7),
        line(5, CHAT::WHISPER, 2)}));
    ChatFriendMod& friends = chatFriendMod();
    // The server sends bare lists, and the position gives the meaning: for 8 the first value is
    // the level, the second the sex, the eighth the online time and the twelfth the server.
    friends.setFriendInfo(
        Value::parse(R"({"RoleInfoDict":{"6":[1],"8":[2,1,3,"Bo",5,0,0,80,9,10,0,12]},"TarnelDict":{"8":[4,1]}})"));
    // The flag adds to the friends already known; without it 6 and 8 would have to be missing from
    // the rows below.
    friends.setFriendInfo(Value::parse(R"({"RoleInfoDict":{"9":[1]}})"), true);
    const Value rows = friends.getFriendData()["friendInfo"];
    // The order is 9, 8, 6: the talk with 9 is later than the one with 8 at 5 seconds, and 6 has
    // none.
    EXPECT_EQ(rows[1]["RoleGuid"].text() + rows[3]["RoleGuid"].text(), "96");
    EXPECT_TRUE(same(rows[2], R"({"RoleGuid":"8","RoleLv":2,"Sex":1,"VipLv":3,"Name":"Bo","HeadId":5,"onlineTime":80,
        "SmallHeadId":9,"HeadFrameId":10,"ServerId":12,"tarnelGemLv":4,"isTarnelGemLv":1,
        "recentlyChatTime":"2026-05-01 12:00:05"})"));

    // This time comes from the whispers, 7 seconds, though a friendly-country line is dated 9.
    EXPECT_EQ(friends.getFriendChatTime("9"), dateToSec("2026-05-01 12:00:07"));
    friends.deleteLoveChat("9");
    EXPECT_EQ(friends.getLoveFriendChatUnreadNum("9"), 0);
    EXPECT_EQ(friends.getFriendChatUnreadNum("9"), 2);
}

TEST_F(ChatServicesTest, EmoticonsAreOwnedByVoucherOrAward) {
    enter(R"({"TbItem":[{"ItemType":9029,"ItemId":50,"Count":1}]})");
    setTable("TcChannel", R"([{"Channel":77}])");
    setTable("TcItemEmoticons",
        R"([{"ItemId":1,"EmoticonsType":1},{"ItemId":2,"EmoticonsType":2},{"ItemId":3,"EmoticonsType":3}])");
    // Emoticon 3 is shown to owners only, so it is missing from the configuration while the player
    // lacks it.
    setTable("TcShowEmoticons",
        R"([{"ItemId":1,"AllCanSee":[77]},{"ItemId":2,"AllCanSee":[77]},{"ItemId":3,"OnlyOwnerCanSee":[77]}])");
    setTable("TcItemExchange", R"([{"ItemId":50,"ExchangeItemType":9038,"ExchangeItemId":1}])");
    EmoticonMod& emoticons = emoticonMod();
    EXPECT_EQ(ChatMod::getEmoticonsCfg().size(), 2);
    EXPECT_FALSE(ChatMod::getEmoticonsCfg(3));
    EXPECT_TRUE(emoticons.getEmoticonsRed());
    emoticons.useRedeemVoucher(50, 1, [](Value) { ADD_FAILURE(); });
    // No status in the answer means the exchange failed: a toast is shown, the callback is not
    // run, and the emoticon is not given.
    agree(11110, R"({"RemainCount":0})");
    EXPECT_THAT(toasts(), ElementsAre("That is not available yet."));
    emoticons.useRedeemVoucher(50, 1, {});
    agree(11110, R"({"status":true,"RemainCount":0})");
    EXPECT_TRUE(emoticons.getEmoticonsStatus(1));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::VOUCHER_FRAME, 50), 0);
    EXPECT_FALSE(emoticons.getEmoticonsRed());

    EXPECT_FALSE(emoticons.getEmoticonsStatus(2) || emoticons.getEmoticonsTypeStatus(2));
    // An award is a type, an id and a count. Emoticon 2 counts as owned from here on, while type 3
    // stays false although its item was awarded too.
    itemMod().saveAwardList(Value::parse("[[9038,2,1],[9038,3,1]]"));
    EXPECT_TRUE(emoticons.getEmoticonsStatus(2) && emoticons.getEmoticonsTypeStatus(2));
    EXPECT_FALSE(emoticons.getEmoticonsTypeStatus(3));
}

TEST_F(ChatServicesTest, TheLastFiftyTranslationsAreKept) {
    ChatTranslationMod& translator = chatTranslationMod();
    std::string results;
    const Reply note = [&](const Value& reply) { results += reply["TranslateText"].text("-"); };
    // Only the Portuguese code is shortened for the service; the Russian one below goes out as it
    // is.
    translator.chatTranslation("olá", note, "pt-pt");
    EXPECT_EQ(agree(18004, R"({"TranslateText":"hello"})")["SrcLang"], "pt");
    translator.chatTranslation("да", note, "ru-ru");
    // A failed translation still calls back, with no text, so "-" is noted, and the server's words
    // appear as a toast.
    EXPECT_EQ(agree(18004, R"({"Info":"busy"})")["SrcLang"], "ru-ru");
    EXPECT_EQ(results, "hello-");
    EXPECT_THAT(toasts(), ElementsAre("busy"));

    for (int id = 1; id <= 50; id++) translator.getSaveChatTranslation(id, "old");
    // Saving under a known id replaces the text and adds no entry, so 50 are still held.
    translator.getSaveChatTranslation(1, "new");
    EXPECT_FALSE(translator.getSaveChatTranslation(99));
    EXPECT_EQ(translator.getSaveChatTranslation(1), "new");
    switches().LANGUAGE = "es-es";
    // The saved texts are tied to the reader's language, but switching does not erase them: back
    // in English, 2 is still there.
    EXPECT_FALSE(translator.getSaveChatTranslation(1)) << "it was made for readers of English";
    switches().LANGUAGE = "en";
    // The fifty-first pushes out 1, the first saved. Its rewriting to "new" did not renew its
    // place. Entering again shows that the rest outlives a reload.
    translator.getSaveChatTranslation(51, "last");
    enter();
    EXPECT_FALSE(translator.getSaveChatTranslation(1));
    EXPECT_EQ(translator.getSaveChatTranslation(2), "old");
}

TEST_F(ChatServicesTest, WinnersAreWorshippedOnTheDayTheirEventEnds) {
    enter(R"({"TbResources":{"Golds":0},"CrossChessActivity":{"ActivityId":"c","EndTime":"2026-05-01 13:00:00"},
        "CrossSiegelordActivity":{"ActivityId":"s","EndTime":"2026-05-01 14:00:00"}})");
    setTable("TcFinalCondition", R"([{"ActivityType":2004},{"ActivityType":1},{"ActivityType":2022}])");
    // At this time neither event has ended, so there is nobody to worship and no request is sent.
    chatWorshipMod().requestWorshipList({});
    EXPECT_FALSE(isAsked(13550));
    setNow("2026-05-01 15:00:00");
    chatWorshipMod().requestWorshipList({});
    // Each entry pairs a finished event with its type. Type 1 is in the table, but the player has
    // no such event, and it is left out.
    EXPECT_EQ(agree(13550)["ActivityList"], R"([["c",2004],["s",2022]])");
    chatWorshipMod().requestChatWorship("c", 2004, [](Value) { ADD_FAILURE(); });
    // The refusal keeps the callback from running, yet the awards in the same answer are still
    // credited: 0 + 5 golds.
    answer(13551, {{"Stat", 1}, {"Info", "late"}, {"AwardList", Value::parse("[[203,0,5]]")}});
    EXPECT_EQ(roleMod().getResource("Golds"), 5);
}
