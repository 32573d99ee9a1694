/*
 * Serves notice pages from a local web server and checks what the callbacks of NoticeMod receive.
 * The fixture points the publisher's route at that server, and shown() sets the page, asks for the
 * notice and passes frames until the HTTP client is idle. The server keeps the head of the last
 * request, from which the address test reads the query.
 */
#include "modules/session/login/NoticeMod.h"
#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "engine/Http.h"
#include "engine/LocalServer.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
class NoticeModTest : public ClientTest {
protected:
    NoticeModTest() {
        switches().BUILDVER = true;
        sdkManager().getRoute = [this] { return Value{{"Root", {{"ossUrl", web.address()}}}}; };
    }

    // What is shown when the operator's server says this.
    std::string shown(const std::string& page, void (NoticeMod::*ask)(Callback<Value>)) {
        // This word remains when the callback is never run, which tells that case apart from a
        // callback that gets null.
        std::string text = "nothing";
        reply = page;
        (noticeMod().*ask)([&](const Value& notice) { text = notice.json(); });
        // The test plays both sides, so the server gets its turn within the loop that waits for
        // the client.
        passFramesUntil([&] {
            web.serve();
            return http().isIdle();
        });
        return text;
    }

    // These stand before web so that they are destroyed after it, since its handler writes to one
    // and reads the other.
    std::string reply, head;
    LocalWeb web{[this](const std::string& asked, const std::string&) {
        head = asked;
        return LocalWeb::page(reply);
    }};
};
}

TEST_F(NoticeModTest, NoticesAreRecordsOrNothing) {
    Heard heard{"get_game_out_notice"};
    EXPECT_EQ(shown(R"({"text": "Hello"})", &NoticeMod::getGameNotice), R"({"text":"Hello"})");
    for (const char* page : {"", "no JSON"}) EXPECT_EQ(shown(page, &NoticeMod::getGameNotice), "nothing");
    // Of the three pages asked for so far only the readable one raises the event.
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(shown(R"({"mail": "a"})", &NoticeMod::getContactNotice), R"({"mail":"a"})");
    EXPECT_EQ(shown("", &NoticeMod::getContactNotice), "nothing");
}

TEST_F(NoticeModTest, TheAddressChangesEveryFiveMinutes) {
    // The slot is the minute of the day divided by five and rounded up: 10:03 is minute 603, which
    // gives 120.6 and so 121, 10:05 gives exactly 121, and 10:06 already 122.
    for (const auto& [time, slot] : {std::pair{"00:00", "0"}, {"00:01", "1"}, {"10:03", "121"}, {"10:05", "121"},
             {"10:06", "122"}, {"23:59", "288"}}) {
        std::tm local{};
        strptime((std::string("2026-05-01 ") + time).c_str(), "%Y-%m-%d %H:%M", &local);
        local.tm_isdst = -1;
        process<DeviceClock>().seconds = [now = std::mktime(&local)] { return now; };
        shown("", &NoticeMod::getGameNotice);
        // The space after the slot ends the number. Without it slot 1 would also be found in an
        // address with 121.
        EXPECT_NE(head.find("/notice/out_game_notice/1001_2_en.json?rd=20260501" + std::string(slot) + " "), head.npos)
            << head;
    }
}

TEST_F(NoticeModTest, TheServersNoticeIsAskedForOnceALogin) {
    Value info{{"id", "1"}, {"noticestate", 1}, {"noticeurl", web.address()}};
    // Captures info by reference, so the address emptied at the end of the test is what the module
    // then gets.
    sdkManager().getServerInfo = [&](const Value&) { return info; };
    login();
    EXPECT_EQ(shown(R"({"status": 0, "notice": "News"})", &NoticeMod::getGameInNotice), R"("News")");
    EXPECT_EQ(shown(R"({"status": 0, "notice": "News"})", &NoticeMod::getGameInNotice), "nothing");
    login();
    bool isShown = false;
    // Nothing serves this request before the next login, so its answer comes too late and must not
    // reach the callback.
    noticeMod().getGameInNotice([&](const Value&) { isShown = true; });
    login();
    EXPECT_EQ(shown(R"({"status": 0, "notice": "News"})", &NoticeMod::getGameInNotice), R"("News")");
    EXPECT_FALSE(isShown) << "it was for the login before";
    login();
    EXPECT_EQ(shown(R"({"status": 1, "notice": "News"})", &NoticeMod::getGameInNotice), "nothing");
    login();
    info.set("noticeurl", "");
    // Without an address the callback does run, with null, unlike after a refusal or a second
    // question.
    EXPECT_EQ(shown("", &NoticeMod::getGameInNotice), "null");
}
