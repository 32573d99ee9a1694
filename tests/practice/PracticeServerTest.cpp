/*
 * Runs the client's login and single requests against the practice server, and checks the answers
 * and what the client's modules make of them. Some tests go through the whole login, others call
 * the server directly or change the court's data and enter again. The court is the shared state:
 * what is given, taken or created there has to be found at a later login. Answers come only when
 * time moves on, so a request is followed by a step of the timer before its result is looked at.
 */
#include "practice/PracticeServer.h"

#include "PracticeTest.h"
#include "engine/Timer.h"
#include "engine/files.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/serverCfg/ServerCfgMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "ui/Face.h"
#include "ui/Loading.h"
#include "value/lists.h"

#include <fstream>
#include <regex>

namespace {
// The listeners stand in for the screens and pass the login on from one event to the next: the
// role's reply leads to loginRole, its success to the tables, and these to the extra data. A reply
// with CreateRoleFlag goes to the extra data at once.
class PracticeServerTest : public PracticeTest {
protected:
    // Does what the login screens do.
    void play(const std::function<void()>& begin) {
        // Starting from a logout lets a test play several times, and the later login then shows
        // what has been kept.
        logout();
        eventManager().addEventListener("login_sceneChange", onRole);
        eventManager().addEventListener("role_login_success", onLogin);
        eventManager().addEventListener("get_server_tcdata_success", onTables);
        begin();
        // The loading sign must be up while the first answer is still due, and the single step of
        // 100 has to carry the whole chain of requests to its end.
        EXPECT_TRUE(loading().isShown());
        timer().advance(100);
        EXPECT_FALSE(loading().isShown());
    }

private:
    Listener onRole{[](const Value& reply) {
        if (reply["CreateRoleFlag"]) loginMod().getExtraLoginRoleData();
        else loginMod().loginRole();
    }};
    Listener onLogin{[](Value) { serverCfgMod().getServerTcData(); }};
    Listener onTables{[](Value) { loginMod().getExtraLoginRoleData(); }};
};
}

TEST_F(PracticeServerTest, PlaysTheGameWithASampleRole) {
    for (bool isRelease : {false, true}) {
        switches().BUILDVER = isRelease;
        play([] { loginMod().handleLogin(); });
        EXPECT_TRUE(runtime().alreadyLogin);
        EXPECT_FALSE(roleMod().getNickName().text().empty());
        EXPECT_GT(runtime().SysTime, 0);
    }
}

TEST_F(PracticeServerTest, TheSampleRoleHasMinistersWhoMakeItsPower) {
    play([] { loginMod().handleLogin(); });
    const Value roster = ministerMod().getMinisterList();
    EXPECT_EQ(roster.size(), 40);
    std::int64_t worth = 0;
    for (Value minister : roster.items()) {
        EXPECT_TRUE(ministerCfgMod().getMinisterCfg(minister["Id"])["Name"]) << minister["Id"].text();
        worth += ministerAttributeMod().getMinisterAttributeTotalAdd(minister["Id"]);
    }
    // The role's power is no number of its own: it must equal the sum over the roster, so a change
    // to a sample minister has to be matched in the role's indicators.
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), worth);
}

TEST_F(PracticeServerTest, KeepsARoleThatIsCreated) {
    play([] { loginMod().createRole({{"nickName", "Ann"}, {"headId", 4}, {"sex", 0}}, {}); });
    EXPECT_EQ(roleMod().getNickName(), "Ann");
    EXPECT_TRUE(faceOfRuler().isWoman);
    EXPECT_EQ(court().count(ITEMTYPE::CLOTHES, roleMod().getRoleInfo("HeadId")), 1) << "she owns what she wears";
    // A second login, now without createRole, can only find the name if the server has kept it.
    play([] { loginMod().handleLogin(); });
    EXPECT_EQ(roleMod().getNickName(), "Ann");
}

TEST_F(PracticeServerTest, RefusesInWordsWhatItDoesNotKnow) {
    Value reply;
    practiceServer().request(29999, Value::table(), [&](const Value& own) { reply = own; });
    EXPECT_FALSE(reply) << "an answer never comes inside the request";
    timer().advance(1);
    EXPECT_EQ(reply["Stat"], 1);
    EXPECT_EQ(reply["Info"], "The practice server does not offer this.");
}

