/*
 * Checks what the contest works out from the clock and its stored data: its stage, the state of
 * its main entrance, when a study ends, and which speed-ups and earnings count. The tests log in
 * or begin a study, move the clock with setNow and ask again. The expected times follow from the
 * fixture's academy: 10 wisdom every 600 seconds makes one wisdom worth one minute.
 */
#include "ContestFixture.h"
#include "modules/expeditions/crossContend/ContendMemoMod.h"
#include "modules/expeditions/crossContend/calendar.h"

using namespace crossContend;
using ContestCalendarTest = ContestFixture;

TEST_F(ContestCalendarTest, OnlyTheFirstMorningPreparesAndAwardsIncludeTheirLastSecond) {
    loginWith(R"({"RefreshConfig":{"CrossContendActorNameTimeAhead":3600}})");
    // Play opens at 10:00 and the 3600 seconds ahead put the preparation at 09:00, but on the
    // first day only: 09:30 on the second day is play. The award stage still holds at 00:00:00 on
    // 5 May and ends one second later.
    const std::pair<const char*, std::optional<stage::Type>> cases[] = {{"2026-04-30 23:59:59", {}},
        {"2026-05-01 08:59:59", stage::ACTIVITY_BEFORE_PREPARTION}, {"2026-05-01 09:00:00", stage::ACTIVITY_PREPARTION},
        {"2026-05-01 10:00:00", stage::ACTIVITY_PLAY}, {"2026-05-02 09:30:00", stage::ACTIVITY_PLAY},
        {"2026-05-04 00:00:00", stage::ACTIVITY_AWARD}, {"2026-05-05 00:00:00", stage::ACTIVITY_AWARD},
        {"2026-05-05 00:00:01", stage::ACTIVITY_END}};
    for (const auto& [now, expected] : cases) {
        setNow(now);
        EXPECT_EQ(getCrossContendActivityStage(), expected) << now;
        // An empty stage differs from ACTIVITY_END as well, so the activity must already exist
        // before its first day.
        EXPECT_EQ(crossContendMod().checkActivityExist(), expected != stage::ACTIVITY_END) << now;
    }
    loginWith();
    setNow("2026-05-01 08:00:00");
    EXPECT_TRUE(crossContendMod().checkActivityInProgress() && !crossContendMod().checkActivityInApply());
    sync(Value::table());
    EXPECT_FALSE(crossContendMod().checkActivityExist());
}

TEST_F(ContestCalendarTest, AtASharedSecondTheLaterHoursHoldButThePosterStillShows) {
    loginWith(R"({"CrossContendJoinFlag":1})");
    const std::tuple<const char*, std::optional<int>, bool> cases[] = {{"2026-05-02 04:59:59", {}, false},
        {"2026-05-02 05:00:00", entrance::ACTIVITY_PREPARTION, false},
        {"2026-05-02 10:00:00", entrance::ACTIVITY_OPEN, true}, {"2026-05-02 22:00:00", entrance::ACTIVITY_CLOSE, true},
        {"2026-05-02 22:00:01", entrance::ACTIVITY_CLOSE, false}, {awardStage, entrance::ACTIVITY_END, false}};
    for (const auto& [now, expected, hasPoster] : cases) {
        setNow(now);
        EXPECT_EQ(getMainEntranceCurrentStage(), expected) << now;
        EXPECT_EQ(contendMemoMod().checkShowCrossContendPoster(), hasPoster) << now;
    }
}

