/*
 * Tests the tournament's central state: its schedule, the change from one run to the next, the
 * routing of replies into the stores, red dots, remembered boxes, and the ways into the main scene
 * and the temple. Join starts a test with run 60 of activity 50. Replies then arrive through
 * route, a sync or an answered request, and the tests read activity and own. Much of it is about
 * what has to be cleared and what has to survive, so repeated calls are made on purpose.
 */
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossFight/CrossFightEntryMod.h"
#include "modules/expeditions/crossFight/CrossFightHourMod.h"
#include "modules/expeditions/crossFight/Tournament.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
using CrossFightModTest = Tournament;
using namespace CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS;
}

// Each row gives a time, the status, the seconds left in it and the stage. The rows sit on the
// borders: at 22:00:00 the battle still runs with 0 left, and one second later the close has 50399
// seconds until noon. The last award lasts 26 hours, which is 93600 seconds.
TEST_F(CrossFightModTest, TheScheduleGoesThroughEveryStage) {
    const struct {
        const char* now;
        int status, left, stage;
    } cases[] = {{"04-29 00:00:00", 1, 0, 1}, {"04-30 23:00:00", ACTIVITY_PREPARE, 3600, 1},
        {"05-01 00:00:00", ACTIVITY_PREPARE, 43200, 1}, {"05-01 10:00:00", AFTER_LIST, 3600, 1},
        {"05-01 11:00:00", ADJUST_TEAM, 3600, 1}, {"05-01 12:00:00", DAILY_BATTLE, 36000, 1},
        {"05-01 22:00:00", DAILY_BATTLE, 0, 1}, {"05-01 22:00:01", DAILY_CLOSE, 50399, 1},
        {"05-02 09:00:00", DAILY_CLOSE, 10800, 1}, {"05-02 22:00:00", AWARD, 7199, 1}, {"05-02 23:59:59", 1, 0, 1},
        {"05-03 11:30:00", ACTIVITY_PREPARE, 1800, 2}, {"05-06 23:00:00", AWARD, 3599, 3},
        {"05-08 21:59:59", DAILY_BATTLE, 1, 4}, {"05-08 22:00:00", AWARD, 93600, 100},
        {"05-10 00:00:00", AFTER_END, 0, 100}};
    join();
    for (const auto& [now, status, left, stage] : cases) {
        setNow((std::string("2026-") + now).c_str());
        const crossFight::Schedule found = crossFight::getCrossFightScheduleStage();
        EXPECT_EQ(std::tuple(int(found.status), int(found.left), int(found.stage)), std::tuple(status, left, stage))
            << now;
    }
    // An empty sync removes the tournament. Asking for a dot afterwards must not create fields in
    // it again, or it would look as if one existed.
    crossFightMod().syncCrossFightData(Value::table(), true);
    EXPECT_FALSE(crossFight::getVoteRed());
    EXPECT_EQ(activity().size(), 0) << "asking writes nothing into a tournament that is gone";
}

// A sync without a FightId leaves the ended run's role data in place, and repeating it changes
// nothing. The new run 61 empties that data, and the chat group of activity 50 is exchanged for
// that of 51.
TEST_F(CrossFightModTest, TheNextRunStartsEmptyAndItsGroupFollowsTheEvent) {
    join();
    route(R"({"FightRole": {"GroupRank": 4}})");
    Heard heard{"main_chat_inputGroup_create_rank_banner", "update_cross_fight_top_role_banner_info"};
    for (int twice = 0; twice < 2; twice++)
        crossFightMod().syncCrossFightData(Value::parse(R"({"LastFirstRankRole": ["A"]})"), true);
    EXPECT_EQ(activity()["FightId"], 1);
    EXPECT_EQ(own()["GroupRank"], 4) << "a run that has ended is no new one";
    updateTaskMod().compulsorySyncGameData(10053);
    agree(10053, R"({"CrossFightActivity":{"FightId":61,"ActivityId":51}})");
    EXPECT_EQ(own().size(), 0);
    EXPECT_EQ(heard.take().size(), 3u);
    EXPECT_TRUE(pushMod().joined().contains("51") && !pushMod().joined().contains("50"));
}

// Here the ActivityId stays 50 and just the FightId changes. Comparing activities alone would miss
// the new run and leave old enemies, awards and dots behind.
TEST_F(CrossFightModTest, TheNextRunOfTheSameActivityHasNoOldEnemiesOrNoticesAndTheTempleGoesOn) {
    join();
    crossFightBattleMod().getHandleEnemyData(Value::parse(R"({"1": {"NickName": "Wei"}})"));
    crossFightEntryMod().getMainSceneAwardList(Value::parse(R"([{"AwardId": 1}])"));
    crossFightEntryMod().getCrossFightTempleListData(0, {});
    agree(20630);
    route(R"({"HourGroupId": 3, "LastFirstRankRole": ["A", 1, 1, 9], "RedList": [3],
        "Affair": {"AffairId": 8, "SelectEnemyDict": {"1": {"NickName": "Wei"}}}})");
    crossFightMod().syncCrossFightData({{"FightId", 61}, {"ActivityId", 50}}, true);
    EXPECT_FALSE(crossFightHourMod().getCrossFightShowHoursListFlag());
    EXPECT_FALSE(crossFightMod().getCrossFightRed("NEW_REPORT"));
    EXPECT_EQ(crossFightBattleMod().getHandleEnemyData().size(), 0);
    EXPECT_FALSE(activity()["SelectEnemyDict"] || activity()["AffairId"]);
    EXPECT_EQ(crossFightEntryMod().getMainSceneAwardList().size(), 0);
    // The temple does not belong to a run: the page reached before the change is kept, so the next
    // request asks for page 2.
    crossFightEntryMod().getCrossFightTempleListData(0, {});
    EXPECT_EQ(agree(20630)["Page"], 2);
}

