/*
 * The tests open the rank award dialog with made-up ranking records and judge it by the texts on
 * screen, the requests it sends and the events it raises. A record goes from ranking through open
 * into showRankAwardDialog, and the test then presses buttons, moves the clock and answers
 * requests in place of the server. Later cases also ask the banner table and TournamentStanding
 * directly, without a dialog. Clock, tables and the popup stack outlive a single dialog, so loops
 * that open several close each one and, where the time matters, set it again.
 */
#include "scene/activity/award/RankAwardDialog.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "runtime/Switches.h"
#include "scene/activity/award/AwardScreenTest.h"
#include "scene/activity/award/keys/RankAwardKey.h"
#include "scene/crossFight/TournamentStanding.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class RankAwardDialogTest : public AwardScreenTest {
protected:
    // Parses a new record on each call and lays the changes over it, so one test's edits don't
    // reach another. Rank 2 falls into the second range, [2, 2], and so earns the second list of
    // AwardList. A const Value still lets its content be changed, which is why merge works here
    // and set works on the records in the tests.
    static Value ranking(const char* changes = "{}") {
        const Value record = Value::parse(R"({"ActivityId": 5, "ActivityType": 1, "Rank": 2,
            "StartTime": "2026-04-28 00:00:00", "EndTime": "2026-05-01 14:41:09", "AwardEndTime": "2026-05-03 00:00:00",
            "Range": [[1, 1], [2, 2], [3, 10]],
            "AwardList": [[[203, 0, 3000], [200, 0, 500000], [201, 0, 80000], [202, 0, 20000]],
                          [[203, 0, 2000], [200, 0, 300000], [201, 0, 50000]], [[203, 0, 500]]]})");
        record.merge(Value::parse(changes));
        return record;
    }
    // The 300 ms let the dialog finish opening before a test looks for texts or presses anything.
    static void open(RankAwards awards) {
        showRankAwardDialog(std::move(awards));
        passTime(300);
    }
    // The first page has rank 2, so it takes the second extra list, whose score bound is 40000.
    // The score of 48200 must be in the island module before the dialog opens, as the page shows
    // it against that bound. The second page has rank 0, which reads as not ranked, and an
    // alliance list whose count of 77 appears nowhere else.
    static void openIsland() {
        islandMod().setIslandRoleData({{"Score", 48200}});
        const char* extra = R"({"ExtraAwardList": [[], [[203, 0, 100], [202, 0, 900]]], "ExtraScoreList": [0, 40000]})";
        const char* members = R"({"Rank": 0, "AlliancePAwardList": [[[203, 0, 77]]]})";
        open({.activityCfg = {{ranking(extra), "island_rank", 1}, {ranking(members), "island_rank", 2}}});
    }
    static bool isOpen() { return isShown("Rank Rewards"); }
};
}

TEST_F(RankAwardDialogTest, EachTabShowsItsOwnRankTitleAndLists) {
    openIsland();
    // The clock stands at 12:00:00 on the first of May, so the end at 14:41:09 is 02:41:09 away.
    EXPECT_TRUE(says("04/28-05/01") && says("02:41:09") && says("My Rank: 2") && isShown("Lord of the Isles"));
    EXPECT_TRUE(isShown("Extra Reward") && says("(48,200/40,000)") && isShown("3-10"));
    EXPECT_FALSE(says("Only players"));
    look("rank_award");
    press("Server");
    EXPECT_TRUE(
        isShown("Not ranked") && isShown("Alliance Reward") && isShown("77") && says("reward of their alliance"));
    EXPECT_FALSE(isShown("Lord of the Isles") || isShown("Extra Reward"));
    look("rank_award_second");
}

TEST_F(RankAwardDialogTest, ItSpeaksOtherLanguages) {
    for (const auto& [language, dates] :
        {std::pair{"th-la", "28 เม.ย.~1 พ.ค."}, {"vi-vn", "sự kiện: 28/04-01/05"}, {"ru-ru", "события: 28/04-01/05"}}) {
        setLanguage(language);
        switches().i18n = {{"TIME_TYPE", 2}};
        enter();
        openIsland();
        EXPECT_TRUE(says(dates)) << screenText();
        // Moves past the end of the ranking at 14:41:09, so the picture shows the claiming phase
        // in each language.
        reach("2026-05-01 15:00:00");
        look(std::string("rank_award_") + language);
    }
}

