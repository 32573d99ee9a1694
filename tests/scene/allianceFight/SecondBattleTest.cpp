/*
 * Walks through two battles of an alliance war at eight moments, from noon of the war's fourth day
 * to its last morning. Each moment is a test parameter that moves the device clock, and the
 * court's war data then tells whether the first battle counts and whether the second one, which no
 * longer does, finds the siege begun.
 */
#include "WalkTest.h"
#include "moveDeviceClock.h"
#include "tools/time.h"

namespace {
struct Coming {
    const char* name;
    std::int64_t later;             // than at noon of the war's fourth day
    bool isOnLastEvening = true;    // before the rankings close; else it only comes if he sends soldiers
};
void PrintTo(const Coming& coming, std::ostream* out) { *out << coming.name; }

constexpr int anHour = 3600;
// JustBeforeEight is 19:58:20, so two fights of 61 seconds run past 20:00. JustBeforeMidnight is
// 23:58:50, and its second fight ends at 00:00:52.
const Coming comings[] = {{"AtNoon", 0}, {"JustBeforeEight", 8 * anHour - 100}, {"InTheEvening", 9 * anHour},
    {"JustBeforeMidnight", 12 * anHour - 70}, {"ADayLate", oneDay}, {"OnTheNextEvening", oneDay + 9 * anHour},
    {"TwoDaysLate", 2 * oneDay}, {"OnTheLastMorning", 2 * oneDay + 21 * anHour, false}};

class SecondBattleTest : public WalkTest, public testing::WithParamInterface<Coming> {
protected:
    void fight() {
        press("South Sea", "Send");
        press("OK");
        passTime(61'000);
    }
};
INSTANTIATE_TEST_SUITE_P(, SecondBattleTest, testing::ValuesIn(comings), testing::PrintToStringParamName());
}

TEST_P(SecondBattleTest, CountsAndLeadsToTheSiege) {
    enter();
    moveDeviceClock(GetParam().later);
    enter();
    const Value war = court().block("AllianceWar");
    visit("Alliance");
    press("Alliance War", "Enter");
    fight();
    EXPECT_FALSE(sees("no longer count"));
    const std::string lastEvening = secToDate(dateToSec(war["Rankings"]["EndTime"]) - oneDay, "20:00:00");
    EXPECT_EQ(war["Sea"]["BattleTime"] == lastEvening, GetParam().isOnLastEvening);
    EXPECT_GT(dateToSec(war["Siege"]["StartTime"]), Court::now());
    fight();
    EXPECT_TRUE(sees("no longer count"));
    EXPECT_LE(dateToSec(war["Siege"]["StartTime"]), Court::now());
}
