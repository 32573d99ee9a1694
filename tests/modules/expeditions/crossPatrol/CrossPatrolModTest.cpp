/*
 * Covers what the parts of the patrol share: the event's hours, the records that replies are
 * sorted into, the way into the scene, the red dots, the tower and the team. A test sets the clock
 * or a record, calls a mod and then plays the server, which grants, refuses or loses a request by
 * its number. Requests that follow from one another must be answered in turn, as entering needs
 * 22700, 22701 and 22704. The mods are shared objects, so what a login or a new event has to clear
 * is checked too.
 */
#include "PatrolTest.h"
#include "enum/CROSS_PATROL.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMemoMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTeamMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "scene/SceneManager.h"

using CrossPatrolModTest = PatrolTest;
using namespace crossPatrol;

TEST_F(CrossPatrolModTest, EventAndSpotsHaveHoursOfTheirOwn) {
    using namespace CROSS_PATROL::CROSS_PATROL_STATUS;
    // Both left fields are seconds until the stage gives way to the next one, for the event and
    // for the spots.
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        int spots;
        std::int64_t spotsLeft;
    };
    // The event is open daily from 10:00 to 22:00, the spots from 20:00 to 21:00. The closing
    // second still counts as open with 0 left, so the award time of the spots starts at 21:00:01
    // and runs to 23:59:59, 10798 seconds later. From noon on May 4 the event only awards, for 36
    // hours or 129600 seconds. One second earlier the usual daily hours are still reported: 36001
    // seconds to 22:00.
    for (auto [now, stage, left, spots, spotsLeft] : {Case{"2026-04-30 23:59:59", AFTER_END, 0, 0, 0},
             Case{"2026-05-01 00:00:00", BEFORE_FIRST_DAY_OPEN, 36000, BEFORE_FIRST_DAY_OPEN, 72000},
             Case{"2026-05-01 09:00:00", BEFORE_FIRST_DAY_OPEN, 3600, BEFORE_FIRST_DAY_OPEN, 39600},
             Case{"2026-05-02 09:00:00", DAILY_CLOSE, 3600, DAILY_CLOSE, 39600},
             Case{"2026-05-02 09:59:59", DAILY_CLOSE, 1, DAILY_CLOSE, 36001},
             Case{"2026-05-02 10:00:00", DAILY_OPEN, 43200, DAILY_CLOSE, 36000},
             Case{"2026-05-02 19:59:59", DAILY_OPEN, 7201, DAILY_CLOSE, 1},
             Case{"2026-05-02 20:00:00", DAILY_OPEN, 7200, DAILY_OPEN, 3600},
             Case{"2026-05-02 21:00:00", DAILY_OPEN, 3600, DAILY_OPEN, 0},
             Case{"2026-05-02 21:00:01", DAILY_OPEN, 3599, AWARD, 10798},
             Case{"2026-05-02 21:30:00", DAILY_OPEN, 1800, AWARD, 8999},
             Case{"2026-05-02 22:00:00", DAILY_OPEN, 0, AWARD, 7199},
             Case{"2026-05-02 22:00:01", DAILY_CLOSE, 43199, AWARD, 7198},
             Case{"2026-05-02 23:59:59", DAILY_CLOSE, 36001, DAILY_CLOSE, 72001},
             Case{"2026-05-04 11:59:59", DAILY_OPEN, 36001, DAILY_CLOSE, 28801},
             Case{"2026-05-04 12:00:00", AWARD, 129600, AWARD, 43199},
             Case{"2026-05-05 00:00:00", AWARD, 86400, AFTER_END, 0},
             Case{"2026-05-05 23:59:59", AWARD, 1, AFTER_END, 0},
             Case{"2026-05-06 00:00:00", AFTER_END, 0, AFTER_END, 0}}) {
        setNow(now);
        EXPECT_EQ(crossPatrolMod().getCrossPatrolStage().stage, stage) << now;
        EXPECT_EQ(crossPatrolMod().getCrossPatrolStage().left, left) << now;
        // An absent status turns into stage 0, which can be compared, whereas an empty optional
        // must not be read.
        const Phase status = crossPatrolMod().getCrossPatrolPvpStatus().value_or(Phase{0});
        EXPECT_EQ(status.stage, spots) << now;
        EXPECT_EQ(status.left, spotsLeft) << now;
    }
}

