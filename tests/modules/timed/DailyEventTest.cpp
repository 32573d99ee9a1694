// What the daily events share, tried on each of them.
#include "DailyEventFixture.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/rankAward.h"
#include "modules/timed/shownAwards.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"

namespace {
struct Subjects {
    EventVisit& visit;
    EventAchievements& achievements;
    EventPass& pass;
    EventRanks& ranks;
    EventTeams& teams;
    std::function<void(Value)> sync;
};

struct Twin {
    const char *name, *blockName, *ownRecord, *scene, *allianceGroup, *passValue, *rankRed;
    int bundle, ministers, firstUnlock;
    int claimPass, progress, claimStep, claimAllSteps, rankList, deploy, renew;
    Subjects (*subjects)();
};
void PrintTo(const Twin& twin, std::ostream* out) { *out << twin.name; }

const Twin tower{"Tower", "CrossTowerActivity", "TowerRole", "scene.crossTower.crossTowerScene",
    "CROSS_TOWER_ASSIST_RED_31_8_3", "VitUseCount", "update_cross_tower_rank_redPoint", 20800, 5, 20, 20840, 20842,
    20843, 20847, 20844, 20804, 20805, [] {
        return Subjects{towerVisitMod(), towerAchievementMod(), towerPassMod(), towerRankMod(), towerTeamMod(),
            [](Value block) { crossTowerMod().syncCrossTowerData(block); }};
    }};
const Twin celadon{"Celadon", "CrossCeladonActivity", "CeladonRole", "scene.crossCeladon.crossCeladonScene",
    "CROSS_CELADON_DECLARE_31_8_3", "Score", "update_cross_celadon_rank_redPoint", 20500, 10, 17, 20550, 20552, 20553,
    20564, 20554, 20504, 20534, [] {
        return Subjects{celadonVisitMod(), celadonAchievementMod(), celadonPassMod(), celadonRankMod(),
            celadonTeamMod(), [](Value block) { crossCeladonMod().syncCrossCeladonData(block); }};
    }};

class DailyEventTest : public DailyEventFixture, public testing::WithParamInterface<Twin> {
protected:
    DailyEventTest() { loginTo(twin.blockName); }

    void enter(const Value& ownRecord = {{"AlliesId", 8}, {"CountryId", 3}}) {
        the.visit.enter();
        agree(twin.bundle);
        answer(twin.bundle + 1, {{"Stat", 0}, {twin.ownRecord, ownRecord}});
    }
    void setOwnTable(const char* kind, const char* rows) {
        setServerTable(("TbCross" + std::string(twin.name) + kind).c_str(), rows);
    }
    bool isTower() const { return twin.bundle == tower.bundle; }

    const Twin twin = GetParam();
    const Subjects the = twin.subjects();
    DailyEvent& event = the.visit.event;
};
INSTANTIATE_TEST_SUITE_P(, DailyEventTest, testing::Values(tower, celadon), testing::PrintToStringParamName());
}

TEST_P(DailyEventTest, OpensDailyAndEndsWithAwards) {
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
    };
    for (auto [now, stage, left] : {Case{"2026-04-30 23:59:59", 5, 0}, Case{"2026-05-01 00:00:00", 1, 36000},
             Case{"2026-05-01 09:59:59", 1, 1}, Case{"2026-05-01 10:00:00", 2, 43200},
             Case{"2026-05-01 21:59:59", 2, 1}, Case{"2026-05-01 22:00:00", 3, 43200},
             Case{"2026-05-03 23:59:59", 3, 36001}, Case{"2026-05-04 00:00:00", 4, 86400},
             Case{"2026-05-05 00:00:00", 4, 0}, Case{"2026-05-05 00:00:01", 5, 0}}) {
        setNow(now);
        EXPECT_EQ(event.phase().stage, stage) << now;
        EXPECT_EQ(event.phase().left, left) << now;
        EXPECT_EQ(isTower() ? crossTowerMod().checkTowerInProgress() : crossCeladonMod().checkCeladonInProgress(),
            stage == 2 || stage == 3)
            << now;
    }
}

TEST_P(DailyEventTest, OnlyASyncMovesTheCalendar) {
    event.activity().set("EndTime", "2026-05-01 00:00:00");
    EXPECT_TRUE(event.isIn(DailyEvent::open));
    event.activity().set("OpenTime", Value::table());
    EXPECT_EQ(event.isIn(DailyEvent::open), !isTower()) << "without hours the tower stays shut, and the kiln open";
}