TEST_F(PracticeServerTest, TellsItsNewsInThePlayersLanguageAndLeavesPlayersTheirWords) {
    enter("es-es");
    // The callback writes to a local variable, so time has to move on before the return, while
    // that variable still exists.
    const auto ask = [](int action, const Value& fields) {
        Value reply;
        practiceServer().request(action, fields, [&](const Value& own) { reply = own; });
        timer().advance(1);
        return reply;
    };
    // With 900 against a robot's 1, the one request that follows is enough for the victory which
    // the first report tells.
    court().block("RuinsRole").set("MinisterBlood", 900);
    court().block("RuinsAffair").set("AffairContent", {{"RobotId", 1}, {"RobotBlood", 1}});
    ask(15420, Value::table());
    const Value reports = ask(15408, Value::table())["RuinsHistoryInfo"];
    // The sentences are in Spanish, while the name "Empress Liang" and a player's "Thank you,
    // sire." stay as they were written.
    EXPECT_EQ(reports[1]["Content"], "Has vencido a este enemigo: Saqueador de tumbas.");
    EXPECT_EQ(reports[2]["Content"], "Empress Liang ha encontrado un cofre de oro.");

    const Value chat = ask(18003, {{"ChannelList", R"(["system", "common"])"}, {"Time", "2026-05-01 11:00:00"}});
    EXPECT_TRUE(findRecord(chat["MsgList"], {{"Text", "Te damos la bienvenida al reino. Trataos con cortesía."}}));
    EXPECT_TRUE(findRecord(chat["MsgList"], {{"Text", "Thank you, sire."}}));
}

TEST_F(PracticeServerTest, WhatIsGivenAndTakenIsThereAtTheNextLogin) {
    const std::int64_t gold = court().count(203, 0);
    court().give(Value::parse("[[203, 0, 50]]"));
    // After the gift there are gold + 50, so one more than that is refused and nothing is taken.
    // Taking 20 then returns what is left, gold + 30.
    EXPECT_FALSE(court().take(203, 0, gold + 51));
    EXPECT_FALSE(court().take(203, 0, -5)) << "or whoever asks for less than nothing is given it";
    EXPECT_EQ(court().take(203, 0, 20), gold + 30);
    for (const char* language : {"en", "th-la", "ru-ru", "vi-vn"}) {
        enter(language);
        EXPECT_EQ(roleMod().getResource("Golds"), gold + 30);
    }
}

TEST_F(PracticeServerTest, ItsFilesAddUpAndTellTimesFromToday) {
    // The practice folder now points to where the test writes, and the Court below is built only
    // after both files are there, so that it reads them.
    files::setRoot(Folder::practice, documents);
    files::write(Folder::documents, "a.json", R"({"7": {"At": ["now", "now-60"], "Of": {"A": "nowhere"}}})");
    files::write(
        Folder::documents, "b.json", R"({"7": {"At": ["today 05:00:00", "today+2 22:00:00"], "Of": {"B": 1}}})");
    // Tables under the same action are merged and lists joined, in the order of the files. With
    // the clock at noon of May 1, "now-60" is a minute earlier and "today+2" is May 3; "nowhere"
    // merely begins like a time and stays as it is.
    EXPECT_TRUE(same(Court().fixedReply(7), R"({"Of": {"A": "nowhere", "B": 1},
        "At": ["2026-05-01 12:00:00", "2026-05-01 11:59:00", "2026-05-01 05:00:00", "2026-05-03 22:00:00"]})"));
}

TEST_F(PracticeServerTest, TheSeasonsAwardsOfARankingStayClaimedWhenItIsOpenedAgain) {
    constexpr int ranking = 9101, type = 1;
    play([] { loginMod().handleLogin(); });
    const auto open = [] {
        crossRankMod().getCrossActivityData(ranking, {});
        timer().advance(100);
    };
    open();
    EXPECT_TRUE(seasonMod().checkSecondStageAward(type));
    seasonMod().getSecondStageAward({1, ranking, type, 0, true}, {});
    timer().advance(100);
    // Opening the ranking again fetches its data anew, so the claim must be known to the server
    // and not just to the client's memory.
    open();
    EXPECT_FALSE(seasonMod().checkSecondStageAward(type));
}

// Each row of the guide that has an action, what is sent and what comes back is tried out.
TEST_F(PracticeServerTest, AnswersAsTheGuideForServersTells) {
    enter();
    std::ifstream guide("docs/server.md");
    // Three parts are caught: the five digits of the action, the fields to send, which may be
    // absent, and the last column's answer in braces. Rows of another shape do not match and are
    // skipped.
    const std::regex example(R"(^\|[^|]*\| (\d{5})(?: `(.*?)`)? \| .*?`(\{.*\})`.* \|$)"), name(R"re("(\w+)":)re");
    int examples = 0;
    for (std::string line; std::getline(guide, line);) {
        std::smatch row;
        if (!std::regex_match(line, row, example)) continue;
        SCOPED_TRACE(line);
        examples++;
        Value reply;
        const Value fields = row[2].matched ? Value::parse(row[2].str()) : Value::table();
        fields.set("ActivityId", "jadeFish1");    // the event in the guide's second table
        practiceServer().request(std::stoi(row[1]), fields, [&](const Value& answer) { reply = answer.copy(); });
        passTime(1000);
        EXPECT_EQ(reply["Stat"], 0) << reply.json();
        const std::string told = row[3], answer = reply.json();
        // Only the names of the guide's answer are looked for, at whatever depth they stand; the
        // values may differ.
        for (std::sregex_iterator found(told.begin(), told.end(), name), none; found != none; ++found)
            EXPECT_NE(answer.find(found->str()), answer.npos) << found->str() << " is not in " << answer;
    }
    EXPECT_GT(examples, 5);
}
