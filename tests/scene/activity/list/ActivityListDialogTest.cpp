/*
 * Drives the list of time-limited activities by touches at fixed stage coordinates and judges it
 * by the texts it then shows. The practice tests claim steps that the practice data offers and
 * compare the activity record and the entrance on the main screen. The other tests fill the
 * activity module themselves, open the dialog and answer its requests by hand: 11805 for the
 * detail of an activity, 11803 for one claim, 11813 for all claims at once. Many expectations
 * depend on the sum of the waits before them, since passTime moves the clock on which activities
 * end.
 */
#include "scene/activity/list/ActivityListDialog.h"
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/SceneManager.h"
#include "scene/placeMap/EventEntrances.h"
#include "ui/shown.h"

namespace {
// Tabs and rows count from 1: tab 1 is touched at y = 127, tab 2 at 213, and the button of row 1
// at 283.
void tapTab(int number) { tapAt(136, 41 + 86 * float(number)); }
void tapClaim(int row) { tapAt(990, 133 + 150 * float(row)); }
void tapRope() {
    tapAt(1092, 32);
    passTime(200);
}

class ActivityListPracticeTest : public PracticeTest {
protected:
    static void openList() {
        tapText(cfgManager().contents("ENTRANCES")["ACTIVITY"].text());
        passTime(20);
    }
    void enterAndSync(const std::string& language = "en") {
        enter(language);
        passTime(1500);
    }
};

// With a server that the test speaks for. It is noon.
class ActivityListDialogTest : public ClientTest {
protected:
    ActivityListDialogTest() { login(); }

    // It has three steps in a chain with the goals `id`1 to `id`3, and runs until one o'clock.
    static Value activity(int id, int type, const Value& changes = {}) {
        // The const covers the handle and not the contents: make, push and merge below still
        // change the record.
        const Value record{{"ActivityId", id}, {"ActivityType", type}, {"Score", 0},
            {"StartTime", "2026-05-01 00:00:00"}, {"EndTime", "2026-05-01 13:00:00"},
            {"AchieveStatus", Value::list({0, 0, 0})}};
        for (int step = 1; step <= 3; ++step) {
            // Goal first, then the step that has to be claimed before: activity 2 gets {21, 0},
            // {22, 1}, {23, 2}. The goals tell the tests which activity and which step a row
            // belongs to.
            record.make("ConfigData").push(Value::list({10 * id + step, step - 1}));
            record.make("AwardList").push(Value::parse("[[200,0,5]]"));
        }
        // Merged last, so that a test can replace a default, such as the end time or the statuses.
        if (changes) record.merge(changes);
        return record;
    }
    static Value claimable(int id, int type) { return activity(id, type, {{"AchieveStatus", Value::list({1, 1, 1})}}); }
    // Without its AwardList an activity cannot be shown at once; selecting it makes the dialog ask
    // for the detail with 11805.
    static Value withoutDetail(int id, int type) {
        const Value record = activity(id, type);
        record.remove("AwardList");
        return record;
    }

    void open(std::initializer_list<Value> activities, const Value& aType = {}, bool inOverlay = false) {
        // The records stay in the module after the dialog closes, so a test can reopen the list
        // without filling it again.
        activityMod().getTimeLimitActivityList().clear();
        for (const Value& record : activities) activityMod().getTimeLimitActivityList().push(record);
        list = ActivityListDialog::open(aType, inOverlay);
    }

    // Of the rows that are built, from the top
    static std::string goals() {
        // Keyed by the upper edge, so the rows come out from top to bottom whatever order the
        // stage holds them in. A row counts just while its score is 0: "(0/11)" has six
        // characters, and the two from index 3 on give "11".
        std::map<float, std::string> rows;
        for (const auto& text : textsIn(*stage().whole()))
            if (const std::string& shown = text->text(); shown.starts_with("(0/"))
                rows[text->contentBounds().yMin] = shown.substr(3, shown.size() - 4);
        std::string all;
        for (const auto& [top, goal] : rows) all += goal + " ";
        return all;
    }

