/*
 * Plays server replies against the festival's mods and checks what the player then sees: the
 * scene, boss data, rank awards, red marks and boxes. Requests go out through the visit and rank
 * mods, and the expectations read the mods that the replies reach. Steps build on each other,
 * since the clock, the login and stored blocks carry over within a test.
 */
#include "Festival.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "modules/expeditions/naadam/NaadamTipMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "scene/SceneManager.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class NaadamVisitTest : public Festival {
protected:
    void load(const char* reply) {
        naadamVisitMod().getSceneData();
        agree(17301, reply);
    }
    static constexpr auto bossAtNoon = R"({"BigBossInfo": {"BossBlood": 5, "BossCreateTime": "2026-05-01 12:00:00",
        "BossEndTime": "2026-05-01 12:30:00"}})";
};
}

TEST_F(NaadamVisitTest, ThePlayerEntersOnceAndSeesTheTalliesThatCameMeanwhile) {
    naadamVisitMod().enterMainScene();
    answer(17301);
    naadamVisitMod().enterMainScene();
    // A further call while the first is still waiting must not send a second 17301; after the one
    // reply, isAsked finds none left.
    naadamVisitMod().enterMainScene();
    agree(17301, R"({"IsAward": 1})");
    EXPECT_FALSE(isAsked(17301));
    agree(17335, R"({"BossAwardList": [{"BossEndType": 2}]})");
    agree(17317);
    EXPECT_EQ(sceneManager().current(), NaadamVisitMod::scene);
    passTime(300);
    EXPECT_EQ(timesShown("The Boss Has Escaped"), 1);
    naadamVisitMod().levelMainScene();
    EXPECT_NE(sceneManager().current(), NaadamVisitMod::scene);
}

TEST_F(NaadamVisitTest, AnOlderReplyUndoesNothingThatWasPushed) {
    naadamVisitMod().getSecondSceneData();
    naadamVisitMod().takePush(Value::parse(R"({"BossInfo": {"BossBlood": 5}})"));
    // The push came after the request, so its 5 outlives the reply's 9, while BossMaxBlood, which
    // the push lacked, is taken from the reply.
    agree(17302, R"({"BossInfo": {"BossBlood": 9, "BossMaxBlood": 10}})");
    EXPECT_TRUE(same(picked(naadamBossMod().getBossInfo(), {"BossBlood", "BossMaxBlood"}),
        R"({"BossBlood": 5, "BossMaxBlood": 10})"));
}

TEST_F(NaadamVisitTest, ARankAwardHasTheRankOfItsOwnReplyAndStaysLitUntilClaimed) {
    // The two blocks disagree on the personal rank, 9 against 2: the award takes 2 from
    // PersonRankData and the range from ActivityCfg.
    load(R"({"ActivityCfg": {"PersonRangeList": [[1, 5]], "PersonalRankInfo": {"PersonalRank": 9, "AchieveStatus": 1}},
        "PersonRankData": {"PersonalRank": 2, "AchieveStatus": 1}, "AllianceRankData": {"AchieveStatus": 1},
        "RoleRecord": {"AllianceId": "b"}})");
    EXPECT_TRUE(same(picked(naadamRankMod().getRankAwardData(1), {"Rank", "AchieveStatus", "Range"}),
        R"({"Rank": 2, "AchieveStatus": 1, "Range": [[1, 5]]})"));
    EXPECT_FALSE(naadamRankMod().getRankAwardData(2)["AchieveStatus"]);
    EXPECT_EQ(naadamMod().getCrossNaadamActivity()["PersonRank"], 2);
    naadamRankMod().getNaadamLeaderboardData(2, {}, {});
    EXPECT_TRUE(same(
        picked(agree(17350), {"RankType", "End", "AllianceId"}), R"({"RankType": 2, "End": 10, "AllianceId": "b"})"));

    // This later status of 0 does not put out the personal mark. Claiming type 2 clears the
    // alliance's alone, and another player's login clears the personal one.
    load(R"({"PersonRankData": {"AchieveStatus": 0}})");
    naadamRankMod().getNaadamLeaderboardAward(2, {});
    agree(17351, R"({"AwardList": [[3, 1, 2]]})");
    EXPECT_TRUE(held(1) == 2 && naadamRankMod().getRankAwardData(2)["AchieveStatus"] == 2);
    EXPECT_TRUE(naadamRankMod().getRankRedPoint().person && !naadamRankMod().getRankRedPoint().alliance);
    role++;
    loginToFestival();
    EXPECT_FALSE(naadamRankMod().getRankRedPoint().person);
}

TEST_F(NaadamVisitTest, SeasonAwardsStayClaimedWhenAReplyDoesNotTellOfThem) {
    load(R"({"SecondAwardStatus": [1]})");
    load("{}");
    EXPECT_TRUE(same(seasonMod().getSecondStageStatus(2007, "secondAwardStatus"), "[1]"));
}

