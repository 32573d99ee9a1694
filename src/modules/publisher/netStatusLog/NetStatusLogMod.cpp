/*
 * Reports request times and the state of the push connection to the publisher's statistics, unless
 * NEW_SDK is set. load starts the log and takes the second that goes out as `uuid` with the push
 * entries. The connect and disconnect calls keep the totals and the start of the connection, and
 * sendPushStatusLog puts the totals so far into the entry.
 */
#include "modules/publisher/netStatusLog/NetStatusLogMod.h"

#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/sdkStatistics.h"
#include "tools/urlUtils.h"

// A publisher with the newer services counts by itself.
namespace {
bool isWanted() { return !switches().NEW_SDK; }
}

void NetStatusLogMod::load() {
    session = deviceSeconds();
    if (isWanted()) sdkStatistics::startStatLog();
}

void NetStatusLogMod::sendHttpStatusLog(bool isSucccess, double consumeTime) {
    if (!isWanted()) return;
    const auto [host, port] = urlUtils::parse(runtime().httpUrl);
    sdkStatistics::addStatLog(
        {{"isSucccess", isSucccess}, {"host", host}, {"port", port}, {"consumeTime", std::int64_t(consumeTime)}});
}

void NetStatusLogMod::sendPushStartLog() { sendPushStatusLog("push_start"); }

void NetStatusLogMod::sendPushConnectedLog() {
    // Tested before the counting, so the totals stay at rest while nothing is sent.
    if (!isWanted()) return;
    connectedSince = timer().uptime();
    connectedTotal++;
    sendPushStatusLog("push_connected");
}

void NetStatusLogMod::sendPushDisconnecedLog(bool madeByClient) {
    if (!isWanted()) return;
    // Connected at 100.5 and disconnected at 160.2 gives 59.7, sent as 59. Without a noted
    // connection the duration is 0, as for a second disconnect in a row, since the start is
    // cleared below.
    const double duration = connectedSince ? timer().uptime() - *connectedSince : 0;
    connectedSince.reset();
    disconnectedTotal++;
    if (madeByClient) initiativeDisconnectTotal++;
    sendPushStatusLog("push_disconnected", std::int64_t(duration));
}

void NetStatusLogMod::sendPushStatusLog(const char* connectionStatus, const Value& connectionDuration) {
    // sendPushStartLog relies on this test, having none of its own.
    if (!isWanted()) return;
    const Value socket = loginMod().getData("getServerInfo")["socket"];
    sdkStatistics::sendPushLog({{"connectionStatus", connectionStatus}, {"uuid", session}, {"host", socket["server"]},
        {"port", socket["port"]}, {"requestType", "WEBSOCKET"}, {"connectedTotal", connectedTotal},
        {"disconnectedTotal", disconnectedTotal}, {"initiativeDisconnectTotal", initiativeDisconnectTotal},
        {"connectionDuration", connectionDuration}, {"isConnected", false}});
}
