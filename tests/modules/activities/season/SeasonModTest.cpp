/*
 * Checks the state that the other season mods share: which season is current, its phase, its
 * chats, its red marks and its milestones. The login block or a later sync through
 * setSeasonLoginData() lists the seasons, and getSeasonMainData() asks for one of them and fills
 * the role data from the reply. Much of the testing is about order: a reply may come after the
 * player has moved to another season, stage or event. It must then still pay its awards, but leave
 * the newer state alone.
 */
#include "enum/CHAT.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/SeasonRankMod.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class SeasonModTest : public SeasonTest {
protected:
    // Activity type 2013 uses the rows of TaskType 7, with goals 10, 20 and 30, of which the
    // second is marked by StageShow. The row of TaskType 1 comes first, so milestone numbers must
    // count within the type and not within the table.
    void setMilestones() {
        setTable("TcCrossSeasonActivity", R"([{"ActivityType":2013,"ActivityStageTaskType":7}])");
        setTable("TcCrossSeasonSecondStage", R"([{"TaskType":1,"ProgressValue":1},{"TaskType":7,"ProgressValue":10},
            {"TaskType":7,"ProgressValue":20,"StageShow":1},{"TaskType":7,"ProgressValue":30}])");
    }
    // Plays a sync that lists a single season, always in stage 1. An empty group stands for a
    // player who has none.
    void moveTo(int seasonId, const Value& group) {
        const Value entry{{"SeasonId", seasonId}, {"StageId", 1}, {"GroupId", group}};
        season.setSeasonLoginData({{"CurSeason", seasonId}, {"SeasonDataList", Value::list({entry})}});
    }
    using Labels = std::set<std::string>;
    // Taken once and used across several joins, as logging in again does not replace the mod.
    SeasonMod& season = seasonMod();
};
}

TEST_F(SeasonModTest, ThePhaseFollowsTheClock) {
    const Value open = Value::parse(R"({"StartTime":"2026-04-20 00:00:00"})");
    const Value unpaid = Value::parse(R"({"StartTime":"2026-04-20 00:00:00","EndTime":"2026-05-10 00:00:00"})");
    struct Case {
        const char* now;
        Value entry;
        int cold, warm;
    };
    // Phases run 0 before the start, 2 while open, 3 while awards can be fetched and 4 afterwards.
    // The start and the end belong to the phase they open, but the last award second, 05-12
    // 00:00:00, is still 3. Without an EndTime the season stays open. An EndTime without an
    // AwardEndTime, or an entry without any times, counts as phase 0.
    for (const auto& [now, entry, cold, warm] : {Case{"2026-04-19 23:59:59", {}, 0, 1},
             {"2026-04-20 00:00:00", {}, 2, 2}, {"2026-05-09 23:59:59", {}, 2, 2}, {"2026-05-10 00:00:00", {}, 3, 3},
             {"2026-05-12 00:00:00", {}, 3, 3}, {"2026-05-12 00:00:01", {}, 4, 4}, {"2027-01-01 00:00:00", open, 2, 2},
             {"2026-05-11 00:00:00", unpaid, 0, 1}, {"2026-05-01 00:00:00", Value::table(), 0, 1}}) {
        join();
        setNow(now);
        EXPECT_EQ(season.getNowSeasonActivityStageId(entry), cold) << now;
        EXPECT_EQ(season.checkSeasonStageIsEnd(entry), cold == 4) << now;
        // WarmStatus only lifts phase 0 to 1; the later phases do not change.
        season.setSeasonLoginData(true, "WarmStatus");
        EXPECT_EQ(season.getNowSeasonActivityStageId(entry), warm) << now;
    }
}

TEST_F(SeasonModTest, EveryLoginJoinsTheChatsOfItsSeason) {
    // The group label is season, stage and group, as in 3_2_5. The first block is used twice to
    // show that a login after a logout joins again. Without CurSeason, season 1 is taken although
    // season 2 is listed first.
    for (const auto& [block, labels] : {
             std::pair{running, Labels{"SeasonChat", "Marquee:3", "GroupSeasonChat:3_2_5"}},
             {running, {"SeasonChat", "Marquee:3", "GroupSeasonChat:3_2_5"}},
             {R"({"SeasonDataList":[{"SeasonId":2,"StageId":1,"GroupId":9},{"SeasonId":1,"StageId":1,"GroupId":4}]})",
                 {"SeasonChat", "Marquee:1", "GroupSeasonChat:1_1_4"}},
             {"{}", {}},
         }) {
        join(block);
        pushMod().init();
        Labels joined = pushMod().joined();
        // Labels that have nothing to do with the season are dropped, so that the sets can be
        // compared whole.
        std::erase_if(joined, [](const std::string& label) {
            return label.find("Season") == std::string::npos && !label.starts_with("Marquee:");
        });
        EXPECT_EQ(joined, labels) << block;
        logout();
    }
    EXPECT_FALSE(season.getNowSeasonGoingId());
}

