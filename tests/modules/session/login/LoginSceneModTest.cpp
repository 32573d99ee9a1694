/*
 * Sets the device clock to chosen moments to check the two answers that hang on it: whether it is
 * day, and a random number that stays the same within a second.
 */
#include "modules/session/login/LoginSceneMod.h"
#include "ClientTest.h"
#include "engine/DeviceClock.h"

namespace {
using LoginSceneModTest = ClientTest;

void setDeviceTime(int hour, int minute, int second) {
    // Years count from 1900, so 126 is 2026, and the -1 below lets mktime find out about summer
    // time. The clock then stands still until it is set again.
    std::tm local{};
    local.tm_year = 126, local.tm_mday = 1, local.tm_hour = hour, local.tm_min = minute, local.tm_sec = second;
    local.tm_isdst = -1;
    process<DeviceClock>().seconds = [now = std::mktime(&local)] { return now; };
}
}

TEST_F(LoginSceneModTest, DayLastsFromSixToSix) {
    // Both bounds belong to the night: 6:00:00 is still dark, 6:00:01 is day, and 18:00:00 is dark
    // again.
    for (const auto& [hour, second, isDay] :
        {std::tuple{6, 0, false}, {6, 1, true}, {12, 0, true}, {18, 0, false}, {23, 0, false}}) {
        setDeviceTime(hour, 0, second);
        EXPECT_EQ(loginSceneMod().dayOrNight(), isDay) << hour;
    }
}

TEST_F(LoginSceneModTest, ARandomNumberStaysForASecond) {
    EXPECT_EQ(loginSceneMod().getRandomNum(1, 10, 7), 7);
    std::set<std::int64_t> drawn;
    for (int second = 0; second < 60; second++) {
        setDeviceTime(12, 0, second);
        const Value number = loginSceneMod().getRandomNum(1, 3);
        EXPECT_EQ(loginSceneMod().getRandomNum(1, 3), number);
        drawn.insert(number.integer());
    }
    EXPECT_EQ(drawn, (std::set<std::int64_t>{1, 2, 3}));
}
