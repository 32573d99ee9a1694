#include "net/DataNetMod.h"
#include "ClientTest.h"
#include "engine/Http.h"
#include "engine/LocalServer.h"
#include "engine/Timer.h"
#include "engine/crypto/base64.h"
#include "engine/crypto/cipher.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "modules/session/archive/ArchiveMod.h"
#include "net/OneRequest.h"
#include "net/netModule.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/BanAdditctUi.h"
#include "ui/Loading.h"
#include "ui/NetPopup.h"

#include <zlib.h>

#include <random>

namespace {
std::string gzip(std::string text) {
    z_stream stream{};
    deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, 16 + MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(text.data());
    stream.avail_in = uInt(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

// A game server that says what the test has put down, first come, first served.
class DataNetModTest : public ClientTest {
protected:
    DataNetModTest() {
        runtime().httpUrl = web.address();
        runtime().jwt = "token";
        runtime().SK = "key";
    }

    void ask(int action, Value fields = Value::table()) {
        dataNetMod().request(action, fields, [this](Value reply) { replies.push_back(reply.json()); });
    }

    // Lets the server answer all that is asked meanwhile. Time does not pass.
    void answerWith(std::vector<std::string> next) {
        answers.insert(answers.end(), next.begin(), next.end());
        ASSERT_TRUE(passFramesUntil([&] {
            web.serve();
            return answers.empty() && http().isIdle();
        }));
    }

    static std::string reply(const char* json) { return Value({{"code", 0}, {"info", json}}).json(); }

    std::vector<std::string> heads, replies;
    std::vector<Value> bodies;
    std::deque<std::string> answers;
    std::string renewal;    // the answer to a session that asks for a new token
    LocalWeb web{[this](const std::string& head, const std::string& body) {
        heads.push_back(head);
        bodies.push_back(Value::parse(body));
        if (head.find("Game-Action-Id: 9998") != head.npos && !renewal.empty()) return LocalWeb::page(renewal);
        const std::string next = answers.at(0);
        answers.pop_front();
        return LocalWeb::page(next);
    }};
};
}

TEST_F(DataNetModTest, EveryKindOfRequestHasItsRoadAndForm) {
    struct {
        int action;
        Value fields;
        const char* path;
        const char* body;
        std::string answer;
        const char* reply;
    } cases[] = {
        {10051, {{"ActionId", 10051}, {"Rid", 7}, {"ServerId", 5}, {"AppId", 11}}, "/forward",
            R"({"jwt":"token","server_id":5,"app_id":11,)"
            R"("data":"{\"ActionId\":10051,\"Rid\":7,\"ServerId\":5,\"AppId\":11}"})",
            reply(R"({"Stat":0,"Gold":3})"), R"({"Stat":0,"Gold":3})"},
        {9999, {{"ServerId", 5}, {"AppId", 11}, {"CPub", "p"}, {"token", "account"}, {"Uid", 4}}, "/jwt_action",
            R"({"c_pub":"p","server_id":5,"act_id":9999,"jwt":"account","user_id":4,"app_id":11})",
            R"({"code":0,"jwt":"new"})", R"({"code":0,"jwt":"new"})"},
        {9998, {{"ServerId", 5}, {"AppId", 11}, {"CPub", "p"}}, "/jwt_action",
            R"({"c_pub":"p","server_id":5,"act_id":9998,"jwt":"token","app_id":11})", R"({"code":0,"jwt":"new"})",
            R"({"code":0,"jwt":"new"})"},
        {100, {{"appId", 12}, {"AppId", 11}, {"Uid", 4}}, "/distribute/find",
            R"({"version":"1.8","app_id":11,"act_id":"global_storage","data":{"logic_region_id":12,)"
            R"("model_name":"user_server_info_data","condition":{"user_id":4}}})",
            R"({"code":0,"data":"{\"code\":0,\"data\":[7]}"})", R"({"code":0,"data":[7]})"},
    };
    for (const auto& row : cases) {
        ask(row.action, row.fields);
        answerWith({row.answer});
        EXPECT_TRUE(heads.back().starts_with(std::string("POST ") + row.path + " HTTP")) << heads.back();
        EXPECT_TRUE(same(bodies.back(), row.body)) << row.action;
        ASSERT_EQ(replies.size(), 1u) << row.action;
        EXPECT_TRUE(same(Value::parse(replies[0]), row.reply)) << row.action;
        replies.clear();
    }
}

TEST_F(DataNetModTest, PlayersTrafficIsEnciphered) {
    switches().BUILDVER = true;
    ask(10051, {{"Rid", 7}});
    const std::string info = toBase64(rc4("key", gzip(R"({"Stat":0})")));
    answerWith({reply(info.c_str())});
    EXPECT_EQ(rc4("key", fromBase64(bodies[0]["data"].text()).value()), R"({"Rid":7})");
    EXPECT_EQ(replies, std::vector<std::string>{R"({"Stat":0})"});
}

TEST_F(DataNetModTest, ACodeDecidesWhatBecomesOfTheRequest) {
    const std::vector<std::string> lost{"null"};
    struct {
        int code;
        std::vector<std::string> replies;
        int toasts, popups;
    } cases[] = {{11002, lost, 1, 0}, {270, lost, 1, 0}, {11010, lost, 0, 1}, {11004, {}, 0, 1}, {11003, {}, 0, 0},
        {287, {R"({"Stat":0})"}, 0, 0}};
    bool isText = false;
    for (const auto& row : cases) {
        isText = !isText;    // some servers write it so
        const Value code = isText ? Value(std::to_string(row.code)) : Value(row.code);
        const std::size_t toastsBefore = toasts().size(), popupsBefore = netPopup().shownErrors().size();
        ask(11307);
        EXPECT_TRUE(loading().isShown());
        answerWith({Value({{"code", code}, {"errorinfo", "why"}, {"info", R"({"Stat":0})"}}).json()});
        EXPECT_FALSE(loading().isShown());
        EXPECT_EQ(std::exchange(replies, {}), row.replies) << row.code;
        EXPECT_EQ(toasts().size() - toastsBefore, row.toasts) << row.code;
        EXPECT_EQ(netPopup().shownErrors().size() - popupsBefore, row.popups) << row.code;
    }
}

TEST_F(DataNetModTest, TheFifthFailureInARowEndsTheSession) {
    const std::string failure = R"({"code":11004,"errorinfo":"worn out"})";
    ask(11307);
    answerWith({failure});
    for (int i = 2; i <= 4; ++i) {
        ASSERT_EQ(netPopup().shownErrors().back().kind, NET::REQUEST) << i;
        netPopup().shownErrors().back().confirm();
        answerWith({i == 4 ? reply("{}") : failure});
    }
    EXPECT_EQ(replies.size(), 1u) << "a good answer begins a new row";
    for (int i = 1; i <= 5; ++i) {
        ask(11307);
        answerWith({failure});
        EXPECT_EQ(netPopup().shownErrors().back().kind, i == 5 ? NET::RELOGIN : NET::REQUEST) << i;
    }
    EXPECT_EQ(netPopup().shownErrors().back().message, "worn out");
}

TEST_F(DataNetModTest, ARequestIsOpenWhileThePlayerCanSendItAgain) {
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        dataNetMod().request(action, fields, answer);
    };
    OneRequest control;
    netProtocol().action(101, Value::table(), control.answer([](Value) {}));
    answerWith({R"({"code":11004})"});
    EXPECT_TRUE(control.isOpen());
    netPopup().shownErrors().back().confirm();
    answerWith({R"({"code":11002})"});
    EXPECT_FALSE(control.isOpen()) << "it has failed for good";
}

