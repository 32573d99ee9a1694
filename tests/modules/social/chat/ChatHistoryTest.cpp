/*
 * Checks how a chat channel gets its history: from the messages already held, or by a request when
 * these run out or the channel has not been refreshed. getAllNewMsg is the refresh that goes
 * through the channels one after another. The tests lose, refuse and delay replies, and change
 * alliance, events or session in between, to see that only lines of the present conversations are
 * kept.
 */
#include "ChatFixture.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/chat/ChatCrossMod.h"

namespace {
class ChatHistoryTest : public ChatFixture {
protected:
    // An empty before asks for the newest page, a time for the lines older than it.
    void open(const char* channel, const Value& before = {}) {
        chatMod().getNewMsg(
            {.channeList = Value::list({channel}), .timeNum = before, .failListener = [this] { failures++; }});
    }
    Value bring(int action, std::initializer_list<Value> messages) {
        return answer(action, {{"Stat", 0}, {"MsgList", Value::list(messages)}});
    }
    void agreeToShields() { agree(14003, R"({"RoleShieldList":[],"CrossRoleShieldList":[]})"); }

    int failures = 0;
};
}

TEST_F(ChatHistoryTest, APageIsElevenHeldMessagesAndThenComesFromTheServer) {
    for (int i = 1; i <= 14; i++) file(line(i, i % 2 ? CHAT::WORLD : CHAT::SYSTEM, i - 100));
    announced();
    ChatMod::Page page{.channeList = Value::list({CHAT::WORLD, CHAT::SYSTEM})};
    // Lists count from 1, so this is the oldest line of the page, and the next page ends before
    // it.
    page.listener = [&](const Value& served) { page.timeNum = served[1]["Time"]; };
    chatMod().getNewMsg(page);
    chatMod().getNewMsg(page);
    EXPECT_EQ(announced(), "earlier(4 5 6 7 8 9 10 11 12 13 14)earlier(1 2 3)");
    EXPECT_FALSE(isAsked(18003));
    chatMod().getNewMsg(page);
    // Message 1 was sent 99 seconds before noon, which gives 11:58:21. The reply brings only that
    // line again, so the page announced below is empty.
    EXPECT_TRUE(same(bring(18003, {line(1, CHAT::WORLD)}),
        R"({"ActionId":18003,"ChannelList":"[\"common\",\"system\"]","Time":"2026-05-01 11:58:21","AfterTime":0})"));
    EXPECT_EQ(announced(), "earlier()") << "so that the screen stops waiting";
}

TEST_F(ChatHistoryTest, AfterAPauseTheFirstPageOfAnUnrefreshedChannelComesFromTheServer) {
    enter(inCrossEvent);
    file(line("held", CHAT::CROSS_SERVER, -9));
    file(line("ally", CHAT::ALLIANCE));
    announced();
    // Marks the alliance as refreshed, so its page may come from the held line; the cross-server
    // channel is not marked and has to ask.
    chatMod().setMsgGetNewList({{"alliance", true}});
    open(CHAT::ALLIANCE);
    open(CHAT::CROSS_SERVER);
    EXPECT_EQ(announced(), "earlier(ally)");
    EXPECT_EQ(bring(18032, {line("missed", CHAT::CROSS_SERVER, -20)})["MessageIdList"], R"(["cup"])");
    open(CHAT::CROSS_SERVER);
    EXPECT_EQ(announced(), "earlier(missed held)earlier(missed held)");
}

TEST_F(ChatHistoryTest, WhoJoinsAnotherAllianceReadsItsLinesAlone) {
    enter(R"({"TbAlliance":{"Id":"a"}})");
    file(line("former", CHAT::ALLIANCE));
    allianceMod().setAlliance(Value::table());
    allianceMod().setAlliance({{"Id", "b"}});
    file(line("new", CHAT::ALLIANCE));
    announced();
    open(CHAT::ALLIANCE);
    bring(18003, {line("earlier", CHAT::ALLIANCE, -9)});
    EXPECT_EQ(announced(), "earlier(earlier new)");

    open(CHAT::ALLIANCE, "2026-05-01 11:00:00");
    allianceMod().setAlliance({{"Id", "c"}});
    // Answers the request made in alliance b. The 18003 answered after it is another one, and its
    // line is kept.
    bring(18003, {line("late", CHAT::ALLIANCE, -4000)});
    EXPECT_EQ(announced(), "") << "it was asked for in the last alliance";
    bring(18003, {line("own", CHAT::ALLIANCE, -4000)});
    EXPECT_EQ(held(CHAT::ALLIANCE), "own");
}

TEST_F(ChatHistoryTest, TheCrossServerChannelKeepsTheLinesOfTheEventsThatGoOn) {
    const Value blocks = Value::parse(inCrossEvent), cup = blocks.copy();
    // Without copy() both blocks would share one table, and both events would be named fish.
    blocks.set("CrossFishActivity", blocks["CrossSoccerActivity"].copy());
    blocks["CrossFishActivity"].set("ActivityId", "fish");
    enter(blocks.json().c_str());
    for (const char* event : {"cup", "fish"}) {
        const Value said = line(event, CHAT::CROSS_SERVER);
        said.set("MessageId", event);
        file(said);
    }
    EXPECT_EQ(held(CHAT::CROSS_SERVER), "cup fish");
    chatCrossMod().updateCrossActivityData(cup);
    EXPECT_EQ(held(CHAT::CROSS_SERVER), "cup");
}

TEST_F(ChatHistoryTest, WithoutItsConversationAChannelAsksNothing) {
    // These channels stay silent, while the three below get an empty page; neither group sends a
    // request.
    for (const char* channel : {CHAT::ALLIES, CHAT::TEAM, CHAT::TEMP_ALLIES, CHAT::WAR_FIELD, CHAT::LEAGUE, CHAT::MATCH,
             CHAT::SUB_AREA, CHAT::CELEBRATION_WHOLE_AREA})
        open(channel);
    EXPECT_EQ(announced(), "");
    for (const char* channel : {CHAT::CROSS_SERVER, CHAT::FRIENDLY_COUNTRY, CHAT::PALACE}) open(channel);
    EXPECT_EQ(announced(), "earlier()earlier()earlier()");
    for (const int action : {18003, 18024, 18032, 18034, 18044}) EXPECT_FALSE(isAsked(action)) << action;
}

TEST_F(ChatHistoryTest, AFailedPullIsToldOnceAndSilently) {
    open(CHAT::WHOLE_AREA);
    // The reply carries a message as well, but Stat 1 makes it a failure.
    answer(18032, {{"Stat", 1}, {"Info", "no"}, {"MsgList", Value::list({line(1, CHAT::WHOLE_AREA)})}});
    open(CHAT::WORLD);
    answer(18003);
    EXPECT_EQ(failures, 2);
    allianceMod().setAlliance({{"Id", "a"}});
    file(line("new", CHAT::ALLIANCE));
    announced();
    open(CHAT::ALLIANCE);
    answer(18003);
    EXPECT_EQ(announced(), "");
    EXPECT_TRUE(toasts().empty());
    open(CHAT::ALLIANCE);
    EXPECT_TRUE(isAsked(18003)) << "one line that came meanwhile is not the history";
}

TEST_F(ChatHistoryTest, ATemporaryCountryOfTheIslandHasItsOwnChannel) {
    enter(R"({"CrossIslandActivity":{"ActivityId":"isle","ServerList":[4,5]}})");
    setTable("ConfigEnvSet", R"({"CrossIslandNoAlliesTempNo":99})");
    // AlliesNo equals the configured 99, which makes the country a temporary one. Its conversation
    // is temp_6_4, from the AlliesId and the CountryId.
    islandMod().setIslandRoleData({{"AlliesNo", 99}, {"AlliesId", "temp_6"}, {"CountryId", 4}});
    open(CHAT::TEMP_ALLIES);
    // The null and the 3 are no messages and must be passed over.
    const Value sent =
        agree(18044, R"({"MsgDict":{"cross_server":{"temp_6_4":[{"Id":"a","Channel":"cross_server"},null,3]}}})");
    EXPECT_TRUE(same(
        Value::parse(sent["ChannelMessageList"].text()), R"([{"channel":"cross_server","alliances":["temp_6_4"]}])"));
    chatMod().sendMsg({.content = "to (12,34) and (5,6)", .channel = CHAT::TEMP_ALLIES});
    const Value posted = agree(18030, R"({"Id":"b"})");
    EXPECT_EQ(posted["ServerIdList"], "[4,5]");
    EXPECT_EQ(posted["Ext"], R"({"SiegelordChatType":1})");
    EXPECT_EQ(held(CHAT::TEMP_ALLIES), "a b");
    // Ext goes out as text, but the held message has it as a table.
    EXPECT_EQ(heldIn(CHAT::TEMP_ALLIES)[2]["Ext"]["SiegelordChatType"], 1);
}

TEST_F(ChatHistoryTest, TheConquestsBattlefieldIsRefreshedUntilItsAwardsBegin) {
    enter(
        R"({"CrossSiegelordActivity":{"ActivityId":"war","EndTime":"2026-05-01 13:00:00","AwardEndTime":"2026-05-02 00:00:00"}})");
    chatMod().getAllNewMsg();
    agreeToShields();
    bring(18003, {});
    while (isAsked(18032)) answer(18032);
    EXPECT_TRUE(same(Value::parse(agree(18044)["ChannelMessageList"].text())[1]["alliances"], R"(["war"])"));

    // This is EndTime to the second: the awards last until the next day, but the battlefield is no
    // longer asked for.
    setNow("2026-05-01 13:00:00");
    chatMod().getAllNewMsg();
    bring(18003, {});
    while (isAsked(18032)) answer(18032);
    EXPECT_FALSE(isAsked(18044));
}

TEST_F(ChatHistoryTest, WhispersComeByConversationWithTheirSenders) {
    open(CHAT::WHISPER);
    const Value sent = agree(18025, R"({"RoleInfoDict":{"9":{"Name":"Bo"}},"MsgDict":{"p":[
        {"Id":1,"Channel":"whisper","RoleGuid":"9","Time":"2026-05-01 11:00:00"},
        {"Id":2,"Channel":"whisper","RoleGuid":"7","to_role":"9","Time":"2026-05-01 10:00:00"}]}})");
    EXPECT_EQ(sent["Size"], 30);
    EXPECT_EQ(heldIn(CHAT::WHISPER)[2]["Name"], "Bo");
    // From role 8, so the page for friend 9 below leaves it out.
    file(line(3, CHAT::WHISPER, -1, R"({"RoleGuid":"8"})"));
    announced();
    chatMod().getNewMsg({.channeList = Value::list({CHAT::WHISPER}), .friendRid = "9"});
    // Message 1 was sent at exactly 11:00:00 and so is not older than that; message 2 comes alone.
    open(CHAT::WHISPER, "2026-05-01 11:00:00");
    EXPECT_EQ(announced(), "earlier(2 1)earlier(2)");
}

