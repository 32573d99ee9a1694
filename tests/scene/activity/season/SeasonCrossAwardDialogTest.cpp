/*
 * Drives the dialog of season milestones in two ways. One fixture builds the milestones and the
 * player's report by hand, opens the dialog directly and settles each claim through answer or
 * agree, so that a request can be left waiting in between. The other puts the season's button on
 * the stage and plays against the practice court, which remembers claims and pays them. Results
 * are read off the screen by text and height, so a row is known by its number and by where it
 * stands.
 */
#include "scene/activity/season/SeasonCrossAwardDialog.h"
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/season/reading.h"
#include "scene/season/SeasonUi.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
constexpr float listTop = 108, listBottom = 558;

// Where the topmost text that begins so stands on the screen; 0 if nothing says it.
float yOf(const std::string& start) {
    for (const auto& text : textsIn(*stage().whole()))
        if (text->text().starts_with(start)) return text->contentBounds().yMin;
    return 0;
}

void pullUp() {
    drag({600, 520}, {600, 140});
    passTime(1500);
}

class SeasonCrossAwardDialogTest : public SeasonTest {
protected:
    // Milestone n takes 10 n and pays 700 + n gold.
    void open(int milestones, int shownUpTo, const char* report, const char* response = "{}") {
        join();
        const Value rows = Value::table(), reply = Value::parse(response);
        // StageShow is 1 in the row shownUpTo and 0 in the others. With open(8, 3, ...) and a
        // progress of 10, milestone 4 stays out of sight.
        for (int n = 1; n <= milestones; n++) {
            rows.push({{"TaskType", 1}, {"ProgressValue", 10 * n}, {"StageShow", int(n == shownUpTo)},
                {"SeasonScore", Value::list({330, 0, 1})}, {"DanExp", Value::list({331, 0, 1})}});
            reply.make("SecondStageAwardCfg").push({{"AwardList", Value::list({Value::list({203, 0, 700 + n})})}});
        }
        dataMod().getTcData().set("TcCrossSeasonSecondStage", rows);
        // The report has to reach the module before the dialog opens, because the dialog picks its
        // starting row by what is claimed.
        seasonMod().takeSecondStage(2013, Value::parse(report), "Progress");
        showSeasonCrossAwardDialog({reply, rows, {{"TaskDesc", "Sail"}}, 1, 55, 2013});
        passTime(200);
    }
    // Counts past rows that are gone, for which yOf gives 0, and rows that have slid above
    // listTop. With 1 and 2 scrolled away it answers 3. The 99 ends the search when no row is
    // found.
    static int topMilestone() {
        int n = 1;
        while (n < 99 && yOf(std::to_string(n) + ". Sail") < listTop) n++;
        return n;
    }
    // The button lies 60 below the row's title. The row must be on the screen, or yOf gives 0 and
    // the tap lands at height 60, above the list.
    static void claimInRowOf(int n) { tapAt(1000, yOf(std::to_string(n) + ". Sail") + 60); }
};

class SeasonCrossAwardPracticeTest : public PracticeTest {
protected:
    void enterEvent() {
        enter();
        auto button = seasonUi().createSeasonActivityAwardBtn(55, 2010);
        stage().root()->insert(button);
        button->setXY(600, 300);
    }
};
}

TEST_F(SeasonCrossAwardDialogTest, ItOpensAtTheFirstUnclaimedMilestoneThatCanStandOnTop) {
    struct Case {
        int shownUpTo;
        const char* report;
        int top;
    };
    // In the first case milestone 2 is unclaimed, but so short a list cannot scroll it to the top.
    // In the second, 3 is the first gap in 1, 2, 4. In the third everything is claimed and the
    // list rests at its end, with 6 on top.
    for (const auto& [shownUpTo, report, top] : {Case{2, R"({"Progress":10,"SecondAwardStatus":[1]})", 1},
             {8, R"({"Progress":50,"SecondAwardStatus":[1,2,4]})", 3},
             {8, R"({"Progress":80,"SecondAwardStatus":[1,2,3,4,5,6,7,8]})", 6}}) {
        open(8, shownUpTo, report);
        EXPECT_EQ(topMilestone(), top) << report;
        EXPECT_FALSE(shows("ends in"));
    }
}

TEST_F(SeasonCrossAwardDialogTest, AClaimIsSentOnceAndTheListMovesOn) {
    open(6, 6, R"({"Progress":40})");
    claimInRowOf(1);
    // This tap falls while the claim of 1 is still unanswered. The loop's first request is for 1
    // again, so nothing was kept for 2, and the refusal has freed the row for another try.
    claimInRowOf(2);
    EXPECT_EQ(answer(19772, {{"Stat", 1}, {"Info", "No"}})["TaskId"], 1);
    for (const auto& [claimed, reply, top] : {std::tuple{1, R"({"SecondAwardStatus":[1]})", 2},
             {2, R"({"SecondAwardStatus":[1,2]})", 3}, {3, R"({"SecondAwardStatus":[1,2,3]})", 3}}) {
        claimInRowOf(claimed);
        EXPECT_EQ(agree(19772, reply)["TaskId"], claimed);
        EXPECT_EQ(topMilestone(), top);
        EXPECT_EQ(timesShown("Claim"), 6 - claimed);
    }
    // A progress of 40 reaches milestone 4 but not 5, which takes 50. The tap on 5 must send
    // nothing, so the request answered next is for 4.
    claimInRowOf(5);
    claimInRowOf(4);
    EXPECT_EQ(agree(19772)["TaskId"], 4);
}