TEST_F(CrossPatrolModTest, LaterWritesBringNoEventBack) {
    // A sync that names no event ends it. Writing a single field afterwards must not make the
    // event look present again.
    crossPatrolMod().syncPatrolData(Value::table());
    crossPatrolMod().setActivityData({{"ShowRed", 1}});
    EXPECT_FALSE(crossPatrolMod().checkActivityExist());
    EXPECT_EQ(crossPatrolMod().getCrossPatrolPvpStatus()->stage, CROSS_PATROL::PVP_STATUS::AFTER_END);
}

TEST_F(CrossPatrolModTest, RepliesReachTheRecordsTheyBelongTo) {
    // Fields are sorted by name: Quests to the role, GroupId to the spots, TeamFeat to the event.
    // PatrolRole is unpacked into the role's record, and Stat and Other turn up in neither record
    // that is compared whole.
    crossPatrolMod().takeReply(
        Value::parse(R"({"Stat":0,"Quests":[1],"GroupId":5,"TeamFeat":6,"PatrolRole":{"Floor":3},"Other":1})"));
    EXPECT_TRUE(same(crossPatrolMod().getRoleData(), R"({"InvitedNum":2,"Quests":[1],"Floor":3})"));
    EXPECT_TRUE(same(crossPatrolMod().getPvpRoleData(), R"({"GroupId":5})"));
    EXPECT_EQ(crossPatrolMod().getActivityData()["TeamFeat"], 6);
}

TEST_F(CrossPatrolModTest, TheNextEventAndTheNextLoginStartEmpty) {
    const auto next = [](int id) { crossPatrolMod().syncPatrolData({{"ActivityId", id}}); };
    // keepsStores covers the six values gathered in the check below, keepsPositions the chosen
    // index alone. The index belongs to the player, so it outlives an event and a login but not a
    // change of role.
    const struct {
        const char* what;
        std::function<void()> happens;
        bool keepsStores, keepsPositions;
    } cases[] = {{"the same event", [&] { next(31); }, true, true},
        {"a sync without one", [] { crossPatrolMod().syncPatrolData(Value::table()); }, true, true},
        {"the next event", [&] { next(32); }, false, true}, {"a login", [&] { loginToEvent(); }, false, true},
        {"another player", [&] { role++, loginToEvent(); }, false, false}};
    for (const auto& [what, happens, keepsStores, keepsPositions] : cases) {
        SCOPED_TRACE(what);
        // A login empties the stores, as one of the cases shows, so no round inherits them from
        // the round before.
        loginToEvent();
        setOwn(R"({"IsGetPersonAward":1})");
        setPvp(R"({"OccupySpot":3})");
        crossPatrolMod().setShopRoleRecord({{"BuyStat", 1}});
        crossPatrolTowerMod().setRankData(4);
        crossPatrolTeamMod().setMinisterRankData({{"MinisterRankInfo", 1}});
        crossPatrolMemoMod().setCrossPatrolMarqueeInfo("first");
        crossPatrolMemoMod().setCrossPatrolMarqueeInfo("second");
        crossPatrolMemoMod().setChooseIndex(3);
        happens();
        // Of the two marquee lines the earlier one is expected, so a later line must not overwrite
        // it.
        for (const bool isThere : {bool(own()["IsGetPersonAward"]), crossPatrolMod().getPvpRoleData().size() > 0,
                 crossPatrolMod().getShopRoleRecord().size() > 0, crossPatrolTowerMod().getRankData() == 4,
                 crossPatrolTeamMod().getMinisterRankData().size() > 0,
                 crossPatrolMemoMod().getCrossPatrolMarqueeInfo() == "first"})
            EXPECT_EQ(isThere, keepsStores);
        // 1 is what a player gets who has chosen nothing yet.
        EXPECT_EQ(crossPatrolMemoMod().getChooseIndex(), keepsPositions ? 3 : 1);
    }
}