    std::shared_ptr<ActivityListDialog> list;
};
}

TEST_F(ActivityListPracticeTest, ThePlayerClaimsAStepAndTheMainScreenLearnsWhatIsLeft) {
    enterAndSync();
    openList();
    passTime(300);
    picture("activity_list");
    const std::int64_t books = itemMod().getItemNum(5, 141);
    // Row 2 is refused while row 1 still waits, and the stock must not change by it: the two books
    // expected below come from row 1 alone.
    tapClaim(2);
    EXPECT_EQ(toasts().back(), "Please claim the rewards from the top down.");
    tapClaim(1);
    passTime(2500);
    EXPECT_EQ(itemMod().getItemNum(5, 141), books + 2);
    // 2 means claimed and 1 waiting. Step 3 still waits, so there is an award left when the
    // entrance is checked at the end.
    EXPECT_TRUE(same(activityMod().getTimeActivityInfoWithId("limit1")["AchieveStatus"], "[2,2,1,0,0,0]"));

    tapTab(2);
    passTime(20);
    EXPECT_EQ(timesShown("Time left to claim: "), 1);
    tapRope();
    EXPECT_EQ(timesShown("Silver Collected"), 0);
    EXPECT_TRUE(eventEntrances().activities().isShown && eventEntrances().activities().hasNews);
}

TEST_F(ActivityListPracticeTest, SeveralWaitingStepsAreClaimedAtOnce) {
    enterAndSync();
    openList();
    passTime(300);
    tapText("Claim All");
    passTime(2500);
    // The same steps as in the test before, but step 3 is claimed along with step 2, and with
    // nothing left to claim the button goes.
    EXPECT_TRUE(same(activityMod().getTimeActivityInfoWithId("limit1")["AchieveStatus"], "[2,2,2,0,0,0]"));
    picture("activity_list_claimed");
    EXPECT_EQ(timesShown("Claim All"), 0);
}

TEST_F(ActivityListPracticeTest, NothingIsLeftOfIt) {
    enterAndSync();
    eventManager().dispatchEvent("__main_dialog_hide_effect");
    expectNothingLeft([] {
        openList();
        tapTab(3);
        passTime(20);
        tapClaim(1);
        // A failed ASSERT leaves just this lambda, not the test, and the list then stays open
        // because the rope is not tapped.
        ASSERT_EQ(timesShown("Grain Collected"), 2);
        tapRope();
    });
}

TEST_F(ActivityListPracticeTest, ItSpeaksThePlayersLanguage) {
    for (const std::string language : {"th-la", "vi-vn", "ru-ru"}) {
        enterAndSync(language);
        openList();
        passTime(300);
        picture("activity_list_" + language);
        // Counts cannot be negative, so a sum of 0 means that neither English text is shown.
        EXPECT_EQ(timesShown("Silver Collected") + timesShown("Claim"), 0) << language;
        const std::string title = cfgManager().contents("ACTIVITY")["TIME_LIMIT_TITLE"].text();
        EXPECT_EQ(timesShown(title), 2) << "of the page and of its entrance, in " << language;
    }
}

TEST_F(ActivityListDialogTest, TabsStandInTheOrderOfTheirTypesAndOfOneTypeTheLastComesFirst) {
    // The expected tabs have the types 9, 9, 1, 14, 14. The two of type 9 are turned round,
    // activity 4 before 2, while those of type 14 keep the order of the list, 1 before 5. Every
    // tab shows one goal, as steps 2 and 3 wait for the claim of the step before.
    open({activity(1, 14), activity(2, 9), activity(3, 1), activity(4, 9), activity(5, 14)});
    std::string firstGoals;
    for (int tab = 1; tab <= 5; ++tab) {
        tapTab(tab);
        firstGoals += goals();
    }
    EXPECT_EQ(firstGoals, "41 21 31 11 51 ");
}

