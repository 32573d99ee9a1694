/*
 * Tests the rankings, tasks and announcements that hang on a season. Requests go out through the
 * mods, and the scripted replies end up in the season's shared role data and red marks, where
 * other parts read them again. The award statuses matter most: 1 waits, 2 is claimed, and no
 * status at all means unknown, which is not the same as having no award. Marks are recomputed from
 * those statuses by separate calls, so a test calls the setter before it reads the mark.
 */
#include "modules/activities/season/SeasonRankMod.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/activities/season/SeasonBroadcastMod.h"
#include "modules/activities/season/SeasonTaskMod.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/role/RoleMod.h"

using SeasonRankModTest = SeasonTest;
using SeasonTaskModTest = SeasonTest;
using SeasonBroadcastModTest = SeasonTest;

TEST_F(SeasonRankModTest, EachRankingHasItsOwnFieldsAndAReplyClearsWhatItLacks) {
    join();
    Value view;
    seasonRankMod().getSeasonRankList({.rankType = SeasonRanking::group}, [&](const Value& shown) { view = shown; });
    agree(19702, R"({"StageId":2,"StageEndTime":"2026-05-03 00:00:00","ChallengeSeaRed":true,"SeasonGroupRank":
        {"GroupRankList":[5],"Rank":4,"AchieveStatus":1,"IsJoinGroup":true,"GroupEndTime":"2026-05-01 12:01:00"}})");
    // The view has the same field names for both rankings, whichever list the reply uses.
    // ShowStageId comes from StageId, which lies outside the ranking itself.
    EXPECT_TRUE(same(view, R"({"RankList":[5],"Rank":4,"AchieveStatus":1,"ShowStageId":2})"));
    // GroupEndTime is 12:01:00 and the test's clock stands at noon, which leaves 60 seconds.
    EXPECT_EQ(seasonRankMod().getPartitionListBuildingFlag(), 60);

    // An empty query asks for ranks 0 to 99 of ranking type 1.
    seasonRankMod().getSeasonRankList({}, [&](const Value& shown) { view = shown; });
    const Value sent = agree(19702, R"({"SeasonRank":{"SeasonRankList":[6]}})");
    EXPECT_TRUE(same(
        picked(sent, {"SeasonId", "Start", "End", "RankType"}), R"({"SeasonId":3,"Start":0,"End":99,"RankType":1})"));
    EXPECT_TRUE(same(view, R"({"RankList":[6]})"));
    // The second reply has neither StageEndTime nor ChallengeSeaRed, so the values of the first
    // are cleared. What concerns the group ranking stays, because this reply is about the other
    // one; its waiting award then lights the button.
    EXPECT_FALSE(seasonMod().getSeasonActivityData()["StageEndTime"]);
    EXPECT_FALSE(seasonMod().getSeasonRedData("ChallengeSeaRed"));
    EXPECT_TRUE(same(seasonMod().getSeasonRoleData(), R"({"GroupAchieveStatus":1,"IsJoinGroup":true})"));
    seasonRankMod().setSeasonRankAwardRed();
    EXPECT_TRUE(seasonRankMod().getSeasonRankBtnRed());
}

TEST_F(SeasonRankModTest, TheRankingOfASeasonThatIsOverIsAskedForOnPurposeOnly) {
    join();
    enterSeason();
    // The list becomes final half an hour after the end, with that second included. An entry
    // without times is never final here.
    for (const auto& [now, isFinal] : {std::pair{"2026-05-10 00:29:59", false}, {"2026-05-10 00:30:00", true}}) {
        setNow(now);
        EXPECT_EQ(seasonRankMod().checkSeasonRankListIsDone(), isFinal);
        EXPECT_FALSE(seasonRankMod().checkSeasonRankListIsDone(Value::table()));
    }
    setNow("2026-06-01 00:00:00");
    // This query is refused with a toast and sends nothing. The End of 6 below shows that only the
    // one with evenIfOver went out.
    seasonRankMod().getSeasonRankList({.end = 5});
    seasonRankMod().getSeasonRankList({.end = 6, .evenIfOver = true});
    EXPECT_EQ(agree(19702)["End"], 6);
    EXPECT_EQ(toasts().size(), 1);
}