TEST_F(CrossPatrolModTest, TheRefreshCostBeyondItsTableIsThatOfTheLastKeyAsText) {
    setTable("ConfigEnvSet", R"({"CrossPatrolPvpRefreshCost":{"1":10,"2":20,"9":90,"10":100}})");
    // The key is one more than the uses so far: 0 reads "1" and 9 reads "10". For 12 there is no
    // "13", and the last key in text order is "9", because "10" sorts before "2". The cost is
    // therefore 90 and not 100.
    for (const auto& [used, cost] : {std::pair{0, 10}, {9, 100}, {12, 90}}) {
        crossPatrolMod().setPvpRoleData({{"ClearTimes", used}});
        EXPECT_EQ(getCrossPatrolConstantValue("PVP_REFRESH_COST"), cost) << used;
    }
}

TEST_F(CrossPatrolModTest, WithoutAnEventOnlySomeRequestsNameAStandIn) {
    crossPatrolMod().syncPatrolData(Value::table());
    // Entering stops before any request is sent and leaves only the message.
    crossPatrolEntryMod().enterCrossPatrolScene();
    EXPECT_EQ(toasts(), Texts{"The event is over"});
    EXPECT_FALSE(isAsked(22700));
    crossPatrolEntryMod().getCrossPatrolDeployMinisterStandData(Value::list({2, 1}), {});
    // This request goes out even so, with "111" as the event and the ministers as JSON text in the
    // order given.
    EXPECT_TRUE(asks(agree(22703), R"({"ActivityId":"111","MinisterList":"[2,1]"})"));
    crossPatrolRateMod().requestGiveHistoryList({});
    EXPECT_TRUE(asks(agree(22740), "{}"));
}

TEST_F(CrossPatrolModTest, EnteringTakesTheMainDataAndOpensTheSceneAfterTheMinistersSync) {
    Heard heard{"cross_set_dialog_close"};
    int entered = 0;
    // The second tap falls into the time when 22700 is unanswered. It must neither send a request
    // nor have its callback run.
    for (int tap = 0; tap < 2; tap++) crossPatrolEntryMod().enterCrossPatrolScene([&] { entered++; });
    agree(22700);
    EXPECT_FALSE(isAsked(22700)) << "the second tap";
    // The reply feeds several mods: Score is filed as RankScore, VitUseCount becomes the progress
    // under 2037 in the season, and SecondAwardStatus names the stages claimed there.
    agree(22701, R"({"Score":12,"SecondAwardStatus":[1],"HasTeam":false,"MinisterList":[{"MinisterId":1}],
        "PatrolRole":{"VitUseCount":40,"CountryId":3,"AlliesId":12,"IsTemp":1}})");
    // The callback runs as soon as the main data is in, while the scene itself waits for the reply
    // to 22704.
    EXPECT_EQ(entered, 1);
    EXPECT_FALSE(crossPatrolEntryMod().isInScene());
    EXPECT_EQ(own()["RankScore"], 12);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2037, "nowProgressValue"), 40);
    EXPECT_TRUE(seasonMod().isSecondStageClaimed(2037, 1));
    EXPECT_FALSE(crossPatrolMemoMod().getCrossPatrolLocalData("hasTeam"));
    // For a temporary member the third part decides, which is country 3. Naming the own alliance
    // 12 does not help a message from country 4.
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolAddTempMessageFlag({"temp", "99", "3"}));
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolAddTempMessageFlag({"temp", "12", "4"}));
    agree(22704);
    EXPECT_TRUE(crossPatrolEntryMod().isInScene());
    EXPECT_EQ(heard.take().size(), 1u);

    // This entry starts inside the patrol scene, which must not become its own predecessor.
    crossPatrolEntryMod().enterCrossPatrolScene();
    agree(22700);
    // The main data replaces the record instead of merging into it, so without a Score no
    // RankScore is left. A missing HasTeam reads as true.
    agree(22701, R"({"MinisterList":[]})");
    EXPECT_NE(sceneManager().previous(), CrossPatrolEntryMod::scene);
    EXPECT_TRUE(own()["RankScore"].isNone());
    EXPECT_TRUE(crossPatrolMemoMod().getCrossPatrolLocalData("hasTeam"));
}

