/*
 * Feeds small config tables and messages to the chat's text helpers and compares the wording that
 * comes out. The helpers read the tables at the time of the call, so a test sets its table or
 * route first and calls afterwards. Alliance notices run through two steps, `gsubText` and then
 * `parsingMsgText`. The last test looks at the module's own switches instead and enters again to
 * see which of them is kept.
 */
#include "ChatFixture.h"
#include "sdkManager/SdkManager.h"
#include "tools/text.h"

using ChatTextsTest = ChatFixture;

TEST_F(ChatTextsTest, TheLimitIsTheCallersOrTheLanguagesOrTheGeneralOne) {
    struct Case {
        const char* settings;
        Value given;
        int limit;
    };
    // `Case` on the first entry gives the whole braced list its type. The caller's 2 beats both
    // settings, "en" gives 3, a dictionary without "en" falls back to the general 4, and without a
    // general value the limit is 5.
    for (const auto& [settings, given, limit] : {Case{R"({"MsgMaxLengthDict":{"en":3},"MsgMaxLength":4})", 2, 2},
             {R"({"MsgMaxLengthDict":{"en":3},"MsgMaxLength":4})", {}, 3},
             {R"({"MsgMaxLengthDict":{"zh-cn":5},"MsgMaxLength":4})", {}, 4},
             {R"({"MsgMaxLengthDict":{"zh-cn":5}})", {}, 5}}) {
        setTable("ConfigEnvSet", settings);
        // Tabs pass at the exact limit, so blanks count as text here; one character more is
        // refused.
        EXPECT_TRUE(ChatMod::checkMsgValidity(std::string(limit, '\t'), given)) << settings;
        EXPECT_FALSE(ChatMod::checkMsgValidity(std::string(limit + 1, 'a'), given)) << settings;
    }
    EXPECT_FALSE(ChatMod::checkMsgValidity(""));
    EXPECT_EQ(toasts().back(), "Please write something.");
}

TEST_F(ChatTextsTest, EveryHashBeginsAnEmoticon) {
    struct Case {
        const char* text;
        bool isWide;
        const char* converted;
        std::vector<std::string> numbers;
    };
    // A plain hash takes up to two characters and a wide one three, so "#123" leaves its "3"
    // behind unless wide. In "#x1" the x is swallowed and just the digit kept, while 春天 stays in
    // the text and the number is empty. The figure after "expression" counts the emoticons from 1.
    for (const auto& [text, isWide, converted, numbers] : {Case{"hi#12!", false, "hi#{expression1-12}#!", {"12"}},
             {"#123", true, "#{expression1-123}#", {"123"}}, {"#123", false, "#{expression1-12}#3", {"12"}},
             {"#", false, "#{expression1-}#", {""}}, {"#x1", false, "#{expression1-1}#", {"1"}},
             {"#春天#1a", false, "#{expression1-}#春天#{expression2-1}#a", {"", "1"}}}) {
        const auto result = ChatMod::convertMsgExp(ustring(text), isWide);
        EXPECT_EQ(result.text, converted);
        EXPECT_EQ(result.numbers, numbers) << text;
    }
}

TEST_F(ChatTextsTest, AnExcerptIsShortWellFormedAndOnOneLine) {
    // The newline turns into a space and the stray byte into U+FFFD, which makes exactly 4
    // characters, so no ellipsis follows.
    EXPECT_EQ(ChatMod::excerpt("a\n\xA9春", 4), "a \uFFFD春");
    // The limit counts repaired characters, and the ellipsis comes on top of it.
    EXPECT_EQ(ChatMod::excerpt(std::string(5000, '\x80'), 2), "\uFFFD\uFFFD…");
}

