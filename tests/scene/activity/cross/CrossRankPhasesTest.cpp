/*
 * The tests take the cross-server ranking screens through their phases: sign-up, the wait for the
 * start, the contest and the claiming of awards. Each logs in with join, hands the client a
 * ranking through fetch or openSignUp, and opens one screen over it. Replies are given by hand,
 * which lets a test hold one back until the screen that asked has closed. The phase follows from
 * the clock and the times in the ranking, only seconds apart, so even small changes to a passTime
 * can move a test into another phase.
 */
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/board/CrossActivityMainDialog.h"
#include "scene/activity/cross/poster/Prize.h"
#include "scene/activity/cross/signUp/signUpBoxes.h"
#include "ui/CrossActivityUi.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/StackPopup.h"

namespace {
bool hasRedDot() {
    // A RedDot can be on the screen without being lit; only one with children shows a dot.
    return std::ranges::any_of(shown<RedDot>(stage().root()), [](const auto& dot) { return !dot->children().empty(); });
}

// The screens alone, with a server that the test speaks for.
class CrossRankPhasesTest : public ClientTest {
protected:
    // Seen from the login at 12:00:00, the sign-up ends after 5 seconds, the contest starts after
    // 10 and ends after 20, and the awards can be claimed for about an hour more.
    static Value ranking(const char* fields = "{}") {
        const Value activity = Value::parse(R"({"ActivityId": 5, "ActivityType": 2010, "ActorRank": 0, "ActorNum": 100,
            "ShowTime": "2026-05-01 00:00:00", "PrepareEndTime": "2026-05-01 12:00:05",
            "StartTime": "2026-05-01 12:00:10", "EndTime": "2026-05-01 12:00:20", "AwardEndTime": "2026-05-01 13:00:22"})");
        activity.merge(Value::parse(fields));
        return activity;
    }
    // Level 14 is enough to sign up and 13 is not, so the default passes and a test lowers it to
    // be refused.
    void join(int level = 14, const char* fields = "{}", const char* now = "2026-05-01 12:00:00") {
        login({{"ShowCrossActivity", Value::list({ranking(fields)})},
                  {"TbRole", {{"NickName", "Me"}, {"RoleLv", level}}}},
            now);
    }
    // The request has to go out first, since answer needs one that is waiting.
    void fetch(const char* fields) {
        crossRankMod().getCrossActivityData(5, {});
        answer(15301, {{"Stat", 0}, {"ReturnData", ranking(fields)}});
    }
    std::shared_ptr<View> openSignUp() {
        crossRankMod().getCrossActivitySignInfoData(5, {});
        answer(15311, {{"Stat", 0}, {"ActivityInfo", ranking()}, {"ActivityPrepareInfo", {{"PersonalRank", 0}}}});
        return createSignInfoGroup();
    }
    static void backKey() { stackPopup().closeTopPopup(); }
};

TEST_F(CrossRankPhasesTest, ThePosterOpensInThePhaseOfItsRanking) {
    // In order: before the start; the same with six contestants, of whom the poster shows five; no
    // preheat, which shows the leading server although the start is still ahead; a start at this
    // very second, which already counts as begun; and an end an hour ago, which leaves the awards
    // to claim.
    const struct {
        const char *fields, *shown, *absent, *pictureName;
    } cases[]{{"{}", "Starts in: ", "Show all", "cross_preheat"},
        {R"({"ActivityType": 12, "ActorList": [["A"], ["Me"], ["C"], ["D"], ["E"], ["F"]]})", "E", "F",
            "cross_contestants"},
        {R"({"NeedPreheat": 0, "ServerList": [1, 2]})", "Leading Server", "Duel of Two Realms", nullptr},
        {R"({"StartTime": "2026-05-01 12:00:00"})", "Leading Server", "Starts in: ", nullptr},
        {R"({"ActivityType": 1, "ServerList": [1, 2], "NeedPreheat": 0, "EndTime": "2026-05-01 11:00:00"})",
            "Time left to claim: ", "Contest of the Realms", "cross_duel"}};
    join();
    for (const auto& [fields, shown, absent, pictureName] : cases) {
        fetch(fields);
        showCrossActivityPosterDialog();
        if (pictureName) picture(pictureName);
        EXPECT_TRUE(isShown(shown)) << fields;
        EXPECT_FALSE(isShown(absent)) << fields;
        backKey();
    }
}

