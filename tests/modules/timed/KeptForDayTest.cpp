/*
 * Moves the clock through six moments and counts up at each one, so every expected number tells
 * whether a value has begun its day again since the moment before. One value ends its day at
 * midnight, the other at 05:00:00.
 */
#include "modules/timed/KeptForDay.h"
#include "ClientTest.h"

namespace {
using KeptForDayTest = ClientTest;

struct Purse {
    int spentToday = 0, spent = 0;
    void beginDay() { spentToday = 0; }
};
}

TEST_F(KeptForDayTest, ADayEndsAtMidnightOrWhereItsOwnerSaysSo) {
    login();
    KeptForDay<int> deeds, late([] { return Value("05:00:00"); });
    KeptForDay<Purse> purse;
    const struct {
        const char* now;
        int deeds, late;
    } cases[] = {{"2026-05-01 12:00:00", 1, 1}, {"2026-05-01 23:59:59", 2, 2}, {"2026-05-02 00:00:00", 1, 3},
        {"2026-05-02 04:59:59", 2, 4}, {"2026-05-02 05:00:00", 3, 1}, {"2026-05-09 05:00:00", 1, 1}};
    int all = 0;
    for (const auto& [now, ofDay, ofLateDay] : cases) {
        setNow(now);
        EXPECT_EQ(++*deeds, ofDay) << now;
        EXPECT_EQ(++*late, ofLateDay) << now;
        EXPECT_EQ(++purse->spentToday, ofDay) << now;
        // beginDay() leaves spent alone, so it runs on to 6 while spentToday starts again.
        EXPECT_EQ(++purse->spent, ++all) << now;
    }
}