TEST_F(NaadamVisitTest, SceneDataLeaveNothingOfTheLastBoss) {
    give(R"({"BossInfo": {"KillNickName": "Hao"}})");
    // The block replaces the old one whole; a merge would leave KillNickName beside BossId 2.
    load(R"({"BossInfo": {"BossId": 2}})");
    EXPECT_TRUE(same(naadamBossMod().getBossInfo(), R"({"BossId": 2})"));
    naadamVisitMod().getSecondSceneData();
    agree(17302);
    EXPECT_FALSE(naadamBossMod().getBossInfo());
}

TEST_F(NaadamVisitTest, TheWatcherTellsEachChangeOnce) {
    give(bossAtNoon);
    Heard heard{"naadam_boss_fighting_start", "naadam_boss_fighting_end", "naadam_daily_stage_change",
        "naadam_activity_daily_end", "naadam_activity_end"};
    // The rows must run in time order, as each is compared with the stage the previous one left.
    // The start counts from 12:00:00 itself, and the end is still told at 14:00 although no check
    // ran at 12:30. Unlike the others, naadam_activity_end is told again at the next check.
    for (const auto& [now, told] : std::vector<std::pair<const char*, Texts>>{{"2026-05-01 11:59:59", {}},
             {"2026-05-01 12:00:00", {"naadam_boss_fighting_start"}},
             {"2026-05-01 14:00:00", {"naadam_boss_fighting_end"}},    // the tally was slept through
             {"2026-05-08 22:00:00", {"naadam_daily_stage_change", "naadam_activity_daily_end"}},
             {"2026-05-08 22:00:01", {}}, {"2026-05-10 00:00:01", {"naadam_activity_end"}},
             {"2026-05-10 00:00:02", {"naadam_activity_end"}}}) {
        setNow(now);
        naadamVisitMod().updateWholeActivityStage();
        EXPECT_EQ(heard.take(), told) << now;
    }
}

TEST_F(NaadamVisitTest, TheEntranceIsLitByWhatThePlayerCanDoNow) {
    // These set the thresholds: 5 energy or 10 Hada light the entrance, while 4 and 9 in the first
    // case are each one short.
    setTable("TcCommonVitCfg", R"([{"VitType": 1, "VitId": 1, "InitVit": 5}])");
    setTable("ConfigEnvSet", R"({"CrossNaadamLotteryHadaNum": 10})");
    struct Case {
        const char* blocks;
        bool byDay, atNight, belowLevel;
    };
    for (const Case& c : {Case{R"({"RoleRecord": {"VitData": {"Remaining": 4}, "HadaValue": 9}})", false, false, false},
             Case{R"({"CrossNaadamActivity": {"ShowRed": true}})", true, true, true},
             Case{R"({"RoleRecord": {"VitData": {"Remaining": 5}}})", true, false, false},
             Case{R"({"RoleRecord": {"HadaValue": 10}})", true, true, false}, Case{bossAtNoon, true, false, false}}) {
        // ShowRed alone works at this login. The night check keeps the login and blocks of the day
        // check and moves just the clock, which puts out energy and boss but not Hada.
        loginToFestival(14);
        give(c.blocks);
        EXPECT_EQ(naadamVisitMod().getMainRedStatus(), c.belowLevel) << c.blocks;
        loginToFestival();
        give(c.blocks);
        EXPECT_EQ(naadamVisitMod().getMainRedStatus(), c.byDay) << c.blocks;
        setNow("2026-05-01 23:00:00");
        EXPECT_EQ(naadamVisitMod().getMainRedStatus(), c.atNight) << c.blocks;
    }
}

TEST_F(NaadamVisitTest, BoxesStayAwayForTheDayOrTheSession) {
    NaadamTipMod& tips = naadamTipMod();
    tips.setLocalCfgPopupsData(true);
    EXPECT_TRUE(!tips.checkShowNaadamBox() && tips.checkShowNaadamBox("Other"));
    // The later moment comes first so that the clock stays at 22:00:00, the last second at which
    // the box is due. It is also a new day, so the box silenced above may show again.
    for (const auto& [now, isDue] : {std::pair{"2026-05-02 22:00:01", false}, {"2026-05-02 22:00:00", true}}) {
        setNow(now);
        EXPECT_EQ(tips.checkShowNaadamJoinBox(), isDue) << now;
    }
    EXPECT_TRUE(tips.checkShowNaadamBox());
    // This flag lasts until the next login, whereas the click status set below survives it.
    tips.setNaadamTipsBoxFlag(true);
    EXPECT_FALSE(tips.checkShowNaadamJoinBox());
    naadamVisitMod().setClickStatus(true);
    loginToFestival();
    EXPECT_TRUE(tips.checkShowNaadamJoinBox() && naadamVisitMod().getClickStatus());
}
