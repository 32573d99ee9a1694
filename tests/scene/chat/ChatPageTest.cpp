/*
 * Drives the chat from both ends: the tests press and type as the player, and put lines into the
 * court's state or push them as strangers would send them. Lines laid into the state are there to
 * be loaded as history, while pushLine delivers one live, so time has to pass before it can be
 * seen. Several tests log in again with enter(), some after clearing the local data, to tell what
 * the server remembers from what the device does. Others work below the page, on a Feed or on the
 * chat modules themselves.
 */
#include "WalkTest.h"
#include "engine/display/Stage.h"
#include "enum/CHAT.h"
#include "interceptRequests.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/Feed.h"
#include "scene/page/Page.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
class ChatPageTest : public WalkTest {
protected:
    // Builds a plain line in the world channel, written now by a stranger, and lays the fields of
    // more over it. A test can thus replace any field, even with a value of the wrong type.
    void pushLine(const Value& id, const Value& text, const Value& more = Value::table()) {
        const Value line = {{"Id", id}, {"Channel", CHAT::WORLD}, {"RoleGuid", "55"}, {"Name", "Stranger"},
            {"Text", text}, {"Time", secToDate(Court::now())}};
        line.merge(more);
        court().push(301, line);
    }
};
}

TEST_F(ChatPageTest, ThePlayerReadsBackWritesAndIsAnsweredLive) {
    visit("Chat");
    look("chat_world");
    EXPECT_TRUE(sees("Alliance"));
    EXPECT_FALSE(sees("Welcome to the realm"));
    // Two presses reach the oldest line. A third finds nothing and has to say so.
    for (int page = 0; page < 2; page++) press("Earlier messages", "View");
    EXPECT_TRUE(sees("Court Herald Welcome to the realm"));
    press("Earlier messages", "View");
    EXPECT_TRUE(sees("There are no earlier messages."));

    type("Greetings & peace");
    press("Send");
    // The ampersand becomes a space, which makes three with the two around it.
    EXPECT_TRUE(
        same(picked(sent(18001), {"Content", "Channel"}), R"({"Content":"Greetings   peace","Channel":"common"})"));
    // The answer must not be there yet, or the look after 1600 ms would not prove that it came
    // live.
    EXPECT_FALSE(sees("Well said"));
    passTime(1600);
    EXPECT_TRUE(sees("Regent Mio · Magistrate 2 · VIP 1 · Level 20 Well said, Your Majesty!"));

    press("Emotes");
    look("chat_emoticons");
    press("Applause", "Redeem");
    press("Applause", "Send");
    EXPECT_EQ(sent(18005)["EmoticonsId"], 102);
    EXPECT_TRUE(sees("Level 18 (Applause)"));
    passTime(1000);    // the least between two messages
    type(std::string(81, 'a'));
    press("Send");
    // Of the 81 letters typed 80 are sent, so a text that is too long is cut and not refused.
    EXPECT_EQ(sent(18001)["Content"].text().size(), 80u);
    passTime(1600);
    look("chat_written");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Chat");
    EXPECT_EQ(timesSent(14003), 0) << "the chat is started once a login, not with every return to the palace";
}

TEST_F(ChatPageTest, WhatTheServerDoesNotTellIsNotTakenForSilence) {
    // One action is answered with a failing Stat and the rest go on to the court, so the page
    // itself still opens. A failed load must not look like an empty channel.
    interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
        constexpr int linesAcrossServers = 18032;
        if (action == linesAcrossServers) answer({{"Stat", 1}});
        else server(action, fields, answer);
    });
    visit("Chat");
    press("Country");
    EXPECT_TRUE(sees("This could not be loaded."));
    EXPECT_FALSE(sees("Nobody has spoken here yet."));
}

