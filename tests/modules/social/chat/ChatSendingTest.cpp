/*
 * Follows a message from sendMsg to the request that leaves and back to the line the player sees.
 * The rules on rank, pace, length and membership come first and refuse with a toast, or silently.
 * The content is then cleaned and addressed, and the action number depends on the channel: 18001
 * for the world, 18005 for whispers, 18030 for the whole area. The line is stored from the
 * server's answer, with the player's own details filled in.
 */
#include "ChatFixture.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/social/chat/channels.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

using ChatSendingTest = ChatFixture;

TEST_F(ChatSendingTest, TheEchoShowsTheMessageAsTheServerStoredIt) {
    bool isSent = false;
    // Bubble 1 is free, while bubble 2 has to be unlocked; the player still has 2 set, and the
    // echo must not show it.
    setTable("TcItemBubble", R"([{"BubbleId":1,"IsFree":1},{"BubbleId":2,"ForeverUnlockTimes":3}])");
    setTable("TcShowBubble", R"([{"ItemId":2,"AllCanSee":["*default"]}])");
    roleMod().getRoleInfo().set("BubbleId", 2);    // which has run out
    chatMod().sendMsg({.content = "a+b&c;d\r\n"}, [&] { isSent = true; });
    // The server censors the text and gives the time by channel name. Both have to win over what
    // was typed and over the local clock.
    const Value sent = agree(18001, R"({"Id":1,"Content":"a***","ChatTime":{"common":"2026-05-01 12:00:01"}})");
    // Emptying the field takes it out, so the exact comparison below does not depend on the
    // device. The "null" in ServerIdList is text with quotes and is not what the search for :null
    // looks for.
    sent.set("DeviceId", {});
    EXPECT_EQ(sent.json().find(":null"), std::string::npos) << "what is absent is left out";
    EXPECT_TRUE(same(sent, R"({"ActionId":18001,"Content":"a＋b c；d","Channel":"common","ServerIdList":"null"})"));
    EXPECT_TRUE(isSent);
    EXPECT_TRUE(same(picked(heldIn(CHAT::WORLD)[1], {"Text", "Time", "Self", "Name", "RoleLv", "TarnelLv"}),
        R"({"Text":"a***","Time":"2026-05-01 12:00:01","Self":true,"Name":"Me","RoleLv":8,"TarnelLv":0})"));
    EXPECT_FALSE(isSameId(heldIn(CHAT::WORLD)[1]["BubbleId"], 2));

    setNow("2026-05-01 12:00:05");
    // A whisper is filed under its receiver, so friendRid is the toRole "9" and not the sender; an
    // emoticon id adds the PayEmoticons mark.
    chatMod().sendMsg({.content = "hi", .channel = CHAT::WHISPER, .privateId = "p", .toRole = "9", .emoticonsId = 4});
    EXPECT_EQ(agree(18005, R"({"Id":2})")["PrivateId"], "p");
    EXPECT_EQ(heldIn(CHAT::WHISPER)[1]["friendRid"], "9");
    EXPECT_EQ(heldIn(CHAT::WHISPER)[1]["Ext"]["PayEmoticons"], true);
}

TEST_F(ChatSendingTest, TheRulesRefuseInWords) {
    setTable("ConfigEnvSet", R"({"MsgInterval":10,"MsgMaxLength":5,"MsgSendLimitRoleLv":9})");
    setTable("TcRoleUpgrade", R"([{"Lv":9,"Name":"Duke"}])");
    // Sends at a given time and reports "sent" or the last toast. The request is answered at once,
    // so that the next call does not find an old one waiting. A silent refusal would return an
    // earlier toast, which is why the palace case counts toasts instead.
    const auto outcome = [this](const char* time, const ChatMod::Message& message) {
        setNow(("2026-05-01 12:" + std::string(time)).c_str());
        chatMod().sendMsg(message);
        for (const int action : {18001, 18005})
            if (isAsked(action)) return answer(action), std::string("sent");
        return toasts().back();
    };
    const char* tooFast = "Not so fast. Wait a moment before you write again.";
    EXPECT_EQ(outcome("00:00", {.content = "hi"}), "Duke is the rank from which you may speak.");
    // A caller's own length limit of 9 replaces the configured 5, and the rank rule that refused
    // the line before does not stop this one.
    EXPECT_EQ(outcome("00:00", {.content = "greetings", .msgLenLimit = 9}), "sent");
    setTable("ConfigEnvSet", R"({"MsgInterval":10,"MsgMaxLength":5})");
    EXPECT_EQ(outcome("00:09", {.content = "hi"}), tooFast);
    EXPECT_EQ(outcome("00:10", {.content = "   "}), "Blanks alone will not do.");
    // The blank message at 00:10 was refused but still restarted the wait: 19 - 10 = 9, below 10.
    // The refusal at 00:09 did not, or 00:10 would have been too fast as well.
    EXPECT_EQ(outcome("00:19", {.content = "hi"}), tooFast);
    // Emoticons have a clock of their own: one goes out while text must wait, a second in the same
    // second is refused, and one second later the next is sent.
    EXPECT_EQ(outcome("00:19", {.content = "#1", .emoticonsId = 1}), "sent");
    EXPECT_EQ(outcome("00:19", {.content = "#1", .emoticonsId = 1}), tooFast);
    EXPECT_EQ(outcome("00:20", {.content = "#1", .emoticonsId = 1}), "sent");
    EXPECT_EQ(outcome("01:00", {.content = "toolong"}), "That is too long.");
    EXPECT_EQ(outcome("02:00", {.content = "hi", .channel = CHAT::TEAM}), "You are not in a team.");
    EXPECT_EQ(outcome("03:00", {.content = "hi", .channel = CHAT::CROSS_SERVER}), "No cross-server event is running.");
    const std::size_t told = toasts().size();
    outcome("04:00", {.content = "hi", .channel = CHAT::PALACE});
    EXPECT_EQ(toasts().size(), told);
    EXPECT_FALSE(isAsked(18030));
}

