/*
 * Takes a player through the football event: choosing a team, training, shop, results by day, the
 * stadium with its match, packets and cheers, and the rankings. A test first sets records of the
 * court, then calls open() and reads the page by its texts. Where the event has to change under an
 * open page, new times go to footballMod() directly. The clock starts at noon on a day of the
 * event and decides what counts as played, paid or over, so tests move it with passTime(),
 * setNow() or moveDeviceClock().
 */
#include "WalkTest.h"
#include "modules/games/football/FootballLiveMod.h"
#include "moveDeviceClock.h"
#include "practice/clock.h"
#include "tools/time.h"
#include "topLayer.h"

namespace {
class FootballPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Football");
    }

    static void endTheMatch() {
        // times is the court's own list, so set() ends the match on the server as well, and the
        // client gets a copy of its own. Entry 5 is the last whistle, which now lies ten minutes
        // before noon.
        const Value times = court().block("CrossSoccerActivity")["CrossSoccerGameTimeList"];
        times.set(5, "11:50:00");
        footballMod().updateCrossSoccerActivity({{"CrossSoccerGameTimeList", times.copy()}});
    }
};
}

TEST_F(FootballPageTest, ThePlayerSupportsTrainsAndShops) {
    open();
    press("Training");
    press("Drill", "Train");
    EXPECT_EQ(timesSent(16804), 0) << "he has no team yet";
    press("Cranes", "Support");
    press("OK");
    EXPECT_EQ(sent(16804)["SweepStatus"], 1) << "then he gets what he tapped";
    press("OK");
    press("Nobody is in training", "Choose");
    press("Lady Meilin");
    EXPECT_TRUE(sees("Lady Meilin In training"));
    press("Special drill", "Train");
    EXPECT_EQ(sent(16804)["SweepStatus"], 3);
    press("OK");
    press("Buy Power");
    press("OK");
    EXPECT_TRUE(sees("Training Power 3/5") && sees("Score 130"));
    look("football_training");
    EXPECT_TRUE(sees("Each one brings a reward. 1,500 Play")) << "a special run costs no Training Power";

    press("Shop");
    // The 130 points less 120 leave 10. Each of the two days that Cranes won pays 150, which makes
    // 160 and then 310, and three purchases for 60 leave 130.
    press("120 Points", "Buy");
    press("OK");
    press("OK");
    EXPECT_TRUE(sees("Points 10"));
    look("football_shop");
    press("Days");
    look("football_days");
    press("Day 1: Cranes", "Claim");
    EXPECT_TRUE(sees("Points 160"));
    press("Day 2: Cranes", "Claim");
    EXPECT_TRUE(sees("Points 310")) << "each day has its own reward";
    press("Shop");
    for (int ball = 0; ball < 3; ball++) {
        press("60 Points", "Buy");
        for (int box = 0; box < 2; box++) press("OK");
    }
    EXPECT_TRUE(sees("Points 130"));
    press("Today");
    EXPECT_TRUE(sees("My team Cranes"));
    EXPECT_TRUE(sees("Stadium closes in"));
    look("football_today");
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, SupportersOfALosingTeamEarnLess) {
    // Team 2 is Tigers, who lost on day 2. Their supporters get 100, so 60 becomes 160, where a
    // supporter of the winners gets 150.
    court().block("CrossSoccerRole").merge({{"SupportTeamId", 2}, {"SoccerPoint", 60}});
    open();
    press("Days");
    press("Day 2: Tigers", "Claim");
    EXPECT_EQ(court().block("CrossSoccerRole")["SoccerPoint"], 160);
}

TEST_F(FootballPageTest, TheDayOfTheFinalIsPaidFromItsOwnOpeningOn) {
    court().block("CrossSoccerActivity").make("CrossSoccerActivityTimeList").set(5, "23:00:00");
    court().block("CrossSoccerRole").merge({{"SupportTeamId", 1}, {"SoccerPoint", 60}});
    // The clock moves before the page opens, so that it opens on day 3 with the matches of day 2
    // among its results.
    moveDeviceClock(oneDay);
    open();
    press("Days");
    press("Day 3: Cranes", "Claim");
    EXPECT_GT(court().block("CrossSoccerRole")["SoccerPoint"].integer(), 60);
    EXPECT_TRUE(sees("Results of day 2 Cranes beat Tigers 2 : 1"));
    press("Today");
    EXPECT_FALSE(sees("Cranes – Tigers")) << "that was yesterday";
}