TEST_F(SeasonModTest, TheGroupChatFollowsTheSyncAndItsTabGoesWithItsSeason) {
    struct Case {
        int tabOf, seasonId;
        Value group, label;
        bool isTabGone;
    };
    // The tab closes if it belongs to season 3 and the player loses the group or moves to season
    // 4. A new group in the same season keeps it open, and so does a tab that belongs to season 2.
    for (const auto& [tabOf, seasonId, group, label, isTabGone] :
        {Case{3, 3, 6, "3_1_6", false}, {3, 3, {}, {}, true}, {3, 4, 1, "4_1_1", true}, {2, 4, 1, "4_1_1", false}}) {
        join();
        pushMod().init();
        Heard heard{"update_chat_tab_btn_and_content_show"};
        season.setSeasonLocalData("UseSubareaSeasonId", tabOf);
        moveTo(seasonId, group);
        // The same sync a second time must not announce the closing again: at most one event is
        // expected.
        moveTo(seasonId, group);
        EXPECT_EQ(heard.take().size(), isTabGone) << label.text();
        EXPECT_EQ(season.getSeasonChatMessageId(CHAT::SUB_AREA), label);
        EXPECT_FALSE(pushMod().joined().contains("GroupSeasonChat:3_2_5"));
        EXPECT_EQ(pushMod().joined().contains("GroupSeasonChat:" + label.text()), bool(label));
        EXPECT_EQ(pushMod().joined().contains("Marquee:3"), seasonId == 3);
        logout();
    }
}

TEST_F(SeasonModTest, EnteringTakesTheAskedSeasonAndPaysWhatWaitedOnce) {
    // Season 3 is current, but the mark comes with season 2. SeasonSchedule has three entries,
    // which gives 3 stages until a main reply brings its own TotalStage.
    join(R"({"CurSeason":3,"CurStage":1,"ReportAwardStatus":1,"SeasonDataList":[{"SeasonId":2,"SeasonRed":
        {"IconRed":true}},{"SeasonId":3,"SeasonSchedule":[2,2,1]}]})");
    EXPECT_EQ(season.getSeasonRedData("seasonBroadcast"), true);
    EXPECT_EQ(season.getSeasonLocalData("season_icon_red_2"), true);
    EXPECT_EQ(season.getNowSeasonGoingTotalStageNum(), 3);

    Value shown;
    // The awards are read twice on purpose. Both calls see the two entries, but the gold ends at
    // 10 + 5 = 15 and not at 30.
    season.getSeasonMainData(2, [&](const Value& reply) {
        SeasonMod::getSeasonNotReceiveAward(reply);
        shown = SeasonMod::getSeasonNotReceiveAward(reply);
    });
    const Value sent = agree(19701, R"({"TotalStage":4,"CurStage":4,"CurGroupId":8,"Dan":6,"CelebrateRed":true,
        "AwardsList":{"a":[[203,0,10]],"b":[[203,0,5]]}})");
    EXPECT_EQ(sent["SeasonId"], 2);
    EXPECT_EQ(season.getNowSeasonGoingId(), 2);
    EXPECT_EQ(season.getNowSeasonGoingStageId(), 4);
    EXPECT_EQ(season.getNowSeasonGoingTotalStageNum(), 4);
    EXPECT_FALSE(season.judgeShowSubareaChat());
    EXPECT_EQ(shown.size(), 2);
    EXPECT_EQ(roleMod().getResource("Golds"), 15);
    season.refreshSeasonIconRedStatus();
    // This sync has no SeasonDataList, so it must not bring back the IconRed of the login block.
    season.setSeasonLoginData({{"CurStage", 1}});
    EXPECT_EQ(season.getSeasonLocalData("season_icon_red_2"), false) << "a sync without the seasons";

    enterSeason(R"({"LotteryRed":true,"CurGroupId":9})");
    // Entering season 3 starts from its own record; the dan 6 of season 2 does not leak into it.
    EXPECT_FALSE(season.getSeasonRoleData()["Dan"]);
    EXPECT_TRUE(season.judgeShowSubareaChat());
    season.refreshSeasonIconRedStatus();
    EXPECT_EQ(season.getSeasonLocalData("season_icon_red_3"), true);
}