TEST_F(ChatSendingTest, WhereNamesAreCheckedAYoungMinorMayNotWrite) {
    struct Case {
        int app;
        const char* blocks;
        bool mayWrite;
    };
    const char* checked = R"({"RealNameAuthenticationStatus":1})";
    // Only the pair of app 1018 and the status 1 forbids writing; each of the other rows changes
    // one of the two.
    for (const auto& [app, blocks, mayWrite] :
        {Case{1018, checked, false}, {1018, "{}", true}, {1012, checked, true}}) {
        sdkManager().getCurrentRegionId = [app = app] { return Value(app); };
        // The adult flag is set after entering, so that the new role data cannot overwrite it.
        enter(blocks);
        banAddictMod().setAdultFlag(-1);
        chatMod().sendMsg({.content = "hi"});
        ASSERT_EQ(isAsked(18001), mayWrite) << app << blocks;
        if (mayWrite) answer(18001);
        else EXPECT_EQ(toasts().back(), "Please verify your identity before you chat.");
    }
}

TEST_F(ChatSendingTest, TheCelebrationTravelsAsTheWholeAreaAndComesBackAsItself) {
    enter(inSeason);
    seasonMod().getSeasonActivityData().merge({{"CurrentCelebration", {{"CelebrateId", "feast"}}}});
    // The celebration has no channel of its own on the server; MessageId carries its id, and the
    // echo has to be turned back by it.
    chatMod().sendMsg({.content = "hail", .channel = CHAT::CELEBRATION_WHOLE_AREA});
    EXPECT_TRUE(same(picked(agree(18030, R"({"Id":1})"), {"Channel", "MessageId", "ServerIdList", "SeasonId"}),
        R"({"Channel":"whole_area","MessageId":"feast","ServerIdList":"[]","SeasonId":3})"));
    // The answer names no time, so the local clock is used, written with six decimals.
    EXPECT_EQ(heldIn(CHAT::CELEBRATION_WHOLE_AREA)[1]["Time"], "2026-05-01 12:00:00.000000");
}

TEST_F(ChatSendingTest, CountriesAreReachedOnTheirServers) {
    const Value own = Value::list({1}), isle = Value::list({2}), spare = Value::list({3});
    const chat::Country allies{40, 2, own}, island{"temp_6", 4, isle}, patrol{"temp_7", 1};
    struct Case {
        const char* channel;
        chat::Memberships member;
        const char* address;
    };
    // A country's own servers come before chatServers, which only fill in when it has none. For
    // the temporary allies the siege is tried first, then the island, then the patrol; in the
    // fourth row the siege is the same country as the allies and is passed over. The last value is
    // true there for each temporary country, and for the allies only when the siege is the same
    // country.
    for (const auto& [channel, member, expected] : std::initializer_list<Case>{
             {CHAT::ALLIES, {.allies = allies, .chatServers = spare}, R"(["40_2",[1],false])"},
             {CHAT::ALLIES, {.allies = {40, 2}, .siege = {"40", 2}, .chatServers = spare}, R"(["40_2",[3],true])"},
             {CHAT::TEMP_ALLIES, {.allies = allies, .siege = {"temp_5", 3, own}, .island = island},
                 R"(["temp_5_3",[1],true])"},
             {CHAT::TEMP_ALLIES, {.allies = allies, .siege = allies, .island = island, .patrol = patrol},
                 R"(["temp_6_4",[2],true])"},
             {CHAT::TEMP_ALLIES, {.patrol = patrol, .chatServers = spare}, R"(["temp_7_1",[3],true])"},
         }) {
        const chat::Address address = chat::addressOf(channel, member);
        EXPECT_TRUE(same(Value::list({address.conversation, address.servers, address.sharesPlaces}), expected));
        EXPECT_TRUE(address.channel == CHAT::CROSS_SERVER && address.isLabelPush);
    }
}