// Score kinds 1 and 2 become the two coins, while kind 3 is stored nowhere. Affair is unpacked
// into the activity, AwardList becomes the role's BuffList, and ShowRedList is not taken over by
// this route.
TEST_F(CrossFightModTest, RepliesAreRoutedIntoTheStores) {
    join();
    Heard heard{"update_cross_fight_role_data"};
    route(R"({"ScoreStat": {"1": 5, "2": 6, "3": 7}, "TeamData": {"2": [[8]], "1": [[9]]}, "PvPRoleBuff": {"2": {}},
        "Affair": {"AffairId": 4}, "MatchAwardCfg": {"AwardList": [[1]]}, "AwardList": [2], "ShowRedList": [1],
        "TeamBattleResult": [[1, 1], [2, 0], [3, 1]]})");
    EXPECT_EQ(heard.take().size(), 2u);
    // The teams arrive keyed and with 2 first, but are stored as a list ordered by teamId.
    EXPECT_TRUE(same(own(), R"({"OrdinaryCoin": 5, "SeniorCoin": 6, "PvPRoleBuff": {"2": {}}, "BuffList": [2],
        "TeamData": [{"1": [9], "teamId": 1}, {"1": [8], "teamId": 2}]})"));
    EXPECT_TRUE(
        activity()["AffairId"] == 4 && same(activity()["GroupAwardList"], "[[1]]") && !activity()["ShowRedList"]);
    // Two of the three results end in 1, so two teams have won.
    EXPECT_EQ(crossFightMod().getFightData()["WinTeamNum"], 2);
}

// A dot from either list lights the main entrance, but the settings button needs more than that:
// it stays dark until CHEER is set.
TEST_F(CrossFightModTest, RedDotsFollowTheServersList) {
    using namespace CROSS_FIGHT_PVP::RED_POINT;
    const Value first = block();
    first.merge({{"RedList", Value::list({REPORT})}, {"ShowRedList", Value::list({VIT, SHOP})}});
    login({{"CrossFightActivity", first}});
    EXPECT_TRUE(isRed("MAIN_ENTER_RED") && !crossFightMod().setCrossFightSetBtnRed());
    for (int twice = 0; twice < 2; twice++) crossFightMod().setCrossFightRed(CHEER, true);
    EXPECT_FALSE(isRed("WORLD_MAP_RED")) << "until it is worked out";
    // The order counts here. Working out the button is what updates WORLD_MAP_RED, so the dot has
    // to be read second.
    EXPECT_TRUE(crossFightMod().setCrossFightSetBtnRed() && isRed("WORLD_MAP_RED"));
    crossFightMod().setCrossFightRedAskMainAction();
    // Setting a dot twice must not list a value twice.
    EXPECT_TRUE(same(activity()["ShowRedList"], "[5, 3, 7]"));
}

// The getter answers whether the box is still to be shown, so false means it has been seen. A box
// with a stage is remembered for that stage alone, and stage 3 is still open.
TEST_F(CrossFightModTest, ABoxIsShownOnceAStageAlsoAfterARestart) {
    join();
    crossFightMod().setCrossFightPopupLocalData("fail", true, 2);
    crossFightMod().setCrossFightPopupLocalData("hello");
    logout();
    // Drops the modules, so that the answer after joining again has to come from what was saved
    // and not from memory.
    registry::unload();
    join();
    EXPECT_FALSE(crossFightMod().getCrossFightPopupLocalData("fail", true, 2) ||
                 crossFightMod().getCrossFightPopupLocalData("hello"));
    EXPECT_TRUE(crossFightMod().getCrossFightPopupLocalData("fail", true, 3));
}

