/*
 * Sets alarms on the server clock, moves the timer and compares the order in which they rang. Each
 * alarm of the fixture appends its id to one string, which after empties, so every expectation
 * sees just the rings since the last one. A login must come first, as it starts the clock and
 * drops older alarms.
 */
#include "modules/session/alarm/AlarmMod.h"

#include "ClientTest.h"
#include "engine/Timer.h"
#include "modules/session/data/DataMod.h"

namespace {
class AlarmModTest : public ClientTest {
protected:
    // The time is absolute: seconds ahead are added to the present server time.
    void add(const char* id, int secondsAhead) {
        alarmMod().add(id, dataMod().getNowTime() + secondsAhead, [=, this] { rung += id; });
    }
    std::string after(int seconds) {
        timer().advance(seconds * 1000);
        return std::exchange(rung, {});
    }
    std::string rung;
};

struct Tea : Module {
    void init() override {
        const Value time = dataMod().getRoleData("Tea");
        if (time) alarmMod().add("tea", time.integer(), [this] { isReady = true; });
    }
    bool isReady = false;
};
}

TEST_F(AlarmModTest, AlarmsRingOnceInTheOrderOfTheirTimes) {
    login();
    add("late", 5);
    add("b", 3);
    add("a", 1);
    add("gone", 1);
    alarmMod().remove("gone");
    add("moved", 1);
    // Adding a known id again moves its alarm from 1 to 4 seconds, so it is missing from the first
    // three seconds.
    add("moved", 4);
    EXPECT_EQ(after(3), "ab");
    EXPECT_EQ(after(1), "moved");
    login();
    EXPECT_EQ(after(9), "") << "alarms end with their login";
}

// An alarm that adds itself for the present moment must wait for the next round, or the first
// round would never end. "other" is due as well, but is removed before its turn.
TEST_F(AlarmModTest, AnAlarmMayAddItselfAndRemoveOthers) {
    login();
    std::function<void()> again = [&] {
        rung += "again";
        alarmMod().remove("other");
        alarmMod().add("again", 0, again);
    };
    alarmMod().add("again", 0, again);
    add("other", 0);
    EXPECT_EQ(after(1), "again");
    EXPECT_EQ(after(1), "again");
}

TEST_F(AlarmModTest, AFeatureMaySetThemWhileItTakesItsLoginBlocks) {
    module<Tea>();
    alarmMod();
    login();
    // Second 5 of the clock is long past, so the alarm is due at once. It must survive although a
    // login also clears alarms.
    login({{"Tea", 5}});
    timer().advance(1000);
    EXPECT_TRUE(module<Tea>().isReady);
}