TEST_F(CrossPatrolModTest, AnEntryThatEndsAnywhereCanBeTriedAgain) {
    // Each step fails once by refusal and once by a lost reply. A round can only get going if its
    // first request is sent, so an entry still marked as under way after a failure would block the
    // round that follows.
    for (const int failing : {22700, 22701, 22704})
        for (const bool isLost : {false, true}) {
            crossPatrolEntryMod().enterCrossPatrolScene();
            if (failing > 22700) agree(22700);
            if (failing > 22701) agree(22701, R"({"MinisterList":[{"MinisterId":1}]})");
            isLost ? answer(failing) : refuse(failing);
            EXPECT_FALSE(crossPatrolEntryMod().isInScene()) << failing;
        }
}

TEST_F(CrossPatrolModTest, TheStandingFollowsCountryAndRoster) {
    using enum CrossPatrolEntryMod::Standing;
    // Passing true replaces the whole record, so the JoinStatus of the third case is gone in the
    // fourth. A CountryId of 0 differs from a missing one: the former means no alliance, the
    // latter no standing, unless IsTemp is set.
    for (const auto& [record, standing] : {std::pair{R"({"CountryId":0})", withoutAlliance},
             {R"({"JoinStatus":true})", none}, {R"({"CountryId":2,"JoinStatus":true})", joined},
             {R"({"CountryId":2})", beyondLimit}, {R"({"IsTemp":1})", inTemporaryAlliance}}) {
        crossPatrolMod().setRoleData(Value::parse(record), true);
        EXPECT_EQ(crossPatrolEntryMod().getCrossPatrolActivityJoinStatus().code, standing) << record;
    }
}

TEST_F(CrossPatrolModTest, TheRefusalNamesWhatJoiningNeeds) {
    setTable("TcRoleUpgrade", R"([{"Name":"Page"},{"Name":"Knight"}])");
    // RoleLvLimit counts rows from 1, so 2 is the Knight.
    setTable("TcActivityLimitCfg", R"([{"ActivityType":2037,"RoleLvLimit":2}])");
    EXPECT_FALSE(crossPatrolEntryMod().getCrossPatrolJoinFlag());
    EXPECT_EQ(
        crossPatrolEntryMod().getCrossPatrolActivityTips(), "Reach Knight and have 15 ministers to join the patrol");
}

TEST_F(CrossPatrolModTest, EachFlagLightsItsKeyAndMostOfThemTheHub) {
    // Flags and keys have different names, as TaskRed lights Achievement. An applicant lights only
    // the key for the ranking and leaves the hub dark.
    const struct {
        const char *record, *key;
        bool lightsHub;
    } cases[] = {{R"({"RedDict":{"TaskRed":true}})", "Achievement", true},
        {R"({"RedDict":{"SeasonRed":true}})", "SecondSecondRed", true},
        {R"({"RedDict":{"QuestRed":true}})", "QuestRed", true},
        {R"({"RedDict":{"AlliesRankRed":true}})", "RankRed", true},
        {R"({"RedDict":{"ActiveRed":true}})", "ActiveRed", true},
        {R"({"RedDict":{"TowerRed":true}})", "Tower_Entrance_red", true},
        {R"({"ApplyedNum":1})", "Minister_rank_red", false}};
    for (const auto& [record, key, lightsHub] : cases) {
        // The empty record takes away the flag of the round before, which would otherwise keep the
        // hub lit.
        crossPatrolMod().setRoleData({}, true);
        EXPECT_FALSE(crossPatrolMod().getCrossPatrolRedPointStatus(key)) << key;
        setOwn(record);
        EXPECT_TRUE(crossPatrolMod().getCrossPatrolRedPointStatus(key)) << key;
        crossPatrolMod().setCrossPatrolBtnRed();
        EXPECT_EQ(crossSetMod().checkCrossSetRedStatus(), lightsHub) << key;
    }
}

