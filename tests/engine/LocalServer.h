// Servers on this machine for tests of what travels. They run in the test's own thread, with each frame.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Passes frames in real time until `isDone`. False when that takes too long.
bool passFramesUntil(const std::function<bool()>& isDone);

class LocalPort {
public:
    LocalPort();
    ~LocalPort();
    LocalPort(const LocalPort&) = delete;
    LocalPort& operator=(const LocalPort&) = delete;

    int port() const { return number; }
    int accept() const;    // the socket of a client that has come, or -1

private:
    int listening, number = 0;
};

// Talks to one client at a time, byte by byte as the test says.
class LocalPeer : public LocalPort {
public:
    ~LocalPeer() { hangUp(); }

    bool isConnected();    // takes in who has come
    std::string read();    // what has arrived
    void write(std::string_view bytes);
    void hangUp();

private:
    int client = -1;
};

// Answers HTTP requests.
class LocalWeb : public LocalPort {
public:
    using Answer = std::function<std::string(std::string head, std::string body)>;
    explicit LocalWeb(Answer whole) : answer(std::move(whole)) {}
    ~LocalWeb();

    std::string address() const { return "http://127.0.0.1:" + std::to_string(port()); }
    void serve();

    static std::string page(std::string_view body, std::string_view headers = "");    // a good answer

private:
    struct Client {
        int socket;
        std::string received;
    };
    bool answered(Client& client) const;

    Answer answer;
    std::vector<Client> clients;
};
