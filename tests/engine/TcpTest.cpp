/*
 * Drives a Tcp against a listening peer in the same process, one frame at a time, through
 * connecting, writing, reading and the end of the connection. The same object connects twice, so a
 * closed Tcp must be usable again.
 */
#include "engine/Tcp.h"
#include "ClientTest.h"
#include "engine/LocalServer.h"

namespace {
using TcpTest = ClientTest;
}

TEST_F(TcpTest, BytesTravelBothWaysUntilOneSideGoes) {
    LocalPeer peer;
    Tcp tcp;
    EXPECT_FALSE(tcp.write("too early"));
    for (const char* host : {"127.0.0.1", "localhost"}) {
        tcp.connect(host, peer.port());
        EXPECT_EQ(tcp.state(), Tcp::State::connecting) << host;
        ASSERT_TRUE(passFramesUntil([&] { return tcp.state() == Tcp::State::open && peer.isConnected(); })) << host;
        EXPECT_EQ(tcp.read(), "") << "nothing has come yet, and nobody waits for it";

        const std::string much(8 << 20, 'a');    // more than fits into the socket
        EXPECT_TRUE(tcp.write(much));
        std::string heard;
        // Leaving the open state also ends the wait, so a lost connection shows up as a wrong text
        // below.
        ASSERT_TRUE(passFramesUntil([&] {
            heard += peer.read();
            return heard.size() >= much.size() || tcp.state() != Tcp::State::open;
        }));
        EXPECT_EQ(heard, much);

        peer.write("last words");
        peer.hangUp();
        heard.clear();
        // Reading comes before the look at the state, so bytes that arrive together with the
        // hang-up are still collected.
        ASSERT_TRUE(passFramesUntil([&] {
            heard += tcp.read();
            return tcp.state() == Tcp::State::closed;
        }));
        EXPECT_EQ(heard, "last words");
    }
}

TEST_F(TcpTest, WhoCannotBeReachedIsClosed) {
    // The temporary LocalPort is destroyed at the end of this statement; just its number is kept.
    const int nobody = LocalPort().port();
    for (const char* host : {"127.0.0.1", "no such name", ""}) {
        Tcp tcp;
        tcp.connect(host, nobody);
        EXPECT_TRUE(passFramesUntil([&] { return tcp.state() == Tcp::State::closed; })) << host;
    }
}
