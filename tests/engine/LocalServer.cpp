/*
 * Small servers on the loopback interface that need no thread of their own. Sockets are asked
 * without waiting, so a test can call them between frames and go on when nothing has come.
 * LocalPort listens, LocalPeer leaves the talk to the test, and LocalWeb gathers the bytes of each
 * client until a request is whole, answers it and closes the connection.
 */
#include "engine/LocalServer.h"

#include "engine/Frames.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <stdexcept>
#include <thread>

namespace {
std::string arrived(int socket) {
    std::array<char, 1 << 16> bytes;
    // Nothing there yet, a closed connection and an error all give an empty string. One call takes
    // up to 65536 bytes.
    const ssize_t size = recv(socket, bytes.data(), bytes.size(), MSG_DONTWAIT);
    return {bytes.data(), size > 0 ? std::size_t(size) : 0};
}
}

bool passFramesUntil(const std::function<bool()>& isDone) {
    const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!isDone()) {
        if (std::chrono::steady_clock::now() > patience) return false;
        frames().pass(1);
        // A short rest gives the network and other threads time without slowing the frames much.
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

LocalPort::LocalPort() : listening(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    // The port is left at 0, so the system picks a free one, and getsockname() then tells which.
    // Tests can run side by side this way.
    if (bind(listening, any, size) != 0 || listen(listening, 16) != 0 || getsockname(listening, any, &size) != 0)
        throw std::runtime_error("no local port");
    number = ntohs(address.sin_port);
}

LocalPort::~LocalPort() { close(listening); }

// The listening socket does not block, so this returns -1 at once when nobody waits.
int LocalPort::accept() const { return ::accept(listening, nullptr, nullptr); }

bool LocalPeer::isConnected() {
    const int next = accept();
    // A newcomer takes the place of the client before it, whose socket is closed first.
    if (next >= 0) {
        hangUp();
        client = next;
    }
    return client >= 0;
}

std::string LocalPeer::read() { return arrived(client); }

// MSG_NOSIGNAL, because writing to a client that has left would otherwise end the process with
// SIGPIPE.
void LocalPeer::write(std::string_view bytes) { send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL); }

void LocalPeer::hangUp() {
    if (client >= 0) close(client);
    client = -1;
}

LocalWeb::~LocalWeb() {
    for (const Client& client : clients) close(client.socket);
}

void LocalWeb::serve() {
    for (int next = accept(); next >= 0; next = accept()) clients.push_back({next, {}});
    // answered() closes the socket when it returns true, so the client has to leave the list then.
    std::erase_if(clients, [this](Client& client) { return answered(client); });
}

bool LocalWeb::answered(Client& client) const {
    client.received += arrived(client.socket);
    const std::size_t end = client.received.find("\r\n\r\n");
    if (end == std::string::npos) return false;
    // The head keeps the end of its last line, and the body begins after all four characters.
    const std::string head = client.received.substr(0, end + 2), body = client.received.substr(end + 4);
    const std::size_t length = head.find("Content-Length: ");
    // "Content-Length: " has 16 characters, and stoul stops at the line end. With a length of 7
    // and 5 bytes here, the request waits for the next call. Without the header the body counts as
    // complete.
    if (length != std::string::npos && body.size() < std::stoul(head.substr(length + 16))) return false;
    const std::string whole = answer(head, body);
    send(client.socket, whole.data(), whole.size(), MSG_NOSIGNAL);
    close(client.socket);
    return true;
}

std::string LocalWeb::page(std::string_view body, std::string_view headers) {
    // Extra headers have to end with their own "\r\n", like "Ani-Time: 60\r\n"; the one added
    // after them is the blank line.
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
           std::string(headers) + "\r\n" + std::string(body);
}
