/*
 * Checks the push channel over a local socket: registration, heartbeats, wanted groups, the choice
 * of pushes that become events, and what follows a refusal or a lost connection. open() starts the
 * client and reads its registration. After that, say() writes to the client, while nextMessage()
 * and isSilent() look at what it sent. The socket moves with the frames, but heartbeats and new
 * attempts wait for the timer, so the tests have to advance both.
 */
#include "ClientTest.h"
#include "engine/LocalServer.h"
#include "engine/Timer.h"
#include "net/FrameReader.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "ui/NetPopup.h"

namespace {
// The push server, played by the test.
class SocketPushTest : public ClientTest {
protected:
    SocketPushTest() {
        runtime().serverId = 5;
        runtime().appid = 7;
        runtime().rid = 4;
        runtime().jwt = "token";
        port = peer.port();
        // The port is read anew at each call, so a test can send the next connection elsewhere by
        // changing the member.
        sdkManager().getServerInfo = [this](const Value&) -> Value {
            return {{"socket", {{"server", "127.0.0.1"}, {"port", port}}}};
        };
    }

    // Also serves after a hang-up, since the client has to register on every new connection.
    void open() {
        pushMod().init();
        EXPECT_EQ(nextMessage(), R"({"ActId":30000,"Rid":4,"ServerId":5,"Jwt":"token","AppId":7})");
    }

    std::string nextMessage() {
        std::optional<std::string> next;
        EXPECT_TRUE(passFramesUntil([&] {
            if (peer.isConnected()) sent.take(peer.read());
            return (next = sent.next()).has_value();
        }));
        return next.value_or("");
    }

    // Looks only at what has arrived by now and takes a message out if there is one, so a message
    // found here is gone for nextMessage().
    bool isSilent() {
        sent.take(peer.read());
        return !sent.next();
    }

    // Returns when the client has heard it, and tells the events that it raised.
    std::vector<std::string> say(const std::string& message) {
        // A second push, 302, follows as a marker. Messages are handled in order, so once push302
        // is heard the first has been dealt with, even if it raised nothing. The marker is removed
        // before the events are returned.
        peer.write(pack(message) + pack(R"({"code":0,"info":{"ActId":302,"ServerId":5,"AppId":7,"MsgData":"{}"}})"));
        std::vector<std::string> events;
        EXPECT_TRUE(passFramesUntil([&] {
            for (const std::string& name : heard.take()) events.push_back(name);
            return !events.empty() && events.back() == "push302";
        }));
        events.pop_back();
        return events;
    }

    LocalPeer peer;
    int port = 0;
    FrameReader sent;
    Heard heard{"push301", "push302"};
};
}

