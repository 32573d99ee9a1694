/*
 * Runs dataNetMod against a scripted local web server and checks how requests are written, how
 * answers are judged and when a request is over. ask() sends, answerWith() lays out the answers
 * and passes frames until the client is idle, and the tests then compare heads, bodies, replies
 * and popups. A reply of "null" tells the caller that the request has ended without an answer. An
 * empty list of replies means that the caller has heard nothing yet, for instance because the
 * player may still send the request again. Repetitions that wait for the timer happen only when a
 * test advances it.
 */
#include "ScriptedServer.h"
#include "engine/Timer.h"
#include "engine/crypto/base64.h"
#include "engine/crypto/cipher.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/BanAdditctUi.h"
#include "ui/Loading.h"
#include "ui/NetPopup.h"

using DataNetModTest = ScriptedServer;

TEST_F(DataNetModTest, EveryKindOfRequestHasItsRoadAndForm) {
    // Each row has what the caller hands in, the path and body that the server must see, the
    // answer as it is sent, and that answer as the caller gets it. Action 9999 brings its own
    // token and travels with it, while 9998 has none and uses the one of the runtime. In action
    // 100, appId and AppId are two different fields: 12 becomes logic_region_id and 11 becomes
    // app_id.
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
        // This must stop the test on failure, since the next line reads replies[0].
        ASSERT_EQ(replies.size(), 1u) << row.action;
        EXPECT_TRUE(same(Value::parse(replies[0]), row.reply)) << row.action;
        replies.clear();
    }
}

TEST_F(DataNetModTest, PlayersTrafficIsEnciphered) {
    // With this switch on, the data of a request is enciphered with the session key that the
    // fixture has set.
    switches().BUILDVER = true;
    ask(10051, {{"Rid", 7}});
    // An answer is compressed, then enciphered, then written as base64, and the client has to undo
    // this in reverse. The request, as the check below shows, is enciphered without being
    // compressed.
    const std::string info = toBase64(rc4("key", gzip(R"({"Stat":0})")));
    answerWith({reply(info.c_str())});
    EXPECT_EQ(rc4("key", fromBase64(bodies[0]["data"].text()).value()), R"({"Rid":7})");
    EXPECT_EQ(replies, std::vector<std::string>{R"({"Stat":0})"});
}

TEST_F(DataNetModTest, ACodeDecidesWhatBecomesOfTheRequest) {
    // A caller hears of a failure that is final as one null.
    const std::vector<std::string> lost{"null"};
    struct {
        int code;
        std::vector<std::string> replies;
        // 11002 and 270 end the request with a toast, and 11010 ends it with a popup. 11004 leaves
        // it open behind a popup, and 11003 leaves it open without any sign. 287 is read like a
        // success here, because no scene switch has been set.
        int toasts, popups;
    } cases[] = {{11002, lost, 1, 0}, {270, lost, 1, 0}, {11010, lost, 0, 1}, {11004, {}, 0, 1}, {11003, {}, 0, 0},
        {287, {R"({"Stat":0})"}, 0, 0}};
    bool isText = false;
    for (const auto& row : cases) {
        isText = !isText;    // some servers write it so
        const Value code = isText ? Value(std::to_string(row.code)) : Value(row.code);
        // Toasts and popups pile up over the cases, so only the growth during one case is
        // compared.
        const std::size_t toastsBefore = toasts().size(), popupsBefore = netPopup().shownErrors().size();
        ask(11307);
        EXPECT_TRUE(loading().isShown());
        answerWith({Value({{"code", code}, {"errorinfo", "why"}, {"info", R"({"Stat":0})"}}).json()});
        EXPECT_EQ(loading().isShown(), row.code == 11003) << "it is sent again by itself";
        EXPECT_EQ(std::exchange(replies, {}), row.replies) << row.code;
        EXPECT_EQ(toasts().size() - toastsBefore, row.toasts) << row.code;
        EXPECT_EQ(netPopup().shownErrors().size() - popupsBefore, row.popups) << row.code;
    }
}

