/*
 * Taps through the Throne Hall itself, where a levy fills a store, uses up a round and starts the
 * wait for the next. The tests log in with enter() and then open() the hall. What the court should
 * hold is written before enter(), because the client takes it over at the login.
 */
#include "PracticeTest.h"
#include "engine/DeviceClock.h"
#include "interceptRequests.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class ThroneRoomSceneTest : public PracticeTest {
protected:
    static void open() {
        tapText("Throne Hall");
        passTime(100);
    }
    static void leave() {
        tapAt(1076, 56);
        passTime(500);
    }
    static void levy(const char* button) {
        tapText(button);
        passTime(100);
    }
};
}

TEST_F(ThroneRoomSceneTest, ARoundFillsItsStoreAndStartsTheCountdown) {
    enter();
    open();
    EXPECT_EQ(timesShown("All rounds are ready"), 1);
    levy("Collect");
    passTime(300);
    picture("throne_room");
    EXPECT_EQ(roleMod().getResource("Silvers"), 250000 + 8835);
    EXPECT_EQ(timesShown("+8,835"), 1);
    EXPECT_EQ(timesShown("Rounds: 4/5"), 1);
    EXPECT_EQ(timesShown("All rounds are ready"), 0);
}

TEST_F(ThroneRoomSceneTest, SoldiersEatGrainAndTheirRoundsRunOutAndComeBack) {
    enter();
    open();
    // Three taps but two rounds: the third brings the toast, and grain pays for two, 2 * 8,782 =
    // 17,564. After 240 seconds a round is back, so the fourth tap makes three rounds of soldiers
    // in all.
    for (int round = 0; round < 3; round++) levy("Recruit for Grain");
    EXPECT_EQ(toasts(), std::vector<std::string>{"The people need time before the next round."});
    EXPECT_EQ(roleMod().getResource("Grains"), 180000 - 2 * 8782);
    timer().advance(240 * 1000);
    levy("Recruit for Grain");
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000 + 3 * 8782);
}

TEST_F(ThroneRoomSceneTest, AStoreTakesNoMoreThanItHolds) {
    court().block("TbResources").set("Silvers", 799990);
    enter();
    open();
    // A round brings 8,835, but the store has room for 10, so the first tap adds 10 and the second
    // is refused.
    levy("Collect");
    levy("Collect");
    EXPECT_EQ(roleMod().getResource("Silvers"), 800000);
    EXPECT_EQ(toasts(), std::vector<std::string>{"The store is full."});
}

// The practice server lives on the device and reads its clock, so it says nothing more once that is wrong.
TEST_F(ThroneRoomSceneTest, RoundsAndEnergyComeAtTheirTimeWhateverTheDeviceClockSays) {
    const auto trueClock = process<DeviceClock>().seconds;
    // Shared, because the interceptor holds a copy of the pointer and must see what the loop sets
    // later.
    const auto isRight = std::make_shared<bool>();
    interceptRequests([=](const auto& server, int action, const Value& fields, const Reply& answer) {
        if (*isRight) server(action, fields, answer);
    });
    const auto energy = [] { return haremMod().getInitVigorData()["Remaining"]; };
    for (const int days : {1, -1}) {
        SCOPED_TRACE(days);
        // Clock and court are put right first, since the login and the times written below depend
        // on them.
        process<DeviceClock>().seconds = trueClock;
        *isRight = true;
        // Both counters get their next round in 15 seconds: after 5 they must still be at 0, after
        // 10 more at 1. The court is silent by then, so the client has to count by itself.
        const std::string soon = secToDate(Court::now() + 15);
        for (const Value& counter : {court().state("Taxation")["Soldiers"], court().block("Emperor")["Energy"]})
            counter.merge({{"Remaining", 0}, {"ChargeAt", soon}});
        enter();
        open();
        process<DeviceClock>().seconds = [=] { return trueClock() + days * oneDay; };
        *isRight = false;
        passTime(5000);
        EXPECT_EQ(timesShown("Rounds: 0/5"), 1);
        EXPECT_EQ(energy(), 0);
        passTime(10000);
        EXPECT_EQ(timesShown("Rounds: 1/5"), 1);
        EXPECT_EQ(energy(), 1);
    }
}

TEST_F(ThroneRoomSceneTest, LeavesNothingBehind) {
    // With 99 of 100 rounds left and the next one due in 2030, Collect keeps working when the
    // steps are repeated.
    court().state("Taxation")["Silvers"].merge(
        {{"Remaining", 99}, {"MaxRounds", 100}, {"ChargeAt", "2030-01-01 00:00:00"}});
    enter();
    expectNothingLeft(
        [] {
            open();
            levy("Collect");
            leave();
        },
        10);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}
