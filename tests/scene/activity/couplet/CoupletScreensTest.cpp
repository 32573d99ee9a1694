/*
 * Two kinds of tests cover the couplet screens. CoupletScreensTest plays against the practice
 * server, with taps on texts and fixed places, and checks the awards, the saved answers and the
 * change of rounds. CoupletClockTest opens the entrance alone and plays the server itself, to
 * control when a round opens, closes or is refused. Both run on a virtual clock that moves only as
 * the tests say, so each helper passes the time its animation needs.
 */
#include "PracticeTest.h"
#include "engine/display/Stage.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/couplet/CoupletActivityOverlay.h"
#include "sdkManager/SdkManager.h"
#include "ui/shown.h"

namespace {
class CoupletScreensTest : public PracticeTest {
protected:
    static void openEntrance() {
        tapText("Couplets");
        passTime(1500);
    }
    static void closeBox() {
        tapAt(952, 62);
        passTime(300);
    }
    static void begin() {
        tapText("Begin");
        passTime(1500);
    }
    // Lets no time pass, so a caller has to do so before it counts on the next screen.
    static void goBack() { tapAt(1076, 56); }

    // Taps tiles, which lie above the scrolls.
    static void place(std::initializer_list<const char*> characters) {
        // Each tile gets 320 ms to reach its blank before the next one is tapped.
        for (const char* character : characters) {
            tapText(character);
            passTime(320);
        }
    }
    static void submit() {
        tapText("OK");
        passTime(1200);
    }
};

// The entrance alone, with a server that the test speaks for.
class CoupletClockTest : public ClientTest {
protected:
    // The clock starts two seconds before round 2 opens. The entrance is asked for twice but the
    // reply is given once, and a single entrance must come of it. The flag is set first so that
    // the rules don't cover the entrance.
    CoupletClockTest() {
        login(Value::table(), "2026-05-01 11:59:58");
        coupletMod().setFlag();
        enterCoupletActivity();
        enterCoupletActivity();
        agree(16301,
            R"({"NextRoundInfo": {"RoundId": 2, "OpenTime": "2026-05-01 12:00:00", "CloseTime": "2026-05-01 12:00:05"}})");
        passTime(1500);
    }
};
}

// No flag is set here, so the rules come up over the entrance first and closeBox has to take them
// away.
TEST_F(CoupletScreensTest, ARoundIsPlayedFromTheMainScreen) {
    enter();
    const std::int64_t silver = roleMod().getResource("Silvers");
    openEntrance();
    picture("couplet_rules");
    drag({560, 540}, {560, 100}, 2000);
    picture("couplet_ranking");
    closeBox();
    picture("couplet_entrance");
    begin();
    // The right order is sun, hills, sea. After the refusal the tiles can be placed anew without a
    // reset.
    place({"hills", "sun", "sea"});
    submit();
    EXPECT_EQ(toasts().back(), "Something is wrong. Look again!");
    place({"sun", "hills", "sea"});
    tapText("OK");
    passTime(500);
    picture("couplet_award");
    passTime(2000);
    EXPECT_EQ(roleMod().getResource("Silvers"), silver + 5000);
    EXPECT_EQ(timesShown("Progress: 2/3"), 1);
    place({"moon", "spring", "stones"});
    submit();

    // Leaves the desk with two of six characters placed. They must still be there on return, since
    // only the other four are added before the answer is submitted.
    place({"yellow", "sing"});
    goBack();
    passTime(1500);
    begin();
    picture("couplet_desk");
    EXPECT_EQ(timesShown("yellow"), 2) << "in its blank, and grey in its slot";
    place({"willows", "white", "rise", "sky"});
    submit();
    picture("couplet_result");
    EXPECT_EQ(timesShown("Rank: No.1"), 1);
    EXPECT_EQ(timesShown("Star of Letters"), 1);
    tapAt(568, 600);
    passTime(1500);
    picture("couplet_first");
    EXPECT_EQ(timesShown("Time Used: 00:00:20"), 1) << "of the first";
    tapText("Begin");
    EXPECT_EQ(toasts().back(), "You have already completed this round.");
    constexpr int starOfLetters = 18;
    enter();
    EXPECT_TRUE(roleMod().checkTitle(starOfLetters)) << "also after the next login";
}

TEST_F(CoupletScreensTest, ATileThatIsOnItsWayIsPlacedOnce) {
    enter();
    coupletMod().setFlag();
    openEntrance();
    begin();
    for (const auto& text : textsIn(*stage().whole())) {
        if (text->text() != "hills") continue;
        // The place is read once, before the first touch, because the tile moves off as soon as it
        // is tapped. The two taps then follow with no time between them, so the second meets a
        // tile in flight and must not place it again.
        const Point at = text->localToContent({});
        for (const auto phase : {TouchEvent::began, TouchEvent::ended, TouchEvent::began, TouchEvent::ended})
            stage().touch(phase, at.x, at.y);
    }
    passTime(400);
    EXPECT_TRUE(same(coupletMod().getRoleRecord()["AnswerData"], R"(["hills"])"));
    tapText("Reset");
    passTime(10);
    EXPECT_EQ(coupletMod().getRoleRecord()["AnswerData"].size(), 0);
}

