#include "modules/session/systemEvent/SystemEventMod.h"

#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
class SystemEventModTest : public ClientTest {
protected:
    SystemEventModTest() {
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

TEST_F(SystemEventModTest, AShortAbsenceIsCaughtUpWith) {
    std::vector<bool> channels;    // whether each keeps the groups of the last
    sdkManager().initPush = [&](const SdkManager::Push& push) { channels.push_back(push.notCleanLabel); };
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
    comeBackAfter(-3600);
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 12:00:00.000000");
}

TEST_F(SystemEventModTest, ALongAbsenceEndsTheSession) {
    Heard heard{"__logout"};
    comeBackAfter(300);
    EXPECT_EQ(heard.take().size(), 1u);
    login();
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