TEST_F(SocketPushTest, TheNextHeartbeatWaitsForTheAnswerToTheLast) {
    const std::string heartbeat = R"({"ActId":30002})";
    open();
    // The answer to the registration starts the 5000 until the first heartbeat.
    say(R"({"code":0,"info":{"ActId":30000}})");
    timer().advance(4999);
    EXPECT_TRUE(isSilent());
    timer().advance(1);
    EXPECT_EQ(nextMessage(), heartbeat);
    // Four more periods pass without an answer, and no second heartbeat may go out.
    timer().advance(20000);
    EXPECT_TRUE(isSilent());
    // The info of an answer may be a record or a text that holds one. This line uses the text, and
    // the loop below tries both for pushes.
    say(R"({"code":0,"info":"{\"ActId\":30002}"})");
    for (const char* push : {R"({"MsgType":301,"ServerId":5,"AppId":7,"MsgData":"{}"})",
             R"("{\"MsgType\":301,\"ServerId\":5,\"AppId\":7,\"MsgData\":\"{}\"}")"})
        EXPECT_EQ(say(R"({"code":0,"info":)" + std::string(push) + "}").size(), 1u) << push;
    timer().advance(5000);
    EXPECT_EQ(nextMessage(), heartbeat);
}

TEST_F(SocketPushTest, TheServerKnowsTheWantedGroupsAlsoOnANewConnection) {
    // Asked for before there is a connection, so the label has to be kept until the registration
    // is answered. The number 31 goes out as the text "31".
    const PushLabel early = pushMod().addPushLabel(31);
    const auto registers = [&] { say(R"({"code":0,"info":{"ActId":30000}})"); };
    open();
    EXPECT_TRUE(isSilent());
    registers();
    EXPECT_EQ(nextMessage(), R"({"ActId":30003,"Labels":["31"]})");
    PushLabel late = pushMod().addPushLabel("chat");
    EXPECT_EQ(nextMessage(), R"({"ActId":30003,"Labels":["31","chat"]})");
    // Giving up the label object gives up its group, and the server is sent the shorter list.
    late = {};
    EXPECT_EQ(nextMessage(), R"({"ActId":30003,"Labels":["31"]})");
    // The new connection knows nothing of the old one, so the list has to go out again without
    // anyone adding a label.
    peer.hangUp();
    open();
    registers();
    EXPECT_EQ(nextMessage(), R"({"ActId":30003,"Labels":["31"]})");
}

TEST_F(SocketPushTest, OnlyRecordsForThisServerBecomeEvents) {
    // AppId may come as text, as in the first row. A push is dropped if its server or app differs,
    // if MsgData is not a record, if MsgType is missing, or if it cannot be read at all.
    struct {
        const char* push;
        bool isHeard;
    } cases[] = {{R"({"MsgType":301,"ServerId":5,"AppId":"7","MsgData":"{}"})", true},
        {R"({"MsgType":301,"ServerId":6,"AppId":7,"MsgData":"{}"})", false},
        {R"({"MsgType":301,"ServerId":5,"AppId":8,"MsgData":"{}"})", false},
        {R"({"MsgType":301,"ServerId":5,"AppId":7,"MsgData":"no record"})", false},
        {R"({"ServerId":5,"AppId":7,"MsgData":"{}"})", false}, {"no record", false}};
    open();
    for (const auto& row : cases) {
        notes.clear();
        EXPECT_EQ(say(Value({{"code", 0}, {"info", row.push}}).json()).size(), row.isHeard) << row.push;
        EXPECT_EQ(notes.empty(), row.isHeard) << "a server's author can read why: " << row.push;
    }
}

TEST_F(SocketPushTest, ARefusedSessionHasToLogInAgain) {
    // A code of refusal and an unreadable answer to the registration have the same result.
    for (const char* refusal : {R"({"code":12004})", "no record"}) {
        open();
        const std::size_t shown = netPopup().shownErrors().size();
        peer.write(pack(refusal));
        EXPECT_TRUE(passFramesUntil([&] { return netPopup().shownErrors().size() > shown; })) << refusal;
        // Long enough for a heartbeat or a new attempt to show itself, if one were still planned.
        timer().advance(60000);
        EXPECT_EQ(netPopup().shownErrors().size(), shown + 1) << "and that is the end of this connection";
    }
}

TEST_F(SocketPushTest, ALostConnectionIsMadeAgainThreeTimesAtMost) {
    open();
    peer.hangUp();
    // The wait before a new attempt runs on the timer and the connection itself needs frames, so
    // each frame also moves the timer by 100.
    const auto timePasses = [] { timer().advance(100); };
    EXPECT_TRUE(passFramesUntil([&] {
        timePasses();
        return peer.isConnected();
    }));
    EXPECT_TRUE(netPopup().shownErrors().empty());

    const double start = timer().uptime();
    // From here on the client is sent to a port where the test's peer does not listen, so every
    // attempt fails.
    port = LocalPort().port();
    pushMod().init();
    EXPECT_TRUE(passFramesUntil([&] {
        timePasses();
        return !netPopup().shownErrors().empty();
    }));
    // Three attempts with 5000 before each make at least 15000 before the popup appears.
    EXPECT_GE(timer().uptime() - start, 3 * 5000);
    EXPECT_EQ(notes.back(), "push channel: no connection to 127.0.0.1:" + std::to_string(port));
    timer().advance(60000);
    EXPECT_EQ(netPopup().shownErrors().size(), 1u);
}