TEST_F(SeasonCrossAwardDialogTest, TenRowsServeALongListAndKeepNothingOfWhatTheyShowed) {
    open(25, 25, "{}");
    for (int pulls = 0; pulls < 6; pulls++) pullUp();
    EXPECT_LT(yOf("25. Sail"), listBottom);
    EXPECT_EQ(timesShown("Claim"), 10);
    // The ten rows end on 16 to 25: 716 to 725 stand once each and 701 to 715 not at all. A row
    // that kept an old text would spoil a count.
    for (int n = 1; n <= 25; n++) EXPECT_EQ(timesShown(std::to_string(700 + n)), n > 15) << n;
    EXPECT_EQ(toasts().back(), cfgManager().contents("TIPS")["NOT_MORE"].text());
}

TEST_F(SeasonCrossAwardDialogTest, WhatIsNotReachedIsNeitherShownNorAskedFor) {
    open(8, 3, R"({"Progress":10,"SecondAwardStatus":[1]})");
    // The two toasts alternate, so in the second round neither check can be met by the toast of
    // the step before.
    for (int pulls = 0; pulls < 2; pulls++) {
        pullUp();
        EXPECT_EQ(toasts().back(), "Reach the goals above to see more.");
        EXPECT_FALSE(shows("4. Sail"));
        press("Claim All");
        EXPECT_EQ(toasts().back(), "There is nothing to claim.");
    }
}

TEST_F(SeasonCrossAwardDialogTest, APlayerInNoGroupHasNoRankAndNoLeaderboard) {
    // The reply names rank 4 although the player is in no group; IsJoinGroup decides, and the rank
    // must not show.
    open(1, 1, "{}", R"({"StageId":2,"GroupRank":4,"IsJoinGroup":false})");
    press("Group Rewards");
    EXPECT_TRUE(shows("None"));
    press("Group Rankings");
    EXPECT_EQ(toasts().back(), "You are in no group of stage 2.");
    // Closing one popup must clear the screen, which proves that no leaderboard was opened on top
    // of the dialog.
    stackPopup().closeTopPopup();
    EXPECT_FALSE(shows("Group Rewards"));
}

TEST_F(SeasonCrossAwardDialogTest, AnEventThatTheSeasonDoesNotListHasNoButton) {
    join();
    EXPECT_TRUE(seasonUi().createSeasonActivityAwardBtn(55, 2013)->isVisible);
    EXPECT_FALSE(seasonUi().createSeasonActivityAwardBtn(55, 2004)->isVisible);
}

TEST_F(SeasonCrossAwardPracticeTest, OneMilestoneIsClaimedAndThenAllTheRest) {
    enterEvent();
    const std::int64_t silver = roleMod().getResource("Silvers");
    press("Season");
    tapAt(1000, 178);
    passTime(200);
    press("OK");
    picture("season_milestones");
    EXPECT_TRUE(shows("Stage 3/3"));
    EXPECT_EQ(roleMod().getResource("Silvers"), silver + 10000);
    EXPECT_TRUE(shows("1,270")) << "the season's points have grown by the claimed ones";

    press("Claim All");
    picture("season_claimed");
    EXPECT_TRUE(shows("You got 2 season rewards."));
    EXPECT_FALSE(shows("Stage 3/3"));
    // Counted from the start, so the two milestones of Claim All bring 50,000 after the 10,000 of
    // the first.
    EXPECT_EQ(roleMod().getResource("Silvers"), silver + 60000);
}

TEST_F(SeasonCrossAwardPracticeTest, TheGroupsRangesShowAsTheyComeIntoView) {
    enterEvent();
    press("Season");
    press("Group Rewards");
    picture("season_group_awards");
    EXPECT_TRUE(shows("Dan +3"));
    EXPECT_FALSE(shows("51-500"));
    pullUp();
    EXPECT_FALSE(shows("Dan +3"));
    EXPECT_TRUE(shows("51-500"));
    press("Group Rankings");
    passTime(200);
    picture("season_leaderboard");
    EXPECT_TRUE(shows("Empress Liang"));
}

TEST_F(SeasonCrossAwardPracticeTest, NothingIsLeftOfIt) {
    enterEvent();
    eventManager().dispatchEvent("__main_dialog_hide_effect");    // the palace's tips would come and go meanwhile
    expectNothingLeft([] {
        // Without this the court would remember the claims of an earlier run, and Claim All would
        // find nothing to claim.
        court().state("Season").remove("Claims");
        for (const char* text : {"Season", "Group Rewards", "Group Rankings"}) press(text);
        stackPopup().closeTopPopup();
        for (const char* text : {"Personal Rewards", "Claim All", "OK"}) press(text);
        ASSERT_FALSE(shows("Stage 3/3"));
    });
}
