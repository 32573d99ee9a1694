/*
 * Follows the final award from the claim, through the choice of clothes, to the button that leads
 * on to be seen. The fixture builds the award from a ranking record and passes in its own
 * callbacks, so claims wait in a list until the test grants or drops them, while the flag to keep
 * and the leaving are noted in members. The choice of clothes goes to the server as request 13553
 * and is answered there.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/rankAward.h"
#include "scene/activity/award/AwardScreenTest.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/activity/award/final/conditions.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class FinalAwardTest : public AwardScreenTest {
protected:
    FinalAwardTest() {
        setTable("TcFinalCondition", R"([{"ActivityType": 2016, "ReachScore": 5000, "ReachRange": [2, 3],
            "DisplayAward": [[11, 1], [11, 2]]}])");
        setTable("TcItemClothes", R"([{"ItemId": 1, "Sex": 0, "Name": "Phoenix Gown", "FinalExpireTime": 2592000},
            {"ItemId": 2, "Sex": 1, "Name": "Dragon Robe"}])");
    }

    // Rank 1 has the score in best and each other rank 2000. With ReachScore 5000 and ReachRange 2
    // to 3, the conditions read 9,000/5,000 and 9,000/4,000.
    Value award(const char* changes) {
        const Value ranking = Value::parse(R"({"ActivityType": 2016, "Rank": 1, "Score": 9000,
            "FinalAwardList": [[203, 0, 5000], {"ItemType": 200, "ItemId": 0, "Count": 70000}]})");
        ranking.merge(Value::parse(changes));
        return finalAward(
            {{"ActivityId", 5}, {"EndTime", "2026-05-01 10:00:00"}}, ranking,
            [this](int rank) { return rank == 1 ? best : 2000; }, [this](Value flag) { kept = flag; });
    }
    // Opens the rank award dialog and goes on to the final award by its button, so two boxes lie
    // on the stack afterwards.
    void open(const char* changes = "{}") {
        const Value data = award(changes);
        const FinalAwardCfg cfg{data, [this](Callback<> agreed) { claims.push_back(agreed); }, [this] { left++; }};
        showRankAwardDialog({.activityCfg = {{data, "lottery"}}, .finalAwardCfg = cfg});
        passTime(300);
        press("Final Reward");
    }
    void grantClaim() {
        // Exactly one claim may wait, so this also catches a second press that was sent while the
        // first was unanswered. The list is emptied before the callback runs, so the next claim
        // starts afresh.
        ASSERT_EQ(claims.size(), 1u);
        std::exchange(claims, {}).front()();
    }
    // Answers with the clothes granted and returns the request, so that the chosen ItemId can be
    // compared.
    Value grantClothes() {
        const Value sent = agree(13553, R"({"ItemType": 11, "ItemId": 1, "Count": 1})");
        passTime(300);
        return sent;
    }

    std::int64_t best = 9000;
    std::vector<Callback<>> claims;
    // Stays empty until the choice is granted; a refusal must not set it.
    Value kept;
    int left = 0;
};
}

TEST_F(FinalAwardTest, TheChampionClaimsChoosesClothesAndGoesToBeSeen) {
    open();
    EXPECT_TRUE(says("(9,000/5,000)") && says("(9,000/4,000)") && isShown("70,000"));
    look("final_award");
    press("Claim");
    // Dropping the callback leaves the claim without an agreement. The button must work again
    // afterwards, and the two presses that follow count as one claim.
    claims.clear();    // refused
    press("Claim");
    press("Claim");
    grantClaim();
    press("Claim");    // before the choice opens by itself
    passTime(1000);
    // The press on Claim and the opening by itself must lead to one choice only. A second box
    // would show the robe twice.
    EXPECT_EQ(timesShown("Dragon Robe"), 1);
    look("final_award_pick");
    press("Claim");
    answer(13553, {{"Stat", 1}, {"Info", "Not now"}});
    EXPECT_FALSE(kept);
    press("Claim");
    // Nothing was picked by hand, so the first of DisplayAward, ItemId 1, is the one sent.
    EXPECT_TRUE(same(grantClothes(), R"({"ActionId": 13553, "ActivityId": 5, "ActivityType": 2016, "ItemId": 1})"));
    EXPECT_TRUE(itemMod().getItemInfo(ITEMTYPE::CLOTHES, 1));
    EXPECT_EQ(kept, 1);
    EXPECT_FALSE(isShown("Claim"));
    look("final_award_dress");
    press("OK");
    EXPECT_FALSE(isShown("Dragon Robe"));
    Heard heard{"cross_set_dialog_close", "chat_show_hide2"};
    press("View");
    EXPECT_EQ(left, 1);
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(FinalAwardTest, AChoiceCountsThoughItsBoxWasClosedMeanwhile) {
    // With the award already taken, the first press opens the choice and the second sends it. The
    // box is then closed before the answer comes.
    open(R"({"HasGetFinalAward": 1})");
    press("Claim");
    press("Claim");
    pullRope(800);
    grantClothes();
    EXPECT_EQ(kept, 1);
    EXPECT_TRUE(isShown("View") && !isShown("Claim"));
}

TEST_F(FinalAwardTest, AChoiceCountsThoughThePlayerHasLeftTheAwardAsWell) {
    open(R"({"HasGetFinalAward": 1})");
    press("Claim");
    press("Claim");
    while (!stackPopup().isEmpty()) stackPopup().closeTopPopup();
    // No box is left when the answer arrives, so keeping the flag must not depend on one.
    grantClothes();
    EXPECT_EQ(kept, 1);
}

TEST_F(FinalAwardTest, ALongListOfAwardsIsDraggedSideways) {
    open(R"({"FinalAwardList": [[203, 0, 101], [200, 0, 102], [201, 0, 103], [202, 0, 104], [203, 0, 105],
        [200, 0, 106], [201, 0, 107], [202, 0, 108], [203, 0, 109]]})");
    look("final_award_long");
    EXPECT_FALSE(isShown("109"));
    // A pull of 420 to the left brings the ninth award, counted 109, into view.
    drag({920, 433}, {500, 433}, 1000);
    passTime(500);
    EXPECT_TRUE(isShown("109"));
}

TEST_F(FinalAwardTest, TheButtonFollowsRankDayAndClaims) {
    struct Case {
        const char *changes, *now;
        bool hasPick;
        std::string button;
    };
    const char *endDay = "2026-05-01 12:00:00", *later = "2026-05-02 12:00:00", *taken = R"({"HasGetFinalAward": 1})";
    // The event ends at 10:00 on the first of May. Rank 4 may worship at 12:00 that day but no
    // longer on the next, and at 09:00 even the first has no button.
    for (const Case& row : {Case{R"({"Rank": 4})", endDay, true, "Worship"}, {R"({"Rank": 4})", later, true, ""},
             {"{}", "2026-05-01 09:00:00", true, ""}, {taken, later, false, "Claim"}, {taken, endDay, false, "View"},
             {taken, endDay, true, "Claim"},
             {R"({"HasGetFinalAward": 1, "HasGetFinalClothAward": 1})", later, true, ""}}) {
        setNow(row.now);
        cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::ANNALS::MATCH_THREE_CLOTHES, row.hasPick);
        open(row.changes);
        for (const std::string button : {"Worship", "Claim", "View"})
            EXPECT_EQ(isShown(button), button == row.button) << row.changes << row.now;
        // Closes the dialog, so that no button of this row is found in the next.
        eventManager().dispatchEvent("close_rank_award_dialog");
    }
    // The conditions go by the best score that is looked up and not by the 9000 in the record: 100
    // is below the 5000 needed.
    best = 100;
    open();
    EXPECT_TRUE(isShown("Nobody met the conditions"));
}

TEST_F(FinalAwardTest, AnEventWithoutClothesOpensNothing) {
    // The table of conditions has a row for 2016 only.
    open(R"({"ActivityType": 2004})");
    EXPECT_FALSE(says("Rank first"));
}

TEST_F(FinalAwardTest, ThePatrolNeedsALeadOverTheRunnerUp) {
    // The best has 9000 and the runner-up 2000, a lead of 7000. It must be greater than the one
    // needed, so 6999 is met and 7000 is not.
    for (const auto& [lead, isMet] : {std::pair{6999, true}, {7000, false}})
        EXPECT_EQ(finalConditions(award(R"({"ActivityType": 2037})"), {{"ExtraList", {{"NeedScore2", lead}}}})[2].isMet,
            isMet);
}

TEST_F(FinalAwardTest, ThePatrolsScoresAreWrittenAsFloors) {
    setTable("TcCrossPatrolTower", R"([{"StageId": 1, "ShowFloor": 4}, {"StageId": 2, "ShowFloor": 3}])");
    const Value patrol = award(R"({"ActivityType": 2037, "Score": 1})");
    // Score 1 is looked up as StageId 1 with ShowFloor 4 and written 1-4; the goal of 2 becomes
    // 2-3 in the same way.
    EXPECT_EQ(finalConditions(patrol, {{"ExtraList", {{"NeedScore1", 2}}}})[1].num, "(1-4/2-3)");
}

TEST_F(FinalAwardTest, NothingIsLeftAfterAHundredVisits) {
    expectNothingLeft([&] {
        open(R"({"HasGetFinalAward": 1})");
        press("Claim");
        press("Claim");
        grantClothes();
        press("OK");
        // Two pulls for two boxes: the final award first, then the rank award dialog it was opened
        // from.
        pullRope();
        pullRope();
        EXPECT_TRUE(shownTexts().empty());
    });
}
