/*
 * Plays the talent contest of the cross-server hub as a player would and checks the requests sent,
 * the texts on the page and the scores kept by the practice court. Each test goes through
 * designate(), because fruit and souls are used for a minister who has been chosen first. The
 * event record taken from the court is a live handle: a test sets its end time through it and
 * reads the new score or place from it afterwards.
 */
#include "WalkTest.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "scene/page/words.h"

namespace {
class TalentPageTest : public WalkTest {
protected:
    // Leaves the test on the page of the chosen minister. The default one is number 12 in the
    // request that the first test checks.
    void designate(const std::string& minister = "Qin Shu") {
        visit("Cross-Server");
        press("Talent Showdown");
        press("Select");
        look("talent_choice");
        press(minister);
    }
};
}

TEST_F(TalentPageTest, WhatTheTalentIsGivenEarnsPoints) {
    designate();
    EXPECT_TRUE(same(sent(15307), R"({"ActivityId":9126,"CfgId":12})"));
    press("Potential Fruit", "Use");
    press("OK");
    EXPECT_EQ(sent(11008)["Scene"], 1);
    look("talent");
    EXPECT_TRUE(sees("Talent Points 7,550"));
    EXPECT_TRUE(sees("Use 10 Potential Fruits"));
    EXPECT_TRUE(sees("The selected minister is not an Emperor."));
    press("Ranking");
    look("talent_ranking");
    press("Rank Rewards");
    back();
    back();
    EXPECT_TRUE(sees("Contest of the Realms")) << "the hub is back";
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Cross-Server", {"Talent Showdown", "Ranking"});
}

TEST_F(TalentPageTest, StepsThatAreReachedTogetherCountAlthoughTheFirstEndsTheEvent) {
    const Value event = findRecord(court().block("ShowCrossActivity"), {{"ActivityType", crossRankType::talentPower}});
    event.set("EndTime", "2026-05-01 22:00:00");
    designate();
    // Taken out as a plain number, because event follows the server and its Score will have
    // changed by the last line.
    const std::int64_t before = event["Score"].integer();
    press("Potential Fruit", "Use");
    // The box begins at one, so nine presses make the ten that UseNum must show.
    for (int more = 1; more < 10; more++) press("+");
    press("OK");
    EXPECT_EQ(sent(11008)["UseNum"], 10);
    // One request for ten fruits must bring both amounts, 1,000 in all.
    EXPECT_EQ(event["Score"], before + 150 + 850);
}

TEST_F(TalentPageTest, WhatIsConfirmedAfterTheEndFulfilsNoQuest) {
    const Value event = findRecord(court().block("ShowCrossActivity"), {{"ActivityType", crossRankType::talentPower}});
    const std::int64_t before = event["Score"].integer();
    // The end lies 60 seconds ahead and 62 are let pass while the box is open, so OK comes two
    // seconds too late.
    event.set("EndTime", Court::timeOf("now+60"));
    designate();
    press("Potential Fruit", "Use");
    passTime(62'000);
    press("OK");
    // The request goes out all the same; it is the score and the quest that must stay as they
    // were.
    EXPECT_EQ(timesSent(11008), 1);
    EXPECT_EQ(event["Score"], before);
    EXPECT_FALSE(event["TaskList"][1]["TaskStatus"]);
}

TEST_F(TalentPageTest, TheRankRewardsAreThoseOfTheLatestPlaceAndCanBeClaimedAsTheEventEnds) {
    const Value event = findRecord(court().block("ShowCrossActivity"), {{"ActivityType", crossRankType::talentPower}});
    designate();
    const Value before = event["Rank"];
    press("Potential Fruit", "Use");
    for (int more = 1; more < 10; more++) press("+");
    press("OK");
    press("Ranking");
    EXPECT_NE(event["Rank"], before);
    // The client's own record must have followed the server to the new place.
    EXPECT_EQ(crossRankMod().getTbCrossActivity()["Rank"], event["Rank"]);
    event.set("EndTime", Court::timeOf("now+1"));
    // The end comes after one second, so the claim is made long after it, from a ranking that was
    // opened before.
    passTime(95'000);
    press("Rank Rewards");
    look("talent_rank_awards");
    press("Claim");
    EXPECT_EQ(timesSent(15304), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(TalentPageTest, TheAcademyOffersTheWayToTheEventAndItLeadsBack) {
    designate();
    backToPalace();
    visit("Academy");
    press("Qin Shu");
    press("Training");
    press("Potential Fruit", "Use");
    press("OK");
    press("Go to Event");
    EXPECT_TRUE(sees("State Scholar · Qin Shu"));
    back();
    press("Potential Fruit", "Use");
    press("OK");
    press("Continue");
    // The second use is answered with Continue instead of Go to Event, and 2 must then stand in
    // the request.
    EXPECT_EQ(sent(11008)["ParagonCheck"], 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(TalentPageTest, SoulsCountForAMinisterOfTheRightGroupAndTheSeasonPaysToo) {
    designate(page::ministerName(21));
    press("Details");
    look("talent_items");
    EXPECT_TRUE(sees("Tablet of Merit"));
    back();
    press("Strengthen");
    EXPECT_EQ(sent(11015)["Scene"], 1);
    look("talent_souls");
    EXPECT_TRUE(sees("Talent Points 7,650"));
    const auto isHubLit = [] { return crossRankMod().getCrossEntranceRedStatus(crossRankType::talentPower); };
    // Hands the module a copy of its own data, as a sync would, so the mark has to survive the
    // data being replaced.
    crossRankMod().syncCrossRankActivity(crossRankMod().getCrossRankActivity().copy());
    EXPECT_TRUE(isHubLit()) << "also after a sync";
    press("Ranking");
    press("Season");
    press("Claim All");
    EXPECT_EQ(sent(19772)["ActivityId"], 9126);
    // The season's rewards were what still kept the entrance lit.
    EXPECT_FALSE(isHubLit());
    expectOwnsWhatTheServerSays();
}
