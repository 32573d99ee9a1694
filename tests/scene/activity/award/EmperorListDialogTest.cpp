/*
 * Opens the reward panel of a cross-server ranking or of a rank activity and follows it from the
 * running event to the end of the claim period. The fixture fills the modules with records first,
 * and the panel is then opened by crossKind or by id. The tests move the clock, answer the
 * requests this sets off, and compare the texts on the screen and the records in the modules.
 */
#include "scene/activity/award/EmperorListDialog.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "scene/activity/award/AwardScreenTest.h"
#include "scene/activity/award/awardBox.h"
#include "ui/GameUi.h"

namespace {
class EmperorListDialogTest : public AwardScreenTest {
protected:
    // The record must be in place before a panel opens. Rank and ServerRank differ, 4 and 1, and
    // so do their ranges, so a panel that mixed up the two rankings would show the wrong numbers.
    EmperorListDialogTest() {
        crossRankMod().getCrossActivityData(5, [](Value) {});
        agree(15301, R"({"ReturnData": {"ActivityId": 5, "ActivityType": 1, "Rank": 4, "ServerRank": 1,
            "StartTime": "2026-03-01 00:00:00", "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00",
            "AchieveStatus": {"Personal": 0, "Server": 0}, "RankRange": [[1, 1], [4, 10]], "ServerRange": [[1, 2]],
            "AwardList": [[[203, 0, 1], [200, 0, 2], [201, 0, 3], [202, 0, 4], [203, 0, 5], [200, 0, 6], [201, 0, 7],
                           [202, 0, 8], [203, 0, 9]], [[203, 0, 500]]], "ServerAwardList": [[[203, 0, 88]]]}})");
    }

    static std::shared_ptr<EmperorListDialog> open(const EmperorList& list) {
        auto panel = gameUi().createPopupBoxBg(awardBoxFrame("Rewards"))->content()->add<EmperorListDialog>(list);
        passTime(300);
        return panel;
    }
    // Changes are merged over a complete record, so a test names only the fields it cares about
    // and "{}" leaves all as it is.
    static Value rankActivity(const char* changes) {
        const Value record = Value::parse(R"({"ActivityId": 7, "ActivityType": 1, "Rank": 2, "AchieveStatus": 0,
            "StartTime": "2026-04-28 00:00:00", "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00",
            "Range": [[1, 3]], "AwardList": [[[203, 0, 500]]]})");
        record.merge(Value::parse(changes));
        return record;
    }
    // The list must be taken before the panel opens, as the panel is given nothing but the id 7.
    static std::shared_ptr<EmperorListDialog> openRankActivity(const char* changes = "{}") {
        activityMod().takeList({{"TbRankActivity", Value::list({rankActivity(changes)})}});
        return open({.id = 7});
    }
    // Answers the question for the outcome with rank 1 in place of 2 and a claim that is open, and
    // returns the request so that its fields can be compared.
    Value tellOutcome() {
        const Value sent = answer(11805, {{"Stat", 0}, {"Data", rankActivity(R"({"Rank": 1, "AchieveStatus": 1})")}});
        passTime(300);
        return sent;
    }
    // Gives access to the module's own record: a set() on the result is seen by the panel, and a
    // claim is seen here.
    static Value status() { return crossRankMod().getTbCrossActivity()["AchieveStatus"]; }
};
}

TEST_F(EmperorListDialogTest, EachRankingShowsItsOwnRankAndRanges) {
    open({.crossKind = 1});
    EXPECT_TRUE(says("01/03-01/05") && says("My Rank: 4") && isShown("4-10") && isShown("Lord of the Isles"));
    look("emperor_list");
    pullRope();
    open({.crossKind = 2});
    EXPECT_TRUE(says("My Rank: 1") && isShown("1-2") && isShown("88") && !isShown("Lord of the Isles"));
}

TEST_F(EmperorListDialogTest, TheClaimComesWithTheEndAndIsNotedInTheRecord) {
    // The award is marked as claimable beforehand, so at the first check only the time, before
    // EndTime, can hold the button back.
    status().set("Server", 1);
    open({.crossKind = 2});
    EXPECT_FALSE(isShown("Claim"));
    reach("2026-05-01 13:00:00");
    press("Claim");
    EXPECT_EQ(agree(15304)["RankType"], 2);
    EXPECT_TRUE(same(status(), R"({"Personal": 0, "Server": 2})"));
    EXPECT_TRUE(isShown("Leaderboard") && !isShown("Claim"));
}

