// A connection that carries whole messages, beside the frames of the display.
#pragma once
#include "engine/Callback.h"
#include "engine/Frames.h"
#include "engine/Tcp.h"
#include "net/FrameReader.h"

class AsyncSock {
public:
    enum class Status { noConnection, connected, message };    // also a connection that was lost
    explicit AsyncSock(Callback<Status, std::string> tell) : callback(std::move(tell)) {}

    void start(const std::string& server, int port, double timeout = 5000);    // ms; an earlier connection is closed
    void close();
    bool send(std::string_view message);    // false, and "no connection", when it cannot travel
    bool isActive() const { return isConnected; }

private:
    void pass();
    void giveUp();

    Callback<Status, std::string> callback;
    Tcp connection;
    FrameReader reader;
    FrameListener onFrame;
    double patience = 0;    // the uptime at which connecting has taken too long
    bool isConnected = false;
};