TEST_F(CoupletScreensTest, TheRoundsEndClosesTheDeskAndTheNextRoundIsFetched) {
    enter();
    coupletMod().setFlag();
    openEntrance();
    begin();
    // Six hours from noon lead past the end of round 1 at 18:00, with the desk still open.
    timer().advance(6 * 3600 * 1000.0);
    EXPECT_EQ(timesShown("Reset"), 0);
    EXPECT_EQ(timesShown("Round 2"), 1);
    begin();
    place({"melts", "peak", "hearth"});
    submit();
    EXPECT_EQ(timesShown("Progress: 2/3"), 1) << "with couplets of its own";
}

TEST_F(CoupletScreensTest, ThePracticeRoundOpensWithTheProgramAtAnyHour) {
    timer().advance(5 * 3600 * 1000.0);
    // The server is made anew after the clock has moved, as it lays out its rounds from the time
    // it starts: at 17:00 the round opens at 17:00 and closes six hours later, at 23:00.
    court() = Court();
    enter();
    openEntrance();
    EXPECT_EQ(coupletMod().getOpenTime(), "2026-05-01 17:00:00");
    EXPECT_EQ(dataMod().getEnvCfg("CoupletOpenTime")[1][2], "23:00:00");
}

TEST_F(CoupletScreensTest, NothingIsLeftOfThem) {
    enter();
    coupletMod().setFlag();
    expectNothingLeft([] {
        openEntrance();
        begin();
        place({"hills"});
        tapText("Reset");
        tapText("Rankings");
        passTime(200);
        closeBox();
        goBack();
        passTime(300);
        goBack();
        EXPECT_EQ(timesShown("Begin"), 0);
        sceneManager().goTo("scene.placeMap.placeMapScene");    // whose tips come and go
        passTime(1000);
    });
}

TEST_F(CoupletClockTest, ALateTickStillOpensTheRoundAndOneRequestAsksForTheNext) {
    Heard heard{"couplet_update_wenquxing"};
    EXPECT_EQ(timesShown("Starts in: "), 1);
    // The clock jumps over 12:00:00 itself. The next tick finds the opening already two seconds
    // past and must still switch to the countdown to the end, with one event.
    setNow("2026-05-01 12:00:02");
    passTime(1000);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(timesShown("Ends in: "), 1);

    int requests = 0;
    Reply open;
    sdkManager().distributeToGameServer = [&](int action, Value, Reply reply) {
        // Keeps the reply back, so the request stays pending through the seconds after 12:00:05,
        // when no second one may follow.
        if (action == 16301) requests++, open = reply;
    };
    passTime(8000);
    // The reply is taken out of open before it is called, so a request sent during the call would
    // be kept and not overwritten. It names no next round, which ends the asking.
    std::exchange(open, {})({{"Stat", 0}});
    passTime(3000);
    EXPECT_EQ(requests, 1) << "and none once it is known that no round follows";
}

TEST_F(CoupletClockTest, TheNextRoundIsAskedForRarelyAndARefusalIsNotTold) {
    int requests = 0;
    sdkManager().distributeToGameServer = [&](int action, Value, Reply reply) {
        if (action == 16301) requests++, reply({{"Stat", 1}, {"Info", "Closed"}});
    };
    // One second past the end of round 2. Each refusal is answered at once, and in 40 seconds only
    // two requests may go out.
    setNow("2026-05-01 12:00:06");
    passTime(40000);
    EXPECT_EQ(requests, 2);
    EXPECT_EQ(toasts(), std::vector<std::string>());
}

TEST_F(CoupletClockTest, OnlyTheFirstFinisherTakesTheStage) {
    // The second finisher comes after the first and must not replace her on the plate or in the
    // ticker.
    for (const auto& [rank, name] : {std::pair{1, "Ann"}, {2, "Bo"}})
        eventManager().dispatchEvent("push1501", {{"data", {{"Rank", rank}, {"NickName", name}, {"UseTime", 61}}}});
    EXPECT_EQ(coupletMod().getFirstRole()["NickName"], "Ann");
    EXPECT_EQ(timesShown("Ann"), 2) << "on the plate and in the ticker";
    passTime(4000);
    picture("couplet_ticker");
}

TEST_F(CoupletClockTest, ARoundThatEndsWhileTheEntranceMakesWayLeavesNoDeskBehind) {
    const char* round = R"({"CurRoundInfo": {"OpenTime": "2026-05-01 12:00:00", "CloseTime": "2026-05-01 12:01:00"}})";
    // Replaces the coming round of the constructor with one that is already running from 12:00:00
    // to 12:01:00.
    coupletMod().enterActivity();
    agree(16301, round);
    expectNothingLeft(
        [&] {
            setNow("2026-05-01 12:00:00");
            passTime(2000);
            tapText("Begin");
            // The round ends right after the tap on Begin, while the entrance is still giving way
            // to the desk.
            setNow("2026-05-01 12:01:00");
            passTime(1000);
            // Turns the clock back and answers the request made at the round's end with the same
            // round, so each repetition starts alike.
            setNow("2026-05-01 12:00:00");
            agree(16301, round);
        },
        10);
}