TEST_F(ActivityListDialogTest, ItOpensAtTheTypeThatWasAskedForElseWhereAnAwardWaits) {
    // Type 2 belongs to activity 3, hence goal 31. No activity has type 17, so the list opens at
    // activity 2, whose steps can be claimed, although activity 1 has the first tab.
    for (const auto& [aType, shown] : {std::pair{2, "31 "}, {17, "21 "}}) {
        open({activity(1, 9), claimable(2, 1), activity(3, 2)}, aType);
        EXPECT_EQ(goals(), shown);
        tapRope();
    }
    open({});
    EXPECT_FALSE(list);
}

TEST_F(ActivityListDialogTest, AClaimCountsForItsOwnActivityWhicheverIsShownByThen) {
    open({claimable(1, 9), claimable(2, 1)});
    tapClaim(1);
    // This second tap comes while the first claim is still unanswered.
    tapClaim(1);
    tapTab(2);
    // The reply arrives while activity 2 is shown. It must leave the rows of activity 2 alone and
    // show its effect once the player turns back to tab 1.
    EXPECT_EQ(agree(11803, R"({"AchieveStatus":[2,1,1]})")["Index"], 1);
    EXPECT_EQ(goals(), "21 ");
    tapTab(1);
    EXPECT_EQ(goals(), "12 11 ");

    tapClaim(1);
    answer(11803, {{"Stat", 1}, {"Info", "Busy"}});
    tapClaim(1);
    // After the refusal the row can be tapped again. Index is the number of the step, not of the
    // row: step 2 stands in row 1 by now.
    EXPECT_EQ(agree(11803, R"({"AchieveStatus":[2,2,1]})")["Index"], 2);
    EXPECT_EQ(goals(), "13 11 12 ");
}

TEST_F(ActivityListDialogTest, ALongListOfStepsIsShownWithFiveRows) {
    const Value record = activity(1, 9);
    for (int step = 1; step <= 12; ++step) {
        // With 0 for all prerequisites no step hides another, so all twelve are listed. The
        // statuses still cover the first three steps only; the others are shown without one.
        record["ConfigData"].set(step, Value::list({step, 0}));
        record["AwardList"].set(step, record["AwardList"][1]);
    }
    open({record});
    EXPECT_EQ(goals(), "1 2 3 4 5 ");
    // Six pulls of 330 make 1980, more than twelve rows of 150, so the list surely reaches its
    // end. The wait lets it come to rest.
    for (int pull = 0; pull < 6; ++pull) drag({700, 560}, {700, 230});
    passTime(1500);
    EXPECT_EQ(goals(), "8 9 10 11 12 ");
}

TEST_F(ActivityListDialogTest, ADetailThatFailsKeepsTheSelectionOrClosesAListThatHasNone) {
    open({activity(1, 9), withoutDetail(2, 1)});
    tapTab(2);
    // The refused detail leaves activity 1 selected, and its tab need not be tapped again.
    answer(11805, {{"Stat", 1}, {"Info", "Busy"}});
    EXPECT_EQ(goals(), "11 ");
    tapTab(2);
    tapTab(1);
    answer(11805, {{"Stat", 0}, {"Data", activity(2, 1)}});
    EXPECT_EQ(goals(), "11 ") << "the player has turned back meanwhile";
    tapRope();

    sceneManager().showOverlay("test.firstScene");
    // The only activity has no detail yet, so there is nothing to fall back on: when the request
    // fails, the list closes and takes the overlay it was opened in with it.
    open({withoutDetail(2, 1)}, {}, true);
    EXPECT_EQ(timesShown("Silver Collected"), 0);
    answer(11805);
    EXPECT_FALSE(list->isOpen());
    EXPECT_FALSE(sceneManager().find("test.firstScene"));
}