TEST_F(EmperorListDialogTest, ItStandsStillOnceTheAwardsAreOver) {
    open({.crossKind = 1});
    reach("2026-05-02 00:00:00");
    // The clock goes back by an hour after the period has run out. A countdown that still ran
    // would show 01:00:00, so the zeros prove that it has stopped.
    reach("2026-05-01 23:00:00");
    EXPECT_TRUE(says("Time left to claim: 00:00:00")) << screenText();
}

TEST_F(EmperorListDialogTest, ARankActivityAsksForItsOutcomeAtTheEndAndDressesTheWinner) {
    addWinnersClothes();
    openRankActivity();
    EXPECT_TRUE(says("My Rank: 2"));
    reach("2026-05-01 13:00:00");
    // The end alone brings no button. It appears once the answer to 11805 has set AchieveStatus to
    // 1.
    EXPECT_FALSE(isShown("Claim"));
    EXPECT_TRUE(same(tellOutcome(), R"({"ActionId": 11805, "ActivityId": 7, "ActivityClass": 1})"));
    EXPECT_TRUE(says("My Rank: 1"));
    press("Claim");
    EXPECT_EQ(agree(11802)["ActivityId"], 7);
    passTime(300);
    // The player's Sex is 1, so of the two clothes for this type the robe is shown and not the
    // gown.
    EXPECT_TRUE(isShown("Victor's Robe") && !isShown("Claim"));
}

TEST_F(EmperorListDialogTest, AnOutcomeThatComesAfterTheCleanUpChangesNothing) {
    const auto panel = openRankActivity();
    reach("2026-05-01 13:00:00");
    // clean() leaves the texts standing, so the old rank can still be read, and an answer that
    // reached the panel would turn it into 1.
    panel->clean();
    tellOutcome();
    EXPECT_TRUE(says("My Rank: 2"));
}

TEST_F(EmperorListDialogTest, OnlyActivitiesOfTheRankButtonRenewIt) {
    Heard heard{"ui_update_rank_btn"};
    for (const auto& [changes, times] :
        {std::pair{"{}", 1u}, {R"({"ActivityType": 16})", 0u}, {R"({"ActivityType": 21})", 0u}}) {
        // The event is counted over opening and cleaning together: once for type 1, not at all for
        // 16 and 21.
        openRankActivity(changes)->clean();
        EXPECT_EQ(heard.take().size(), times) << changes;
    }
}

TEST_F(EmperorListDialogTest, AnUnknownActivityOrOneWithoutItsDetailIsAnEmptyPanel) {
    activityMod().takeList({{"TbRankActivity", Value::list({rankActivity("{}")})}});
    // The activity stays in the list under its id and loses only its awards, so 7 is found but has
    // nothing to show, while 404 is not found at all.
    activityMod().getRankActivityInfoWithId(7).set("AwardList", {});
    for (const int id : {404, 7}) {
        open({.id = id});
        passTime(2000);
        EXPECT_EQ(screenText(), "Rewards");
        pullRope();
    }
}

TEST_F(EmperorListDialogTest, ACrossRankingWithoutAwardsKeepsItsClockAndLeaderboard) {
    crossRankMod().getTbCrossActivity().set("ServerAwardList", {});
    open({.crossKind = 2});
    EXPECT_TRUE(says("01:00:00") && says("My Rank: 1") && isShown("Leaderboard"));
}

TEST_F(EmperorListDialogTest, NothingIsLeftAfterAHundredVisits) {
    expectNothingLeft([&] {
        open({.crossKind = 1});
        press("Leaderboard");
        agree(15303, R"({"ReturnData": [["Liang", 900]]})");
        passTime(300);
        // The leaderboard lies on top in a box 800 wide, so its rope is 28 further left than that
        // of the reward panel, which the next pull closes.
        pullRope(800);
        pullRope();
        EXPECT_TRUE(shownTexts().empty());
    });
}
