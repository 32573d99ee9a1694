/*
 * Opens the ranking screen of the boss activity for either edition and checks its award ranges,
 * the claim, the full lists and the events it sends. open hands the activity and the role's flags
 * to the mod before the screen is shown, so a test changes these values first. openList then
 * answers the request for the lists, which bring a newer standing than the ranking screen has. The
 * claim depends on the clock, the flags and the rank together.
 */
#include "scene/activity/reusable/rank/ReusableActivityRank.h"

#include "scene/activity/award/AwardScreenTest.h"

namespace {
class ReusableActivityRankTest : public AwardScreenTest {
protected:
    void open(bool isCross = false) {
        edition = isCross ? &crossEdition() : &normalEdition();
        // Across servers the ranges and awards are laid into the activity itself, not just left
        // inside rankData.
        if (isCross) activity.merge(activity["rankData"]["ActivityCfg"]);
        edition->mod().setReusableActivity(activity);
        edition->mod().setRoleReusableActivity(own);
        showReusableActivityRank(*edition);
        passTime(300);
    }
    void openList() {
        press("Leaderboard");
        agree(edition->mod().names.actionBlock + 9, lists);
        passTime(300);
    }

    const Edition* edition = nullptr;
    const Value own{{"HasPersonalAward", 0}, {"HasAllianceAward", 0}};
    // Ranks 4 to 10 lie in no range, and the player's 7 is among them. Alliance rank 0 means not
    // ranked.
    const Value activity = Value::parse(R"({"ActivityId": 9, "StartTime": "2026-03-05 00:00:00",
        "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00",
        "PersonalRangeList": [[1, 1], [2, 3], [11, 20]], "AllianceRangeList": [[1, 5]],
        "rankData": {"PersonalRank": 7, "AllianceRank": 0, "ActivityCfg": {
            "PersonalRangeList": [[1, 1], [2, 3], [11, 20]], "AllianceRangeList": [[1, 5]],
            "PersonalAwardList": [[[203, 0, 900], [200, 0, 50000]], [[203, 0, 600]], [[203, 0, 100]]],
            "AllianceLeaderAwardList": [[[203, 0, 70]]], "AllianceMemberAwardList": [[[201, 0, 30]]]}}})");
    const char* lists = R"({"PersonalRank": 4, "PersonalScore": 1500, "PersonalRankList": [
            {"NickName": "Liang", "AllianceName": "Snow Pavilion", "Score": 9000, "Rid": 31, "ServerId": 2, "LastSeasonDan": 3},
            {"NickName": "Arran", "AllianceName": "Cloud Gate", "Score": 7000, "ServerId": 3},
            {"NickName": "Mio", "Score": 4000, "ServerId": 2}, {"NickName": "Anshi", "Score": 1500, "Rid": 7, "ServerId": 1}],
        "AllianceRankList": [{"AllianceName": "Snow Pavilion", "Score": 20000}]})";
};
}

// The event ends at 13:00:00. A second that passes from 12:59:59 brings no claim yet, while
// 13:00:01 does, even though rank 7 has no range of its own.
TEST_F(ReusableActivityRankTest, TheClaimComesASecondAfterTheEndEvenBetweenTwoRanges) {
    open();
    EXPECT_TRUE(says("05/03-01/05") && says("My Rank: 7") && isShown("11-20") && isShown("2-3"));
    setNow("2026-05-01 12:59:59");
    passTime(1000);
    EXPECT_FALSE(isShown("Claim"));
    reach("2026-05-01 13:00:01");
    look("reusable_rank");
    press("Claim");
    agree(14310, R"({"RoleActivityRecord": {"HasPersonalAward": 1}})");
    // The record in the reply sets the flag to 1, and the list button takes the place of the
    // claim.
    EXPECT_TRUE(isShown("Leaderboard") && !isShown("Claim"));
    press("Alliance Rankings");
    EXPECT_TRUE(isShown("Not ranked") && isShown("Leader Reward") && isShown("Member Reward") && !isShown("Claim"));
}

TEST_F(ReusableActivityRankTest, NothingIsOfferedWithoutAFlagOrWithoutATimeForAwards) {
    setNow("2026-05-01 14:00:00");
    // An absent flag is not the same as 0: only 0 says that an award is still to be claimed.
    own.set("HasPersonalAward", {});
    open();
    EXPECT_FALSE(isShown("Claim"));
    pullRope();
    own.set("HasPersonalAward", 0);
    activity.set("AwardEndTime", {});
    // The mod still holds the activity from the first open, so the time has to go from there as
    // well.
    edition->mod().getReusableActivity().remove("AwardEndTime");
    open();
    EXPECT_TRUE(says("Ends in: 00:00:00") && !isShown("Claim"));
}

TEST_F(ReusableActivityRankTest, ARankingWithoutRangesOffersNothingToTheUnranked) {
    setNow("2026-05-01 14:00:00");
    // Removes the outer list only; the one inside rankData stays.
    activity.remove("AllianceRangeList");
    open();
    press("Alliance Rankings");
    EXPECT_TRUE(isShown("Not ranked") && !isShown("Claim"));
}

TEST_F(ReusableActivityRankTest, TheListsEndWithThePlayersOwnStanding) {
    open();
    openList();
    // The lists say rank 4, and this replaces the 7 from rankData. The two texts are read without
    // a gap between them.
    EXPECT_TRUE(isShown("Cloud Gate") && says("My Rank: 4My Points: 1,500"));
    look("reusable_rank_list");
    pullRope(800);
    press("Alliance Rankings");
    openList();
    // The reply has no alliance score for the player, so the last line falls back to 0.
    EXPECT_TRUE(says("You are in no alliance.Alliance Points: 0"));
}

TEST_F(ReusableActivityRankTest, AcrossServersARowLeadsToItsPlayerAndTheEventsHaveTheirOwnNames) {
    Heard heard{"cross_reusable_activity_hide_top", "cross_reusable_activity_show_top", "reusable_activity_show_top",
        "cross_update_reusable_all_rank_redPoint"};
    open(true);
    openList();
    look("reusable_rank_cross_list");
    press("9,000");
    // This row has no Rid, so pressing it asks for nobody. The request answered next carries 31,
    // from the row with 9,000 points.
    press("7,000");
    EXPECT_EQ(agree(15305, R"({"ReturnData": {"AllianceName": "Winter Hall"}})")["OtherRid"], 31);
    passTime(300);
    EXPECT_TRUE(isShown("Winter Hall"));
    eventManager().dispatchEvent("cross_removeResuableActivity_rank");
    passTime(10);
    // The name without the prefix was listened for too and must not turn up, as it belongs to the
    // other edition.
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"cross_reusable_activity_hide_top",
                                "cross_reusable_activity_show_top", "cross_update_reusable_all_rank_redPoint"}));
}

TEST_F(ReusableActivityRankTest, NothingIsLeftAfterAHundredVisits) {
    bool isCross = false;
    expectNothingLeft([&] {
        // Switches the edition on each round, beginning across servers, so that both are covered.
        open(isCross = !isCross);
        openList();
        pullRope(800);
        press("Alliance Rankings");
        pullRope();
        EXPECT_TRUE(shownTexts().empty());
    });
}
