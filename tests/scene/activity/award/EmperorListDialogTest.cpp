#include "scene/activity/award/EmperorListDialog.h"

#include "modules/crossRank/CrossRankMod.h"
#include "scene/activity/award/AwardScreenTest.h"
#include "scene/activity/award/awardBox.h"
#include "ui/GameUi.h"

namespace {
class EmperorListDialogTest : public AwardScreenTest {
protected:
    EmperorListDialogTest() {
        crossRankMod().getCrossActivityData(5, [](Value) {});
        agree(15301, R"({"ReturnData": {"ActivityId": 5, "ActivityType": 1, "Rank": 4, "ServerRank": 1,
            "StartTime": "2026-03-01 00:00:00", "EndTime": "2026-05-01 13:00:00", "AwardEndTime": "2026-05-02 00:00:00",
            "AchieveStatus": {"Personal": 0, "Server": 0}, "RankRange": [[1, 1], [4, 10]], "ServerRange": [[1, 2]],
            "AwardList": [[[203, 0, 1], [200, 0, 2], [201, 0, 3], [202, 0, 4], [203, 0, 5], [200, 0, 6], [201, 0, 7],
                           [202, 0, 8], [203, 0, 9]], [[203, 0, 500]]], "ServerAwardList": [[[203, 0, 88]]]}})");
    }

    static void open(const EmperorList& list) {
        gameUi().createPopupBoxBg(awardBoxFrame("Rewards"))->content()->add<EmperorListDialog>(list);
        passTime(300);
    }
    static Value status() { return crossRankMod().getTbCrossActivity()["AchieveStatus"]; }
};
}

TEST_F(EmperorListDialogTest, EachRankingShowsItsOwnRankAndRanges) {
    open({.crossKind = 1});
    EXPECT_TRUE(says("01/03-01/05") && says("My Rank: 4") && shows("4-10") && shows("Lord of the Isles"));
    look("emperor_list");
    pullRope();
    open({.crossKind = 2});
    EXPECT_TRUE(says("My Rank: 1") && shows("1-2") && shows("88") && !shows("Lord of the Isles"));
}

TEST_F(EmperorListDialogTest, TheClaimComesWithTheEndAndIsNotedInTheRecord) {
    status().set("Server", 1);
    open({.crossKind = 2});
    EXPECT_FALSE(shows("Claim"));
    reach("2026-05-01 13:00:00");
    press("Claim");
    EXPECT_EQ(agree(15304)["RankType"], 2);
    EXPECT_TRUE(same(status(), R"({"Personal": 0, "Server": 2})"));
    EXPECT_TRUE(shows("Leaderboard") && !shows("Claim"));
}

TEST_F(EmperorListDialogTest, ItStandsStillOnceTheAwardsAreOver) {
    open({.crossKind = 1});
    reach("2026-05-02 00:00:00");
    reach("2026-05-01 23:00:00");
    EXPECT_TRUE(says("Claim your reward in: 00:00:00")) << screenText();
}

TEST_F(EmperorListDialogTest, AnUnknownActivityIsAnEmptyPanel) {
    open({.id = 404});
    passTime(2000);
    EXPECT_EQ(screenText(), "Rewards");
}

TEST_F(EmperorListDialogTest, NothingIsLeftAfterAHundredVisits) {
    expectNothingLeft([&] {
        open({.crossKind = 1});
        press("Leaderboard");
        agree(15303, R"({"ReturnData": [["Liang", 900]]})");
        passTime(300);
        pullRope(800);
        pullRope();
        EXPECT_TRUE(shownTexts().empty());
    });
}