TEST_F(ChatHistoryTest, TheRefreshAsksOneChannelAfterAnotherAndGoesOnWhenARequestIsLost) {
    const Value blocks = Value::parse(inSeason);
    blocks.merge(Value::parse(inCrossEvent));
    enter(blocks.json().c_str());
    chatMod().getAllNewMsg();
    EXPECT_FALSE(isAsked(18003));
    agreeToShields();
    EXPECT_FALSE(isAsked(18032));
    EXPECT_EQ(bring(18003, {line("w", CHAT::WORLD, -30)})["ChannelList"], R"(["common","system","alliance","global"])");
    // This reply is lost, and the refresh still goes on to the cross-server channel.
    EXPECT_EQ(answer(18032)["Channel"], CHAT::WHOLE_AREA);
    // Nothing is announced until the last channel is through; then the lines come together in
    // order of time.
    EXPECT_EQ(announced(), "");
    EXPECT_EQ(bring(18032, {line("c", CHAT::CROSS_SERVER, -40)})["notLoading"], true);
    EXPECT_EQ(announced(), "new(c w)");

    chatMod().getAllNewMsg(5);
    const Value again = bring(18003, {});
    // The time of w, the newest line held so far, sent 30 seconds before noon.
    EXPECT_EQ(again["Time"], "2026-05-01 11:59:30");
    EXPECT_EQ(again["AfterTime"], 5);
    answer(18032);
    answer(18032);

    chatMod().getAllNewMsg({}, true);
    // A resume names the present moment and not the time of w.
    EXPECT_EQ(bring(18003, {})["Time"], "2026-05-01 12:00:00.000000");
    bring(18032, {line("s", CHAT::WHOLE_AREA, 0, R"({"MessageId":"other"})")});
    EXPECT_FALSE(isAsked(18032)) << "a resume leaves the cross-server channel out";
    EXPECT_EQ(held(CHAT::WHOLE_AREA), "s");
}