TEST_F(ContestCalendarTest, AStudyEndsWithItsPatienceOrItsWisdom) {
    beginStudy();
    const std::int64_t now = dataMod().getNowTime();
    const auto end = [now](Reckoning how) {
        const StudyEnd found = getCrossContendLeftTimes(ownStudy(), now, how);
        return std::tuple(int(found.moment - now), int(found.cause), found.isTie);
    };
    // Patience 50 pays for ten settlements, from 11:45 to 13:25, which is 5100 seconds after noon.
    // The academy's 100 wisdom counts from the settlement at 11:55 and lasts until 13:35, hence
    // 5700. Taken as unsettled it counts from 11:45, so both run out at 13:25 and tie.
    EXPECT_EQ(end({}), std::tuple(5100, 2, false));
    EXPECT_EQ(end({.wisdomOnly = true}), std::tuple(5700, 2, false));
    EXPECT_EQ(end({.isUnsettled = true}), std::tuple(5100, 2, true));
    take(R"({"ActivityData":{"RefreshConfig":{"CrossContendAcademyRefreshTime":["08:00:00","11:49:00","20:00:00"]}},
        "RoleData":{"Patience":500}})");
    EXPECT_EQ(getCrossContendAcademyFreshTime2(true), "2026-5-1 11:49:00");
    EXPECT_EQ(end({.isUnsettled = true}), std::tuple(5400, 3, false));
    // The table has no row for type 9, so no rate is known and the study ends at the moment of
    // asking.
    ownAcademy().set("AcademyType", 9);
    EXPECT_EQ(end({}), std::tuple(0, 2, true));
}

TEST_F(ContestCalendarTest, ADrainedAcademyEndsTheStudyHoweverLateItIsAsked) {
    beginStudy();
    own().set("Patience", 5000);
    const std::int64_t end = dataMod().getNowTime() + 5700;
    // The end must not move with the clock. If the 100 wisdom were counted afresh at 13:30, the
    // study would seem to last until after 15:00 instead of 13:35.
    for (const char* now : {"2026-05-01 12:00:00", "2026-05-01 12:04:00", "2026-05-01 13:30:00"}) {
        setNow(now);
        EXPECT_TRUE(ownStudyEnd().moment == end && ownStudyEnd().cause == StudyEnd::wisdomDrawn) << now;
    }
}

TEST_F(ContestCalendarTest, SpeedUpsThatWouldBeSpentInVainAreWarnedOf) {
    beginStudy();
    own().set("OccupantTime", "2026-05-01 12:00:00");
    const struct {
        int secondsLeft;
        bool isTen, isItem;
        std::optional<int> count, warning;
    } cases[] = {{1500, true, false, {}, 2}, {5520, true, false, {}, 3}, {6000, true, false, {}, {}},
        {480, false, false, {}, 1}, {480, false, true, {}, 4}, {480, false, true, 1, 4}, {720, false, true, 2, 5},
        {720, false, true, 3, 99}, {1500, false, true, 3, 6}, {1500, false, true, 4, {}}, {0, false, true, 1, {}}};
    for (const auto& [left, isTen, isItem, items, warning] : cases) {
        // One wisdom lasts a minute, so 1500 seconds become 25 wisdom. Patience 50 lasts 6000
        // seconds from 12:00, so the wisdom is what runs out first in every case below 6000.
        ownAcademy().set("Wisdom", left / 60);
        EXPECT_EQ(getCrossContendSpeedUpFlag(isTen, isItem, items), warning) << left << " " << items.value_or(0);
    }
}

TEST_F(ContestCalendarTest, OnlyWholeSettlementsAndMinutesCount) {
    beginStudy();
    // The first settlement falls at 11:55:00 and the second at 12:05:00; one second before each,
    // it does not count yet.
    setNow("2026-05-01 11:54:59");
    EXPECT_FALSE(getCrossContendEarnBtnShowFlag());
    setNow("2026-05-01 12:04:59");
    EXPECT_EQ(getCrossContendEarnBtnShowFlag(), 1);
    EXPECT_EQ(getCrossContendPatienceCanLearnTimes(42), 0);
    take(R"({"Academy":{"AcademyType":1}})");
    // Patience 42.4 at 5 per ten minutes lasts 84.8 minutes, cut to 84. Whole settlements would
    // give only 80. Before the viewed academy's type is known, the answer above is 0.
    EXPECT_EQ(getCrossContendPatienceCanLearnTimes(42.4), 84);
}