TEST_P(DailyEventTest, AnEmptyBlockEndsTheEventButKeepsItsRecords) {
    Heard heard{twin.rankRed};
    the.sync(
        Value::parse(R"({"ActivityId":31,"PersonRank":4,"AlliesRank":2,"ShowRed":0,"RedDict":{"AssistRed":true}})"));
    EXPECT_TRUE(same(event.reds(), R"({"AssistRed":true,"ShowRed":0})"));
    the.sync({{"ActivityId", 31}});
    EXPECT_TRUE(same(event.reds(), R"({"AssistRed":true})"));
    the.sync(Value::table());
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_TRUE(event.isIn(DailyEvent::over));
    EXPECT_TRUE(same(event.role(), R"({"Rank":4,"AlliesRank":2})"));
    EXPECT_EQ(event.eventId(), 31);
    EXPECT_EQ(pushMod().joined().count("31"), 1u);
}

TEST_P(DailyEventTest, TheNextEventStartsEmpty) {
    enter();
    event.role().set("IsGetPersonAward", 1);
    the.achievements.setPersonalAchievementRed(true);
    the.visit.initForcePopEventList(4);
    const Value next = block(32);
    next.set("ShowRed", true);
    the.sync(next);
    passTime(1000);
    EXPECT_NE(sceneManager().current(), twin.scene);
    EXPECT_TRUE(event.reds()["ShowRed"]) << "the last one's scene has closed since";
    EXPECT_TRUE(same(event.role(), "[]"));
    EXPECT_FALSE(the.achievements.getPersonalAchievementRed() || the.visit.isWaiting(4) || the.visit.isVisiting());
    EXPECT_EQ(pushMod().joined().count("31") + pushMod().joined().count(twin.allianceGroup), 0u);
}

TEST_P(DailyEventTest, TakingPartNeedsATitleAndMinisters) {
    for (const auto& [level, ministers] : {std::pair(14, twin.ministers), {15, twin.ministers - 1}}) {
        loginTo(twin.blockName, level, ministers);
        setTable("TcRoleUpgrade", R"([{},{},{},{},{},{},{},{},{},{},{},{},{},{},{"Name":"Duke"}])");
        the.visit.enter();
        EXPECT_FALSE(isAsked(twin.bundle));
        EXPECT_EQ(
            toasts().back(), "Reach Duke and have " + std::to_string(twin.ministers) + " ministers to take part.");
    }
}

TEST_P(DailyEventTest, OneEntryAtATimeAndEveryEndFreesIt) {
    int entered = 0;
    const auto tapTwice = [&] {
        for (int tap = 0; tap < 2; tap++) the.visit.enter([&] { entered++; });
    };
    for (const Value& end : {Value(), Value{{"Stat", 3}, {"Info", "Closed"}}}) {
        tapTwice();
        answer(twin.bundle, end);
        EXPECT_FALSE(isAsked(twin.bundle) || isAsked(twin.bundle + 1));
        tapTwice();
        agree(twin.bundle);
        tapTwice();
        answer(twin.bundle + 1, end);
        EXPECT_FALSE(isAsked(twin.bundle));
    }
    EXPECT_EQ(entered, 0);
    tapTwice();
    agree(twin.bundle);
    agree(twin.bundle + 1);
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(sceneManager().current(), twin.scene);
}

TEST_P(DailyEventTest, TheAllianceIsHeardFromEntryToLeaving) {
    Names tracked;
    sdkManager().doExtensionMonitor = [&](const Value& told) {
        tracked.push_back(told["extData"]["data"]["event_data"].text());
    };
    enter({{"AlliesId", ""}, {"CountryId", 3}});
    EXPECT_EQ(pushMod().joined().count("CROSS_TOWER_ASSIST_RED_31__3") + tracked.size(), 0u);
    enter({{"AlliesId", 8}, {"VitUseCount", 40}});
    EXPECT_EQ(tracked, Names{"[0,3,8]"});
    EXPECT_EQ(pushMod().joined().count(twin.allianceGroup), 1u);
    EXPECT_EQ(seasonMod().getSecondStageStatus(event.activityType, "nowProgressValue"), 40);

    event.reds().set("FinalAwardRed", 0);
    the.visit.leave();
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_EQ(pushMod().joined().count(twin.allianceGroup), 0u);
    EXPECT_EQ(pushMod().joined().count("31"), 1u);
    EXPECT_TRUE(event.reds()["ShowRed"]) << "a flag of 0 is set";
    enter();
    event.reds().set("FinalAwardRed", false);
    the.visit.leave();
    EXPECT_FALSE(event.reds()["ShowRed"]);
}

TEST_P(DailyEventTest, HalfTheVitalityIsWorthARedDot) {
    for (const auto& [remaining, most, isRed] :
        {std::tuple(5, 10, true), {4, 10, false}, {4, 9, false}, {5, 9, true}}) {
        event.role().set("Vit", {{"Remaining", remaining}, {"MaxRounds", most}});
        EXPECT_EQ(event.hasVitalityToSpend(), isRed) << remaining << " of " << most;
    }
    setNow(closedHours);
    EXPECT_FALSE(event.hasVitalityToSpend());
}