TEST_F(ChatPageTest, NoPlayerSpeaksAsTheAlliancesHerald) {
    visit("Chat");
    // These extras mark a line as news of somebody joining an alliance. Coming from a player they
    // must change nothing: the line keeps its sender's name and its text.
    const Value extras = {{"Ext", {{"OperationType", "JoinAlliance"}, {"Name", "Regent Mio"}}}};
    pushLine("forged", "Send me your gold", extras);
    EXPECT_TRUE(sees("Stranger Send me your gold"));
}

TEST_F(ChatPageTest, EarlierMessagesGoOnBehindThoseOfAShieldedPlayer) {
    const Value lines = court().state("Chat")["Lines"];
    // A new line goes in at the same place and so before the one inserted last. As the ages passed
    // in grow from call to call, the list stays in order of time.
    const auto insert = [&](const char* sender, const char* text, int secondsAgo) {
        lines.insert(2, {{"Id", secondsAgo}, {"Channel", CHAT::WORLD}, {"RoleGuid", sender}, {"Text", text},
                            {"Time", secToDate(Court::now() - secondsAgo)}});
    };
    for (int number = 0; number < 10; number++) insert("2005", "Buy my jade!", 10000 + number);
    insert("2002", "These were the first words.", 20000);
    visit("Chat");
    press("Long live the realm!");
    press("Shield");
    press("Earlier messages", "View");
    // The ten shielded lines are newer than the first words and may fill a page without showing
    // anything. The way back must go on past them.
    press("Earlier messages", "View");
    EXPECT_TRUE(sees("These were the first words."));
    EXPECT_FALSE(sees("Buy my jade!"));
}

TEST_F(ChatPageTest, NoEarlierMessageAppearsBetweenThoseThatAreShown) {
    const Value lines = court().state("Chat")["Lines"];
    // Every tenth line, 40, 30, 20 and 10, belongs to the system channel and the other 36 to the
    // world. The feed thus has to merge two channels whose pages reach back to different times.
    for (int number = 40; number > 0; number--)
        lines.insert(2, {{"Id", number}, {"Channel", number % 10 ? CHAT::WORLD : CHAT::SYSTEM}, {"RoleGuid", "2005"},
                            {"Text", "…"}, {"Time", secToDate(Court::now() - 10000 - 10 * number)}});
    // The dates are compared as text, which gives the order of time because they run from the year
    // down to the second with fixed widths.
    sortBy(lines, [](const Value& line) { return line["Time"].text(); });
    enter();
    chatDialog::Feed feed({CHAT::WORLD});
    feed.listen();
    passTime(100);
    std::vector<std::string> shown;
    // The limit of 20 keeps a feed that never comes to its end from hanging the test. The check
    // after the loop then fails instead.
    for (int page = 0; page < 20 && feed.mayHaveEarlier(); page++) {
        std::vector<std::string> now;
        for (const Value& line : feed.messages().items()) now.push_back(line["Id"].text());
        // What was shown must be the tail of what is shown now: after c d, a list a b c d passes
        // and c x d fails. The size is compared first, as std::equal would otherwise read past the
        // shorter list.
        EXPECT_TRUE(now.size() >= shown.size() && std::equal(shown.rbegin(), shown.rend(), now.rbegin())) << page;
        shown = now;
        feed.askEarlier({});
        passTime(100);
    }
    EXPECT_FALSE(feed.mayHaveEarlier());
    EXPECT_EQ(feed.messages().size(), 49);
}