TEST_F(DataNetModTest, TheFifthFailureInARowEndsTheSession) {
    const std::string failure = R"({"code":11004,"errorinfo":"worn out"})";
    ask(11307);
    answerWith({failure});
    // The first failure is already there. Confirming sends the same request again, which fails as
    // the second and third time and succeeds on the fourth, one short of the limit.
    for (int i = 2; i <= 4; ++i) {
        ASSERT_EQ(netPopup().shownErrors().back().kind, NET::REQUEST) << i;
        netPopup().shownErrors().back().confirm();
        answerWith({i == 4 ? reply("{}") : failure});
    }
    EXPECT_EQ(replies.size(), 1u) << "a good answer begins a new row";
    // Here each failure comes from a request of its own, so the row is counted across requests.
    // Had the good answer not ended the earlier row of three, the second failure here would
    // already ask for a new login.
    for (int i = 1; i <= 5; ++i) {
        ask(11307);
        answerWith({failure});
        EXPECT_EQ(netPopup().shownErrors().back().kind, i == 5 ? NET::RELOGIN : NET::REQUEST) << i;
    }
    EXPECT_EQ(netPopup().shownErrors().back().message, "worn out");
    // Without the logout, the next failure would be the sixth in a row.
    eventManager().dispatchEvent("__logout");
    ask(11307);
    answerWith({failure});
    EXPECT_EQ(netPopup().shownErrors().back().kind, NET::REQUEST) << "the next session begins a new row, too";
}

TEST_F(DataNetModTest, ARequestIsOpenWhileThePlayerCanSendItAgain) {
    // Hands requests straight to dataNetMod, so that what netProtocol sends ends up at the
    // scripted server.
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        dataNetMod().request(action, fields, answer);
    };
    // control.answer() wraps the handler and makes control open until the request is over. 11004
    // can be tried again and keeps it open, whereas 11002 ends the request and closes it.
    OneRequest control;
    netProtocol().action(101, Value::table(), control.answer([](Value) {}));
    answerWith({R"({"code":11004})"});
    EXPECT_TRUE(control.isOpen());
    netPopup().shownErrors().back().confirm();
    answerWith({R"({"code":11002})"});
    EXPECT_FALSE(control.isOpen()) << "it has failed for good";
}

TEST_F(DataNetModTest, APlayerReadsTheNumberOfALostConnectionAndNoAddress) {
    // The LocalPort lives only for this statement, so its number is one at which no server of the
    // test answers.
    runtime().httpUrl = "http://127.0.0.1:" + std::to_string(LocalPort().port());
    ask(11307);
    // answerWith() would wait for an answer to be fetched, which cannot happen here, so the frames
    // are passed directly.
    ASSERT_TRUE(passFramesUntil([] { return http().isIdle(); }));
    EXPECT_NE(netPopup().shownErrors().back().code.text().find("127.0.0.1"), std::string::npos) << "for the log";
    EXPECT_EQ(netPopup().shownErrors().back().shownCode, 7);
}

TEST_F(DataNetModTest, AProxyWithoutItsServerIsALostConnection) {
    // The body is judged before the status: a 503 with a proper code is an ordinary answer.
    // Without one, 502, 503 and 504 count as a lost connection that the player can try again. A
    // 500 gives neither a popup nor a reply at this point.
    struct {
        const char *status, *body;
        int popups, replies;
    } cases[] = {{"502 Bad Gateway", "<html>", 1, 0}, {"503 Service Unavailable", R"({"error":"none"})", 1, 0},
        {"504 Gateway Timeout", "", 1, 0}, {"500 Internal Server Error", "<html>", 0, 0},
        {"503 Service Unavailable", R"({"code":0,"info":"{}"})", 0, 1}};
    for (const auto& [status, body, popups, answers] : cases) {
        SCOPED_TRACE(status);
        const std::size_t before = netPopup().shownErrors().size();
        ask(11307);
        answerWith({std::string("HTTP/1.1 ") + status + "\r\nConnection: close\r\n\r\n" + body});
        EXPECT_EQ(std::exchange(replies, {}).size(), answers);
        // This also guards the calls of back() below, which need at least one popup.
        ASSERT_EQ(netPopup().shownErrors().size(), before + popups);
        if (popups == 0) continue;
        EXPECT_EQ(netPopup().shownErrors().back().kind, NET::REQUEST);
        // The number shown is the HTTP status, the first three characters of the line, such as
        // 502.
        EXPECT_EQ(netPopup().shownErrors().back().shownCode.text(), std::string(status, 3));
    }
}