TEST_F(DataNetModTest, APlayerReadsTheNumberOfALostConnectionAndNoAddress) {
    runtime().httpUrl = "http://127.0.0.1:" + std::to_string(LocalPort().port());
    ask(11307);
    ASSERT_TRUE(passFramesUntil([] { return http().isIdle(); }));
    EXPECT_NE(netPopup().shownErrors().back().code.text().find("127.0.0.1"), std::string::npos) << "for the log";
    EXPECT_EQ(netPopup().shownErrors().back().shownCode, 7);
}

TEST_F(DataNetModTest, ARequestThatThePlayerGivesUpEnds) {
    ask(11307, {{"showCancleBtnlag", true}});
    answerWith({R"({"code":11004})"});
    EXPECT_TRUE(replies.empty());
    netPopup().shownErrors().back().cancel();
    EXPECT_EQ(replies, std::vector<std::string>{"null"});
}

TEST_F(DataNetModTest, UsedUpPlayTimeEndsTheSessionWhereItIsRuled) {
    login();
    runtime().httpUrl = web.address();
    sdkManager().getSceneSwitch = [] { return Value(1); };
    ask(11307);
    answerWith({R"({"code":287,"info":"{}"})"});
    EXPECT_EQ(banAdditctUi().shownBans(), std::vector<int>{287});
    EXPECT_FALSE(runtime().alreadyLogin);
    EXPECT_EQ(replies, std::vector<std::string>{"null"});
}

