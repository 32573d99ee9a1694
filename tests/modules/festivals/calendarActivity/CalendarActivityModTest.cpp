/*
 * Checks the sign-in calendar: how the day is counted, when the event is over, what is forgotten
 * with it, and how awards of two tracks are stored and shown. Every case begins from the same
 * login with an event that starts at 10:00 and has four days of sign states.
 */
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"

#include "ClientTest.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

using CalendarActivityModTest = ClientTest;

namespace {
Value withCalendar() {
    return Value::parse(R"({"TbResources": {}, "CalendarActivity": {"ActivityType": 9, "CalendarRoleData": [2, 1, 3, 0],
        "CalendarActivityData": {"ActivityId": 4, "ThemeId": 2, "ActivityStatus": 1,
            "StartTime": "2026-05-01 10:00:00", "EndTime": "2026-05-09 00:00:00"}}})");
}
}

TEST_F(CalendarActivityModTest, DaysCountFromMidnightUpToTheThemesLimit) {
    login(withCalendar());
    setTable(
        "TcFestivalTheme", R"([{"ThemeId": 2, "ActivityType": 8}, {"ThemeId": 2, "ActivityType": 9, "DaysLimit": 4}])");
    const struct {
        const char* now;
        int day;
        bool isSigned, isOver;
    } cases[] = {{"2026-05-01 23:59:59", 1, true, false}, {"2026-05-02 00:00:00", 2, false, false},
        {"2026-05-04 12:00:00", 4, false, false}, {"2026-05-05 12:00:00", 5, true, false},
        {"2026-05-09 00:00:00", 9, true, true}};
    // The day changes at midnight, not at 10:00 when the event began, and goes on counting past
    // the limit. Days beyond DaysLimit count as signed, so day 5 offers nothing to claim. The
    // limit of 4 is found by theme and ActivityType together, since two rows share theme 2. The
    // event is over at the very second of EndTime.
    for (const auto& [now, day, isSigned, isOver] : cases) {
        setNow(now);
        EXPECT_EQ(calendarActivityMod().getCurrentSignDay(), day) << now;
        EXPECT_EQ(calendarActivityMod().checkCurrentDayIsSign(), isSigned) << now;
        EXPECT_EQ(calendarActivityMod().checkActivityIsOvered(), isOver) << now;
    }
}

TEST_F(CalendarActivityModTest, ASyncWithoutTheEventForgetsIt) {
    login(withCalendar());
    CalendarActivityMod& calendar = calendarActivityMod();
    calendar.enterCalendarActivity({});
    agree(19501, R"({"CalendarAwardCfg": {"GeneralAwardList": [[3, 1, 1], [3, 2, 1]]}})");
    // Day 1 has state 2 and gives its award; day 2 has state 1 and leaves an empty entry, so that
    // the places still match the days.
    EXPECT_TRUE(same(calendar.getAlreadyGetAward(CalendarActivityMod::Track::general), "[[3, 1, 1], []]"));
    EXPECT_FALSE(calendar.checkIsSignAllDay());
    calendar.updateMod({});
    EXPECT_TRUE(calendar.checkActivityIsOvered());
    EXPECT_EQ(calendar.getSignAllDayCount(), 0);
    EXPECT_EQ(calendar.getCalendarAwardWithKey().size(), 0);
}

TEST_F(CalendarActivityModTest, BothTracksAreStoredButTheAdvancedOneIsShownOnlyOnceUnlocked) {
    for (const int isUnlocked : {0, 1}) {
        login(withCalendar());
        Callback<> openBox;
        // The box is not opened by the reply: the caller is handed a function and decides when.
        calendarActivityMod().getCalendarActivitySignAwards(2, 1, [&](Callback<> open) { openBox = open; });
        agree(19502,
            R"({"SignStatus": [2, 2], "GeneralAwardList": [[200, 0, 11]], "AdvancedAwardList": [[203, 0, 22]]})");
        EXPECT_TRUE(calendarActivityMod().checkIsSignAllDay());
        EXPECT_EQ(roleMod().getResource("Golds"), 22);
        // The unlocking comes after the reply but before the box is opened, so it must be read at
        // opening. The 22 Golds are there in both passes, and just their display depends on it.
        calendarActivityMod().updateCalendarActivityRole("IsUnlockAdvancedAward", isUnlocked);
        openBox();
        passTime(300);
        EXPECT_EQ(timesShown("11"), 1);
        EXPECT_EQ(timesShown("22"), isUnlocked);
    }
}