TEST_F(ActivityListDialogTest, ATabGoesAfterItsLastSecondAndTheListWithTheLastTab) {
    Value visible;
    const Listener listener([&](Value told) { visible = told["ShowActivity"]; });
    eventManager().addEventListener("ui_update_timelimit_btn_visible", listener);
    // The activity itself ended at 11:00, but AwardEndTime keeps its tab until 12:00:04.
    open({activity(2, 1, {{"EndTime", "2026-05-01 11:00:00"}, {"AwardEndTime", "2026-05-01 12:00:04"}})});
    tapRope();
    EXPECT_TRUE(same(visible, "[true]")) << "its awards can still be claimed";
    open({activity(1, 9, {{"EndTime", "2026-05-01 12:00:02"}}),
        activity(2, 1, {{"EndTime", "2026-05-01 11:00:00"}, {"AwardEndTime", "2026-05-01 12:00:04"}})});
    // With the 200 ms of tapRope it is now about 12:00:02.25. The end second still belongs to
    // activity 1, so its tab stands; one second later it is gone, and at about 12:00:05.25 the
    // second tab has gone too.
    passTime(2050);
    EXPECT_EQ(goals(), "11 ");
    passTime(1000);
    EXPECT_EQ(goals(), "21 ");
    passTime(2000);
    EXPECT_FALSE(list->isOpen());
    EXPECT_TRUE(same(visible, "[false]"));
}

TEST_F(ActivityListDialogTest, ARefusalAfterTheEndOfTheShownActivityLeavesTheOthers) {
    open({activity(1, 9, {{"EndTime", "2026-05-01 12:00:02"}}), withoutDetail(2, 1), activity(3, 2)}, 9);
    // Activity 1 has no time for awards and leaves the list at 12:00:03. The selection moves on to
    // activity 2, which lacks its detail, hence the request that is refused here. Activity 3 is
    // still there, so the list must stay open.
    passTime(3050);
    answer(11805, {{"Stat", 1}, {"Info", "Busy"}});
    ASSERT_TRUE(list->isOpen());
    tapTab(2);
    EXPECT_EQ(goals(), "31 ");
}

TEST_F(ActivityListDialogTest, TheEndOfTheShownActivityFetchesItsFinalStateOnce) {
    const Value times{{"EndTime", "2026-05-01 12:00:02"}, {"AwardEndTime", "2026-05-01 13:00:00"}};
    open({activity(1, 9, times)});
    passTime(2050);
    EXPECT_EQ(timesShown("Ends in: "), 1);
    passTime(3000);
    EXPECT_EQ(timesShown("Time left to claim: "), 1);
    // The reply carries a score of 12 against the first goal of 11, so "(12/11)" below proves that
    // the fetched state is shown. The further three seconds prove that the past end does not
    // trigger a second request.
    times.set("Score", 12);
    answer(11805, {{"Stat", 0}, {"Data", activity(1, 9, times)}});
    passTime(3000);
    EXPECT_EQ(timesShown("(12/11)"), 1);
    EXPECT_FALSE(isAsked(11805));
}

TEST_F(ActivityListDialogTest, OpenedInTheLastSecondItStillFetchesTheFinalState) {
    // The end second is the present one, so the activity still counts as running when the list
    // opens, and the change to its award time is noticed a second later.
    const Value times{{"EndTime", "2026-05-01 12:00:00"}, {"AwardEndTime", "2026-05-01 13:00:00"}};
    open({activity(1, 9, times)});
    passTime(1050);
    ASSERT_TRUE(isAsked(11805));
    answer(11805, {{"Stat", 0}, {"Data", activity(1, 9, times)}});
    passTime(3000);
    EXPECT_FALSE(isAsked(11805));
}

TEST_F(ActivityListDialogTest, StepsThatWereClaimedOutOfItsSightDoNotBlockTheTopRow) {
    open({claimable(1, 9)});
    tapClaim(1);
    tapRope();
    // The claim is answered after the list has closed. The list opened next has to build its order
    // from the activity record alone, with step 1 already at the bottom.
    agree(11803, R"({"AchieveStatus":[2,1,1]})");
    list = ActivityListDialog::open();
    EXPECT_EQ(goals(), "12 11 ");
    tapRope();

    // Claimed through the module with no list open at all. Step 3 comes to the top although its
    // status is 0, because step 2 has been claimed.
    activityMod().getAllTimeLimitAward(1, {});
    agree(11813, R"({"AchieveStatus":[2,2,0]})");
    list = ActivityListDialog::open();
    EXPECT_EQ(goals(), "13 11 12 ");
}
