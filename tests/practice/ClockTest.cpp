#include "practice/clock.h"

#include "WalkTest.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "practice/scores.h"

using PracticeClockTest = WalkTest;

TEST_F(PracticeClockTest, TheClockMovesOnOnlyToTheNextEnd) {
    const struct {
        int hours;
        const char *end, *awardEnd;
    } cases[] = {{2, "2026-05-01 18:00:00", "2026-05-02 18:00:00"}, {50, "2026-05-01 12:00:00", "2026-05-02 12:00:00"}};
    for (const auto& [hours, end, awardEnd] : cases) {
        const Value event{{"ActivityId", 7}, {"StartTime", "2026-04-30 00:00:00"}, {"EndTime", "2026-05-01 20:00:00"},
            {"AwardEndTime", "2026-05-02 20:00:00"}};
        practiceClock::moveOn(event, hours * 3600);
        EXPECT_EQ(event["StartTime"], "2026-04-30 00:00:00") << "what is past stays";
        EXPECT_EQ(event["EndTime"], end);
        EXPECT_EQ(event["AwardEndTime"], awardEnd);
        practiceClock::moveOn(event, 50 * 3600);
        practiceClock::moveOn(event, 50 * 3600);
        EXPECT_EQ(event["AwardEndTime"], "2026-05-02 12:00:00") << "there is time to claim the awards";
    }
}

TEST_F(PracticeClockTest, WhoeverSignsUpSeesTheRankingBeginAndEndAndHasItsAward) {
    const auto openRanking = [this] {
        visit("Cross-Server");
        press("Battle of Treasures");
    };
    openRanking();
    press("Sign Up");
    passTime(61'000);
    openRanking();
    EXPECT_TRUE(sees("Leaderboard") && sees("Ends in"));
    for (int deeds = 0; deeds < 30; deeds++) practiceScores::addToCrossRank(court(), crossRankType::equipment, 100);
    openRanking();
    EXPECT_TRUE(sees("Claim your reward in"));
    EXPECT_TRUE(crossRankMod().hasAwardToClaim());
}