TEST_F(RankAwardDialogTest, AClaimIsSentOnceAndOnlyItsSuccessCounts) {
    const Value record = ranking(R"({"AchieveStatus": 1})");
    open({.activityCfg = {{record, "cross_activity", 2}}});
    EXPECT_FALSE(isShown("Leaderboard") || isShown("Personal"));
    // Nothing has been answered yet when the second press comes, so it must not send another
    // request. The refusal with Stat 1 then leaves the button usable, and the third press sends
    // the request that is granted.
    press("Claim");
    press("Claim");
    answer(15304, {{"Stat", 1}, {"Info", "Not yet"}});
    press("Claim");
    EXPECT_EQ(agree(15304)["RankType"], 2);
    EXPECT_TRUE(isShown("Leaderboard") && !isShown("Claim"));
    // The claim changes what the dialog shows but not the record its caller handed in.
    EXPECT_EQ(record["AchieveStatus"], 1);
}

TEST_F(RankAwardDialogTest, TheWinnerOfARankActivityIsShownHisClothes) {
    struct Case {
        const char *changes, *reply;
        bool isShown;
    };
    addWinnersClothes();
    // A rank in the reply outweighs the one in the record: rank 2 with a reply of 1 shows the
    // clothes, rank 1 with a reply of 2 does not. In the last row the rank is right but
    // ActivityType 2 has no clothes to show.
    for (const Case& row : {Case{R"({"Rank": 1})", "{}", true}, {R"({"Rank": 2})", R"({"Rank": 1})", true},
             {R"({"Rank": 1})", R"({"Rank": 2})", false}, {R"({"Rank": 1, "ActivityType": 2})", "{}", false}}) {
        const Value record = ranking(row.changes);
        record.set("AchieveStatus", 1);
        open({.activityCfg = {{record, "rank_activity"}}});
        press("Claim");
        EXPECT_EQ(agree(11802, row.reply)["ActivityId"], 5);
        passTime(300);
        EXPECT_EQ(isShown("Victor's Robe"), row.isShown) << row.changes << row.reply;
        EXPECT_EQ(isShown("OK"), row.isShown);
        // Clears the clothes box along with the dialog, or the next row would find the robe of
        // this one.
        stackPopup().cleanStack();
    }
}

