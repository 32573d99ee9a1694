// Pushes over a connection of the client's own: it registers the session, proves that it is alive, and raises the same
// events as `PushMod`.
#pragma once
#include "engine/Timer.h"
#include "engine/registry.h"
#include "net/AsyncSock.h"
#include "value/value.h"

class SocketPush {
public:
    void init(const std::string& server, int port = 8889);
    void clean();
    ~SocketPush() { clean(); }

private:
    void changeStatus(AsyncSock::Status status, const std::string& message);
    void createPush();            // registers the session
    void judgeConnectStatus();    // begins the heartbeats
    void retry();
    void receive(const Value& message);
    void askForLogin();

    std::string server;
    int port = 0;
    AsyncSock socket{[this](auto status, const std::string& message) { changeStatus(status, message); }};
    Timer::Handle heartbeat, nextTry;
    bool isAnswered = true;    // the last heartbeat. Until then no other one is sent
    int failures = 0;          // to connect, in a row
};

inline SocketPush& socketPush() { return module<SocketPush>(); }