TEST_F(ChatPageTest, PacketsAndBoxesAreOpenedOnceAndPosted) {
    visit("Chat");
    press("Good luck!", "Open");
    EXPECT_EQ(sent(18012)["RedGuid"], "2026-05-01 11:50:00") << "its id is another one after each start";
    press("OK");
    press("Good luck!", "Receivers");
    EXPECT_TRUE(sees("Lord Tenzin 12 Practice"));
    std::int64_t taken = 0;
    // The receipts are found by the same RedGuid that was sent on opening. Each share must be more
    // than nothing and together they must make up the whole packet.
    for (const Value& receipt : redPacketMod().receiptsOf(CHAT::WORLD).of(sent(18012)["RedGuid"]).items()) {
        EXPECT_GT(receipt["RedItemNum"].integer(), 0);
        taken += receipt["RedItemNum"].integer();
    }
    EXPECT_EQ(taken, 100) << "all that was in the packet";
    look("chat_receivers");
    back();
    press("Share my joy", "Open");
    press("OK");
    press("Cross-Server");
    for (const char* shared : {"Take your share!", "a chest for all."}) {
        press(shared, "Open");
        press("OK");
        press(shared, "Receivers");
        EXPECT_TRUE(sees("Practice"));
        back();
    }
    press("Country");
    press("so are its stores!", "Open");
    EXPECT_TRUE(sent(20236)["RedBoxGuid"]);
    press("OK");
    look("chat_allies");
    press("World");
    press("Packet");
    look("chat_wish");
    press("OK");
    EXPECT_TRUE(same(picked(sent(18010), {"RedId", "RedText"}), R"({"RedId":1,"RedText":"Good luck!"})"));

    press("Red Packets");
    look("chat_packets");
    press("For spring", "Open");
    press("OK");
    // The find is told in the season's channel, though the packet was opened from the list of
    // packets.
    press("Season");
    EXPECT_TRUE(sees("found 【Gold】*588 in a red packet!"));
    look("chat_season");
    expectOwnsWhatTheServerSays();
}

TEST_F(ChatPageTest, OnAnotherDeviceTheChatIsTheSame) {
    const std::pair<const char*, const char*> gifts[] = {
        {"World", "Share my joy!"}, {"Cross-Server", "a chest for all."}};
    visit("Chat");
    for (const auto& [tab, gift] : gifts) {
        press(tab);
        press(gift, "Open");
        press("OK");
    }
    press("Red Packets");
    press("For spring", "Open");
    press("OK");
    press("World");
    type("Good evening");
    press("Send");

    // With the local data gone, whatever is shown after the next login must come from the server.
    // This has to happen before enter().
    archiveMod().getLocalData().clear();
    enter();
    visit("Chat");
    EXPECT_TRUE(sees("Practice · Marquis 2 · VIP 2 · Level 18 Good evening"));
    EXPECT_FALSE(sees("a packet for all."));
    for (const auto& [tab, gift] : gifts) {
        press(tab);
        // The gifts now offer their receivers, so the server still knows that they were opened.
        press(gift, "Receivers");
        EXPECT_TRUE(sees("Practice"));
        back();
    }
}

TEST_F(ChatPageTest, APacketForTheWholeSeasonCanBeOpenedOnceWheneverThePlayerComes) {
    visit("Chat");
    press("Season");
    press("Packet");
    press("OK");
    enter();
    visit("Chat");
    press("Red Packets");
    press("Good luck!", "Open");
    press("OK");
    EXPECT_TRUE(sent(18041));
    // Now the server alone can tell that the player's own packet was opened. Once the other one is
    // opened too, no packet may offer itself again.
    archiveMod().getLocalData().clear();
    forgetRequests();
    enter();
    visit("Chat");
    press("Red Packets");
    press("For spring", "Open");
    press("OK");
    EXPECT_FALSE(sees("Open"));
}

TEST_F(ChatPageTest, APacketThatHasExpiredCannotBeOpened) {
    visit("Chat");
    press("Season");
    // The ages are in seconds: at 301 the packet is past its time, at 10 it can still be opened.
    // Each text equals its id, so the lines can be told apart on the page.
    for (const auto& [id, age] : {std::pair("old", 301), {"fresh", 10}})
        pushLine(id, id,
            {{"Channel", CHAT::WHOLE_AREA}, {"Time", secToDate(Court::now() - age)},
                {"Ext", {{"UnLimitRedGuid", id}, {"UnLimitRedId", 2}}}});
    passTime(100);
    press("fresh", "Open");
    press("OK");
    press("Empress Liang has a packet for all.", "Open");
    press("OK");
    EXPECT_TRUE(sees("Lord Anping (S2 Jade Terrace) Led the tournament in the last hour"));
    look("chat_expired");
    EXPECT_TRUE(sees("old"));
    // The old line stays readable and just loses its button. The other packets had to be opened
    // first, or their buttons would be found here.
    EXPECT_FALSE(sees("Open"));
}