TEST_F(SeasonModTest, EachOfTwoSeasonsHasAMarkRankAwardsAndACelebrationOfItsOwn) {
    join(R"({"CurSeason":3,"SeasonDataList":[{"SeasonId":2},{"SeasonId":3}]})");
    // Season 2 is given a mark, a claimed rank award and a celebration, all of which must stay out
    // of season 3. The chat mark is the exception and outlives the change.
    enterSeason(R"({"DanUpgradeRed":true,"CurrentCelebration":{"CelebrateId":"c"}})", 2);
    season.getSeasonRoleData().set("SeasonAchieveStatus", 2);
    season.setSeasonRedData(CHAT::WHOLE_AREA, true);
    enterSeason(R"({"RankAwardRed":true})");
    // Refreshing while in season 3 still finds the DanUpgradeRed of season 2. The RankAwardRed of
    // season 3 does not light its icon.
    season.refreshSeasonIconRedStatus();
    EXPECT_EQ(season.getSeasonLocalData("season_icon_red_2"), true);
    EXPECT_EQ(season.getSeasonLocalData("season_icon_red_3"), false);
    EXPECT_FALSE(season.getSeasonRoleData()["SeasonAchieveStatus"]);
    EXPECT_FALSE(season.getSeasonActivityData()["CurrentCelebration"]);
    EXPECT_TRUE(season.getSeasonMiniChatRed()) << "the chat is that of both";
}

TEST_F(SeasonModTest, ALateAnswerOfOneSeasonPaysAndLeavesTheOtherAlone) {
    join(R"({"CurSeason":3,"SeasonDataList":[{"SeasonId":2},{"SeasonId":3}]})");
    enterSeason("{}", 2);
    // Both claims leave while season 2 is entered and are answered once season 3 is. Their gold
    // adds up, 4 + 5 = 9, but no claimed status may appear in season 3.
    seasonDanMod().getSeasonDanUpgradeAward(4);
    seasonRankMod().getSeasonRankAward(2, 1, SeasonRanking::season);
    enterSeason();
    agree(19704, R"({"UpgradeAwardStatus":[4],"AwardList":[[203,0,4]]})");
    agree(19703, R"({"AwardList":[[203,0,5]]})");
    EXPECT_TRUE(same(season.getSeasonRoleData(), "{}"));
    EXPECT_EQ(roleMod().getResource("Golds"), 9);
}

TEST_F(SeasonModTest, TheAwardOfAGroupIsNoLongerClaimedInTheNextStage) {
    join();
    season.getSeasonRoleData().set("GroupAchieveStatus", 2);
    // Entering the same stage again keeps the claimed status 2. A new stage means a new group
    // award, so the status is dropped instead of being carried over.
    for (const auto& [stage, status] : {std::pair{1, Value(2)}, {2, {}}}) {
        enterSeason(stage == 1 ? R"({"CurStage":1})" : R"({"CurStage":2})");
        EXPECT_EQ(season.getSeasonRoleData()["GroupAchieveStatus"], status) << stage;
    }
}

TEST_F(SeasonModTest, APlayerBelowTheLevelIsToldSo) {
    join(running, 9);
    season.getSeasonMainData();
    join(running, 10);
    EXPECT_TRUE(season.getSeasonQualifications());
    // Level 10 is just enough. Without a row in the limit table the same player is refused, which
    // makes the second of the two toasts.
    setTable("TcActivityLimitCfg", "[]");
    season.getSeasonMainData();
    EXPECT_EQ(toasts(), std::vector<std::string>(2, "Your level is too low for the season."));
}

TEST_F(SeasonModTest, TheRequestedSeasonOutlivesALoginOfTheSamePlayerOnly) {
    join();
    enterSeason("{}", 3);
    join();
    EXPECT_EQ(season.getRequestedSeasonId(), 3);
    // Another role logs in, and the season that the former one asked for must not be opened for
    // it.
    role = 8;
    join();
    EXPECT_FALSE(season.getRequestedSeasonId());
}