TEST_F(RankAwardDialogTest, ClosingTellsTheEntrancesWhetherAnAwardStillWaits) {
    Value red;
    const Listener onRed{[&](const Value& isRed) { red = isRed; }};
    eventManager().addEventListener("update_rank_btn_red_point", onRed);
    const Value record = ranking(R"({"ActivityType": 100, "AchieveStatus": 1})");
    // The activity module gets the same record as the dialog, because the red point is worked out
    // from the listed activities when the dialog closes.
    activityMod().takeList({{"TbRankActivity", Value::list({record})}});
    Heard heard{"ui_update_rank_btn"};
    // The pass without a claim comes first, while the award still waits and the point must be red.
    // After the claim nothing waits and it must be off.
    for (const bool claims : {false, true}) {
        open({.activityCfg = {{record, "rank_activity"}}});
        if (claims) {
            press("Claim");
            agree(11802);
        }
        // Drops what opening and claiming have raised, so that the count below is of the closing
        // alone.
        heard.take();
        pullRope();
        EXPECT_EQ(red, !claims);
        EXPECT_EQ(heard.take().size(), 1u);
    }
    // With ActivityType 21 instead of 100, closing raises no ui_update_rank_btn at all.
    open({.activityCfg = {{ranking(R"({"ActivityType": 21})"), "rank_activity"}}});
    pullRope();
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(RankAwardDialogTest, TheEndOfTheRankingOffersTheAwardToThoseWithinTheRanges) {
    struct Case {
        const char *changes, *key;
        bool canClaim, hasBoard;
    };
    // Rank 10 is the last place of the range [3, 10] and can claim, 11 is just outside. Rank 0, an
    // empty Range and an award already taken also leave only the leaderboard. The island_boss_rank
    // key has neither button, though its rank 2 lies within the ranges.
    for (const Case& row :
        {Case{R"({"Rank": 10})", "lottery", true, false}, {R"({"Rank": 11})", "lottery", false, true},
            {R"({"Rank": 0})", "lottery", false, true}, {R"({"Range": []})", "lottery", false, true},
            {R"({"AchieveStatus": 2})", "lottery", false, true}, {"{}", "island_boss_rank", false, false}}) {
        // Each row starts two seconds before the end, since the row before has moved the clock on
        // to it.
        setNow("2026-05-01 14:41:07");
        open({.activityCfg = {{ranking(row.changes), row.key, 1}}});
        EXPECT_FALSE(isShown("Claim"));
        reach("2026-05-01 14:41:09");
        EXPECT_TRUE(says("Time left to claim"));
        EXPECT_EQ(isShown("Claim"), row.canClaim) << row.changes;
        EXPECT_EQ(isShown("Leaderboard"), row.hasBoard) << row.changes;
        pullRope();
    }
}

TEST_F(RankAwardDialogTest, TheEndOfOneAwardTimeClosesAllButAMissingOrPastOneNone) {
    const Value endless = ranking();
    endless.set("AwardEndTime", {});
    open({.activityCfg = {{endless, "lottery"}}});
    reach("2026-05-02 00:00:00");
    // This award time, 20:00 on the first, is already past when the dialog opens at midnight.
    // Neither it nor the missing one may close anything, so both dialogs still stand five seconds
    // later.
    open({.activityCfg = {{ranking(R"({"AwardEndTime": "2026-05-01 20:00:00"})"), "lottery"}}});
    reach("2026-05-02 00:00:05");
    EXPECT_EQ(timesShown("Rank Rewards"), 2);
    // The third dialog has an award time still ahead, and its end takes the two older ones down
    // with it.
    open({.activityCfg = {{ranking(), "lottery"}}});
    reach("2026-05-03 00:00:00");
    EXPECT_FALSE(isOpen());
}

TEST_F(RankAwardDialogTest, ALockedSecondPageKeepsEitherPageInView) {
    // The fourth field of the second entry, "Later", locks that page. Whichever page is selected
    // at the start stays: the press on the other one gives only the toast, and the rank shown is
    // still that of the selected page.
    for (const auto& [selected, other, rank] : {std::tuple{1, "Server", "My Rank: 2"}, {2, "Personal", "My Rank: 9"}}) {
        open({.activityCfg = {{ranking(), "lottery", 1}, {ranking(R"({"Rank": 9})"), "lottery", 2, "Later"}},
            .selectedIndex = selected});
        press(other);
        EXPECT_TRUE(says(rank));
        pullRope();
    }
    EXPECT_EQ(toasts(), (std::vector<std::string>{"Later", "Later"}));
}

TEST_F(RankAwardDialogTest, TheAskedRangeIsBroughtIntoView) {
    const char* many = R"({"AlliancePAwardList": [[[200, 0, 1]], [[200, 0, 1]], [[200, 0, 1]]]})";
    for (const auto& [index, isHeaderInView] : {std::pair{1, false}, {4, true}}) {
        open({.activityCfg = {{ranking(many), "lottery", "role"}}, .awardIndex = index});
        for (const auto& text : textsIn(*stage().whole())) {
            if (text->text() != "Leaderboard") continue;
            EXPECT_EQ(text->contentBounds().yMin > 82, isHeaderInView);
        }
        pullRope();
    }
}

TEST_F(RankAwardDialogTest, ClosingHandsOverInOrderButALogoutDoesNot) {
    std::string told;
    // The awards are kept and passed by copy, so the same listeners serve both openings.
    const RankAwards awards{.activityCfg = {{ranking(R"({"ActivityType": 100, "SpecificId": 1})"), "rank_activity"}},
        .finishListener = [&] { told += "finish "; },
        .closeListener = [&] { told += "close"; }};
    setTable("TcMinister", R"([{"CfgId": 1, "Id": 1, "MinisterId": 1, "Name": "Chancellor Wen"}])");
    Heard heard{"update_rank_btn_red_point"};
    open(awards);
    look("rank_award_minister");
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "finish close");
    EXPECT_EQ(heard.take().size(), 1u);
    open(awards);
    // After the logout, clearing the stack removes the dialog without calling either listener, so
    // told keeps the text of the first closing.
    logout();
    stackPopup().cleanStack();
    EXPECT_EQ(told, "finish close");
}

