/*
 * Tests what happens when the program goes into the background and comes back. A short absence is
 * added to the server's time and followed by a sync, one of 300 seconds or more ends the session,
 * and so does any absence once a new version waits. The fixture replaces the device clock by a
 * number that the tests move themselves. Most tests send the events directly through
 * comeBackAfter(), the last one through SDL and the real loop.
 */
#include "modules/session/systemEvent/SystemEventMod.h"

#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "engine/Frames.h"
#include "engine/Loop.h"
#include "engine/Timer.h"
#include "engine/Window.h"
#include "modules/session/alarm/AlarmMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

#include <SDL.h>

namespace {
class SystemEventModTest : public ClientTest {
protected:
    SystemEventModTest() {
        process<DeviceClock>().seconds = [this] { return device; };
        // The first call creates the module, which has to listen before an event is told.
        systemEventMod();
        login();
    }
    static void tell(ApplicationEvent event) { applicationEvents().happened(event); }
    void comeBackAfter(int seconds) {
        tell(ApplicationEvent::suspend);
        // Only the device clock moves, not the timers, just as in a program that was suspended.
        device += seconds;
        tell(ApplicationEvent::resume);
    }

    std::int64_t device = 1000;
};
}

TEST_F(SystemEventModTest, AShortAbsenceIsCaughtUpWith) {
    std::vector<bool> channels;    // whether each keeps the groups of the last
    sdkManager().initPush = [&](const SdkManager::Push& push) { channels.push_back(push.notCleanLabel); };
    // One second below the limit: 12:00:00 plus 299 seconds is 12:04:59.
    comeBackAfter(299);
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:04:59.000000");
    EXPECT_TRUE(channels.empty()) << "the connection has a second to come back";
    timer().advance(1000);
    EXPECT_TRUE(runtime().recountPlayTime);
    EXPECT_EQ(channels, std::vector<bool>{true});
    answer(10052, {{"Stat", 0}, {"SysTime", "2026-05-01 12:05:02"}});
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:05:02.000000");
}

TEST_F(SystemEventModTest, AClockThatWasSetBackMeanwhileDoesNotMoveTheServersTime) {
    // The difference is negative and must not be added.
    comeBackAfter(-3600);
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:00:00.000000");
}

TEST_F(SystemEventModTest, ALongAbsenceEndsTheSession) {
    Heard heard{"__logout"};
    comeBackAfter(300);
    EXPECT_EQ(heard.take().size(), 1u);
    login();
    // A resume without a suspend before it adds nothing, so the 300 seconds are not counted again.
    tell(ApplicationEvent::resume);
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:00:00.000000") << "nothing is left of the last absence";
}

TEST_F(SystemEventModTest, ANewVersionEndsEveryAbsence) {
    switches().UPDATER.NEWVERSION = true;
    Value options;
    Listener onLogout([&](Value given) { options = given; });
    eventManager().addEventListener("__logout", onLogout);
    comeBackAfter(1);
    EXPECT_TRUE(options["getNewUpdate"]);
}

TEST_F(SystemEventModTest, TheGameHearsThatThePlayerLeaves) {
    Heard heard{"__applicationSuspend", "__applicationExit"};
    tell(ApplicationEvent::suspend);
    tell(ApplicationEvent::exit);
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"__applicationSuspend", "__applicationExit"}));
}

TEST_F(SystemEventModTest, TheTimeAwayCountsOnceAndNothingThatWasMissedRunsInABurst) {
    window().open(Window::Kind::offscreen);
    constexpr int nap = 250, hour = 3600;
    struct Case {
        int seconds;
        bool isTold;    // a program can also be stopped without a word: then the next sync sets the clock
        const char* then;
    };
    // 250 seconds are added to 12:00:00. The untold hour leaves the clock alone. The told hour
    // ends the session, and with it the server's time.
    for (const Case& away : {Case{nap, true, "2026-05-01 12:04:10.000000"},
             Case{hour, false, "2026-05-01 12:00:00.000000"}, Case{hour, true, "1970-01-01 00:00:00.000000"}}) {
        login();
        double steady = 0;
        process<DeviceClock>().steady = [&] { return steady; };
        int ticks = 0, rung = 0;
        const auto ticking = timer().performWithDelay(
            100, [&] { ticks++; }, 0, Timer::Owner::framework);
        // Due 60 seconds after the return. Were the 250 seconds counted twice, it would ring at
        // once.
        alarmMod().add("later", dataMod().getNowTime() + away.seconds + 60, [&] { rung++; });
        const double before = timer().uptime();
        const auto system = [&](Uint32 type) {
            SDL_Event event{};
            event.type = type;
            if (away.isTold) SDL_PushEvent(&event);
        };
        int frame = 0;
        const FrameListener each = frames().each([&](double) {
            // The absence takes place within frame 1. The next frame gives a burst of missed
            // timers the chance to show, then the loop ends.
            if (++frame == 3) loop().quit();
            if (frame != 1) return;
            system(SDL_APP_WILLENTERBACKGROUND);
            device += away.seconds;
            steady += away.seconds * 1000.;
            system(SDL_APP_DIDENTERFOREGROUND);
        });
        loop().run();
        EXPECT_EQ(dataMod().getSysTime(), away.then);
        EXPECT_EQ(timer().uptime(), before) << "it stands still";
        timer().advance(1000);
        // One second makes ten ticks of 100 ms. More would be ticks made up for the absence.
        EXPECT_EQ(ticks, 10);
        EXPECT_EQ(rung, 0);
        // Where the session goes on, the sync that follows the return is answered. After a logout
        // there is none.
        if (runtime().alreadyLogin) agree(10052);
        // The callback refers to ticks, which ends with this round.
        timer().cancel(ticking);
    }
}