TEST_F(SeasonModTest, ThePrivilegeHoursExcludeBothEnds) {
    join();
    setTable("ConfigEnvSet", R"({"CrossSeasonPrivilegeTime":[20,24]})");
    // The hours [20,24] hold from 20:00:01 to 23:59:59; the very seconds of 20:00 and 24:00 are
    // outside.
    for (const auto& [now, holds] : {std::pair{"2026-05-01 20:00:00", false}, {"2026-05-01 20:00:01", true},
             {"2026-05-01 23:59:59", true}, {"2026-05-02 00:00:00", false}}) {
        setNow(now);
        EXPECT_EQ(season.inPrivilegeTime(), holds) << now;
    }
}

TEST_F(SeasonModTest, MilestonesAreRevealedUpToTheNextMarkedOne) {
    join();
    setMilestones();
    struct Case {
        const char* report;
        int revealed;
        bool canClaim;
    };
    // The list is revealed up to the next row with StageShow, number 2, and to its end once 20 is
    // reached. Reports build on each other: at 19 nothing can be claimed because the claimed [1]
    // from the report before still holds. The last report replaces it with [3,2], so at 35
    // milestone 1 is open again.
    for (const auto& [report, revealed, canClaim] : {Case{"{}", 2, false}, {R"({"Vit":10})", 2, true},
             {R"({"Vit":15,"SecondAwardStatus":[1]})", 2, false}, {R"({"Vit":19})", 2, false},
             {R"({"Vit":20})", 3, true}, {R"({"Vit":35,"SecondAwardStatus":[3,2]})", 3, true}}) {
        season.takeSecondStage(2013, Value::parse(report), "Vit");
        EXPECT_EQ(season.getSecondStageScrollIndex("2013"), revealed) << report;
        EXPECT_EQ(season.checkSecondStageAward("2013"), canClaim) << report;
    }
    // Type 2005 has no row in the activity table and ends up with a single milestone, as many as
    // TaskType 1 has.
    EXPECT_EQ(season.getSeasonSecondStageCfg(2005).size(), 1);
}