TEST_F(ChatHistoryTest, TheRefreshEndsWithARefusedShieldQueryAndWithItsSession) {
    chatMod().getAllNewMsg();
    // A refusal ends the refresh; a reply that is lost, as in the second try, does not.
    answer(14003, {{"Stat", 1}, {"Info", "no"}});
    EXPECT_FALSE(isAsked(18003));
    chatMod().getAllNewMsg();
    answer(14003);
    ASSERT_TRUE(isAsked(18003));
    enter(inSeason);
    // Answers a request of the session before enter(), so the line is dropped and the next channel
    // is not asked.
    bring(18003, {line(1, CHAT::WORLD)});
    EXPECT_FALSE(isAsked(18032));
    EXPECT_EQ(held(CHAT::WORLD), "");
}

TEST_F(ChatHistoryTest, TheReignsPullReplacesItsOwnChannelOnlyAndOnlyOnSuccess) {
    file(line("w", CHAT::WORLD));
    file(line("r", CHAT::SAINT_REIGN));
    chatMod().getSaintReignMsg();
    answer(18032, {{"Stat", 1}});
    EXPECT_EQ(held(CHAT::SAINT_REIGN), "r");
    EXPECT_EQ(archiveMod().getLocalData()["barrageGetTime"]["7"]["day"], 1);
    announced();
    chatMod().getSaintReignMsg();
    bring(18032, {line("r", CHAT::SAINT_REIGN)});
    // r was held before and is still announced as new, because the successful pull replaced the
    // channel's lines.
    EXPECT_EQ(announced(), "new(r)");
    EXPECT_EQ(held(CHAT::WORLD), "w");
}