TEST_F(RankAwardDialogTest, TheLeaderboardOfARankActivityOpensWhenItsRankingHasCome) {
    open({.activityCfg = {{ranking(), "rank_activity"}}});
    press("Leaderboard");
    const char* board = R"({"Rank": 2, "Score": 800, "RankList": [{"NickName": "Liang", "Score": 12000}]})";
    EXPECT_EQ(agree(11804, board)["ActivityId"], 5);
    passTime(300);
    EXPECT_TRUE(isShown("Liang") && isShown("12,000") && says("Points: 800"));
}

TEST_F(RankAwardDialogTest, BannersFollowKeyTypeAndSubKind) {
    struct Case {
        const char *key, *record;
        Value subKind;
        const char* file;
    };
    for (const Case& row : {Case{"rank_activity", R"({"ActorNum": 3})", {}, "top_bg_rank_actor_1.jpg"},
             {"cross_activity", "{}", 2, "top_bg_cross_rank_1_2.jpg"},
             {"cross_queen_jewelry", "{}", 1, "top_bg_corss_queen_jewelry_1.png"},
             {"cross_match_three", "{}", 2, "top_bg_cross_match_three_rank_2.jpg"}})
        EXPECT_EQ(rankAwardKey(row.key).banner({ranking(row.record), row.key, row.subKind}), row.file);
    // An unknown key still yields an entry, one without a claim function, instead of failing.
    EXPECT_FALSE(rankAwardKey("unheard_of").claim);
}

TEST_F(RankAwardDialogTest, TheTournamentAsksByStageAndTellsWhetherThePlayerGoesOn) {
    const TournamentStanding early{.stage = 2, .match = 3}, last{.stage = 3, .match = 6}, peak{.stage = 4, .match = 6};
    EXPECT_EQ(early.boardType(2), 3);
    EXPECT_EQ(peak.boardType(1), 7);
    EXPECT_EQ(peak.boardType(2), 8);
    EXPECT_EQ(early.claimType(3), 3);
    EXPECT_EQ(early.claimType(5), 8);
    EXPECT_EQ(early.boxAfterClaim(3, true)["key"], "sucess_join_next_stage_popup");
    EXPECT_FALSE(early.boxAfterClaim(5, true));
    // Whoever drops out of match 3 is told of match 4, the next one. At stage 3 the box speaks of
    // the peak instead, and at stage 4 there is no box.
    EXPECT_TRUE(same(early.boxAfterClaim(3, false),
        R"({"key": "fail_join_next_stage_popup", "extra": {"preMatchId": 3, "matchId": 4}})"));
    EXPECT_EQ(last.boxAfterClaim(3, false)["key"], "fail_join_peak_popup");
    EXPECT_FALSE(peak.boxAfterClaim(4, false));
}

TEST_F(RankAwardDialogTest, NothingIsLeftAfterAHundredVisits) {
    expectNothingLeft([&] {
        open({.activityCfg = {
                  {ranking(), "cross_fight_rank", 4}, {ranking(R"({"AchieveStatus": 1})"), "cross_fight_rank", 5}}});
        press("Reputation");
        press("Claim");
        pullRope();
        // The claim is answered only after the dialog has closed. The late reply must neither
        // bring it back nor keep it alive.
        answer(20626);
        EXPECT_FALSE(isOpen());
    });
}
