#include "scene/activity/reusable/rank/ReusableActivityRank.h"

#include "scene/activity/award/AwardScreenTest.h"

namespace {
class ReusableActivityRankTest : public AwardScreenTest {
protected:
    void open(bool isCross = false) {
        if (isCross) activity.merge(activity["rankData"]["ActivityCfg"]);
        const auto flagOf = [](int tab) { return tab == 1 ? "HasPersonalAward" : "HasAllianceAward"; };
        showReusableActivityRank({.isCross = isCross,
            .activity = [this] { return activity; },
            .role = [this] { return own; },
            .claimSpan =
                [](auto) {
                    return Value::list({1, 20});
                },
            .hasRedDot = [=, this](auto tab) { return own[flagOf(tab)] == 0; },
            .askList = [this](auto, Reply done) { done(lists); },
            .claim =
                [=, this](auto tab, Reply done) {
                    own.set(flagOf(tab), 1);
                    done({});
                }});
        passTime(300);
    }

    const Value own{{"HasPersonalAward", 0}, {"HasAllianceAward", 0}};
    const Value activity = Value::parse(R"({"ActivityId": 9, "StartTime": "2026-03-05 00:00:00",
        "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00",
        "rankData": {"PersonalRank": 7, "AllianceRank": 0, "ActivityCfg": {
            "PersonalRangeList": [[1, 1], [2, 3], [11, 20]], "AllianceRangeList": [[1, 5]],
            "PersonalAwardList": [[[203, 0, 900], [200, 0, 50000]], [[203, 0, 600]], [[203, 0, 100]]],
            "AllianceLeaderAwardList": [[[203, 0, 70]]], "AllianceMemberAwardList": [[[201, 0, 30]]]}}})");
    const Value lists = Value::parse(R"({"PersonalRank": 4, "PersonalScore": 1500, "PersonalRankList": [
            {"NickName": "Liang", "AllianceName": "Snow Pavilion", "Score": 9000, "Rid": 31, "ServerId": 2, "LastSeasonDan": 3},
            {"NickName": "Arran", "AllianceName": "Cloud Gate", "Score": 7000, "ServerId": 3},
            {"NickName": "Mio", "Score": 4000, "ServerId": 2}, {"NickName": "Anshi", "Score": 1500, "Rid": 7, "ServerId": 1}],
        "AllianceRankList": [{"AllianceName": "Snow Pavilion", "Score": 20000}]})");
};
}

TEST_F(ReusableActivityRankTest, TheClaimComesASecondAfterTheEndEvenBetweenTwoRanges) {
    open();
    EXPECT_TRUE(says("05/03-01/05") && says("My Rank: 7") && shows("11-20") && !shows("2-3"));
    setNow("2026-05-01 12:59:59");
    passTime(1000);
    EXPECT_FALSE(shows("Claim"));
    reach("2026-05-01 13:00:01");
    look("reusable_rank");
    press("Claim");
    EXPECT_TRUE(shows("Leaderboard") && !shows("Claim"));
    press("Alliance Rankings");
    EXPECT_TRUE(shows("Not ranked") && shows("Leader Reward") && shows("Member Reward") && !shows("Claim"));
}

TEST_F(ReusableActivityRankTest, NothingIsOfferedWithoutAFlagOrWithoutATimeForAwards) {
    setNow("2026-05-01 14:00:00");
    own.set("HasPersonalAward", {});
    open();
    EXPECT_FALSE(shows("Claim"));
    pullRope();
    own.set("HasPersonalAward", 0);
    activity.set("AwardEndTime", {});
    open();
    EXPECT_TRUE(says("Ends in: 00:00:00") && !shows("Claim"));
}

TEST_F(ReusableActivityRankTest, TheListsEndWithThePlayersOwnStanding) {
    open();
    press("Leaderboard");
    EXPECT_TRUE(shows("Cloud Gate") && says("My Rank: 4My Points: 1,500"));
    look("reusable_rank_list");
    pullRope(800);
    press("Alliance Rankings");
    press("Leaderboard");
    EXPECT_TRUE(says("You are in no alliance.Alliance Points: 0"));
}

TEST_F(ReusableActivityRankTest, AcrossServersARowLeadsToItsPlayerAndTheEventsHaveTheirOwnNames) {
    Heard heard{"cross_reusable_activity_hide_top", "cross_reusable_activity_show_top", "reusable_activity_show_top",
        "cross_update_reusable_all_rank_redPoint"};
    open(true);
    press("Leaderboard");
    look("reusable_rank_cross_list");
    press("9,000");
    press("7,000");
    EXPECT_EQ(agree(15305, R"({"ReturnData": {"AllianceName": "Winter Hall"}})")["OtherRid"], 31);
    passTime(300);
    EXPECT_TRUE(shows("Winter Hall"));
    eventManager().dispatchEvent("cross_removeResuableActivity_rank");
    passTime(10);
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"cross_reusable_activity_hide_top",
                                "cross_reusable_activity_show_top", "cross_update_reusable_all_rank_redPoint"}));
}

TEST_F(ReusableActivityRankTest, NothingIsLeftAfterAHundredVisits) {
    bool isCross = false;
    expectNothingLeft([&] {
        open(isCross = !isCross);
        press("Leaderboard");
        pullRope(800);
        press("Alliance Rankings");
        pullRope();
        EXPECT_TRUE(shownTexts().empty());
    });
}