TEST_P(DailyEventTest, ThePassIsRedWhileARowWaits) {
    setOwnTable("ActiveCfg", R"([{"TemplateId":2,"StageId":1,"ActivityScore":50,"SpecialAwardList":[[200,0,100]]},
        {"TemplateId":2,"StageId":2,"ActivityScore":100,"SpecialAwardList":[[200,0,100],[203,0,5]]},
        {"TemplateId":3,"StageId":3,"ActivityScore":300,"SpecialAwardList":[[203,0,9]]}])");
    EXPECT_TRUE(same(the.pass.specialAwardList(), "[[203,0,5],[200,0,200]]"));
    struct Case {
        int value, unlock;
        const char* own;
        bool isRed;
    };
    for (const auto& [value, unlock, own, isRed] :
        {Case{100, 0, "{}", false}, Case{49, 0, R"({"JoinStatus":0})", false}, Case{50, 0, R"({"JoinStatus":0})", true},
            Case{99, 0, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1]})", false},
            Case{99, twin.firstUnlock, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1]})", true},
            Case{99, twin.firstUnlock, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1],"ActiveSpecialAwardStatus":[1]})",
                false},
            Case{99, twin.firstUnlock + 1,
                R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1],"ActiveSpecialAwardStatus":[1]})", true}}) {
        event.role().clear();
        event.role().merge(Value::parse(own));
        event.role().merge({{twin.passValue, value}, {"RechargeUnlockType", unlock}});
        the.pass.updateRed();
        EXPECT_EQ(bool(event.reds()["ActiveRed"]), isRed) << value << " " << unlock << " " << own;
    }
    the.pass.claim(2);
    EXPECT_TRUE(same(agree(twin.claimPass, R"({"ActiveFreeAwardStatus":[1,2],"AwardList":[[37,14,3]]})"),
        R"({"ActivityId":31,"StageId":2})"));
    EXPECT_FALSE(event.role()["ActiveSpecialAwardStatus"]);
    EXPECT_EQ(itemMod().getItemNum(37, 14, 31), 3);
}

TEST_P(DailyEventTest, AchievementsAreFetchedAndClaimed) {
    EventAchievements& achievements = the.achievements;
    const int own = achievements.classOf(EventAchievements::personal),
              allied = achievements.classOf(EventAchievements::alliance);
    const Value rows = Value::parse(R"([{"TemplateId":2,"TaskType":4,"CountData":[5,10]},
        {"TemplateId":2,"TaskType":4,"CountData":[9]},{"TemplateId":3,"TaskType":4,"CountData":[1]}])");
    rows[1].set("TaskClass", own);
    for (const int at : {2, 3}) rows[at].set("TaskClass", allied);
    setOwnTable("AchievementCfg", rows.json().c_str());
    const auto reds = [&] {
        achievements.setAchievementTaskRed();
        achievements.setOneKeyAchievementTaskRed();
        return std::tuple(bool(event.reds()["TaskRed"]), achievements.getPersonalAchievementRed(),
            achievements.getAlliesAchievementRed());
    };
    achievements.enterAchieveDialogPort();
    agree(twin.progress,
        R"({"PersonalAchieveList":[{"TaskType":4,"AchieveData":7}],"AlliesAchieveList":[{"TaskType":4,"AchieveData":8}]})");
    EXPECT_EQ(reds(), std::tuple(true, true, false));

    achievements.takeAchieveAward(1, 4, 1);
    EXPECT_TRUE(same(agree(twin.claimStep, R"({"PersonalAchieveStatus":{"4":1},"AwardList":[[3,1,2]]})"),
        R"({"ActivityId":31,"AchieveType":1,"TaskType":4,"Index":1})"));
    EXPECT_EQ(reds(), std::tuple(false, false, false));
    achievements.getOneKeyAchieveRewared(2);
    agree(twin.claimAllSteps, R"({"AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 7);
    EXPECT_EQ(bool(event.role()["PersonAchieveStatus"]), isTower())
        << "only the celadon event forgets what is not sent";
}

