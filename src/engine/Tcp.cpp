/*
 * Runs one non-blocking connection that moves on only when it is asked. While `addresses` is set
 * it is connecting; with a socket and no addresses it is open; with neither it is closed. `read`
 * and `write` go through `state` first, which takes the next step of connecting or sends what is
 * left over.
 */
#include "engine/Tcp.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <atomic>
#include <cerrno>
#include <thread>

// Shared by the connection and the look-up thread; whichever lets go last frees the list. Until
// `isComplete` is set, a running thread alone may touch the pointers, so it is set last.
struct Tcp::Addresses {
    ~Addresses() {
        if (all) freeaddrinfo(all);
    }
    bool find(const std::string& server, int port, int flags) {
        addrinfo wanted{};
        wanted.ai_flags = flags;
        wanted.ai_socktype = SOCK_STREAM;
        if (getaddrinfo(server.c_str(), std::to_string(port).c_str(), &wanted, &all) != 0) all = nullptr;
        next = all;
        return all;
    }

    addrinfo *all = nullptr, *next = nullptr;    // `next` is tried next
    std::atomic<bool> isComplete = false;
};

namespace {
int begin(const addrinfo& address) {
    const int made = socket(address.ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;
    setsockopt(made, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    setsockopt(made, SOL_SOCKET, SO_KEEPALIVE, &on, sizeof on);
    // A non-blocking connect normally reports EINPROGRESS; `progressOf` finds out later how it
    // ended.
    if (connect(made, address.ai_addr, address.ai_addrlen) == 0 || errno == EINPROGRESS) return made;
    close(made);
    return -1;
}

enum class Progress { waiting, done, failed };

// The socket becomes writable once the attempt is decided either way, and SO_ERROR then tells
// success from failure.
Progress progressOf(int socket) {
    pollfd ready{socket, POLLOUT, 0};
    if (poll(&ready, 1, 0) == 0) return Progress::waiting;
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
    return error ? Progress::failed : Progress::done;
}

bool isOnlyLater() { return errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR; }
}

Tcp::Tcp() = default;
Tcp::~Tcp() { close(); }

void Tcp::connect(const std::string& server, int port) {
    close();
    addresses = std::make_shared<Addresses>();
    // With AI_NUMERICHOST a name fails at once instead of going to the network, so this may run on
    // the caller's thread.
    if (addresses->find(server, port, AI_NUMERICHOST)) {
        addresses->isComplete = true;
        return;
    }
    // A look-up cannot be interrupted, so it may outlive this connection.
    std::thread([found = addresses, server, port] {
        // The thread writes to its own share, which nobody reads any more after `close` or another
        // `connect`.
        found->find(server, port, 0);
        found->isComplete = true;
    }).detach();
}

void Tcp::close() {
    if (socket >= 0) ::close(socket);
    socket = -1;
    addresses.reset();
    unsent.clear();
}

Tcp::State Tcp::state() {
    if (addresses && addresses->isComplete) reach();
    if (addresses) return State::connecting;
    // This may close the connection, so the socket is tested afterwards.
    sendOn();
    return socket >= 0 ? State::open : State::closed;
}

// One step on the way to the first address that answers.
void Tcp::reach() {
    if (socket >= 0) {
        const Progress progress = progressOf(socket);
        // Dropping the addresses is what turns the attempt into an open connection.
        if (progress == Progress::done) addresses.reset();
        if (progress != Progress::failed) return;
        ::close(socket);
        socket = -1;
    }
    // Reached when every address has failed, and also when the look-up found none.
    if (!addresses->next) return close();
    socket = begin(*addresses->next);
    addresses->next = addresses->next->ai_next;
}

std::string Tcp::read() {
    if (state() != State::open) return {};
    std::array<char, 1 << 16> bytes;
    const ssize_t size = recv(socket, bytes.data(), bytes.size(), 0);
    if (size > 0) return {bytes.data(), std::size_t(size)};
    // A size of 0 means that the other side has closed.
    if (size == 0 || !isOnlyLater()) close();
    return {};
}

// True means accepted, not sent: what the system does not take now stays in `unsent`.
bool Tcp::write(std::string_view bytes) {
    if (state() != State::open) return false;
    unsent += bytes;
    sendOn();
    return socket >= 0;
}

void Tcp::sendOn() {
    while (!unsent.empty()) {
        // MSG_NOSIGNAL turns a lost connection into an error instead of a SIGPIPE that would end
        // the program.
        const ssize_t size = send(socket, unsent.data(), unsent.size(), MSG_NOSIGNAL);
        if (size < 0 && isOnlyLater()) return;
        if (size < 0) return close();
        unsent.erase(0, std::size_t(size));
    }
}
