// One connection over TCP. No call waits: what takes time goes on whenever `state` is asked, once a frame.
#pragma once
#include <memory>
#include <string>
#include <string_view>

class Tcp {
public:
    Tcp();
    ~Tcp();

    void connect(const std::string& server, int port);    // closes what was open; a name is looked up first
    void close();

    enum class State { closed, connecting, open };
    State state();    // closed also when the other side could not be reached or has gone

    std::string read();                    // what has arrived, perhaps nothing
    bool write(std::string_view bytes);    // false without a connection

private:
    struct Addresses;
    void reach();
    void sendOn();

    std::shared_ptr<Addresses> addresses;    // while connecting
    int socket = -1;
    std::string unsent;
};