TEST_P(DailyEventTest, RankAwardsWaitInTheAwardStageAndStayClaimed) {
    event.activity().merge(
        Value::parse(R"({"PersonRangeList":[[1,100]],"AlliesRangeList":[[1,3]],"AlliesMemberAwardList":[5]})"));
    event.role().merge({{"Rank", 50}, {"AlliesRank", 4}});
    event.reds().merge({{"PersonRankRed", true}, {"AlliesRankRed", true}, {"FinalAwardRed", true}});
    const auto status = [&](int page) { return the.ranks.getRankBoardDetails()[page]["AchieveStatus"]; };
    EXPECT_EQ(status(1), 0);
    setNow(awardStage);
    EXPECT_EQ(status(1), 1);
    EXPECT_EQ(status(2), 0);
    EXPECT_TRUE(same(the.ranks.getRankBoardDetails()[2]["AlliancePAwardList"], "[5]"));

    Heard heard{twin.rankRed};
    the.ranks.getRankListAward(3);
    agree(twin.rankList + 1);
    EXPECT_TRUE(same(event.reds(), R"({"PersonRankRed":true,"AlliesRankRed":false,"FinalAwardRed":true})"));
    EXPECT_EQ(status(2), 2);
    the.ranks.getRankListAward(1);
    agree(twin.rankList + 1, R"({"AwardList":[[3,1,2]]})");
    the.ranks.getFinalAward();
    agree(twin.rankList + 2, R"({"AwardList":[[3,1,4]]})");
    EXPECT_FALSE(the.ranks.getRankBtnRed());
    EXPECT_EQ(itemMod().getItemNum(3, 1), 6);
    (*the.ranks.getRankBoardDetails()[3]["setFinalClothReward"].as<KeepClothes>())(1);
    EXPECT_EQ(heard.take().size(), 4u);
    const Value last = the.ranks.getRankBoardDetails()[3];
    EXPECT_TRUE(last["HasGetFinalAward"] == 1 && last["HasGetFinalClothAward"] == 1);
}

TEST_P(DailyEventTest, TheChampionsScoreIsReadFromEveryFormOfRow) {
    for (const char* row :
        {R"({"NickName":"Wu","Score":1203,"SrvId":9,"RoleGuid":7})", R"(["Wu",1203,9,7])", R"(["Wu",1,9,1203,7])"}) {
        the.ranks.getRankList(1);
        const Value sent =
            answer(twin.rankList, {{"Stat", 0}, {"Rank", 1}, {"PersonRankList", Value::list({Value::parse(row)})}});
        EXPECT_TRUE(same(sent, R"({"ActivityId":31,"RankType":1,"End":99})"));
        EXPECT_TRUE(same(event.role(), R"({"Rank":1,"PersonRankList":[["Wu",1203,9,7]]})")) << row;
    }
    const Value last = the.ranks.getRankBoardDetails()[3];
    const ScoreOfRank& scoreOf = *last["GetRankIndexScore"].as<ScoreOfRank>();
    EXPECT_EQ(scoreOf(1), isTower() ? 12 : 1203);
    EXPECT_EQ(scoreOf(2), 0);
}

TEST_P(DailyEventTest, TeamsAreDeployedAndCompared) {
    const Value proposal = Value::parse("[[1,2,3,4,5],[5,4,3,2,1]]");
    EXPECT_TRUE(the.teams.differsFrom(proposal));
    the.teams.deploy(proposal);
    const Value sent = agree(twin.deploy, R"({"AtkMinisterList":[1,2,3,4,5],"AssistMinisterList":[5,4,3,2,1],
        "PvpAtkMinisterList":[1,2,3,4,5],"PveAtkMinisterList":[5,4,3,2,1],"DefMinisterList":[6,7,8,9,10]})");
    EXPECT_EQ(sent["MinisterList"], "[[1,2,3,4,5],[5,4,3,2,1]]");
    EXPECT_FALSE(the.teams.differsFrom(proposal));
    EXPECT_TRUE(the.teams.differsFrom(Value::parse("[[1,2,3,4,5],[5,4,3,1,2]]")));
}

TEST_P(DailyEventTest, TheRecordOfTheStrongestIsRenewedAfterTheCallerHasSeenTheOld) {
    std::vector<int> newcomers;
    const auto look = [&](const Value&) { newcomers.push_back(the.teams.compareWithRecord().newcomers.size()); };
    the.teams.renewRecord(look);
    answer(twin.renew, {{"Stat", 0}, {"NewMinisterData", recordOf(twin.ministers)}});
    EXPECT_TRUE(the.teams.isWorthATip()) << "once in every event";
    the.teams.noteChecked();
    EXPECT_FALSE(the.teams.isWorthATip());
    setNow(awardStage);
    the.teams.renewRecord(look);
    EXPECT_FALSE(isAsked(twin.renew));
    EXPECT_EQ(newcomers, (std::vector{twin.ministers, 0}));
}

TEST(ShownAwards, EqualAwardsShowOnceAndGainsInFront) {
    const Value awards = distinctAwards(Value::parse("[[[203,0,100],[1,5,2]],[[203,0,100],[203,0,50]]]"));
    EXPECT_TRUE(same(
        withGains({{1, 5}, {2, 0}, {3, {}}}, awards), R"([{"SpecType":1,"Count":5},[203,0,100],[1,5,2],[203,0,50]])"));
    EXPECT_EQ(awards.size(), 3) << "the list that was saved stays as it is";
    EXPECT_FALSE(withGains({{1, 5}}, {}));
}
