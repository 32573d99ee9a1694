/*
 * Sends suspend, resume and exit events to the game while the test moves the device's clock by
 * hand, then checks the game's time, the recount of play time and the notices that other code can
 * hear.
 */
#include "modules/systemEvent/SystemEventMod.h"

#include "ClientTest.h"
#include "config/Runtime.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "modules/data/DataMod.h"

namespace {
class SystemEventModTest : public ClientTest {
protected:
    SystemEventModTest() {
        // The lambda reads `device` at every call, so changing the member moves the clock.
        process<DeviceClock>().seconds = [this] { return device; };
        systemEventMod();
        login();
    }
    static void tell(ApplicationEvent event) { applicationEvents().happened(event); }
    void comeBackAfter(int seconds) {
        tell(ApplicationEvent::suspend);
        device += seconds;
        tell(ApplicationEvent::resume);
    }

    std::int64_t device = 1000;
};
}

// The 299 seconds away are added to noon at once, but the recount waits for 1000 ms of timer time.
TEST_F(SystemEventModTest, AShortAbsenceIsCaughtUpWith) {
    comeBackAfter(299);
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:04:59.000000");
    EXPECT_FALSE(runtime().recountPlayTime);
    timer().advance(1000);
    EXPECT_TRUE(runtime().recountPlayTime) << "the connection had a second to come back";
}

TEST_F(SystemEventModTest, TheGameHearsThatThePlayerLeaves) {
    Heard heard{"__applicationSuspend", "__applicationExit"};
    tell(ApplicationEvent::suspend);
    tell(ApplicationEvent::exit);
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"__applicationSuspend", "__applicationExit"}));
}