TEST_F(SeasonModTest, ClaimingAllTellsHowManyWereNew) {
    join();
    season.getSecondStageData(55, 7, 2013);
    agree(19771, R"({"SecondAwardStatus":[1],"ProgressValue":40})");
    Heard heard{"update_second_stage_red"};
    season.getSecondStageAward({.taskType = 7, .activityId = 55, .activityType = 2013, .isGetAll = true});
    const Value sent = agree(19772, R"({"SecondAwardStatus":[1,2,3,4],"AwardList":[[203,0,30]]})");
    // Claiming all still sends a TaskId, 1, with IsGetAll set beside it.
    EXPECT_TRUE(same(picked(sent, {"ActivityId", "TaskId", "IsGetAll", "TaskType"}),
        R"({"ActivityId":55,"TaskId":1,"IsGetAll":1,"TaskType":7})"));
    // The message counts only what the reply adds: four claimed now less one known from before
    // makes 3. It is looked for after the clock has moved on.
    passTime(500);
    EXPECT_EQ(timesShown("Congratulations! You got 3 season rewards."), 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
    EXPECT_TRUE(season.isSecondStageClaimed(2013, 4));
    EXPECT_EQ(heard.take().size(), 1);

    // A claim reply replaces the claimed list. One without a list therefore clears it, unlike a
    // report taken by takeSecondStage().
    season.getSecondStageAward({.taskType = 7, .activityId = 55, .activityType = 2013});
    agree(19772);
    EXPECT_FALSE(season.isSecondStageClaimed(2013, 4)) << "the reply tells all that is claimed";
}

TEST_F(SeasonModTest, LateAnswersLeaveTheMilestonesOfTheNextEventAlone) {
    const auto begin = [](int id) {
        crossRankMod().syncCrossRankActivity(Value::list({Value{{"ActivityId", id}, {"ActivityType", 12}}}));
    };
    join();
    begin(55);
    season.getSecondStageData(55, 7, 12);
    season.getSecondStageAward({.taskType = 7, .activityId = 55, .activityType = 12});
    // Event 56 replaces 55 while both requests are still open. Their replies belong to 55, so no
    // progress or claim is stored, but the 30 gold is paid.
    begin(56);
    agree(19771, R"({"SecondAwardStatus":[1],"ProgressValue":40})");
    agree(19772, R"({"SecondAwardStatus":[1,2],"AwardList":[[203,0,30]]})");
    EXPECT_FALSE(season.getSecondStageStatus(12, "nowProgressValue"));
    EXPECT_FALSE(season.isSecondStageClaimed(12, 1));
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
}

TEST_F(SeasonModTest, AwardListsShowSeasonScoreOnlyWhereItIsPaid) {
    // Season score is type 330 with id 0, written either as a triple or as an object, and both
    // forms must be recognized. [330,2,1] has another id and always stays.
    const char* given = R"([[203,0,100],[330,0,1],{"ItemType":330,"ItemId":0},[330,2,1]])";
    const char* without = "[[203,0,100],[330,2,1]]";
    struct Case {
        int level, type;
        const char* now;
        bool pays;
    };
    // Score is paid only if the level suffices, the season is open and the activity type takes
    // part. The other four cases each break one of these.
    for (const auto& [level, type, now, pays] : {Case{20, 2013, "2026-05-01 12:00:00", true},
             {9, 2013, "2026-05-01 12:00:00", false}, {20, 2013, "2026-04-01 12:00:00", false},
             {20, 2005, "2026-05-01 12:00:00", false}, {20, 2004, "2026-05-01 12:00:00", false}}) {
        join(running, level);
        setNow(now);
        EXPECT_TRUE(same(season.returnScoreAwardList(Value::parse(given), type, false), pays ? given : without));
        // With the last argument true, the score is put in front of the list, under the same
        // conditions as above.
        EXPECT_TRUE(same(season.returnScoreAwardList(Value::parse("[[200,0,5]]"), type, true),
            pays ? "[[330,0,1],[200,0,5]]" : "[[200,0,5]]"));
    }
}

TEST_F(SeasonModTest, AnEditionMayHaveOtherDansForSomeSeasons) {
    join();
    setTable("TcCrossSeasonDan", R"([{"DanId":1,"DanExp":10},{"DanId":2,"DanExp":20}])");
    setTable("TcOldDan", R"([{"DanId":1,"DanExp":77}])");
    // Seasons 1 and 2 read TcOldDan. The entry of season 3 names no table, so it stays with
    // TcCrossSeasonDan.
    switches().i18n.set("TC_CROSS_SEASON_DAN_REAL_NAME", Value::parse(R"([[[1,2],"TcOldDan"],[[3]]])"));
    EXPECT_EQ(getCrossTcSeasonCfg("TcCrossSeasonDan", 1)["DanExp"], 10);
    // Dan 9 does not exist, and the last row answers for it.
    EXPECT_EQ(getCrossTcSeasonCfg("TcCrossSeasonDan", 9)["DanExp"], 20);
    moveTo(2, 1);
    EXPECT_EQ(getCrossTcSeasonCfg("TcCrossSeasonDan", 1)["DanExp"], 77);
}

TEST_F(SeasonModTest, AnotherPlayersDetailsAreThoseOfTheCurrentSeason) {
    join("{}");
    // No season is known at this first look. The request checked below is the one for player 9,
    // and it carries season 3 as its ActivityId.
    commonMod().lookRoleDetailsBox({{"RoleGuid", 8}});
    season.setSeasonLoginData(Value::parse(running));
    commonMod().lookRoleDetailsBox({{"RoleGuid", 9}});
    EXPECT_TRUE(same(picked(answer(15305), {"ActivityId", "ActivityType", "OtherRid"}),
        R"({"ActivityId":3,"ActivityType":2025,"OtherRid":9})"));
}

TEST_F(SeasonModTest, ALateEntryOfTheLastSeasonPaysAndTellsTheNextOneNothing) {
    join();
    season.getSeasonMainData();
    // Season 9 takes over while the entry to season 3 is still on its way. The late reply pays its
    // 10 gold, but its DanExp must not become that of season 9.
    moveTo(9, {});
    agree(19701, R"({"DanExp":70,"AwardsList":{"a":[[203,0,10]]}})");
    EXPECT_FALSE(season.getSeasonRoleData()["DanExp"]);
    EXPECT_EQ(roleMod().getResource("Golds"), 10);
}