TEST_F(FootballPageTest, PowerThatGrewBackCountsBeforeAnyIsBoughtOrSpent) {
    // A point grows back in 30 minutes. From 09:50 to noon are 130 minutes, which make 4 points,
    // and the bought one fills the 5. If the purchase did not count them first, the page would
    // show fewer.
    court()
        .block("CrossSoccerRole")
        .merge({{"SupportTeamId", 1}, {"TrainNum", 0}, {"LastRefreshTrainTime", "2026-05-01 09:50:00"}});
    open();
    press("Training");
    press("Buy Power");
    press("OK");
    EXPECT_TRUE(sees("Training Power 5/5"));
    press("Drill", "Train");
    press("OK");
    EXPECT_TRUE(sees("Training Power 4/5")) << "the clock of the next point has just begun";
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, FullPowerThatIsSpentTakesItsTimeToComeBack) {
    // The stamp is ten hours old, which is worth 20 points. Spending from full Power has to start
    // the time anew, or the point would be back at once. After 2 s the wait is therefore a little
    // under 30 minutes.
    court()
        .block("CrossSoccerRole")
        .merge({{"SupportTeamId", 1}, {"TrainNum", 5}, {"LastRefreshTrainTime", "2026-05-01 02:00:00"}});
    open();
    press("Training");
    press("Drill", "Train");
    press("OK");
    passTime(2000);
    EXPECT_TRUE(sees("Training Power 4/5 Next in 00:29:"));
}

