/*
 * Sends real HTTP requests over the loopback interface to a server that lives in the test's own
 * thread. A test sets `reply`, asks through answerOf() or a download, and reads in `sent` what
 * reached the server. Client and server both advance with the frames, so waiting has to go through
 * serveUntil(); blocking in any other way would stop the server too.
 */
#include "engine/Http.h"
#include "ClientTest.h"
#include "engine/LocalServer.h"
#include "engine/files.h"

namespace {
class HttpTest : public ClientTest {
protected:
    // Waits for the answer to one request.
    HttpAnswer answerOf(const HttpRequest& request) {
        std::vector<HttpAnswer> heard;
        http().request(request, [&](HttpAnswer answer) { heard.push_back(std::move(answer)); });
        // A caller may rely on its callback running in a later frame, after request() has
        // returned.
        EXPECT_TRUE(heard.empty()) << "not inside the call";
        EXPECT_TRUE(serveUntil([&] { return !heard.empty(); }));
        // One more frame, in which a callback that was wrongly called twice would show up.
        frames().pass(1);
        EXPECT_EQ(heard.size(), 1u);
        return heard.at(0);
    }

    // The server is served before the question is asked, in each frame; without that a request to
    // it would get no reply.
    bool serveUntil(const std::function<bool()>& isDone) {
        return passFramesUntil([&] {
            web.serve();
            return isDone();
        });
    }

    std::string sent, reply;    // head and body that came; what the server says
    // Reads `reply` when a request is complete, so a test can change it between requests. It is
    // declared after the strings it uses and so is destroyed before them.
    LocalWeb web{[this](const std::string& head, const std::string& body) {
        sent = head + body;
        return reply;
    }};
};
}

TEST_F(HttpTest, ARequestTravelsWithItsHeadersAndBringsTheAnswer) {
    reply = LocalWeb::page("fine", "Ani-Time: 60\r\n");
    const HttpAnswer got = answerOf({web.address() + "/list?1", {{"App-Key", "k"}, {"Game-Rid", ""}}});
    EXPECT_FALSE(got.isError);
    EXPECT_EQ(got.response, "fine");
    EXPECT_EQ(got.responseHeaders.at("ani-time"), "60") << "names are the same in any letter case";
    EXPECT_TRUE(sent.starts_with("GET /list?1 HTTP/1.1\r\n")) << sent;
    EXPECT_NE(sent.find("\r\nApp-Key: k\r\n"), std::string::npos) << sent;
    EXPECT_NE(sent.find("\r\nGame-Rid:\r\n"), std::string::npos) << sent;

    // Seven bytes with a zero among them. A request with a body becomes a POST, and the length
    // must not be taken from the first zero.
    const std::string bytes("{\"a\":\0}", 7);
    answerOf({.url = web.address() + "/forward", .body = bytes});
    // The server hands over the head without the blank line, so in `sent` the body follows the
    // line end of the last header.
    EXPECT_TRUE(sent.starts_with("POST /forward HTTP/1.1\r\n") && sent.ends_with("\r\n" + bytes)) << sent;
}

TEST_F(HttpTest, OnlyWhatCameWholeIsAnAnswer) {
    reply = "HTTP/1.1 502 Bad Gateway\r\nConnection: close\r\n\r\nsorry";
    EXPECT_EQ(answerOf({web.address()}).response, "sorry");
    EXPECT_FALSE(answerOf({web.address()}).isError) << "the server's own error page is for the caller to judge";

    // Nine bytes are promised and four come before the connection closes.
    reply = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf";
    EXPECT_TRUE(answerOf({web.address()}).isError);
    // The temporary port is closed at the end of this statement, so its number is one where nobody
    // listens.
    const int nobody = LocalPort().port();
    for (const std::string& url : {"http://127.0.0.1:" + std::to_string(nobody), std::string("file:///etc/hosts"),
             std::string("http://"), std::string()}) {
        const HttpAnswer got = answerOf({url});
        EXPECT_TRUE(got.isError && !got.response.empty()) << url;
    }
}

TEST_F(HttpTest, AnAddressWithoutASchemeIsAskedInSecret) {
    LocalPeer peer;
    http().request({"127.0.0.1:" + std::to_string(peer.port())}, {});
    std::string hello;
    // isConnected() comes first, as it takes in the client that read() needs. The bytes are
    // gathered over several frames.
    EXPECT_TRUE(passFramesUntil([&] { return peer.isConnected() && !(hello += peer.read()).empty(); }));
    // A TLS record of the type "handshake" begins with 0x16.
    EXPECT_EQ(hello[0], 0x16) << "a handshake, and no word of the request";
}

TEST_F(HttpTest, ASilentServerIsGivenUp) {
    // The system accepts the connection into the queue, but nobody reads or answers. The timeout
    // has to end the request before serveUntil() loses patience.
    const LocalPort silent;
    EXPECT_TRUE(answerOf({.url = "http://127.0.0.1:" + std::to_string(silent.port()), .timeout = 1}).isError);
}

TEST_F(HttpTest, ADownloadTellsHowFarItIsAndLeavesNoPartBehind) {
    files::write(Folder::documents, "song.mp3", "old");
    const std::filesystem::path song = files::pathOf(Folder::documents, "song.mp3");
    double share = 0;
    std::optional<HttpAnswer> got;
    auto load = [&] {
        // Exactly `most` bytes are still allowed; the first failure below has one more.
        return http().download(
            {.url = web.address(), .most = 300000}, song, [&](double now) { share = now; },
            [&](HttpAnswer answer) { got = answer; });
    };
    reply = LocalWeb::page(std::string(300000, 'a'));
    load();
    ASSERT_TRUE(serveUntil([&] { return got.has_value(); }));
    EXPECT_FALSE(got->isError);
    EXPECT_EQ(share, 1);
    EXPECT_EQ(files::read(Folder::documents, "song.mp3"), std::string(300000, 'a'));

    const std::string tooLarge = LocalWeb::page(std::string(300001, 'a'));
    // Unlike request(), a download takes a 404 as an error, as its page is not the file. The good
    // file of the earlier download is gone after a failure as well.
    for (const std::string& failure : {tooLarge, std::string("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone"),
             std::string("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf")}) {
        reply = failure;
        got.reset();
        load();
        ASSERT_TRUE(serveUntil([&] { return got.has_value(); }));
        EXPECT_TRUE(got->isError);
        EXPECT_FALSE(files::exists(Folder::documents, "song.mp3")) << failure;
    }

    got.reset();
    http().cancel(load());
    // A second request gives the cancelled one time to call back or to write, had it gone on.
    answerOf({web.address()});
    EXPECT_FALSE(got.has_value());
    EXPECT_FALSE(files::exists(Folder::documents, "song.mp3"));
}