TEST_F(ChatTextsTest, SharesAndNoticesOfTheAllianceGetTheirWords) {
    const auto textOf = [](const char* extras) {
        const Value message = {{"Text", "plain"}, {"Ext", Value::parse(extras)}};
        return ChatMod::parsingMsgText(ChatMod::gsubText(message)).text;
    };
    EXPECT_EQ(textOf("{}"), "plain");
    EXPECT_THAT(
        textOf(R"({"msg_type":1,"msg_data":{"Sexual":0}})"), testing::MatchesRegex("My [a-z]+ daughter, [^#]*"));
    EXPECT_EQ(textOf(R"({"msg_type":2})"), "This message needs a newer version of the game.");
    EXPECT_EQ(textOf(R"({"OperationType":"AllianceLvUp","Lv":3})"), "The alliance has reached level 3.");
    // A player's name is put in as it stands: the placeholder inside it is not replaced in its
    // turn.
    EXPECT_EQ(textOf(R"({"OperationType":"SetSideLeader","Name":"{MemberName}","MemberName":"Bo"})"),
        " {MemberName} has made Bo a deputy.");
    EXPECT_EQ(textOf(R"({"OperationType":"SetFastApply","Name":"Al","RandomApply":0})"),
        " Al now decides on every application.");
    // The notice does not say what was opened, so an empty name leaves two spaces.
    EXPECT_EQ(
        textOf(R"({"OperationType":"OpenMystery","Name":"Al","WayType":1,"Cost":50})"), "Al has opened  for 50 gold.");
    // An unknown operation yields an empty text, not the "plain" of the message.
    EXPECT_EQ(textOf(R"({"OperationType":"Dance"})"), "");
}

TEST_F(ChatTextsTest, APaidNoticeNamesWhatWasPaidFor) {
    setTable("TcDinner", R"([{"DinnerType":1,"DinnerName":"Family"},{"DinnerType":2,"DinnerName":"State"}])");
    setTable("TcConcubine", R"([{"Id":4,"ConcubineId":4,"Name":"Mei","MaleName":"Lin"}])");
    const auto values = [](const char* push) {
        return ChatMod::getPushReplaceCfg(
            {.pushCfg = Value::parse(push), .roleColorId = 5, .leftAddTxt = "[", .rightAddTxt = "]"});
    };
    EXPECT_TRUE(
        same(values(R"({"PaidPushId":8,"NickName":"Al"})"), R"({"role":["[Al]",5],"dinnerName":["[State]",3]})"));
    // `ConcubineSex` 1 picks `MaleName`, and a missing nickname still gets its brackets.
    EXPECT_TRUE(
        same(values(R"({"PaidPushId":6,"CfgId":4,"ConcubineSex":1})"), R"({"role":["[]",5],"concubine":["[Lin]",3]})"));
    EXPECT_TRUE(values(R"({"PaidPushId":3,"CfgId":1,"Rank":1})")["titleName"]);
    EXPECT_FALSE(values(R"({"PaidPushId":3,"CfgId":1,"Rank":999})")["titleName"]);
}

TEST_F(ChatTextsTest, AServersNameBeginsWithItsZone) {
    sdkManager().getRoute = [] {
        return Value::parse(R"({"Root":{"servers":[{"ZoneId":"4","name":"S4 Jade"},{"ZoneId":5,"name":"S5"}]}})");
    };
    // Zone ids match whether they are numbers or strings on either side, and the name is split at
    // its space.
    EXPECT_TRUE(same(ChatMod::getZoneNameTable(4), R"(["S4","Jade"])"));
    EXPECT_TRUE(same(ChatMod::getZoneNameTable("5"), R"(["S5",""])"));
    EXPECT_FALSE(ChatMod::getZoneNameTable(6));
}

TEST_F(ChatTextsTest, OnlyTheStorageSwitchOutlivesALogin) {
    EXPECT_TRUE(chatMod().getSetChatStorageStatus());
    // With an argument these methods set the switch, without one they read it.
    chatMod().getSetChatStorageStatus(false);
    chatMod().setGetbarrageSwitchStatus(false);
    EXPECT_FALSE(chatMod().setGetbarrageSwitchStatus());
    enter();
    EXPECT_FALSE(chatMod().getSetChatStorageStatus());
    EXPECT_TRUE(chatMod().setGetbarrageSwitchStatus());
}