TEST_F(DataNetModTest, RequestsWaitForOneNewToken) {
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        dataNetMod().request(action, fields, answer);
    };
    const std::string expired = R"({"code":11009})";
    for (const int action : {11307, 11308, 11308}) ask(action, {{"notRequest", true}});
    renewal = R"({"code":0,"jwt":"new"})";
    answerWith({expired, expired, expired});
    EXPECT_EQ(bodies.size(), 4u) << "and one for the token";
    timer().advance(1);
    answerWith({reply("{}"), reply("{}"), reply("{}")});
    for (int i = 4; i < 7; ++i) EXPECT_EQ(bodies[i]["jwt"], "new");
    EXPECT_EQ(std::exchange(replies, {}).size(), 3u);
    const auto idsOf = [&](std::size_t first) {
        std::set<std::string> ids;
        for (std::size_t i = first; i < first + 3; i++)
            ids.insert(heads[i].substr(heads[i].find("X-Request-Id: "), 27));
        return ids;
    };
    EXPECT_EQ(idsOf(0).size(), 3u) << "two taps are two requests";
    EXPECT_EQ(idsOf(4), idsOf(0)) << "by which a server knows a repetition";

    for (const char* failure : {R"({"code":0})", R"({"code":11013})"}) {
        renewal = failure;
        const std::size_t shown = netPopup().shownErrors().size();
        ask(11307);
        answerWith({expired});
        EXPECT_EQ(std::exchange(replies, {}), std::vector<std::string>{"null"}) << renewal;
        ASSERT_EQ(netPopup().shownErrors().size(), shown + 1) << renewal;
        EXPECT_EQ(netPopup().shownErrors().back().kind, NET::RELOGIN);
    }
}

TEST_F(DataNetModTest, WithoutANetworkBackgroundRequestsAreRepeatedInGrowingPauses) {
    runtime().httpUrl = "http://127.0.0.1:" + std::to_string(LocalPort().port());
    ask(10051);
    ask(10052, {{"notRequest", true}});
    ASSERT_TRUE(passFramesUntil([] { return http().isIdle(); }));
    EXPECT_EQ(replies, std::vector<std::string>{"null"}) << "the next round asks anew";
    for (const double pause : {1, 1000, 2000, 4000, 8000, 16000, 30000, 30000}) {
        timer().advance(pause - 1);
        EXPECT_TRUE(http().isIdle()) << pause;
        timer().advance(1);
        EXPECT_FALSE(http().isIdle()) << pause;
        ASSERT_TRUE(passFramesUntil([] { return http().isIdle(); }));
    }
    runtime().loginCount++;
    timer().advance(30000);
    EXPECT_TRUE(http().isIdle());
    EXPECT_EQ(replies.size(), 2u) << "its session is over";
    EXPECT_TRUE(netPopup().shownErrors().empty());
}

TEST_F(DataNetModTest, AnAnswerForAnEarlierSessionIsNotRead) {
    ask(11307);
    runtime().loginCount++;
    stage().root()->clear();    // as a logout does
    answerWith({reply(R"({"Stat":103})")});
    EXPECT_EQ(replies, std::vector<std::string>{"null"});
    EXPECT_FALSE(loading().isShown());
    EXPECT_TRUE(netPopup().shownErrors().empty());
    ask(11307);
    answerWith({reply(R"({"Stat":103})")});
    EXPECT_EQ(netPopup().shownErrors().at(0).kind, NET::MAINTENANCE);
    EXPECT_EQ(replies, (std::vector<std::string>{"null", "null"}));
}

TEST_F(DataNetModTest, AnUnreadableAnswerIsNotedWithoutTheSessionsKeys) {
    struct {
        int action;
        bool isShown;
    } cases[] = {{11307, true}, {9999, false}, {9998, false}};
    for (const auto& row : cases) {
        ask(row.action);
        answerWith({"<secret"});
        const Value noted = archiveMod().getReqErrorData();
        const Value error = noted[noted.size()];
        EXPECT_EQ(error["ActionId"], row.action);
        EXPECT_EQ(error["Url"], web.address());
        EXPECT_EQ(error["ErrorInfo"]["event"].text().find("secret") != std::string::npos, row.isShown) << row.action;
    }
}