TEST_F(FootballPageTest, TheStadiumPlaysTheMatchOutWithItsPacketsAndCheers) {
    court().block("CrossSoccerActivity").set("StartTime", "2026-05-01 00:00:00");
    open();
    press("Days");
    EXPECT_TRUE(sees("Cranes beat Tigers"));
    EXPECT_FALSE(sees("Phoenixes beat")) << "they still play";
    press("Today");
    // This is how the match that is still running will end. No page may tell it before
    // endTheMatch().
    EXPECT_FALSE(sees("1 : 3"));
    press("Stadium");
    // During a match the stadium leads straight to the pitch, and back() uncovers the list of
    // matches below it.
    back();
    EXPECT_TRUE(sees("2 : 1"));
    EXPECT_TRUE(sees("Playing"));
    look("football_stadium");
    press("Cranes – Tigers", "Line-up");
    EXPECT_TRUE(sees("speed 60"));
    back();
    press("Red Packets");
    // The packets for Phoenixes appear once their match is over, while those for Cranes, whose
    // match is decided, are there already.
    EXPECT_FALSE(sees("Goal for Phoenixes!"));
    EXPECT_TRUE(sees("Opened by Regent Mio"));
    press("Goal for Cranes!", "Open");
    EXPECT_TRUE(sees("Opened by Practice"));
    look("football_packets");
    press("Cheers");
    // Without a team this cheer leads to the choice of one and is sent after it, so it is the
    // first of the two that count.
    press("Beat the drums", "Cheer");
    press("Cranes", "Support");
    press("OK");
    EXPECT_TRUE(sees("Cheers so far: 1")) << "once he has chosen a team";
    press("Light the fireworks", "Cheer");

    endTheMatch();
    press("Matches");
    EXPECT_TRUE(sees("1 : 3"));
    press("Red Packets");
    EXPECT_TRUE(sees("Goal for Phoenixes!"));
    back();
    press("Days");
    EXPECT_TRUE(sees("Phoenixes beat Swallows"));
    EXPECT_TRUE(sees("3 : 1"));
    EXPECT_TRUE(sees("Points 120")) << "each cheer has earned what it cost";
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, TheMatchRunsOnThePitchForWhoeverComes) {
    const auto comeAt = [this](const char* now, const char* name) {
        // The pitch is left before the clock jumps, so that it opens with the match as it stands
        // at the new time.
        back();
        setNow(now);
        press("Swallows – Phoenixes", "Watch");
        passTime(50);
        picture(name);
    };
    open();
    press("Stadium");
    EXPECT_TRUE(sees("0 : 0"));
    EXPECT_TRUE(sees("Swallows"));
    comeAt("2026-05-01 12:00:33", "football_match");
    const Value goals = footballLiveMod().getLocalMatchData()[2]["goalRecord"][1];
    // Dividing by 60 turns the record into seconds after the kick-off at 12:00:00. A value of 2400
    // would give 40, and the picture would be taken 2 s later, at 12:00:42.
    const std::int64_t first = goals[2][1][2].integer() / 60;
    // The string from secToDate() lives until comeAt() has returned, so its pointer stays valid
    // for the whole call.
    comeAt(secToDate(dateToSec("2026-05-01 12:00:00") + first + 2).c_str(), "football_goal");
    endTheMatch();
    passTime(50);
    EXPECT_TRUE(sees("1 : 3"));
    EXPECT_TRUE(sees("Full time"));
    passTime(3000);
    press("Red Packets");
    EXPECT_EQ(timesSent(16831), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, WhoComesBackAfterTheLastWhistleFindsANewDayOfTheEvent) {
    open();
    press("Stadium");
    // Leaves the pitch, the stadium and the page, so that none of them is open when the last
    // whistle passes.
    for (int page = 0; page < 3; page++) back();
    passTime(200000);
    press("Football");
    press("OK");    // it speaks of the shop
    EXPECT_TRUE(sees("Training ends in"));
    look("football_new_day");
    passTime(130000);
    press("Stadium");
    EXPECT_TRUE(sees("Kick-off in"));
    // These 17 s carry the clock past the kick-off. The "Line-up" button belongs to the list of
    // matches, so it is gone when the pitch lies on top.
    passTime(17000);
    EXPECT_FALSE(sees("Line-up")) << "he is led to the pitch";
}

TEST_F(FootballPageTest, AMatchThatIsOverStaysSoWhileAnotherIsPlayed) {
    open();
    press("Stadium");
    passTime(1000);
    EXPECT_FALSE(sees("Full time"));
    // Two of the six times lie behind the clock, and four wait until shortly before midnight. The
    // match on the pitch must count as over although the list has more to come.
    footballMod().updateCrossSoccerActivity(Value::parse(
        R"({"CrossSoccerGameTimeList": ["00:00:00", "11:59:50", "23:59:00", "23:59:10", "23:59:20", "23:59:30"]})"));
    passTime(50);
    EXPECT_TRUE(sees("Full time"));
}

TEST_F(FootballPageTest, ACheerFliesAboveThePitch) {
    court().block("CrossSoccerRole").set("SupportTeamId", 1);
    open();
    press("Stadium");
    // The second tap comes 120 ms after the first and must not send another cheer. The 2.5 s after
    // it leave time for the answer and the flight.
    for (const int wait : {120, 2500}) {    // a double tap
        tapText("10 Gold");
        passTime(wait);
    }
    EXPECT_EQ(timesSent(16833), 1);
    EXPECT_TRUE(sees("Practice cheers"));
    picture("football_cheer");
}

TEST_F(FootballPageTest, NobodyCheersOnceTheEventIsOver) {
    constexpr int cheers = 12;
    court().block("CrossSoccerRole").set("SupportTeamId", 1);
    open();
    press("Stadium");
    const auto cheer = [] {
        tapText("10 Gold");
        // Long enough that the next cheer is not taken for the second half of a double tap.
        passTime(2500);
    };
    for (int i = 0; i < cheers; i++) cheer();
    EXPECT_EQ(timesSent(16833), cheers) << "cheers bring no event to its end";
    // The event ends on the server while the client has not heard of it, so the first cheer
    // afterwards is still sent and refused. From then on the client knows, and the other two are
    // not sent: 12 + 1 = 13.
    practiceClock::pass(court().block("CrossSoccerActivity"), 1000);
    for (int i = 0; i < 3; i++) cheer();
    EXPECT_EQ(timesSent(16833), cheers + 1) << "the server says once that the event is over";
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
}

TEST_F(FootballPageTest, WhoCheersOnThePitchHasATeam) {
    open();
    press("Stadium");
    tapText("10 Gold");
    passTime(300);
    EXPECT_EQ(timesSent(16833), 0);
    // The cheer that was tapped waits for the choice and goes out by itself once the team is
    // confirmed, without another tap.
    press("Cranes", "Support");
    press("OK");
    EXPECT_EQ(timesSent(16833), 1);
}

TEST_F(FootballPageTest, TheRankingsOpenAndNothingIsLeftBehind) {
    open();
    press("Ranking");
    EXPECT_TRUE(sees("840"));
    press("Rank Rewards");
    press("Leaderboard");
    EXPECT_TRUE(sees("840"));
    back();
    back();
    press("Of All Teams");
    EXPECT_TRUE(sees("1,280"));
    back();
    press("Champion's Supporters");
    EXPECT_TRUE(sees("The champion is not decided yet"));
    back();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    // Each round leaves the pitch, the stadium and the page with one back() each, so the next can
    // start from the same place.
    expectNothingLeft([&] { press("Football"), press("Stadium"), back(), back(), back(), forgetRequests(); }, 3);
}

TEST_F(FootballPageTest, TheRankAwardIsClaimedOnceTheMatchesAreOver) {
    court().block("CrossSoccerActivity").set("EndTime", "2026-05-01 00:00:00");
    open();
    // The second round comes back after the claim and opens the leaderboard instead. The single
    // 16823 shows that reopening the rewards claims nothing again.
    for (const char* button : {"Claim", "Leaderboard"}) {
        press("Ranking");
        press("Rank Rewards");
        press(button);
        passTime(3000);
        back();
        back();
        press("Football");
    }
    EXPECT_EQ(timesSent(16823), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, WhoeverSupportedTheChampionIsRewarded) {
    // Start and end both lie before the clock, so the final has been played. Team 4 is Phoenixes,
    // who won it.
    court()
        .block("CrossSoccerActivity")
        .merge({{"StartTime", "2026-04-28 00:00:00"}, {"EndTime", "2026-04-30 23:59:59"}});
    court().block("CrossSoccerRole").merge({{"SupportTeamId", 4}, {"SoccerScore", 500}});
    open();
    press("Days");
    EXPECT_TRUE(sees("Final Phoenixes beat Cranes"));
    look("football_final");
    press("Ranking");
    press("Champion's Supporters");
    look("football_champion");
    press("Claim");
    EXPECT_EQ(timesSent(16825), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(FootballPageTest, TheResultsOfAnEventThatIsOverStay) {
    // The event ended a minute ago, but its rewards last longer than the two days that the loop
    // below moves on, so the page can still be opened each time.
    court()
        .block("CrossSoccerActivity")
        .merge({{"EndTime", "2026-05-01 11:59:00"}, {"AwardEndTime", "2026-05-05 00:00:00"}});
    const auto results = [this] {
        open();
        press("Days");
        // The page is opened anew for each reading, so the text comes from the records as they
        // stand on that day and not from an older page.
        const std::string told = reading(onTop<Text>());
        backToPalace();
        return told;
    };
    const std::string before = results();
    EXPECT_NE(before.find("Final Phoenixes beat Cranes"), before.npos);
    for (int visit = 0; visit < 2; visit++) {
        moveDeviceClock(oneDay);
        EXPECT_EQ(results(), before);
    }
}

TEST_F(FootballPageTest, TheEndOfTheEventIsToldWhereItComesBeforeThatOfTheDay) {
    open();
    EXPECT_TRUE(sees("Stadium closes in"));
    // After one second 9:59 of the ten minutes are left. The text is compared only up to the tens
    // of seconds, so a second more or less does no harm.
    footballMod().updateCrossSoccerActivity({{"EndTime", Court::timeOf("now+600")}});
    passTime(1000);
    EXPECT_TRUE(sees("Ends in 00:09:5"));
    footballMod().updateCrossSoccerActivity({{"EndTime", Court::timeOf("now")}});
    passTime(1000);
    EXPECT_TRUE(sees("Rewards end in"));
    EXPECT_TRUE(sees("1 : 3")) << "of a match that had not been played out, as the results of all days tell it";
}

TEST_F(FootballPageTest, APageThatIsOpenAtMidnightFetchesTheNextDaysMatches) {
    open();
    press("Ranking");
    // Kept as text, because the record itself will hold the matches of the next day.
    const std::string matches = court().block("CrossSoccerMatches").json();
    // The first time is ten seconds before midnight, and the 2 s after it do not reach the new
    // day, so the count must still be 1 when the second round begins. Only the step to 00:00:00
    // may fetch again.
    for (const char* now : {"2026-05-01 23:59:50", "2026-05-02 00:00:00"}) {
        EXPECT_EQ(timesSent(16801), 1);
        setNow(now);
        passTime(2000);
    }
    EXPECT_EQ(timesSent(16801), 2);
    EXPECT_NE(court().block("CrossSoccerMatches").json(), matches) << "other teams meet";
    EXPECT_TRUE(sees("840")) << "the open ranking stays";
}

TEST_F(FootballPageTest, WhatTheEventPaysIntoTheSeasonIsClaimedThere) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(FootballMod::activityType);
    const auto isRedAfterwards = [this] {
        back();
        return footballMod().getCrossSoccerActivity()["SeasonSecondRed"] == 1;
    };
    // The first visit claims nothing, so the flag must still be set after it. Claim All on the
    // second visit takes it away.
    open();
    press("Ranking");
    press("Season");
    EXPECT_EQ(sent(19771)["ActivityId"], "cup1");
    back();
    EXPECT_TRUE(isRedAfterwards());
    press("Football");
    press("Ranking");
    press("Season");
    press("Claim All");
    passTime(2000);
    back();
    back();
    EXPECT_FALSE(isRedAfterwards());
}
