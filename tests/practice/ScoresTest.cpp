/*
 * Sets scores in the court or earns them by play, then checks that pages, client modules and the
 * server's own data tell the same numbers and ranks. Changes to the court come before the visit
 * that shows them. Two tests ask practiceStandings directly and open no page.
 */
#include "WalkTest.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/role/RoleMod.h"
#include "practice/standings.h"
#include "value/lists.h"

using PracticeScoresTest = WalkTest;

TEST_F(PracticeScoresTest, TheRankingsShowTheNameAndPowerOfTheTopBar) {
    // Name and power are set once, in the role's own blocks; the rankings must take them from
    // there.
    court().block("TbRole").set("NickName", "Ann");
    court().block("TbIndicators").set("Comprehensive", 65'000);
    visit("Leaders");
    EXPECT_TRUE(sees("Ann"));
    EXPECT_TRUE(sees("65,000"));
    visit("Rankings");
    const Value ranking = findRecord(activityMod().getRankActivityList(), {{"ActivityId", "rank1"}});
    EXPECT_EQ(ranking["Score"], roleMod().getIndicators("Comprehensive"));
    EXPECT_EQ(ranking["Rank"], 2);
    EXPECT_EQ(ranking["TheFirst"][2]["NickName"], "Ann");
}

TEST_F(PracticeScoresTest, ALevyCountsForItsEventAndReachesAStep) {
    // One short of 500,000, so that even a levy of a single silver brings the event to it.
    court().state("Activities")["TimeLimited"][1].set("Score", 499'999);
    visit("Throne Hall");
    const std::int64_t before = roleMod().getResource("Silvers");
    press("Collect");
    const std::int64_t levied = roleMod().getResource("Silvers") - before;
    // ASSERT ends the test here, for without any silver the sums below would prove nothing.
    ASSERT_GT(levied, 0);
    visit("Events");
    const Value event = activityMod().getTimeActivityInfoWithId("limit1");
    EXPECT_EQ(event["Score"], 499'999 + levied);
    EXPECT_TRUE(same(event["AchieveStatus"], "[2, 1, 1, 1, 0, 0]"));
}

TEST_F(PracticeScoresTest, AWonBattleCountsOnTheCampaignsBoard) {
    visit("Campaign");
    press("Attack");
    passTime(10'000);
    visit("Leaders");
    press("Campaign");
    EXPECT_TRUE(sees("248"));
}

TEST_F(PracticeScoresTest, WhoeverOvertakesARivalHasHisPlaceWhereverItIsTold) {
    // 300 is more than the 240 of the rival, who therefore moves to the third place while the
    // player takes the second.
    court().block("CrossCeladonRole").set("Score", 300);
    visit("Cross-Server");
    press("Celadon Kiln");
    press("Ranking");
    EXPECT_TRUE(sees("My rank 2"));
    EXPECT_TRUE(sees("3 240")) << "the rival has gone down";
    EXPECT_EQ(court().block("CrossCeladonActivity")["PersonRank"], 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(PracticeScoresTest, ARankingOfAlliancesHasOnlyThePresentOneOfThePlayerAndOnce) {
    // Gives the alliances in order and then the player's rank, as in "Azure Dragon, Cranes, White
    // Tiger, 2". Each call replaces his alliance, so the one before must be gone from the list.
    const auto placeIn = [](const Value& alliance) {
        court().account().set("TbAlliance", alliance);
        const Value ranking = practiceStandings::tell(court(), "ruinsAlliances");
        std::string names;
        for (const Value& row : ranking["RankList"].items()) names += row["AllianceName"].text() + ", ";
        return names + ranking["Rank"].text();
    };
    EXPECT_EQ(placeIn({{"Name", "Cranes"}}), "Azure Dragon, Cranes, White Tiger, 2");
    // His alliance bears a rival's name, so the two share one row instead of standing there twice.
    // Without an alliance, as in the last case, the rank is 0.
    EXPECT_EQ(placeIn({{"Name", "Azure Dragon"}}), "Azure Dragon, White Tiger, 1") << "he has joined a rival";
    EXPECT_EQ(placeIn(Value::table()), "Azure Dragon, White Tiger, 0");
}

TEST_F(PracticeScoresTest, PointsOfTheSeasonCountInBothOfItsRankings) {
    court().give(Value::parse("[[330, 0, 100], [331, 0, 500]]"));
    visit("Season");
    tapAt(1092, 32);    // the reward of the last seasons is offered over it
    passTime(500);
    EXPECT_TRUE(sees("You have risen to Marquis 2!")) << "the experience was enough for the next dan";
    press("OK");
    // The same points give a different rank on each tab, so both have to be looked at.
    for (const auto& [tab, rank] : {std::pair{"Ranking", "My rank 3"}, {"My Group", "My rank 5"}}) {
        press(tab);
        EXPECT_TRUE(sees(rank));
        expectOwnsWhatTheServerSays();
    }
}

// Of the player, too, who begins amid the events.
TEST_F(PracticeScoresTest, NobodysBestScoreIsAboveHisTotal) {
    for (const auto& [best, total] : {std::pair{"bestFeast", "feast"}, {"bestCrossFeast", "crossFeast"},
             {"bestRehearsal", "rehearsalsHeld"}, {"bestJewellery", "jewelleryTotal"},
             {"bestCrossJewellery", "crossJewelleryTotal"}, {"fishing", "fishingTogether"}}) {
        const Value totals = practiceStandings::tell(court(), total)["RankList"];
        for (const Value& row : practiceStandings::tell(court(), best)["RankList"].items()) {
            // Rows of the two rankings are matched by name, since a person's place may differ
            // between them.
            const Value whole = findRecord(totals, {{"NickName", row["NickName"]}});
            EXPECT_GE(whole["Score"].integer(), row["Score"].integer()) << best << " of " << row["NickName"].text();
        }
    }
}
