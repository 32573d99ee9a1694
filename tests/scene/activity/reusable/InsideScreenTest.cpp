/*
 * Checks what the inside screen shows around the play area: the status, the boss and his bar, the
 * news, the item button, the rank panel and the way out. A test opens a visit with a state, then
 * moves the clock or feeds in new states through the fixture and reads texts, images and events.
 * Whether the boss can be attacked is measured by the open requests. Clock times rest on the
 * fixture's event, from 1 May 00:00 to 3 May 20:00, open daily from 10:00 to 22:00.
 */
#include "engine/display/Stage.h"
#include "scene/activity/reusable/InsideFixture.h"
#include "ui/widgets/StackPopup.h"

namespace {
using InsideScreenTest = InsideFixture;
constexpr const char* noBoss = R"({"BossId": 0, "KilledBossList": [1, 2, 3]})";
}

// The opening hour itself is playable and the closing hour is not. Before the first day the
// countdown runs to the start of the event, so 23:00 on 30 April gives one hour and not eleven.
// Without a boss theme 6 is still played.
TEST_F(InsideScreenTest, ThePhaseAndTheBossDecideWhetherItIsPlayed) {
    const struct {
        Visit visit;
        const char* status;    // none: it is played
    } cases[] = {{{.now = "2026-04-30 23:00:00"}, "Opens in: 01:00:00"},
        {{.now = "2026-05-02 09:59:00"}, "Opens in: 00:01:00"}, {{.now = "2026-05-02 10:00:00"}, nullptr},
        {{.now = "2026-05-02 22:00:00"}, "Closed for today"}, {{.now = "2026-05-03 20:00:01"}, "Event Over"},
        {{.theme = 2, .activity = noBoss}, "All enemies have been defeated."},
        {{.theme = 3, .activity = noBoss}, "The enemy has fled."},
        {{.theme = 4, .activity = noBoss}, "It is quiet here."}, {{.theme = 6, .activity = noBoss}, nullptr},
        {{.theme = cross, .activity = noBoss}, ""}, {{.theme = 7}, nullptr}};
    for (const auto& [visit, status] : cases) {
        SCOPED_TRACE(std::to_string(visit.theme) + " at " + visit.now);
        open(visit);
        EXPECT_TRUE(shows(status ? status : "Use 10"));
        EXPECT_EQ(shows("Auto"), !status);
        attack();
        // A status must also stop the attack itself, not just hide the buttons.
        EXPECT_EQ(openRequests(), status ? 0 : 1);
        if (!status) refuse();
    }
}

// The last step sets the clock back to noon. A screen that has closed does not open again,
// although noon is within the hours.
TEST_F(InsideScreenTest, ItOpensAndClosesWithTheClockAndThenStaysClosed) {
    open({.now = "2026-05-02 09:59:00"});
    for (const auto& [now, text] : {std::pair{"2026-05-02 10:00:00", "Auto"},
             {"2026-05-02 22:00:00", "Closed for today"}, {"2026-05-02 12:00:00", "Closed for today"}}) {
        setNow(now);
        passTime(1000);
        EXPECT_TRUE(shows(text)) << now;
        EXPECT_FALSE(shows("Opens in"));
    }
}

TEST_F(InsideScreenTest, TheTickThatPassesTheEndAsksForTheLastStateOnce) {
    // The request for state 5 made on the way in was answered by open, so the one counted below
    // comes from the tick alone.
    open({.now = "2026-05-03 19:59:58"});
    setNow("2026-05-03 20:00:02");
    passTime(3000);
    EXPECT_EQ(openRequests(5), 1);
    EXPECT_TRUE(shows("Event Over"));
}

TEST_F(InsideScreenTest, TheBarFollowsTheBossAndAFallenOneLeavesABox) {
    Heard heard({"reusable_activity_get_box_award"});
    open({.state = R"({"BossHp": 200})"});
    // 200 of 300 left is a loss of 33.333 percent, shown rounded up as 33.34.
    EXPECT_TRUE(shows("Grey Wolf") && shows("Chief") && shows("Damage 33.34%"));
    showState("{}");
    // A state without BossHp keeps the last known value.
    EXPECT_TRUE(shows("Damage 33.34%"));
    EXPECT_TRUE(heard.take().empty());
    EXPECT_EQ(count("red_dot"), 0);
    showState(R"({"ActivityCfg": {"BossId": 2, "KilledBossList": [1]}, "BossHp": 930})");
    // 1000 - 930 = 70, which is 7 percent of the second boss.
    EXPECT_TRUE(shows("Red Fox") && shows("Damage 7%"));
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(count("red_dot"), 1);
    // No boss has number 8, so the last of the list is shown. His full health is 0, and the bar
    // must then say 0%.
    showState(R"({"ActivityCfg": {"BossId": 8}, "BossHp": 5})");
    EXPECT_TRUE(shows("Old Bear") && shows("Damage 0%"));
}