TEST_F(SeasonRankModTest, OnlyTheSeasonsAwardOpensTheWayToItsClothes) {
    // The reply names no status; the mod itself writes the claimed 2. For the season ranking it
    // also sets SeasonHasAward to 2, which the choice of clothes requires, and announces it. A
    // group award does neither.
    for (const auto& [ranking, record] : {std::pair{SeasonRanking::group, R"({"GroupAchieveStatus":2})"},
             {SeasonRanking::season, R"({"SeasonAchieveStatus":2,"SeasonHasAward":2})"}}) {
        join();
        Heard heard{"season_show_enter_cloth_flag"};
        seasonRankMod().getSeasonRankAward(2, 1, ranking);
        EXPECT_EQ(agree(19703, R"({"AwardList":[[203,0,4]]})")["SeasonId"], 2);
        EXPECT_TRUE(same(seasonMod().getSeasonRoleData(), record));
        EXPECT_EQ(heard.take().size(), ranking == SeasonRanking::season);
        EXPECT_EQ(roleMod().getResource("Golds"), 4);
    }
}

TEST_F(SeasonRankModTest, ItsMarkIsLitByTheAwardsThatAreKnownToWait) {
    for (const auto& [known, isLit] : {std::pair{R"({"SeasonAchieveStatus":2})", false},
             {R"({"SeasonAchieveStatus":2,"GroupAchieveStatus":1})", true}, {"{}", false}}) {
        join();
        // The mark starts out wrong, so the test passes only if the setter really writes it in
        // both directions.
        seasonMod().setSeasonRedData("RankAwardRed", !isLit);
        seasonMod().getSeasonRoleData().merge(Value::parse(known));
        seasonRankMod().setSeasonRankAwardRed();
        EXPECT_EQ(seasonRankMod().getSeasonRankBtnRed(), isLit) << known;
    }
}

TEST_F(SeasonRankModTest, ARankingThatNamesNoAwardHasNoneUntilTheSeasonIsEnteredAgain) {
    join();
    const auto canClaim = [] { return seasonRankMod().canClaimAward(SeasonRanking::group); };
    for (const auto& [ranking, expected] : {std::pair{R"({"AchieveStatus":1})", true}, {"{}", false}}) {
        enterSeason();
        // Entering the same season keeps the status learned in the first pass, so it is removed to
        // start from unknown again.
        seasonMod().getSeasonRoleData().remove("GroupAchieveStatus");
        EXPECT_EQ(canClaim(), std::nullopt);
        seasonRankMod().getSeasonRankList({.rankType = SeasonRanking::group});
        // A ranking without AchieveStatus turns unknown into a definite no.
        agree(19702, (std::string(R"({"SeasonGroupRank":)") + ranking + "}").c_str());
        EXPECT_EQ(canClaim(), expected);
    }
    // That no does not last: entering with RankAwardRed makes the status unknown again.
    enterSeason(R"({"RankAwardRed":true})");
    EXPECT_EQ(canClaim(), std::nullopt) << "its award may have come meanwhile";
}

TEST_F(SeasonRankModTest, ATitleIsThatOfARangeThatItCoversWhole) {
    join();
    setTable("TcTitle", R"([{"Id":1,"ActivityClass":9,"ActivityType":2,"GetRank":[1,99]},
        {"Id":2,"ActivityClass":1,"ActivityType":2,"GetRank":[]},
        {"Id":3,"ActivityClass":1,"ActivityType":2,"GetRank":[2,10]},
        {"Id":4,"ActivityClass":1,"ActivityType":2,"GetRank":[1,10]},
        {"Id":5,"ActivityClass":1,"ActivityType":2,"GetRank":[11,20]}])");
    // The class and type must match and GetRank must contain the whole range. [2,10] fits rows 3
    // and 4, and the earlier row wins. [12] is a single rank, while [10,11] straddles two rows and
    // gets none. Row 2 has no ranks and never matches.
    for (const auto& [range, title] : {std::pair{"[1,3]", 4}, {"[2,10]", 3}, {"[12]", 5}, {"[10,11]", 0}})
        EXPECT_EQ(seasonRankMod().getSeasonTitleCfgWithActivityInfo(1, 2, Value::parse(range))["Id"].integer(), title);
}