TEST_F(CrossPatrolModTest, TheFlagsOfASyncServeKeysAndButtonAlike) {
    // As long as no RedDict has arrived, setting a flag has no effect.
    crossPatrolMod().setSeasonSecondRedStatus(true);
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolRedPointStatus("SecondSecondRed")) << "no flags have come yet";
    crossSetMod().openCrossSetDialog({}, true);
    // The hub's sync brings the dictionary. Key and button then read the same flag, so clearing it
    // darkens the button as well.
    agree(15306, R"({"CrossPatrolActivity":{"ActivityId":31,"RedDict":{"SeasonRed":true}}})");
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolRedPointStatus("SecondSecondRed"));
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolBtnRed());
    crossPatrolMod().setSeasonSecondRedStatus(false);
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolBtnRed());
}

TEST_F(CrossPatrolModTest, TheTowerLightsTheButtonWhileItIsOpenAndUnseen) {
    setEvent(R"({"RedDict":{"TowerRed":true,"QuestRed":false}})");
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolBtnRed());
    // At 23:00 the daily hours are over and the button is dark although TowerRed is still set. At
    // the same hour in the award stage it is lit again.
    setNow("2026-05-02 23:00:00");
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolBtnRed());
    setNow("2026-05-05 23:00:00");
    crossPatrolTowerMod().getCrossPatrolEnterIntoTower({});
    // A refused visit does not count as seen; only the granted one below puts the light out.
    refuse(22720);
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolBtnRed());
    crossPatrolTowerMod().getCrossPatrolEnterIntoTower({});
    agree(22720);
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolBtnRed());
}

TEST_F(CrossPatrolModTest, ADailyMarkHoldsUntilMidnight) {
    CrossPatrolMemoMod& memo = crossPatrolMemoMod();
    // Nothing is stored yet, which reads as true.
    EXPECT_TRUE(memo.getCrossPatrolLLocalSaveData("poster", true));
    memo.setCrossPatrolLocalSaveData("poster", false);
    EXPECT_FALSE(memo.getCrossPatrolLLocalSaveData("poster"));
    setNow("2026-05-03 00:00:00");
    // For the plain call yesterday's false has lapsed. With true as second argument the stored
    // false still holds on the next day.
    EXPECT_TRUE(memo.getCrossPatrolLLocalSaveData("poster"));
    EXPECT_FALSE(memo.getCrossPatrolLLocalSaveData("poster", true));
}

TEST_F(CrossPatrolModTest, TheFloorsOfTheLastStageRepeatAsFurtherStages) {
    CrossPatrolTowerMod& tower = crossPatrolTowerMod();
    // Floors are numbered straight through: floor 1 is 1-1, floors 2 and 3 are 2-1 and 2-2. The
    // two floors of stage 2 then repeat, so 4 and 5 become 3-1 and 3-2, and 7 becomes 4-2.
    setTable("TcCrossPatrolTower", R"([{"StageId":1,"ShowFloor":1},{"StageId":2,"ShowFloor":1},
        {"StageId":2,"ShowFloor":2,"FloorType":1,"FlagLv":3,"ImageId":4}])");
    EXPECT_EQ(tower.getFloorTitleInfo(5), "1-1") << "before it is known which floors repeat";
    tower.saveSurpassCrossPatrolTowerData();
    for (const auto& [floor, title] : {std::pair{-3, "1-1"}, {3, "2-2"}, {4, "3-1"}, {5, "3-2"}, {6, "4-1"}})
        EXPECT_EQ(tower.getFloorTitleInfo(floor), title) << floor;

    fetchTable("TbCrossPatrolTowerCfg", R"([{"StageId":2,"Prize":7}])");
    tower.getCrossPatrolLookNpcTower(7, {});
    // The rank in this reply belongs to the floor looked at and must not be stored as the player's
    // own.
    agree(22722, R"({"Rank":9})");
    EXPECT_EQ(tower.getRankData(), 0);
    const Value shown = tower.getPatrolTowerFloorCfgData(7);
    // Floor 7 is titled 4-2 but takes its prize from stage 2, the stage that repeats.
    EXPECT_EQ(shown["award"]["Prize"], 7);
    EXPECT_EQ(shown["strTitleName"], "4-2\t Cloud Terrace");
    EXPECT_EQ(shown["strFlagName"], "[Red Banner]Commander");
    EXPECT_EQ(shown["strGain"], "Stage award");
}

