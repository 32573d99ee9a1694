/*
 * Checks how the time and an activity's record give its stage, the seconds left in it, and whether
 * worship or a claim is possible. Most of the tests set the clock, ask ActivityStageMod about a
 * record and compare the answer. The mod remembers the lead time of a first question, so the order
 * of the questions matters in the roster test. The last test covers the calendar sums of DateTool.
 */
#include "modules/activities/common/ActivityStageMod.h"
#include "ClientTest.h"
#include "modules/activities/common/DateTool.h"
#include "tools/time.h"

namespace {
class ActivityStageModTest : public ClientTest {
protected:
    ActivityStageModTest() { login(); }
    const Value activity = Value::parse(R"({"ActivityId":5,"StartTime":"2026-05-01 00:00:00",
        "EndTime":"2026-05-03 20:00:00","AwardEndTime":"2026-05-04 00:00:00","OpenTime":["10:00:00","22:00:00"]})");
};
}

TEST_F(ActivityStageModTest, AnActivityOpensDailyFromItsFirstOpeningToItsEnd) {
    using namespace COMMON_ACTIVITY_STAGE;
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
    };
    // The bounds are uneven: at 10:00:00 the activity still counts as closed with 0 seconds left,
    // while at 22:00:00 it is still open. BEFORE_DAILY_OPEN belongs to the first day; the next
    // morning is DAILY_CLOSE. On the last day the time left at 19:00:00 runs to the daily close at
    // 22:00:00, 10800 seconds, although the activity ends at 20:00:00.
    for (auto [now, stage, left] :
        {Case{"2026-04-30 23:59:59", NOT_ACTIVITY, 0}, Case{"2026-05-01 09:00:00", BEFORE_DAILY_OPEN, 3600},
            Case{"2026-05-01 10:00:00", DAILY_CLOSE, 0}, Case{"2026-05-01 10:00:01", DAILY_OPEN, 43199},
            Case{"2026-05-01 22:00:00", DAILY_OPEN, 0}, Case{"2026-05-01 22:00:01", DAILY_CLOSE, 43199},
            Case{"2026-05-02 08:00:00", DAILY_CLOSE, 7200}, Case{"2026-05-03 19:00:00", DAILY_OPEN, 10800},
            Case{"2026-05-03 20:00:00", AWARD, 14400}, Case{"2026-05-04 00:00:00", NOT_ACTIVITY, 0}}) {
        setNow(now);
        const Phase phase = activityStageMod().judgeActivityStage(activity);
        EXPECT_EQ(phase.stage, stage) << now;
        EXPECT_EQ(phase.left, left) << now;
    }
    EXPECT_EQ(activityStageMod().judgeActivityStage({}).stage, NOT_ACTIVITY);
}

TEST_F(ActivityStageModTest, TheFirstQuestionDecidesWhenTheRosterIsDrawn) {
    using namespace COMMON_ACTIVITY_STAGE;
    setNow("2026-05-01 09:20:00");
    // A lead of 30 minutes puts the draw at 09:30, ten minutes from now. The second question asks
    // for 60, which would mean 09:00, but still gets the 600 seconds of the first.
    EXPECT_EQ(activityStageMod().judgeActivityStage(activity, 30).stage, BEFORE_LIST);
    EXPECT_EQ(activityStageMod().judgeActivityStage(activity, 60).left, 600);
    setNow("2026-05-01 09:30:00");
    EXPECT_EQ(activityStageMod().judgeActivityStage(activity).left, 1800);

    // The new opening time is noticed. From 09:30 to 12:00 are 9000 seconds, so the count runs to
    // the opening itself and the earlier lead of 30 minutes no longer applies.
    activity.set("OpenTime", Value::list({"12:00:00", "22:00:00"}));    // as a sync merges it into the record
    EXPECT_EQ(activityStageMod().judgeActivityStage(activity).left, 9000);
}

TEST_F(ActivityStageModTest, TheWinnerIsWorshippedForTheRestOfTheLastDay) {
    const Value ended = {{"EndTime", "2026-05-03 20:00:00"}};
    // Both ends are left out: worship starts one second after EndTime and is over at 23:59:59.
    for (auto [now, isWorshipped] : {std::pair{"2026-05-03 20:00:00", false}, {"2026-05-03 20:00:01", true},
             {"2026-05-03 23:59:58", true}, {"2026-05-03 23:59:59", false}}) {
        setNow(now);
        EXPECT_EQ(bool(activityStageMod().judgeWorship(ended)), isWorshipped) << now;
    }
    EXPECT_FALSE(activityStageMod().judgeWorship({}));
}

TEST_F(ActivityStageModTest, OnlyARankWithinTheAwardsCanBeClaimedOnce) {
    // The last range ends at 10, so rank 10 can still claim and 11 cannot. Rank 0 lies in no
    // range.
    const Value ranges = Value::parse("[[1,1],[2,10]]");
    const auto waits = [&](int stage, int rank, int claimed) {
        return activityStageMod().checkRankRedStatus(stage, rank, ranges, claimed);
    };
    EXPECT_TRUE(waits(COMMON_ACTIVITY_STAGE::AWARD, 10, 0));
    EXPECT_FALSE(waits(COMMON_ACTIVITY_STAGE::AWARD, 0, 0));
    EXPECT_FALSE(waits(COMMON_ACTIVITY_STAGE::AWARD, 11, 0));
    EXPECT_FALSE(waits(COMMON_ACTIVITY_STAGE::AWARD, 10, 1));
    EXPECT_FALSE(waits(COMMON_ACTIVITY_STAGE::DAILY_OPEN, 10, 0));
}

TEST_F(ActivityStageModTest, CalendarSpansEndAtMidnight) {
    using enum DateTool::Span;
    struct Case {
        const char* moment;
        DateTool::Span span;
        const char* end;
    };
    // Weeks end on Sunday night. 2026-05-01 is a Friday, so its week ends on Monday 05-04 at
    // midnight, and on Sunday at 23:59:59 one second is left. February 2028 has 29 days and still
    // ends at 03-01.
    for (auto [moment, span, end] : {Case{"2026-05-01 12:00:00", day, "2026-05-02 00:00:00"},
             Case{"2026-05-01 12:00:00", week, "2026-05-04 00:00:00"},
             Case{"2026-05-03 23:59:59", week, "2026-05-04 00:00:00"},
             Case{"2028-02-10 00:00:00", month, "2028-03-01 00:00:00"},
             Case{"2026-12-31 08:00:00", year, "2027-01-01 00:00:00"}})
        EXPECT_EQ(secToDate(dateToSec(moment) + DateTool::getLastTimeBySec(span, moment)), end) << moment;
    // Without a moment the current time counts, and from noon to midnight are 43200 seconds.
    EXPECT_EQ(DateTool::getLastTimeBySec(day), 43200);
    // 1900 can be divided by 4 but is a century that 400 does not divide, so it is no leap year.
    EXPECT_EQ(DateTool::getDayByYear(1900), 365);
    EXPECT_EQ(DateTool::getDayByYearMonth(2026, 12), 31);
    EXPECT_EQ(DateTool::getDayOfWeek(2026, 5, 3), 7);
}
