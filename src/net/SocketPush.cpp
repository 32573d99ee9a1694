/*
 * Keeps one registered connection to a push server and turns its frames into calls of the
 * listeners. A new connection sends the registration; the accepted answer sets `isRegistered`,
 * begins the heartbeats and sends the groups joined so far. A lost connection goes through
 * `retry`, while a refusal or a frame that is no record closes the channel until the next `init`.
 */
#include "net/SocketPush.h"

#include "log/log.h"
#include "runtime/Runtime.h"
#include "value/lists.h"

namespace {
constexpr int registration = 30000, heartbeatId = 30002, groups = 30003, refused = 12004;
constexpr double interval = 5000;    // ms, between heartbeats and between attempts to connect

bool isOfThisSession(const Value& info) {
    return isSameId(info["ServerId"], runtime().serverId) && isSameId(info["AppId"], runtime().appid);
}
}

void SocketPush::init(const std::string& address, int atPort, SdkManager::Push listeners) {
    // A pending `nextTry` reads `server` and `port` only when it fires, so left alone it would
    // start the new connection a second time.
    disconnect();
    // Groups outlive a new `init` only when the listeners ask for it; they are sent again once the
    // new connection has registered.
    if (!listeners.notCleanLabel) labels.clear();
    push = std::move(listeners);
    server = address;
    port = atPort;
    failures = 0;
    socket.start(server, port);
}

void SocketPush::clean() {
    disconnect();
    labels.clear();
}

void SocketPush::join(const std::string& label) {
    if (labels.insert(label).second) sendLabels();
}

void SocketPush::leave(const std::string& label) {
    if (labels.erase(label)) sendLabels();
}

void SocketPush::sendLabels() {
    if (!isRegistered) return;
    const Value all = Value::table();
    for (const std::string& label : labels) all.push(label);
    socket.send(Value({{"ActId", groups}, {"Labels", all}}).json());
}

void SocketPush::disconnect() {
    isRegistered = false;
    timer().cancel(heartbeat);
    timer().cancel(nextTry);
    socket.close();
}

void SocketPush::changeStatus(AsyncSock::Status status, const std::string& message) {
    switch (status) {
    case AsyncSock::Status::connected:
        failures = 0;
        createPush();
        return push.socCreSucListener();
    case AsyncSock::Status::noConnection: return retry();
    case AsyncSock::Status::message: return receive(Value::parse(message));
    }
}

void SocketPush::retry() {
    constexpr int attempts = 3;
    isRegistered = false;
    timer().cancel(heartbeat);
    note("push channel: no connection to " + server + ":" + std::to_string(port));
    // The first three failures in a row each plan another start 5 seconds later. The fourth
    // reports the error and plans nothing.
    if (++failures > attempts) return push.recErrListener({{"server", server}});
    nextTry = timer().performWithDelay(interval, [this] { socket.start(server, port); });
}

void SocketPush::createPush() {
    const Runtime& session = runtime();
    socket.send(Value({{"ActId", registration}, {"Rid", session.rid}, {"ServerId", session.serverId},
                          {"Jwt", session.jwt}, {"AppId", session.appid}})
                    .json());
}

void SocketPush::judgeConnectStatus() {
    // A heartbeat lost with the old connection leaves this false, which would hold back every
    // heartbeat of the new one.
    isAnswered = true;
    timer().cancel(heartbeat);
    heartbeat = timer().performWithDelay(
        interval,
        [this] {
            if (std::exchange(isAnswered, false)) socket.send(Value({{"ActId", heartbeatId}}).json());
        },
        0);
}

void SocketPush::receive(const Value& message) {
    if (!message.isTable() || message["code"] == refused) {
        note(message.isTable() ? "push channel: the session is refused" : "push channel: a frame is no JSON record");
        disconnect();
        return push.sesErrListener(message);
    }
    // `info` comes either as a record or as the JSON text of one.
    const Value sent = message["info"], info = sent.isTable() ? sent : Value::parse(sent.text());
    const Value id = info["MsgType"] ? info["MsgType"] : info["ActId"];
    if (id == registration) {
        if (message["code"] != 0) return note("push channel: the answer to 30000 has code " + message["code"].text());
        isRegistered = true;
        judgeConnectStatus();
        // Groups joined before this moment are in the set but were never sent, as `sendLabels`
        // does nothing until `isRegistered` is true.
        if (!labels.empty()) sendLabels();
    } else if (id == heartbeatId) {
        isAnswered = true;
    } else {
        // Without an id, or with another server's or app's ids, `MsgData` is not even parsed:
        // `body` stays empty and the push ends as a note.
        const Value body = id && isOfThisSession(info) ? Value::parse(info["MsgData"].text()) : Value();
        if (body.isTable()) push.responseListener(id, body);
        else note("push " + id.text("without a number") + ": not for this server, or its MsgData is no record's text");
    }
}
