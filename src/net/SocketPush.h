// The push channel over a connection of the client's own: it registers the session, proves that it is alive, and hands
// each push to the listeners of `PushMod`.
#pragma once
#include "engine/Timer.h"
#include "engine/registry.h"
#include "net/AsyncSock.h"
#include "sdkManager/SdkManager.h"

#include <set>

class SocketPush {
public:
    void init(const std::string& server, int port, SdkManager::Push listeners);
    void clean();
    // The server is told all the groups with each change, and again whenever the session has registered.
    void join(const std::string& label);
    void leave(const std::string& label);
    ~SocketPush() { clean(); }

private:
    void changeStatus(AsyncSock::Status status, const std::string& message);
    void createPush();            // registers the session
    void judgeConnectStatus();    // begins the heartbeats
    void sendLabels();
    void disconnect();
    void retry();
    void receive(const Value& message);

    std::string server;
    int port = 0;
    SdkManager::Push push;
    AsyncSock socket{[this](auto status, const std::string& message) { changeStatus(status, message); }};
    Timer::Handle heartbeat, nextTry;
    std::set<std::string> labels;
    bool isRegistered = false;
    bool isAnswered = true;    // the last heartbeat. Until then no other one is sent
    int failures = 0;          // to connect, in a row
};

inline SocketPush& socketPush() { return module<SocketPush>(); }
