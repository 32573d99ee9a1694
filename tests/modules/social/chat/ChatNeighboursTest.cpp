// The chat together with the features whose conversations it carries.
#include "ChatFixture.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/allies/AlliesCountryMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "value/lists.h"

using ChatNeighboursTest = ChatFixture;

TEST_F(ChatNeighboursTest, TheCountrysChatFollowsThePlayersCountry) {
    // AlliesId and CountryId make up the conversation 40_2, under which the country talks within
    // the cross-server channel.
    enter(R"({"CrossAlliesData":{"AlliesId":40,"CountryId":2,"ServerList":[1,2],
        "CampaignStartTime":"2026-04-01 10:00:00","CampaignEndDelay":2}})");
    chatMod().getNewMsg({.channeList = Value::list({CHAT::ALLIES})});
    const Value pulled = Value::list({line("old", CHAT::CROSS_SERVER, -9)});
    EXPECT_EQ(answer(18032, {{"Stat", 0}, {"MsgList", pulled}})["MessageIdList"], R"(["40_2"])");
    chatMod().sendMsg({.content = "hi", .channel = CHAT::ALLIES});
    // What a country's message and its red packet must have in common on their way out; the
    // channel they name is the cross-server one.
    const char* address = R"({"Channel":"cross_server","MessageId":"40_2","ServerIdList":"[1,2]","IsLabelPush":1})";
    const auto addressOf = [](const Value& sent) {
        return picked(sent, {"Channel", "MessageId", "ServerIdList", "IsLabelPush"});
    };
    EXPECT_TRUE(same(addressOf(agree(18030, R"({"Id":"own"})")), address));
    redPacketMod().sendRedPacketMsg({.content = "luck", .channel = CHAT::ALLIES, .redId = 4});
    EXPECT_TRUE(same(addressOf(agree(18010, R"({"Id":"packet"})")), address));
    // Has no MessageId: the AlliesId and CountryId in Ext lead it to the country, and its text is
    // made from the names in Ext.
    push(301, line("notice", CHAT::CROSS_SERVER, 1, R"({"Ext":{"AlliesId":40,"CountryId":2,"AlliesMsgType":4,
        "AdminName":"Al","AppointName":"Bo","Auth":2}})"));
    EXPECT_EQ(held(CHAT::ALLIES), "old own packet notice");
    EXPECT_EQ(heldIn(CHAT::ALLIES)[4]["Text"], "Al has appointed Bo as Viceroy.");

    alliesCountryMod().initiativeExitAllies({});
    agree(18735);
    // The player has left the country, so a line for 40_2 belongs to neither channel.
    push(301, line("late", CHAT::CROSS_SERVER, 2, R"({"MessageId":"40_2"})"));
    alliesMod().setCountry(3);
    push(301, line("new", CHAT::CROSS_SERVER, 3, R"({"MessageId":"40_3"})"));
    // Joined, so that a line filed in both channels would show twice.
    EXPECT_EQ(held(CHAT::ALLIES) + held(CHAT::CROSS_SERVER), "new");
}

TEST_F(ChatNeighboursTest, ThePatrolsTemporaryCountryTalksApart) {
    enter(R"({"CrossPatrolActivity":{"ActivityId":"p","ServerList":[3]}})");
    // IsTemp puts temp_ before the AlliesId and the CountryId, which gives temp_8_1.
    crossPatrolMod().setActivityData({{"AlliesData", {{"AlliesId", 8}, {"CountryId", 1}, {"IsTemp", 1}}}});
    chatMod().sendMsg({.content = "hi", .channel = CHAT::TEMP_ALLIES});
    EXPECT_EQ(agree(18030, R"({"Id":1})")["MessageId"], "temp_8_1");
    EXPECT_EQ(held(CHAT::TEMP_ALLIES), "1");
}