TEST_F(InsideScreenTest, TheNewsOfTheLastBossFallingCoverNeitherTheStatusNorHisName) {
    for (const int shown : {1, 2}) {
        open({.theme = shown, .activity = noBoss});
        eventManager().dispatchEvent("reusable_kill_boss", {{"BossId", 3}, {"noticeType", 1}});
        passTime(600);
        if (shown == 2) picture("boss_all_defeated");
        std::vector<Bounds> lines;
        // Only texts that cross the middle column at x = 568 are compared, as only these can lie
        // on top of each other.
        for (const auto& text : textsIn(*stage().whole()))
            if (text->contentBounds().contains({568, text->localToContent({}).y}))
                lines.push_back(text->contentBounds());
        // Without this the comparison below would pass when hardly any line was found.
        ASSERT_GE(lines.size(), 3u);
        std::ranges::sort(lines, {}, &Bounds::yMin);
        for (std::size_t lower = 1; lower < lines.size(); lower++) EXPECT_GE(lines[lower].yMin, lines[lower - 1].yMax);
    }
}

// Ann is the name of the player. Her entry in the list for everyone is skipped, and her own hit is
// told of through SelfFlow in the reply to it.
TEST_F(InsideScreenTest, TheTickerTellsOfOthersAndOfTheOwnHitOnlyOnce) {
    open({4});
    showState(R"({"MarqueeFlowList": [{"NickName": "Ann"}, {"NickName": "Bo"}]})");
    passTime(300);
    EXPECT_TRUE(shows("Bo"));
    passTime(8000);
    EXPECT_FALSE(shows("Ann"));
    attack();
    reply(R"({"SelfFlow": {"NickName": "Ann"}})");
    passTime(300);
    EXPECT_TRUE(shows("Ann"));
}

TEST_F(InsideScreenTest, ThreeLinesOfNewsRestOnTheScreen) {
    open({4});
    showState(R"({"MarqueeFlowList": [{"NickName": "Bo"}, {"NickName": "Cy"}, {"NickName": "Di"}]})");
    passTime(6000);
    ASSERT_TRUE(shows("Bo") && shows("Di"));
    // Older lines move up as new ones arrive, and none may leave the top edge, where y is 0.
    for (const auto& text : textsIn(*stage().whole())) EXPECT_GE(text->contentBounds().yMin, 0) << text->text();
}

TEST_F(InsideScreenTest, TheItemButtonCountsAndLeadsToTheShopWhenNothingIsLeft) {
    // One use turns 1000 into 999, which no longer needs the plus sign. The hint to throw goes
    // with the same first use.
    open({4, 1000});
    EXPECT_TRUE(shows("999+") && shows("Tap to throw the item"));
    attack();
    reply();
    EXPECT_FALSE(shows("999+") || shows("Tap to throw the item"));
    open({4, 1});
    attack();
    reply();
    passTime(2000);
    EXPECT_EQ(count("btn_reusable_activity_buy"), 1);
    EXPECT_EQ(count("mark_ornament"), 0);
}

TEST_F(InsideScreenTest, ATapClosesThePanelOfOneUseUnlessUseIsAutomatic) {
    for (const bool isAutomatic : {false, true}) {
        open({4});
        if (isAutomatic) tapText("Auto");
        else attack();
        reply(R"({"AddScore": 12})");
        passTime(600);
        ASSERT_TRUE(shows("Points +12"));
        tapAt(568, 320);
        // The tap removes the panel after a single use, while under automatic use it has to stay.
        EXPECT_EQ(shows("Points +12"), isAutomatic);
    }
}

TEST_F(InsideScreenTest, TheRankPanelHasTwoListsAndCanBePushedAway) {
    open({.state = R"({"PersonalRankList": [{"NickName": "Bo", "Score": 90}, {"NickName": "Ann", "Score": 40}],
        "AllianceRankList": [{"AllianceName": "Cranes", "Score": 130}],
        "PersonalRank": 2, "PersonalScore": 40, "AllianceRank": 1, "AllianceScore": 130})"});
    EXPECT_TRUE(shows("Bo") && shows("My Rank: 2") && shows("My Points: 40") && !shows("Cranes"));
    tapText("Alliance");
    EXPECT_TRUE(shows("Cranes") && shows("Alliance Points: 130") && !shows("Bo"));
    // Pushes the panel aside. The tap must not pass through to the boss, hence the check for open
    // requests.
    tapAt(296, 336);
    passTime(250);
    EXPECT_FALSE(shows("Cranes"));
    EXPECT_EQ(openRequests(), 0);
    tapText("Rankings");
    // The panel comes back with the list that was chosen before, here the alliances.
    EXPECT_TRUE(shows("Cranes"));
    showState("{}");
    // Unlike the health of the boss, lists that a state leaves out are emptied.
    EXPECT_FALSE(shows("Cranes"));
}

TEST_F(InsideScreenTest, ItHandsBackOnceByButtonOrKeyButNotAtALogout) {
    open({});
    Heard heard({"update_reusable_all_rank_redPoint", "cross_update_reusable_all_rank_redPoint"});
    leave();
    leave();
    EXPECT_EQ(heard.take(), std::vector<std::string>{"update_reusable_all_rank_redPoint"});
    open({cross});
    stackPopup().closeTopPopup();
    EXPECT_TRUE(shownTexts().empty());
    open({});
    logout();
    // One for the two leaves in a row, one for the closed popup and none for the logout.
    EXPECT_EQ(timesClosed, 2);
}