TEST_F(CrossPatrolModTest, ATowerFightStoresAllAndOffersItsGiftsOnce) {
    Heard heard{"update_cross_patrol_update_limit_cash_btn"};
    Callback<> afterShow;
    // The callback receives a continuation to run when the fight has been shown. Keeping it lets
    // the test look at the state before that moment.
    crossPatrolTowerMod().getCrossPatrolAttackNpcTower([&](Value, Callback<> next) { afterShow = next; });
    agree(22721, R"({"PatrolRole":{"Floor":20},"Rank":2,"FirstRankList":{"Score":50},"AwardList":[[37,35,2]],
        "GiftList":[{"AffairId":1}],"TriggerGiftList":[{"AffairId":1},{"AffairId":2}]})");
    // Gift 1 is in both lists of the reply and is stored once.
    EXPECT_EQ(column(crossPatrolMod().getActivityData()["GiftList"], "AffairId"), "1 2");
    EXPECT_EQ(held(eventItem, 35), 2);
    EXPECT_EQ(crossPatrolTowerMod().getRankData(), 2);
    // The limit is 50 + 5, from the score of the first in rank and not from the player's own floor
    // 20.
    EXPECT_EQ(crossPatrolTowerMod().getLookMaxFloor(), 55);
    // The gifts are stored already but not yet announced. Only the continuation does that, and
    // running it twice must not announce them twice.
    EXPECT_EQ(heard.take().size(), 0u);
    afterShow();
    afterShow();
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(CrossPatrolModTest, TheTeamComesWithTheMinistersRanking) {
    CrossPatrolTeamMod& team = crossPatrolTeamMod();
    Value told;
    const Listener onTeam([&](Value counts) { told = counts; });
    eventManager().addEventListener("cross_patrol_tower_update_teamInfo", onTeam);
    team.enterMinisterRankTab(4, {});
    agree(22772, R"({"InvitedNum":0,"ApplyedNum":3,"AwardList":[[37,39,1]],"MemberInfoList":[
        {"RoleGuid":8,"JoinTime":"2026-05-02 10:00:00"},{"RoleGuid":7,"JoinTime":"2026-05-01 10:00:00"}]})");
    EXPECT_EQ(told["applyedCount"], 3);
    EXPECT_EQ(own()["InvitedNum"], 0);
    EXPECT_EQ(held(eventItem, 39), 1);
    // Members are sorted by JoinTime, earliest first, whatever their order in the reply.
    EXPECT_EQ(column(team.sortMemberInfoList(), "RoleGuid"), "7 8");
    EXPECT_FALSE(team.getIsTeam(9));
    team.agreeTeamApply(1, {9, 2}, {});
    // The pair is a player's id and server. Accepting sends it as ApplyRid, whereas applying, in
    // the next test, sends ApplyedRid.
    EXPECT_TRUE(asks(agree(22778, R"({"MemberInfoList":[{"RoleGuid":9}]})"),
        R"({"ActivityId":31,"ApplyType":1,"ApplyRid":9,"ApplyServerId":2})"));
    EXPECT_TRUE(team.getIsTeam(9));
}

TEST_F(CrossPatrolModTest, AFailedApplicationIsHeardBeforeItsReasonShows) {
    std::vector<std::size_t> toastsThen;
    // The callback notes how many messages there are when it runs. Zero both times means that the
    // text of the refusal follows the callback; the lost reply adds no text.
    for (int tries = 0; tries < 2; tries++)
        crossPatrolTeamMod().applyTeam(2, {9, 2}, {}, [&](Value) { toastsThen.push_back(toasts().size()); });
    answer(22775);
    EXPECT_TRUE(asks(refuse(22775), R"({"ActivityId":31,"ApplyType":2,"ApplyedRid":9,"ApplyedServerId":2})"));
    EXPECT_EQ(toastsThen, (std::vector<std::size_t>{0, 0}));
    EXPECT_EQ(toasts(), Texts{"No"});
}