TEST_F(DataNetModTest, ARequestThatThePlayerGivesUpEnds) {
    ask(11307, {{"showCancleBtnlag", true}});
    answerWith({R"({"code":11004})"});
    EXPECT_TRUE(replies.empty());
    // Until this call the request is open and its caller has heard nothing. Cancelling ends it
    // with the same null as a final failure.
    netPopup().shownErrors().back().cancel();
    EXPECT_EQ(replies, std::vector<std::string>{"null"});
}

TEST_F(DataNetModTest, UsedUpPlayTimeEndsTheSessionWhereItIsRuled) {
    login();
    // Set again after login(), so that the request reaches the scripted server whatever address
    // the login has left.
    runtime().httpUrl = web.address();
    // This switch makes the difference: with it, 287 shows the ban, ends the login and gives the
    // caller null instead of the info.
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
    // Action 11308 is asked twice with equal fields, to show that equal requests still get ids of
    // their own.
    for (const int action : {11307, 11308, 11308}) ask(action, {{"notRequest", true}});
    // Must be set before the server runs. The request for a token is answered from here, so it
    // does not use up one of the three answers laid out below.
    renewal = R"({"code":0,"jwt":"new"})";
    answerWith({expired, expired, expired});
    EXPECT_EQ(bodies.size(), 4u) << "and one for the token";
    // The waiting requests are sent again by the timer, so without this step the next answers
    // would find nobody asking.
    timer().advance(1);
    answerWith({reply("{}"), reply("{}"), reply("{}")});
    // Bodies 0 to 2 are the first attempts, 3 asks for the token, and 4 to 6 are the repetitions.
    for (int i = 4; i < 7; ++i) EXPECT_EQ(bodies[i]["jwt"], "new");
    EXPECT_EQ(std::exchange(replies, {}).size(), 3u);
    const auto idsOf = [&](std::size_t first) {
        std::set<std::string> ids;
        // The header's name with its colon and space takes 14 of the 27 characters, so the first
        // 13 of the id are compared.
        for (std::size_t i = first; i < first + 3; i++)
            ids.insert(heads[i].substr(heads[i].find("X-Request-Id: "), 27));
        return ids;
    };
    EXPECT_EQ(idsOf(0).size(), 3u) << "two taps are two requests";
    EXPECT_EQ(idsOf(4), idsOf(0)) << "by which a server knows a repetition";

    // A renewal fails with an error code, but also with a success that brings no token. Either way
    // the waiting request ends and the player has to log in again.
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
    // The pause doubles from 1000 to 16000 and is then held at 30000 instead of 32000. Stopping
    // one short of each pause and then adding 1 pins the exact moment of the repetition.
    for (const double pause : {1, 1000, 2000, 4000, 8000, 16000, 30000, 30000}) {
        timer().advance(pause - 1);
        EXPECT_TRUE(http().isIdle()) << pause;
        timer().advance(1);
        EXPECT_FALSE(http().isIdle()) << pause;
        ASSERT_TRUE(passFramesUntil([] { return http().isIdle(); }));
    }
    // A new session does not stop the waiting timer. When it fires, the request is dropped with a
    // null instead of being sent.
    runtime().loginCount++;
    timer().advance(30000);
    EXPECT_TRUE(http().isIdle());
    EXPECT_EQ(replies.size(), 2u) << "its session is over";
    EXPECT_TRUE(netPopup().shownErrors().empty());
}

TEST_F(DataNetModTest, AnAnswerForAnEarlierSessionIsNotRead) {
    ask(11307);
    runtime().loginCount++;    // whoever enters a server begins a session, without a logout before it
    answerWith({reply(R"({"Stat":103})")});
    EXPECT_EQ(replies, std::vector<std::string>{"null"});
    EXPECT_FALSE(loading().isShown());
    EXPECT_TRUE(netPopup().shownErrors().empty());
    // The same answer within its own session does raise the maintenance popup, which proves that
    // the silence above came from the change of session.
    ask(11307);
    answerWith({reply(R"({"Stat":103})")});
    EXPECT_EQ(netPopup().shownErrors().at(0).kind, NET::MAINTENANCE);
    EXPECT_EQ(replies, (std::vector<std::string>{"null", "null"}));
}