TEST_F(SeasonTaskModTest, ClaimableTasksComeFirstAndLightTheirOwnClass) {
    constexpr int ofSeason = CLASS_TASK_TYPE_CFG::DAN_SEASON_CLASSID;
    constexpr int ofEvents = CLASS_TASK_TYPE_CFG::ACTIVITY_SEASON_CLASSID;
    join();
    SeasonTaskMod& tasks = seasonTaskMod();
    seasonMod().setSeasonRedData("ChallengeActRed", true);
    tasks.getSeasonTaskData(ofSeason);
    agree(19730, R"({"ChallengeTaskDict":{"a":[{"ChallengeId":1,"TaskType":1,"AwardStatus":2},
        {"ChallengeId":2,"TaskType":1,"AwardStatus":0},{"ChallengeId":3,"TaskType":9,"AwardStatus":1}],
        "b":[{"ChallengeId":5,"TaskType":2,"AwardStatus":1},{"ChallengeId":4,"TaskType":2,"AwardStatus":1}]}})");
    // Tasks from both groups are sorted together: the claimable ones first, then the unfinished 2
    // and the claimed 1. Among the claimable, TaskType goes before ChallengeId, so 4 and 5 of type
    // 2 come before 3 of type 9.
    EXPECT_EQ(column(tasks.getSortSeasonChallengeTaskList(ofSeason), "ChallengeId"), "45321");
    // The event tasks have not been fetched yet, so the ChallengeActRed set above is what counts.
    // Their own list, once it arrives without a claimable task, overrules it.
    EXPECT_TRUE(tasks.getSeasonChallengeActivityRed(2));

    tasks.getSeasonTaskData(ofEvents);
    agree(19730, R"({"ChallengeTaskDict":{"a":[{"AwardStatus":0}]}})");
    EXPECT_FALSE(tasks.getSeasonChallengeActivityRed(2));
    tasks.setSeasonChallengeActivityRed();
    EXPECT_EQ(seasonMod().getSeasonRedData("ChallengeRed"), false);
    // This check is also a step. It is the only call between the two setters, and ChallengeRed
    // turns from false to true after it, so the setter depends on which class was asked about
    // last.
    EXPECT_TRUE(tasks.getSeasonChallengeActivityRed(1));
    tasks.setSeasonChallengeActivityRed();
    EXPECT_EQ(seasonMod().getSeasonRedData("ChallengeRed"), true);
}

TEST_F(SeasonTaskModTest, TheTabHearsOfAClaimAfterItsCaller) {
    join();
    std::string order;
    Listener onClaim([&](const Value& tab) { order += tab.text(); });
    eventManager().addEventListener("update_season_topAward_tab_panel_red", onClaim);
    seasonTaskMod().getSeasonTaskAward(4, "tab", [&](const Value&) { order += "caller "; });
    EXPECT_EQ(agree(19731, R"({"AwardList":[[203,0,4]]})")["ChallengeId"], 4);
    // The callback has to run before the event; the other way round, the text would begin with
    // "tab".
    EXPECT_EQ(order, "caller tab");
    EXPECT_EQ(roleMod().getResource("Golds"), 4);
}

TEST_F(SeasonBroadcastModTest, TheHeraldNamesTheRing) {
    join();
    // Without IsRingFirstDay there is nothing to announce.
    EXPECT_EQ(seasonBroadcastMod().getSeasonSystemStageMsg(), "");
    // With 3 rings, ring 2 leaves 3 - 2 = 1 to follow.
    for (const auto& [ring, words] :
        {std::pair{1, "Season 3 begins! It has 3 rounds, and this is round 1. May the worthiest rise!"},
            {2, "Round 2 of season 3 has begun. 1 more will follow."},
            {3, "The last round of season 3 has begun. Now or never!"}}) {
        seasonMod().setSeasonLoginData({{"IsRingFirstDay", true}, {"CurRing", ring}});
        EXPECT_EQ(seasonBroadcastMod().getSeasonSystemStageMsg(), words);
    }
    // The only ring is both first and last, and the words for the last one win.
    EXPECT_EQ(seasonBroadcastMod().getSeasonSystemStageMsg({{"SeasonId", 8}, {"TotalRings", 1}, {"CurRing", 1}}),
        "The last round of season 8 has begun. Now or never!");
}

TEST_F(SeasonBroadcastModTest, TheScheduleIsFetchedOnce) {
    join();
    int answers = 0;
    const auto count = [&](const Value& reply) { answers += reply["SeasonActivityReport"].size(); };
    seasonBroadcastMod().getActivitySchedulingData(count);
    agree(19721, R"({"SeasonActivityReport":[1]})");
    // No second reply is given. The callback is served from the first one, which brings the count
    // to 2.
    seasonBroadcastMod().getActivitySchedulingData(count);
    EXPECT_EQ(answers, 2);
}

TEST_F(SeasonBroadcastModTest, AClaimedAwardIsNotOfferedAgainByTheNextSync) {
    join(R"({"CurSeason":3,"ReportAwardStatus":1})");
    seasonBroadcastMod().getSeasonBroadcastAward();
    agree(19722, R"({"ReportAwardStatus":2,"AwardList":[[203,0,4]]})");
    EXPECT_EQ(seasonMod().getSeasonRedData("seasonBroadcast"), false);
    // This sync does not mention ReportAwardStatus. Falling back to the 1 of the login block would
    // light the mark again.
    seasonMod().setSeasonLoginData({{"CurStage", 2}});
    EXPECT_EQ(seasonMod().getSeasonRedData("seasonBroadcast"), false);
    EXPECT_EQ(roleMod().getResource("Golds"), 4);
}
