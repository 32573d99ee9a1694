/*
 * Checks how the practice server lets the time of its events run by moving their dates nearer
 * while the player acts. Deeds pass hours until five minutes are left, and these run by the clock
 * alone. The rules of each event are data in the state "Standings", with dotted paths to its
 * score, its end and its running game, so several tests loop over them.
 * practiceStandings::update() has to follow a change for it to take effect.
 */
#include "practice/clock.h"

#include "WalkTest.h"
#include "engine/DeviceClock.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "practice/paths.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "tools/time.h"

using practiceClock::lastMinutes;
using PracticeClockTest = WalkTest;

TEST_F(PracticeClockTest, TheClockMovesOnOnlyToTheNextEnd) {
    // It is noon on 2026-05-01. Two hours bring the end from 20:00 to 18:00. Of fifty only eight
    // can be used, since the end may not fall before now, and the end of the awards moves by the
    // same eight.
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
        // Once the event has ended, further hours must not eat into the day for claiming.
        practiceClock::moveOn(event, 50 * 3600);
        practiceClock::moveOn(event, 50 * 3600);
        EXPECT_EQ(event["AwardEndTime"], "2026-05-02 12:00:00") << "there is time to claim the awards";
    }
}

TEST_F(PracticeClockTest, TheLastFiveMinutesRunByThemselvesWhateverIsDone) {
    // From 22:00 ten hours would lead to 12:00, so the end stops at 12:05, five minutes from now.
    // An end that is already this near or past does not move, nor does any end for 0 hours; an
    // empty endAfter stands for this.
    const struct {
        const char* end;
        int hours;
        const char* endAfter;
    } cases[] = {{"2026-05-01 22:00:00", 4, "2026-05-01 18:00:00"}, {"2026-05-01 22:00:00", 10, "2026-05-01 12:05:00"},
        {"2026-05-01 12:06:00", 4, "2026-05-01 12:05:00"}, {"2026-05-01 12:05:00", 4, {}},
        {"2026-05-01 12:01:00", 4, {}}, {"2026-05-01 11:00:00", 4, {}}, {"2026-05-01 22:00:00", 0, {}}};
    for (const auto& [end, hours, endAfter] : cases) {
        const Value event{{"EndTime", end}, {"AwardEndTime", "2026-05-02 22:00:00"}};
        EXPECT_EQ(practiceClock::passFor(event, event["EndTime"], hours), endAfter != nullptr) << end;
        EXPECT_EQ(event["EndTime"], endAfter ? endAfter : end);
    }
}

TEST_F(PracticeClockTest, AStepThatCostsStaminaAndBringsScoreTakesItsHoursOnce) {
    const auto end = [] { return dateToSec(court().block("CrossTowerActivity")["EndTime"]); };
    visit("Cross-Server");
    press("Tower Climb");
    press("Climb");
    back();    // the guide
    // Taken only after the first climb, so that just the automatic one is measured.
    const std::int64_t before = end();
    press("Auto Climb");
    // The step changes both stamina and score, yet the end may come nearer by the hours of one
    // step only.
    EXPECT_EQ(before - end(), court().state("Standings")["tower"]["Hours"].integer() * 3600);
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
    // Enough deeds to bring the end down to the last minutes, which the clock then has to pass.
    for (int deeds = 0; deeds < 30; deeds++) practiceScores::addToCrossRank(court(), crossRankType::equipment, 100);
    // lastMinutes is in seconds, passTime() takes milliseconds.
    passTime(lastMinutes * 1000);
    openRanking();
    EXPECT_TRUE(sees("Time left to claim"));
    EXPECT_TRUE(crossRankMod().hasAwardToClaim());
}

// Whatever a game brings on its way, its event waits until it is over; some games later the last minutes run.
TEST_F(PracticeClockTest, NoEventEndsInTheMidstOfAGame) {
    int gamesOfAll = 0;
    for (const auto& [name, standing] : court().state("Standings").fields()) {
        if (!standing["While"]) continue;
        SCOPED_TRACE(name.text());
        const auto placeOf = [rules = standing](const char* field) {
            return practicePaths::placeIn(court().account(), rules[field].text());
        };
        const auto [role, score] = placeOf("Score");
        const auto [record, game] = placeOf("While");
        // Without a path for what is spent, the score is counted up twice for each deed.
        const auto [counter, spent] = placeOf(standing["Spent"] ? "Spent" : "Score");    // a score is a deed, too
        const auto secondsLeft = [event = practicePaths::valueAt(court().account(), standing["Event"].text())] {
            return dateToSec(event["EndTime"]) - Court::now();
        };
        practiceStandings::update(court());
        int games = 0;
        // The limit of 10 only keeps a clock that stands still from looping forever.
        for (; games < 10 && secondsLeft() > lastMinutes; games++) {
            const std::int64_t before = secondsLeft();
            record.set(game, true);
            for (int deeds = 0; deeds < 30; deeds++) {
                role.add(score, 1);
                counter.add(spent, 1);
                practiceStandings::update(court());
                EXPECT_EQ(secondsLeft(), before);
            }
            // With the game gone, the next update may pass the hours that were held back.
            record.set(game, {});
            practiceStandings::update(court());
        }
        EXPECT_EQ(games, 3);
        gamesOfAll += games;
    }
    // Three games each for six events; the sum would show if one of them lost its rule for games.
    EXPECT_EQ(gamesOfAll, 18);
}

