/*
 * Puts the clocks of regained points into the past and checks what practiceVitality::update makes
 * of them. The first test goes through the counters that tell their next gain, the second takes
 * one that tells its last.
 */
#include "practice/vitality.h"

#include "PracticeTest.h"
#include "practice/paths.h"
#include "tools/time.h"

using PracticeVitalityTest = PracticeTest;

TEST_F(PracticeVitalityTest, WhateverAnEventHasSpentComesBackAtTheTimesThatItTells) {
    enter();
    int counters = 0;
    for (const auto& [path, kind] : court().state("Vitality").fields()) {
        SCOPED_TRACE(path.text());
        if (kind["Left"]) continue;    // it tells its last gain
        const Value counter = practicePaths::valueAt(court().account(), path.text());
        const auto afterSeconds = [&](std::int64_t late) {
            // With 0 the time stays as the last update left it; a positive number makes the gain
            // overdue by that many seconds.
            if (late > 0) counter.set("ChargeAt", secToDate(Court::now() - late));
            practiceVitality::update(court());
            return counter["Remaining"].integer();
        };
        counter.set("Remaining", 0);
        counter.set("ChargeAt", {});
        EXPECT_EQ(afterSeconds(0), 0);
        EXPECT_GT(dateToSec(counter["ChargeAt"]), Court::now());
        EXPECT_EQ(afterSeconds(1), 1);
        EXPECT_GT(dateToSec(counter["ChargeAt"]), Court::now());
        EXPECT_GT(afterSeconds(30 * oneDay), 1);
        EXPECT_FALSE(counter["ChargeAt"]) << "it is full";
        counters++;
    }
    // Without this the test would pass if the loop had skipped each kind.
    EXPECT_GT(counters, 10);
}

TEST_F(PracticeVitalityTest, WhatTellsItsLastGainComesBackFromThereOn) {
    enter();
    const Value climber = court().block("CrossChessRole");
    // 3660 seconds are two spans of 1800 and a minute over. They lift Power from 20 to 30, where
    // the time is emptied.
    climber.merge({{"Power", 20}, {"LastRefreshPowerTime", secToDate(Court::now() - 2 * 1800 - 60)}});
    practiceVitality::update(court());
    EXPECT_EQ(climber["Power"], 30);
    EXPECT_FALSE(climber["LastRefreshPowerTime"]);
    climber.set("Power", 29);
    practiceVitality::update(court());
    EXPECT_EQ(dateToSec(climber["LastRefreshPowerTime"]), Court::now()) << "counted from the first that was spent";
}