TEST_F(CrossRankPhasesTest, TheListOfContestantsAndItsLinkEachOpenAllOfThemOnce) {
    join();
    fetch(R"({"ActorList": [["A"], ["B"], ["C"], ["D"], ["E"], ["F"]]})");
    showCrossActivityPosterDialog();
    // The sixth contestant, F, has no room on the poster, so F on screen means that the full list
    // has opened, and a count of one that it opened once.
    for (const char* text : {"B", "Show all"}) {
        tapText(text);
        passTime(300);
        EXPECT_EQ(timesShown("F"), 1) << text;
        EXPECT_TRUE(isShown("Contestants (6/100)"));
        backKey();
    }
}

TEST_F(CrossRankPhasesTest, AListWithoutContestantsSaysSo) {
    join();
    crossActivityUi().contestantInArea({});
    passTime(300);
    EXPECT_TRUE(isShown("There is nothing here yet."));
    picture("no_contestants");
}

TEST_F(CrossRankPhasesTest, TheListOfContestantsLeavesNothingBehind) {
    join();
    // A start on the next day keeps the poster in its preheat. The repeated visits would otherwise
    // use up the ten seconds and lose the list of contestants.
    fetch(R"({"StartTime": "2026-05-02 00:00:00", "ActorList": [["A"], ["Me"], ["C"], ["D"], ["E"], ["F"]]})");
    expectNothingLeft([] {
        showCrossActivityPosterDialog();
        tapText("Show all");
        passTime(300);
        ASSERT_TRUE(isShown("F"));
        backKey();
        backKey();
        passTime(10);
        ASSERT_FALSE(isShown("A"));
    });
}

TEST_F(CrossRankPhasesTest, TheCountdownGoesOnToTheEndOfTheAwards) {
    join();
    fetch(R"({"NeedPreheat": 0})");
    showCrossActivityPosterDialog();
    // Passes the start at 12:00:10 and the end at 12:00:20 without reopening the poster. From
    // 12:00:22 to the end of the awards at 13:00:22 is one hour.
    passTime(22500);
    EXPECT_TRUE(isShown("01:00:00"));
}

TEST_F(CrossRankPhasesTest, ThePrizeIsTheFirstRecruitAmongTheAwardsAndTheirPackages) {
    join();
    setTable("TcItemChoosePackage", R"([{"ItemId": 1, "OptionsList": [[3, 5, 1]]},
        {"ItemId": 2, "OptionsList": [[3, 5, 1], [3, 86, 1], [3, 88, 1]]}])");
    // The search goes in the order of the list. [5, 85, 1] is of another type and package 1 holds
    // no recruit, so the first hit is item 86 in package 2, giving consortId 36. Item 87 lies open
    // in the list but comes later.
    const Prize packed = prizeOf(ranking(R"({"AwardList": [[[5, 85, 1], [9030, 1, 1], [9030, 2, 1], [3, 87, 1]]]})"));
    EXPECT_EQ(packed.consortId, 36);
    EXPECT_EQ(packed.mode, Prize::package);
    // With item 87 in front of the package, the open award wins.
    EXPECT_EQ(prizeOf(ranking(R"({"AwardList": [[[3, 87, 1], [9030, 2, 1]]]})")).mode, Prize::direct);
    // For ActivityType 2023 the result has no item, even with a recruit in the list.
    EXPECT_EQ(prizeOf(ranking(R"({"ActivityType": 2023, "AwardList": [[[3, 87, 1]]]})")).mode, Prize::noItem);
}

TEST_F(CrossRankPhasesTest, ARecruitWhoseMinisterIsUnknownGoesByTheNameOfItsItem) {
    join();
    // The name is found in two steps: item type 3 leads to the table TcItemSpecial and its key
    // SpecialId, and the row with 86 there holds the name.
    setTable("TcItemType", R"([{"ItemType": 3, "CfgTable": "TcItemSpecial", "KeyName": "SpecialId"}])");
    setTable("TcItemSpecial", R"([{"SpecialId": 86, "Name": "Jade Token"}])");
    fetch(R"({"AwardList": [[[3, 86, 1]]]})");
    showCrossActivityPosterDialog();
    picture("cross_recruit");
    EXPECT_TRUE(isShown("Tap Jade Token for details"));
}

