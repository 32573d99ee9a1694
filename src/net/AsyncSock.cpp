/*
 * Polls a connection at each frame and tells the callback of its opening, its messages and its
 * loss. start sets the time limit and the frame listener; pass then does the work until the
 * connection is closed.
 */
#include "net/AsyncSock.h"

#include "engine/Timer.h"

void AsyncSock::start(const std::string& server, int port, double timeout) {
    close();
    patience = timer().uptime() + timeout;
    connection.connect(server, port);
    onFrame = frames().each([this](double) { pass(); });
}

void AsyncSock::close() {
    onFrame.reset();
    isConnected = false;
    connection.close();
    reader = {};
}

// Closing comes first, so that the callback may call start at once without losing the new
// connection.
void AsyncSock::giveUp() {
    close();
    callback(Status::noConnection, {});
}

bool AsyncSock::send(std::string_view message) {
    const bool isSent = connection.write(pack(message));
    if (!isSent) giveUp();
    return isSent;
}

void AsyncSock::pass() {
    const Tcp::State state = connection.state();
    // Past the time limit, a connection still in the making falls through to the next line and is
    // given up.
    if (state == Tcp::State::connecting && timer().uptime() < patience) return;
    if (state != Tcp::State::open) return giveUp();
    // The exchange makes sure that "connected" is told once per connection, and before its
    // messages.
    if (!std::exchange(isConnected, true)) callback(Status::connected, {});
    reader.take(connection.read());
    while (auto message = reader.next()) callback(Status::message, *message);
    if (reader.hasLostStep()) giveUp();
}