TEST_F(ChatNeighboursTest, EventsNameTheirConversationsBothWays) {
    // channel is the name that the chat uses, onWire the one that the server uses, and
    // conversation the id expected in both directions.
    struct Case {
        const char *channel, *blocks, *onWire, *conversation;
    };
    const char* conquest = R"({"CrossSiegelordActivity":{"ActivityId":"war","AlliesId":"temp_5","CountryId":3}})";
    // The conquest opens two channels at once: the battlefield goes by the ActivityId, war, and
    // the temporary country by AlliesId and CountryId, temp_5_3.
    for (const auto& [channel, blocks, onWire, conversation] : {Case{CHAT::WAR_FIELD, conquest, CHAT::WAR_FIELD, "war"},
             Case{CHAT::TEMP_ALLIES, conquest, CHAT::CROSS_SERVER, "temp_5_3"},
             Case{CHAT::LEAGUE, R"({"CrossFightActivity":{"ActivityId":"cup"}})", CHAT::LEAGUE, "cup"},
             Case{CHAT::MATCH, R"({"TradeSea":{"CrossTradeActivity":{"ActivityId":"sea"}}})", CHAT::MATCH, "sea"}}) {
        SCOPED_TRACE(channel);
        enter(blocks);
        chatMod().getNewMsg({.channeList = Value::list({channel})});
        // The reply is nested by wire channel and then by conversation. The line itself has no
        // MessageId, so these keys alone tell where it belongs.
        answer(18044, {{"Stat", 0}, {"MsgDict", {{onWire, {{conversation, Value::list({line("old", onWire)})}}}}}});
        chatMod().sendMsg({.content = "hi", .channel = channel});
        EXPECT_EQ(agree(18030, R"({"Id":"mine"})")["MessageId"], conversation);
        EXPECT_EQ(held(channel), "old mine");
    }
}

TEST_F(ChatNeighboursTest, TheTeamsChatLastsAsLongAsItsClimb) {
    chatCrossMod().setCrossChessData({{"ActivityId", 4}});
    // The player's own notice of joining tells the chat the TeamId, which the message sent next
    // carries.
    push(301, line("joined", CHAT::TEAM, -1, R"({"RoleGuid":"7","TeamId":"t","Ext":{"MsgType":2}})"));
    chatMod().sendMsg({.content = "hi", .channel = CHAT::TEAM});
    EXPECT_TRUE(
        same(picked(agree(18033, R"({"Id":"mine"})"), {"TeamId", "ActivityId"}), R"({"TeamId":"t","ActivityId":4})"));
    EXPECT_EQ(held(CHAT::TEAM), "joined mine");

    // An empty table ends the climb: the team is forgotten, and its lines go with it.
    chatCrossMod().setCrossChessData(Value::table());
    EXPECT_FALSE(chatCrossMod().haveJoinTeam());
    EXPECT_EQ(held(CHAT::TEAM), "");
}

TEST_F(ChatNeighboursTest, WhispersAndPalaceLinesFindTheirOwners) {
    enter(R"({"CrossCouple":{"LoginDataOfSecretFriendSys":{"SecretFriendDict":{"9":{"PrivateId":"p"}}}}})");
    // Only the PrivateId is given; the SecretFriendDict leads from p to role 9, under whom both
    // lines are found.
    chatMod().sendMsg({.content = "hi", .channel = CHAT::WHISPER, .privateId = "p"});
    agree(18023, R"({"Id":"mine"})");
    // The player's own line does not count as unread; the friend's line below does.
    EXPECT_FALSE(chatFriendMod().judgeLoveFriendChatUnread());
    push(301, line("theirs", CHAT::WHISPER, 1, R"({"to_role":"7","Ext":{"WHISPER":1}})"));
    EXPECT_EQ(ids(chatFriendMod().talksOf(CHAT::WHISPER).of("9")), "mine theirs");
    EXPECT_TRUE(chatFriendMod().judgeLoveFriendChatUnread());

    lovePalaceMod().setCurrentChatPalaceId(5);
    // The open palace is 5, so the line of place_5 goes to its channel and that of place_6 is
    // dropped.
    push(301, line("here", CHAT::CROSS_SERVER, 0, R"({"MessageId":"place_5"})"));
    push(301, line("elsewhere", CHAT::CROSS_SERVER, 0, R"({"MessageId":"place_6"})"));
    EXPECT_EQ(held(CHAT::PALACE) + held(CHAT::CROSS_SERVER), "here");
}