TEST_F(CrossRankPhasesTest, AnAwardOfTheServerLightsThePosterUntilTheLeaderboardClosesWithItClaimed) {
    join();
    fetch(R"({"NeedPreheat": 0, "AchieveStatus": {"Personal": 0, "Server": 1}})");
    showCrossActivityPosterDialog();
    EXPECT_TRUE(hasRedDot());
    // The leaderboard lies over the poster, and the claim is made while it is open. The poster's
    // dot is looked at after backKey has closed the leaderboard, when it must have taken in the
    // new status.
    openView<CrossActivityMainDialog>();
    crossRankMod().getCrossActivityAwards(CrossRankMod::Ranking::server, {});
    agree(15304, R"({"ReturnData": {"AchieveStatus": {"Personal": 0, "Server": 2}}})");
    backKey();
    EXPECT_FALSE(hasRedDot());
}

TEST_F(CrossRankPhasesTest, ALeaderboardThatComesAfterThePosterHasClosedOpensNothing) {
    join();
    fetch(R"({"NeedPreheat": 0})");
    showCrossActivityPosterDialog();
    tapText("Leaderboard");
    passTime(200);
    backKey();
    // The poster that asked for the leaderboard is gone by now, so the reply must not open one.
    agree(15302, R"({"ReturnData": {"Rank": 3}})");
    EXPECT_FALSE(isShown("Servers"));
}

TEST_F(CrossRankPhasesTest, TheOwnLineTellsWhetherThePlayerTakesPart) {
    // With NeedPreheat 2 both a rank and level 14 are needed: level 13 with rank 4 fails, level 14
    // without a rank fails. The other rows show that level 1 is no hindrance elsewhere, and that
    // NeedPreheat 0 needs no rank for ActivityType 1.
    const std::tuple<int, const char*, bool> cases[]{{1, R"({"ActivityType": 1, "NeedPreheat": 0})", true},
        {14, R"({"ActivityType": 1, "NeedPreheat": 1})", false}, {14, R"({"NeedPreheat": 2})", false},
        {13, R"({"NeedPreheat": 2, "ActorRank": 4})", false}, {14, R"({"NeedPreheat": 2, "ActorRank": 4})", true},
        {1, R"({"ActorRank": 4})", true}};
    for (const auto& [level, fields, takesPart] : cases) {
        join(level);
        fetch(fields);
        openView<CrossActivityMainDialog>();
        tapText("Monarchs");
        passTime(300);
        EXPECT_NE(isShown("You are not taking part in this event."), takesPart) << level << fields;
        backKey();
    }
}

