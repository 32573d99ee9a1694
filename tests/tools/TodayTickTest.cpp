/*
 * Checks that a ticked box stays hidden for the rest of the day and that its listener hears once
 * when the tick runs out.
 */
#include "tools/todayTick.h"
#include "ClientTest.h"

using TodayTickTest = ClientTest;

TEST_F(TodayTickTest, ATickHidesItsBoxUntilMidnight) {
    int runOut = 0;
    const TodayTick box{
        .activityType = "poster", .activityId = 9, .popupType = "signUp", .listener = [&] { runOut++; }};
    TodayTick ticked = box, otherBox = box;
    ticked.selectFlag = true;
    otherBox.popupType = "award";

    login({}, "2026-05-01 23:59:59");
    EXPECT_TRUE(checkLocalCfgData(box));
    setLocalCfgData(ticked);
    EXPECT_FALSE(checkLocalCfgData(box));
    // The two differ in popupType alone, so that is part of what a tick is kept under.
    EXPECT_TRUE(checkLocalCfgData(otherBox));
    EXPECT_EQ(runOut, 0);

    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(checkLocalCfgData(box));
    EXPECT_TRUE(checkLocalCfgData(box));
    EXPECT_EQ(runOut, 1) << "or a box that was shown would open again and again";

    setLocalCfgData(ticked);
    // Saving the box without its flag takes the tick back on the same day.
    setLocalCfgData(box);
    EXPECT_TRUE(checkLocalCfgData(box));
}
