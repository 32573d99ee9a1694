/*
 * Tests the connection reports sent through sendEvent. The push channel keeps running totals of
 * connects and disconnects and measures how long a connection lasted; HTTP requests are reported
 * one by one with host, port and time. The fixture fixes the device clock and server address and
 * keeps the latest report in last.
 */
#include "modules/publisher/netStatusLog/NetStatusLogMod.h"
#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
class NetStatusLogModTest : public ClientTest {
protected:
    NetStatusLogModTest() {
        process<DeviceClock>().seconds = [] { return 1000; };
        sdkManager().getServerInfo = [](const Value&) -> Value {
            return {{"socket", {{"server", "push.example"}, {"port", 8889}}}};
        };
        sdkManager().sendEvent = [this](const std::string&, const Value& report) { last = report; };
    }
    Value last;
};
}

TEST_F(NetStatusLogModTest, ThePushChannelsFortunesAreCounted) {
    // Cleaning the push channel counts as a disconnect made by the client itself, even though
    // nothing was connected: both totals become 1 and the duration is 0.
    pushMod().clean();
    EXPECT_TRUE(same(last, R"({"connectionStatus":"push_disconnected","uuid":1000,"host":"push.example","port":8889,
        "requestType":"WEBSOCKET","connectedTotal":0,"disconnectedTotal":1,"initiativeDisconnectTotal":1,
        "connectionDuration":0,"isConnected":false})"));
    netStatusLogMod().sendPushConnectedLog();
    EXPECT_EQ(last["connectedTotal"], 1);
    timer().advance(1500.7);
    // A disconnect logged directly raises disconnectedTotal but not the client's own count. The
    // 1500.7 on the timer is cut to 1500.
    netStatusLogMod().sendPushDisconnecedLog();
    EXPECT_EQ(last["connectionDuration"], 1500);
    EXPECT_EQ(last["disconnectedTotal"], 2);
    EXPECT_EQ(last["initiativeDisconnectTotal"], 1);
}

TEST_F(NetStatusLogModTest, ARequestIsToldWithItsServer) {
    runtime().httpUrl = "https://game.example:8443/api";
    netStatusLogMod().sendHttpStatusLog(true, 12.9);
    // Host and port are taken out of httpUrl, so the port is text here, and 12.9 loses its
    // fraction.
    EXPECT_TRUE(same(last, R"({"isSucccess":true,"host":"game.example","port":"8443","consumeTime":12})"));
}

TEST_F(NetStatusLogModTest, APublisherWithTheNewerServicesIsToldNothing) {
    switches().NEW_SDK = true;
    pushMod().clean();
    netStatusLogMod().sendHttpStatusLog(true, 1);
    EXPECT_EQ(last, Value());
    switches().NEW_SDK = false;
    pushMod().clean();
    // The count starts at 1, so the clean() made while NEW_SDK was on was not counted either.
    EXPECT_EQ(last["disconnectedTotal"], 1);
}