TEST_F(CrossRankPhasesTest, TheSignUpWaitsForTheStartAndHandsOverToThePoster) {
    join();
    const auto screen = openSignUp();
    // It is now 12:00:06, after the end of the sign-up and before the start.
    passTime(6000);
    picture("cross_waiting");
    EXPECT_FALSE(isShown("Sign Up"));
    EXPECT_TRUE(isShown("The contestants are being chosen"));

    Heard heard{"__main_dialog_show_effect"};
    // At 12:00:11 the start has passed and the screen has asked for the ranking; the reply closes
    // it and opens the poster. The main dialog's effect must not be raised in between, as the
    // player does not return there.
    passTime(5000);
    answer(15301, {{"Stat", 0}, {"ReturnData", ranking()}});
    EXPECT_FALSE(screen->isOpen());
    EXPECT_TRUE(isShown("Leading Server"));
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(CrossRankPhasesTest, AStartThatIsAnsweredAfterTheSignUpHasClosedOpensNoPoster) {
    join();
    openSignUp();
    passTime(11000);
    // Closes the sign-up while its request for the ranking is still open.
    backKey();
    answer(15301, {{"Stat", 0}, {"ReturnData", ranking()}});
    EXPECT_FALSE(isShown("Leading Server"));
}

TEST_F(CrossRankPhasesTest, TheDoorRefusesALowLevelAndForgetsAPressThatSlidesOff) {
    join(13);
    openSignUp();
    // The press begins on the door and ends elsewhere. Had it counted, the toast about the level
    // would appear here already.
    drag({740, 296}, {470, 120});
    EXPECT_TRUE(toasts().empty());
    tapText("Sign Up");
    EXPECT_EQ(toasts(), std::vector<std::string>{"Your level is too low to sign up."});
}

TEST_F(CrossRankPhasesTest, TwoPressesSignUpOnceAndTheResultHoldsTheBackKeyWhileItUnrolls) {
    join();
    openSignUp();
    tapText("Sign Up");
    tapText("Sign Up");
    agree(15312, R"({"ReturnData": {"ActivityPrepareInfo": {"PersonalRank": 2, "PersonalScore": 9}}})");
    // The first back key comes while the result is still unrolling and must be ignored. After 300
    // ms it works, and the sign-up below shows the power of 9 from the reply.
    backKey();
    EXPECT_TRUE(isShown("Rank 2"));
    passTime(300);
    backKey();
    EXPECT_FALSE(isShown("Rank 2"));
    EXPECT_TRUE(isShown("My Power: 9"));
}

TEST_F(CrossRankPhasesTest, ThePowerListHasDansOnlyOnceTheyAreSent) {
    for (const bool hasDans : {false, true}) {
        login({{"SendLastSeasonDan", hasDans}});
        fetch("{}");
        showPowerRankDetail(Value::parse(R"({"RankList": [["Ann", 9000, 1, 1, 1, 0, 1, 0]], "Rank": 0, "Score": 0})"));
        passTime(300);
        if (!hasDans) picture("cross_power_narrow");
        EXPECT_EQ(isShown("None"), hasDans);
        // A change of the siege period closes the list by itself.
        eventManager().dispatchEvent("cross_siege_period_change");
        EXPECT_FALSE(isShown("Ann"));
    }
}

TEST_F(CrossRankPhasesTest, TheReminderCountsWholeHoursAndEndsWithTheSignUp) {
    // From noon on the first to 18:02:05 on the second are 30 hours, 2 minutes and 5 seconds; the
    // hours run past 24 and are not turned into days.
    join(14, R"({"PrepareEndTime": "2026-05-02 18:02:05"})");
    const auto box = createWuxingJoinTipsBox();
    passTime(300);
    EXPECT_TRUE(isShown("30") && isShown("02") && isShown("05"));
    // While one reminder is open, another call creates none and returns null.
    EXPECT_FALSE(createWuxingJoinTipsBox());
    tapAt(568, 260);
    EXPECT_TRUE(box->isOpen());

    Heard heard{"ui_main_scene_show_tips_box"};
    // One second past the end of the sign-up; the next tick closes the box and raises the event
    // for the tips once.
    setNow("2026-05-02 18:02:06");
    passTime(1000);
    EXPECT_FALSE(box->isOpen());
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(CrossRankPhasesTest, ASignUpThatComesAfterTheReminderHasClosedOpensNothing) {
    join(14, R"({"PrepareEndTime": "2026-05-03 00:00:00"})");
    createWuxingJoinTipsBox();
    passTime(300);
    tapText("Go to Event");
    passTime(200);
    // The box closes with its request for the sign-up still unanswered.
    backKey();
    answer(15311, {{"Stat", 0}, {"ActivityInfo", ranking()}});
    EXPECT_FALSE(isShown("Sign Up"));
}

TEST_F(CrossRankPhasesTest, ATickKeepsTheReminderAwayUntilTomorrow) {
    const char* longSignUp = R"({"PrepareEndTime": "2026-05-03 00:00:00"})";
    join(14, longSignUp);
    const auto box = createWuxingJoinTipsBox();
    passTime(300);
    tapText("Don't show again today");
    passTime(200);
    EXPECT_TRUE(roleMod().getMainPosterCheckFlag());
    tapAt(40, 40);
    EXPECT_FALSE(box->isOpen());

    // A new login on the same day must not bring the reminder back. The sign-up runs until the
    // third, so it is the change of day alone that allows it again just after midnight.
    join(14, longSignUp);
    EXPECT_FALSE(createWuxingJoinTipsBox());
    setNow("2026-05-02 00:00:01");
    EXPECT_TRUE(createWuxingJoinTipsBox());
}
}