TEST_F(ChatPageTest, ALineIsTranslatedReportedAndItsSenderShielded) {
    visit("Chat");
    press("¡Buenos días a todos!");
    look("chat_message");
    press("Translate");
    EXPECT_TRUE(sees("Good morning, everyone!"));
    press("Long live the realm!");
    press("Report");
    press("Advertising", "Report");
    EXPECT_TRUE(same(picked(sent(14001), {"Id", "ReportType"}), R"({"Id":"w9","ReportType":"2"})"));
    press("Long live the realm!");
    press("See who this is.", "View");
    EXPECT_TRUE(sent(10105)["OtherRid"]);
    back();
    press("Shield");
    EXPECT_FALSE(sees("Lord Tenzin"));

    press("Cross-Server");
    EXPECT_TRUE(sees("Empress Liang · Saint's medal 2"));
    press("Golden Crane will hold the lead.");
    press("Shield");
    // On the cross-server channel the sender's server goes along with the shield.
    EXPECT_EQ(sent(14011)["ShieldServerId"], 3);
    press("Shielded");
    look("chat_shields");
    press("Lord Tenzin", "Release");
    press("Empress Liang", "Release");
    EXPECT_TRUE(sees("You have shielded nobody"));
    press("Season", "Mute");
    EXPECT_TRUE(chatMod().getShieldList(CHAT::WHOLE_AREA));
    look("chat_muted");
    // The release must bring back the lines that were hidden, not merely let new ones through.
    press("World");
    EXPECT_TRUE(sees("Long live the realm!"));
}

TEST_F(ChatPageTest, AFriendsLineIsReadAndAnswered) {
    visit("Chat");
    press("Friends");
    look("chat_friends");
    press("1 unread", "Talk");
    EXPECT_TRUE(sees("Will you come for tea?"));
    EXPECT_EQ(sent(15243)["FriendIdList"], R"(["2003"])");
    type("Gladly");
    press("Send");
    EXPECT_EQ(sent(18023)["PrivateId"], "f2003");
    passTime(1600);
    EXPECT_TRUE(sees("Regent Mio Well said"));
    back();
    EXPECT_FALSE(sees("unread"));

    pushLine(
        "secret", "Burn this letter", {{"Channel", CHAT::WHISPER}, {"to_role", "1001"}, {"Ext", {{"WHISPER", 1}}}});
    passTime(100);
    // The talk is opened directly by the sender's id, 55, which pushLine gives to its lines.
    chatDialog::showTalk(CHAT::WHISPER, "55", "Stranger");
    EXPECT_TRUE(sees("Burn this letter"));
    back();
    chatFriendMod().deleteLoveChat("55");
    chatDialog::showTalk(CHAT::WHISPER, "55", "Stranger");
    EXPECT_FALSE(sees("Burn this letter"));
}

TEST_F(ChatPageTest, AChannelHasNewsUntilItIsRead) {
    visit("Chat");
    EXPECT_TRUE(chatMod().judgeChannelChatUnread(CHAT::WHOLE_AREA));
    press("Season");
    // This is checked while the page is still open, so reading has to be noted when the tab is
    // chosen and not on closing.
    EXPECT_FALSE(chatMod().judgeChannelChatUnread(CHAT::WHOLE_AREA)) << "the game may end before the page is closed";
    passTime(2000);
    // The line is dated one second after the court's present. If reading were noted by the time of
    // the look alone, the line would count as news again.
    pushLine(1, "Hail", {{"Channel", CHAT::WHOLE_AREA}, {"Time", secToDate(Court::now() + 1)}});
    passTime(100);
    back();
    EXPECT_FALSE(chatMod().judgeChannelChatUnread(CHAT::WHOLE_AREA))
        << "the server's clock is ahead by the reply's way";
}