// Also what others have of the player, such as votes, and until the next event of its kind.
TEST_F(PracticeClockTest, AnEndedEventKeepsItsScores) {
    int events = 0;
    for (const auto& [name, standing] : court().state("Standings").fields()) {
        if (!standing["Event"]) continue;
        SCOPED_TRACE(name.text());
        const auto [event, end] =
            practicePaths::placeIn(court().account(), standing["Event"].text() + "." + standing["End"].text("EndTime"));
        const auto [role, score] = practicePaths::placeIn(court().account(), standing["Score"].text());
        // The first update settles the new end before the score is read. The second one takes the
        // points back if the event is over, so the gain is 0, or else leaves all 7.
        const auto gainOf = [role = role, score = score](int points) {
            practiceStandings::update(court());
            const std::int64_t before = role[score].integer();
            role.add(score, points);
            practiceStandings::update(court());
            return role[score].integer() - before;
        };
        event.set(end, secToDate(Court::now()));
        EXPECT_EQ(gainOf(7), 0);
        event.set(end, secToDate(Court::now() + 600));
        EXPECT_EQ(gainOf(7), 7);
        events++;
    }
    // Guards against a loop that skips nearly everything and so proves nothing.
    EXPECT_GT(events, 30);
}

TEST_F(PracticeClockTest, WatersThatOpenOnlyLaterAreOpenBetweenTwoTripsWheneverTheFirstBegan) {
    for (const char* start : {"2026-05-01 01:00:00", "2026-05-01 10:00:00", "2026-05-01 17:00:00"}) {
        // Set before the court is made, so that its dates are laid out from this start.
        process<DeviceClock>().seconds = [=] { return dateToSec(start); };
        const Court court;
        const Value event = court.block("CrossFishActivity"), days = event["OpenMapDict"]["2"]["OpenDay"][1];
        const auto areOpen = [&] {
            // The waters must stay open for another hour, not just for this moment.
            return dateToSec(days[1]) <= Court::now() && Court::now() + 3600 < dateToSec(days[2]);
        };
        int trips = 0;
        for (; trips < 4 && !areOpen(); trips++)
            practiceClock::pass(event, court.state("Standings")["fishingTogether"]["Hours"]);
        EXPECT_LT(trips, 4) << start;
    }
}

// The rules of all of them are data, so each is gone through.
TEST_F(PracticeClockTest, DeedsBringEachEventToItsEndWhereItsRankingPays) {
    const struct {
        const char *name, *standing;
        std::vector<const char*> way = {"Ranking", "Rank Rewards", "Claim"};
        bool isInHub = true;
    } events[] = {{"Celadon Kiln", "kiln"}, {"Tower Climb", "tower"}, {"Fortune Board", "fortuneBoard"},
        {"Team Climb", "teamClimb"}, {"Island", "island"}, {"Match Three", "matchThree"}, {"Naadam", "naadam"},
        {"Ancient Ruins", "crossRuins"},
        {"Academy Contest", "contest", {"Rewards", "Ranking", "Rank Rewards", "Claim"}},
        {"Patrol", "patrol", {"Rewards", "Ranking", "Rank Rewards", "Claim"}},
        {"Conquest", "conquest", {"Rewards", "Ranking", "Rank Rewards", "Claim"}},
        {"Fishing", "fishingTogether", {"Ranking", "Rank Rewards", "Total Score", "Claim"}}, {"Football", "football"},
        {"Imperial Feast", "crossFeast", {"Total Score", "Rank Rewards", "Claim"}},
        {"Feast", "feast", {"Total Score", "Rank Rewards", "Claim"}, false},
        {"Ruins", "ruins", {"Ranking", "Rank Rewards", "Claim"}, false},
        {"Sea Trade", "seaTrade", {"Ranking", "Rank Rewards", "Claim"}, false}};
    enter();
    for (const auto& event : events) {
        const auto [role, score] =
            practicePaths::placeIn(court().account(), court().state("Standings")[event.standing]["Score"].text());
        // An update after each single point lets the hours pass deed by deed, as in play.
        for (int deeds = 0; deeds < 100; deeds++) {
            role.add(score, 1);
            practiceStandings::update(court());
        }
    }
    // All events have been brought to their last minutes by now, so one wait ends them together.
    passTime(lastMinutes * 1000);
    for (const auto& [name, standing, way, isInHub] : events) {
        SCOPED_TRACE(name);
        visit(isInHub ? "Cross-Server" : name);
        if (isInHub) press(name);
        // Read before the steps, the last of which is the claim that has to bring gold.
        const std::int64_t gold = court().count(203, 0);
        for (const char* tapped : way) press(tapped);
        EXPECT_GT(court().count(203, 0), gold);
        back();
    }
    expectOwnsWhatTheServerSays();
}