// One reply brings several awards at once. They are added to the player's resources and also
// queued as notices in a fixed order of kinds.
TEST_F(CrossFightModTest, TheMainScreenBringsItsAwardsOnce) {
    join();
    crossFightEntryMod().gotoMainScene({});
    EXPECT_TRUE(
        same(agree(20601, R"({"CrossFightVoteTicket": [{"ItemType": 37, "ItemId": 12, "Count": 4}], "HourAwardCount": 2,
        "UpgradeAwardDict": {"3": {"AwardList": [[200, 0, 7]]}}, "FightRole": {"TotalBattleTimes": 9},
        "MatchAwardList": [{"AwardList": [[9055, 2, 30]]}, {"AwardList": [[200, 0, 100]]}],
        "ReputationAwardCfg": {"RangeList": [[1, 5]]}})"),
            R"({"ActivityId": 50, "FightId": 60, "ActionId": 20601})"));
    const Value notices = crossFightEntryMod().getMainSceneAwardList();
    std::string kinds;
    for (const Value& notice : notices.items()) kinds += notice["AwardId"].text();
    EXPECT_EQ(kinds, "11234");
    // The third notice carries the key 3 of UpgradeAwardDict, the fourth joins both match awards
    // into one list, and the fifth holds the 9 battles.
    EXPECT_TRUE(notices[3][1] == 3 && notices[4]["AwardList"].size() == 2 && notices[5]["Num"] == 9);
    EXPECT_EQ(crossFight::voteTickets(), 4);
    EXPECT_EQ(own()["SeniorCoin"], 30);
    // 7 from the upgrade and 100 from the match make 107. Paying an award twice would show up
    // here.
    EXPECT_EQ(roleMod().getResource("Silvers"), 107);
    EXPECT_TRUE(activity()["ReputationRangeList"] && !activity()["RedList"]);
}

// With a current run the entry leads to action 20601. An ended run (FightId 1), an unknown stage
// or an award time that has passed leads to 20634.
TEST_F(CrossFightModTest, WithoutARunTheEntryAsksForTheTempleAndEveryEndFreesIt) {
    const std::pair<Value, int> cases[] = {{{}, 20601}, {{{"FightId", 1}}, 20634}, {{{"StageId", 99}}, 20634},
        {{{"AwardEndTime", "2026-05-01 13:00:00"}}, 20634}};
    for (const auto& [change, action] : cases) {
        join();
        activity().merge(change);
        // Entering twice sends 20632 once, because the second call finds the first still under
        // way. A refusal at the second step has to reach the callback with its reason.
        std::string reason;
        for (int twice = 0; twice < 2; twice++)
            crossFightEntryMod().enterCrossFightScene({}, [&](const Value& told) { reason = told.text(); });
        agree(20632);
        EXPECT_FALSE(isAsked(20632));
        answer(action, {{"Stat", 1}, {"Info", "Closed"}});
        EXPECT_EQ(reason, "Closed");
    }
}

// Page 2 is asked for twice because the first attempt had no successful answer. Moving on
// regardless would skip a page for good.
TEST_F(CrossFightModTest, TheTemplesPageMovesOnlyWithASuccessAndTheOutfitIsClaimedOnce) {
    join("2026-05-09 00:00:00");
    const auto turn = [&](int page, const Value& reply) {
        crossFightEntryMod().getCrossFightTempleListData(page, {});
        return answer(20630, reply)["Page"];
    };
    EXPECT_EQ(turn(0, Value::parse(R"({"Stat": 0, "TempleRole": {"7": [{"Score": 1}, {"Score": 9}]}})")), 1);
    EXPECT_EQ(turn(0, {}), 2);
    EXPECT_EQ(turn(0, {{"Stat", 0}}), 2);
    // Within a group the higher score comes first, whatever the order in the reply.
    EXPECT_TRUE(same(activity()["templeList"], R"([[{"Score": 9}, {"Score": 1}]])"));
    const auto outfit = [] { return crossFightEntryMod().getCrossFightTempleBtnStatus(CrossFightEntryMod::outfit); };
    EXPECT_EQ(outfit(), CrossFightEntryMod::unavailable);
    // The outfit needs a placing: it opens with GroupRank 1 in match 7, and a successful claim
    // marks it used.
    route(R"({"GroupRank": 1, "MatchId": 7})");
    EXPECT_EQ(outfit(), CrossFightEntryMod::open);
    crossFightEntryMod().getCrossFightTempleClothes(5, {});
    agree(20633);
    EXPECT_EQ(outfit(), CrossFightEntryMod::used);
}

// Each row fails one condition at most. One minister is below the 2 required although the server
// is old enough. With two ministers the same opening date fails a limit of 3 days and passes one
// of 2.
TEST_F(CrossFightModTest, WhoMayJoin) {
    using enum crossFight::Qualification;
    for (const auto& [ministers, days, expected] : {std::tuple{1, 2, tooWeak}, {2, 3, serverTooYoung}, {2, 2, met}}) {
        const Value roster =
            ministers == 1 ? Value::parse(R"([{"Id": 1}])") : Value::parse(R"([{"Id": 1}, {"Id": 2}])");
        login({{"TbMinister", roster}, {"TbRole", {{"RoleLv", 15}}}, {"ServerOpeningDate", "2026-04-30"}});
        setTable("TcActivityLimitCfg", R"([{"ActivityType": 2027, "OtherLimit": {"MinisterNum": 2}}])");
        setTable("ConfigEnvSet", Value{{"CrossFightServerOpenDay", days}}.json().c_str());
        EXPECT_EQ(crossFight::getCrossFightJoinQualification(), expected);
    }
}