// Whatever a server sends, the client goes on.
TEST_F(DataNetModTest, DamagedAnswersNeverGetThrough) {
    std::mt19937 random(1);
    const std::string good[] = {reply(R"({"Stat":0,"List":[1,{"A":2}]})"), R"({"code":"0","data":"{\"code\":0}"})"};
    for (const bool isEnciphered : {false, true}) {
        switches().BUILDVER = isEnciphered;
        const std::string packed = gzip(R"({"Stat":0})");
        for (int i = 0; i < 5000; ++i) {
            std::string body = isEnciphered ? packed : good[i % 2];
            for (int change = int(random() % 4); change >= 0; --change) body[random() % body.size()] = char(random());
            if (isEnciphered) body = reply(toBase64(rc4("key", body)).c_str());
            if (i % 7 == 0) body.resize(random() % body.size());
            const int action = i % 3 ? 10051 : SESSION::findRole;
            const Value read = netModule::bodyOf(action, {false, body, {}});
            ASSERT_TRUE(read.isTable());
            const Value got = netModule::replyOf(action, read);
            ASSERT_TRUE(got.isNone() || got.isTable());
        }
    }
}

TEST_F(DataNetModTest, AnAnswerThatIsNoReplyIsToldInCommonWordsAndSavedAsAnExcerpt) {
    for (const std::string& page : {"<html>\xA9 " + std::string(100'000, 'x'), std::string(R"({"error":"gateway"})"),
             std::string(R"({"code":0,"jwt":"secret)")}) {
        ask(9999);
        for (int i = 0; i < 5; i++) {
            answerWith({page});
            if (i < 4) timer().advance(30000);
        }
        ASSERT_TRUE(netPopup().isSessionOver()) << page.substr(0, 20);
        EXPECT_EQ(netPopup().shownErrors().back().message, "");
        EXPECT_EQ(std::exchange(replies, {}), std::vector<std::string>{"null"});
        registry::unload();
    }
    ask(11307);
    answerWith({"<html>\xA9 " + std::string(100'000, 'x')});
    const std::string saved = files::read(Folder::documents, "gLocalConfig.data").value();
    EXPECT_LT(saved.size(), 3000u);
    EXPECT_TRUE(Value::parse(saved)["reqErrorListData"]);
}

TEST_F(DataNetModTest, AnActionNeverEndsWithoutAWord) {
    ask(11307);
    answerWith({R"({"code":500})"});
    EXPECT_EQ(toasts().size(), 1u);
    EXPECT_FALSE(netPopup().isSessionOver());
    switches().BUILDVER = true;
    ask(11307);
    answerWith({reply(toBase64(rc4("another key", gzip(R"({"Stat":0})"))).c_str())});
    EXPECT_TRUE(netPopup().isSessionOver());
    EXPECT_EQ(replies, (std::vector<std::string>{"null", "null"}));
    EXPECT_EQ(heads.size(), 2u) << "what the server has carried out is not sent again";
}

TEST_F(DataNetModTest, TheLogTellsWhatWasWrongWithAnAnswer) {
    struct {
        const char *answer, *note;
    } cases[] = {{"<html>", "request 10051: the answer is no JSON record with a code"},
        {R"({"code":11010})", "request 10051: the answer has code 11010"},
        {R"({"code":0,"info":"{"})",
            "request 10051: the answer's info is no JSON record, or was packed in another way"}};
    for (const auto& row : cases) {
        ask(10051, {{"notRequest", true}});
        answerWith({row.answer});
        EXPECT_EQ(std::exchange(notes, {}), std::vector<std::string>{row.note});
    }
    ask(10051);
    answerWith({reply(R"({"Stat":1})")});
    EXPECT_EQ(notes, std::vector<std::string>{}) << "a refusal is no fault";
}

TEST_F(DataNetModTest, AReplyThatInflatesBeyondAllMeasureIsNotRead) {
    switches().BUILDVER = true;
    const std::string padded = R"({"Stat":0})" + std::string(17 << 20, ' ');
    EXPECT_FALSE(netModule::replyOf(11307, {{"code", 0}, {"info", toBase64(rc4("key", gzip(padded)))}}));
}