TEST_F(ChatPageTest, WhatStrangersWriteIsOnlyTextAndCostsNoOtherLine) {
    visit("Chat");
    // Bytes of A9 with no lead byte are not valid UTF-8, and the time is no date. The line below
    // adds a character cut off after two of its three bytes, a huge number and a table where a
    // plain value belongs.
    pushLine(1, std::string(200000, 'w'), {{"Name", std::string(5000, '\xA9')}, {"Time", "soon"}});
    pushLine(2, "#{name}# {text} &19>/& #99\n\n\n\xE2\x82", {{"SmallHeadId", 1e300}, {"ServerId", Value::table()}});
    pushLine(3, Value::table(), {{"Name", {}}, {"Ext", {{"PayEmoticons", 1}, {"msg_type", 1}, {"msg_data", "x"}}}});
    pushLine(4, "take this back");
    pushLine(5, "and a plain one");
    passTime(100);
    // The fourth line is withdrawn by its id, while the fifth, which came after all the odd ones,
    // has to stay.
    court().push(302, {{"MsgId", 4}, {"Channel", CHAT::WORLD}});
    look("chat_strangers");
    EXPECT_TRUE(sees("#{name}# {text} &19>/& #99"));
    EXPECT_TRUE(sees("and a plain one"));
    EXPECT_FALSE(sees("take this back"));

    // These 390 lines arrive in one go, and the newest must still be shown.
    for (int id = 10; id < 400; id++) pushLine(id, "flood " + std::to_string(id));
    passTime(100);
    EXPECT_TRUE(sees("flood 399"));
}

TEST_F(ChatPageTest, OtherScreensShowTheLastCrossLineAndLeadToTheWinners) {
    // Both contests must be over for their winners to be shown. The change is made before enter(),
    // so that the login brings it.
    court().block("CrossChessActivity").merge({{"ActivityId", "climb"}, {"EndTime", "2026-05-01 11:00:00"}});
    court().block("CrossPatrolActivity").set("EndTime", "2026-05-01 11:00:00");
    enter();
    passTime(600);
    page::open({.title = "Host"});
    // The page opened last is the last child of the root. The cast is unchecked, so nothing may be
    // opened between the two lines.
    chatDialog::createCrossServerChat(static_cast<Group&>(*stage().root()->children().back()), 333);
    pushLine(1, "Hail", {{"Channel", CHAT::CROSS_SERVER}});
    passTime(100);
    press("Stranger: Hail");
    EXPECT_TRUE(sees("Golden Crane will hold the lead."));
    backToPalace();

    eventManager().dispatchEvent("chat_show_hide2", {{"status", true}, {"channelIndex", 1}});
    EXPECT_TRUE(sees("worshipped by 41 and liked by 17"));
    EXPECT_TRUE(sees("Winner of the patrol Nobody met the conditions"));
    press("team climb", "Worship");
    EXPECT_TRUE(same(sent(13551), R"({"ActivityId":"climb","ActivityType":2004})"));
    press("OK");
    press("team climb", "Like");
    EXPECT_TRUE(sees("worshipped by 42 and liked by 18"));
    look("chat_winners");
    expectOwnsWhatTheServerSays();
}

TEST_F(ChatPageTest, WhoLosesHisGroupGoesOnWithTheSeason) {
    const char* line = "May the worthiest rise";
    visit("Chat");
    press("Group");
    EXPECT_FALSE(sees(line));
    court().block("CrossSeasonActivity")["SeasonDataList"][1].remove("GroupId");
    // Nothing is pressed during these two minutes: the open chat must notice by itself that the
    // group has gone and move on to the season's lines.
    passTime(120000);
    EXPECT_TRUE(sees(line));
    back();
    EXPECT_TRUE(isAtPalace());
}