TEST_F(ChatNeighboursTest, TheReignsLinesFlyAndTheSaintSpeaks) {
    // The player, role 7, is the saint, so own lines are the saint's speech and those of role 9
    // come from a guest.
    enter(
        R"({"CrossSaintAscendActivity":{"ActivityList":[{"ActivityId":"up","SaintRid":"7","ReignId":1,"ServerList":[5],
        "StartTime":"2026-05-01 00:00:00","AscendStartTime":"2026-05-01 01:00:00","EndTime":"2026-05-02 00:00:00"}]}})");
    AnnalsAscendMod& ascend = annalsAscendMod();
    const auto spoken = [](const char* id, const char* extras = "{}") {
        const Value message = line(id, CHAT::CROSS_SERVER, 1, R"({"MessageId":"up","ClientMsgType":1})");
        message.set("Ext", Value::parse(extras));
        push(301, message);
    };
    // The scene has not been asked for yet, so the line is held nowhere.
    spoken("unwatched");
    EXPECT_EQ(announced() + held(CHAT::CROSS_SERVER) + held(CHAT::SAINT_REIGN), "new()");

    ascend.getAscendSceneData("up", {});
    agree(13530);
    Heard heard{"show_a_special_barrage_Msg"};
    // Left from another reign; asking for the dialog of up must not return it.
    ascend.saveSaintChatDialogData({{"MessageId", "last"}, {"Id", "left over"}});
    chatMod().sendMsg({.content = "hi", .channel = CHAT::SAINT_REIGN});
    EXPECT_EQ(agree(18030, R"({"Id":"saint"})")["ServerIdList"], "[5]");
    spoken("cheer", R"({"CheerCfgId":1})");
    spoken("guest");
    chatMod().setGetbarrageSwitchStatus(false);
    spoken("muted");
    EXPECT_EQ(held(CHAT::SAINT_REIGN), "saint cheer guest muted");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(ascend.getNextSaintChatDialogData("up")["Id"], "saint");
    EXPECT_EQ(ascend.getNextSaintChatPushData("up")["Id"], "guest");
    // guest waited here alone: cheer does not enter this queue, and muted came with the switch
    // off, though both are held in the channel.
    EXPECT_FALSE(ascend.getNextSaintChatPushData("up"));

    // line() writes as role 9, whom this makes the season's king.
    seasonMod().getSeasonActivityData().merge({{"NationKingData", {{"KingGuid", "9"}}}});
    announced();
    chatMod().addMsg(Value::list({line("king", CHAT::CROSS_SERVER, 2, R"({"MessageId":"up","ClientMsgType":1})")}),
        {.isCelebration = true});
    EXPECT_EQ(announced(), "new(king)") << "here the season's king is a guest like any other";
}

TEST_F(ChatNeighboursTest, FriendsAreHeardPulledAndWrittenTo) {
    enter(R"({"LoginDataOfFriendSys":{"FriendDict":{"9":{"InfoId":"p","IntimacyNum":4}}}})");
    chatMod().getAllNewMsg();
    // The refusal ends the refresh, but a friend who is pushed afterwards is still taken in.
    answer(14003, {{"Stat", 1}});
    push(1202, Value::parse(R"({"AddFriendId":"8","AddFriendDict":{"InfoId":"q"}})"));
    EXPECT_TRUE(friendlyCountryMod().judgeIsFriend("8")) << "though the shield query failed";

    chatMod().getAllNewMsg();
    agree(14003, R"({"RoleShieldList":[],"CrossRoleShieldList":[]})");
    agree(18003);
    while (isAsked(18032)) agree(18032);
    // Pulled under the InfoId p, which belongs to role 9, so the answer written to 9 joins the
    // same conversation.
    const Value talk = Value::list(
        {line("mine", CHAT::FRIENDLY_COUNTRY, -9, R"({"RoleGuid":"7"})"), line("theirs", CHAT::FRIENDLY_COUNTRY, -5)});
    answer(18024, {{"Stat", 0}, {"MsgDict", {{"p", talk}}}});
    chatMod().sendMsg({.content = "hi", .channel = CHAT::FRIENDLY_COUNTRY, .toRole = "9"});
    EXPECT_EQ(agree(18023, R"({"Id":"answer"})")["PrivateId"], "p");
    EXPECT_EQ(ids(chatFriendMod().talksOf(CHAT::FRIENDLY_COUNTRY).of("9")), "mine theirs answer");
    EXPECT_TRUE(chatFriendMod().judgeFriendChatUnread());

    chatFriendMod().getFriendInfo({});
    agree(15242, R"({"RoleInfoDict":{"9":[3]}})");
    // The friendliness comes from the IntimacyNum given at login and not from this reply.
    EXPECT_EQ(chatFriendMod().getFriendData()["friendInfo"][1]["friendlinessNum"], 4);

    // A whisper held from 6 must not count as talk with an open friend, so the chat time stays 0
    // once 6 becomes one.
    file(line("secret", CHAT::WHISPER, 0, R"({"RoleGuid":"6"})"));
    push(1202, Value::parse(R"({"AddFriendId":"6","AddFriendDict":{"InfoId":"r"}})"));
    EXPECT_EQ(chatFriendMod().getFriendChatTime("6"), 0) << "a secret friend who becomes an open one";
}

TEST_F(ChatNeighboursTest, TheSyncOpensTheCrossServerChannel) {
    // Goes through the sync's own reply instead of calling updateCrossActivityData, so that the
    // way from UpdateTaskMod to the chat is covered too.
    updateTaskMod().compulsorySyncGameData(10053);
    const Value reply = Value::parse(inCrossEvent);
    reply.merge({{"Stat", 0}, {"ActionId", 10053}});
    answer(10053, reply);
    EXPECT_TRUE(chatCrossMod().judgeHaveCrossActivity());
}
