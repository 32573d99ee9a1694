/*
 * Checks what becomes of a reply when the event in which it was asked for has meanwhile given way
 * to the next. The usual course is to log in with ActivityId 31, send a request, sync a block with
 * ActivityId 32 and only then let the answer in. A role record must then stay without the answer,
 * while awards are still stored, under the event of the request. The request has to come before
 * the sync, or it would belong to the new event.
 */
#include "DailyEventFixture.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/ChessAffairMod.h"
#include "modules/expeditions/crossChess/ChessFightMod.h"
#include "modules/expeditions/crossChess/ChessSupplyMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/expeditions/crossFight/CrossFightAchievementMod.h"
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLineUpMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/player/item/ItemMod.h"

using LateRepliesTest = DailyEventFixture;

TEST_F(LateRepliesTest, WhatWasAskedForInTheLastEventStaysOutOfTheNext) {
    // The functions let one loop drive modules with different calls: ask sends the request, sync
    // brings in the next event, and record reads the role data in which the reply would show.
    struct Case {
        int action;
        const char* block;
        std::function<void()> ask;
        std::function<void(Value)> sync;
        std::function<Value()> record;
    };
    const auto syncPatrol = [](const Value& next) { crossPatrolMod().syncPatrolData(next); };
    const auto patroller = [] { return crossPatrolMod().getRoleData(); };
    const Case cases[] = {
        {20813, "CrossTowerActivity", [] { towerAffairMod().openCrossTowerChest("x"); },
            [](const Value& next) { crossTowerMod().syncCrossTowerData(next); }, [] { return crossTowerMod().role(); }},
        {20508, "CrossCeladonActivity", [] { celadonAffairMod().markPveNpc("x"); },
            [](const Value& next) { crossCeladonMod().syncCrossCeladonData(next); },
            [] { return crossCeladonMod().role(); }},
        {20607, "CrossFightActivity", [] { crossFightBattleMod().gotoTeamBattleScene({}); },
            [](const Value& next) { crossFightMod().syncCrossFightData(next, true); },
            [] { return crossFightMod().getRoleData(); }},
        {20623, "CrossFightActivity", [] { crossFightAchievementMod().requestAchieve({}); },
            [](const Value& next) { crossFightMod().syncCrossFightData(next, true); },
            [] { return crossFightMod().getRoleData(); }},
        {19307, "CrossIslandActivity", [] { islandGridMod().searchTenTimeIslandGird({}, {}); },
            [](const Value& next) { islandMod().syncIslandData(next); },
            [] { return islandMod().getIslandRoleData(); }},
        {22705, "CrossPatrolActivity", [] { crossPatrolLineUpMod().getCrossPatrolPvpData({}); }, syncPatrol, patroller},
        {22717, "CrossPatrolActivity", [] { crossPatrolRateMod().requestGetAppraiseAward(1, {}); }, syncPatrol,
            patroller}};
    for (const auto& [action, block, ask, sync, record] : cases) {
        // Both turns of the inner loop run on this one login. The timely turn has to come first,
        // because its sync to event 32 is not taken back before the next case logs in.
        login({{block, {{"ActivityId", 31}, {"FightId", 5}}}});
        for (const bool isLate : {false, true}) {
            ask();
            if (isLate) sync({{"ActivityId", 32}, {"FightId", 6}});
            // Rank stands at the top and inside FightRole, so the one text gives 9 whichever of
            // the two a module keeps.
            agree(action, R"({"Rank":9,"FightRole":{"Rank":9}})");
            // On the late turn Rank must be absent altogether: neither the late 9 nor the 9 that
            // the timely turn left behind may be found in the new event's record.
            EXPECT_EQ(record()["Rank"], isLate ? Value() : Value(9)) << action;
        }
    }
}

TEST_F(LateRepliesTest, AwardsAreKeptWhereverTheReplyHasThem) {
    struct Case {
        int action;
        const char* reply;
        std::function<void()> ask;
    };
    // An award is written as type, id and count, so [37,8,1] is one item 8 of type 37. Each reply
    // holds it under a different key or at a different depth.
    const Case cases[] = {
        {16557, R"({"PropInfo":{"AwardList":[[37,8,1]]}})", [] { chessAffairMod().chessOpenAffairBox({}); }},
        {16561, R"({"OfflineAwardList":[[37,8,1]]})", [] { chessSupplyMod().getTeamDonateAward({}); }},
        {16556, R"({"BattleInfo":{"AwardList":[[37,8,1]]}})",
            [] { chessFightMod().chessAtkNpc("x", ChessFightMod::ownAffair, {}); }},
        {16563, R"({"ChestInfo":{"AwardList":[[37,8,1]]}})", [] { chessSupplyMod().openChessAwardBox(1, "x", {}); }},
        {18106, R"({"AcademyAward":[[37,8,1]]})",
            [] { contendStudyMod().getCrossContendLearnThinkInfoData(false, {}); }},
    };
    for (const auto& [action, reply, ask] : cases) {
        login({{"CrossChessActivity", block(31)}, {"CrossContendActivity", block(31)}});
        setTable("ConfigEnvSet", R"({"CrossChessDailyTime":["10:00:00","22:00:00"]})");
        ask();
        // Both events move on to 32 in each case, so the loop need not know to which of them an
        // action belongs.
        crossChessMod().syncCrossChessData(block(32));
        crossContendMod().syncCrossContendData(block(32));
        const Value whole = Value::parse(reply);
        // The same reply also gets a decoy, item 9 in the list of ActivityInfo. Code that gathered
        // every AwardList it could find would store that one as well.
        whole.merge({{"Stat", 0}, {"ActivityInfo", {{"AwardList", Value::parse("[[37,9,1]]")}}}});
        answer(action, whole);
        // The third argument is the event: the item has to be counted for 31, although 32 is the
        // current one by now.
        EXPECT_EQ(itemMod().getItemNum(37, 8, 31), 1) << action;
        EXPECT_EQ(itemMod().getItemNum(37, 9, 31), 0) << "the prizes that an activity's record lists are nobody's yet";
    }
}

TEST_F(LateRepliesTest, ItemsBelongToTheEventThatGaveThem) {
    login({{"CrossSiegelordActivity", {{"ActivityId", 31}, {"FieldId", 5}}}});
    blissActivityMod().setActivityEntranceData({{"SecretScrollNum", 3}});
    siegeLordAwardMod().getRankListAward(SiegeLordAwardMod::personal);
    crossSiegeLordMod().syncSiegeLordData({{"ActivityId", 32}, {"FieldId", 6}});
    // The reply mixes two kinds of item. The flag is counted by field, and the scroll must not
    // change the 3 that was set before the request.
    const Value flag = Value::list({ITEMTYPE::SIEGE_LORD_ITEM, 1, 2}), scroll = Value::list({37, 18, 1});
    answer(20233, {{"Stat", 0}, {"AwardList", Value::list({flag, scroll})}});
    // The lookup calls its number ActivityId, but these items are counted by FieldId. That is why
    // the checks ask for 5 and 6 and not for 31 and 32.
    const auto count = [](int field) {
        return itemMod().getCrossItemActivityNum(
            {{"ActivityId", field}, {"ItemType", ITEMTYPE::SIEGE_LORD_ITEM}, {"ItemId", 1}});
    };
    EXPECT_EQ(count(5), 2);
    EXPECT_EQ(count(6), 0);
    EXPECT_EQ(blissActivityMod().getSecretScrollNum(), 3);
}

namespace {
// A small event module whose reply handler saves awards from a place of its own, Crate.Goods. Its
// event is 31 throughout, so no reply to it comes late in this test.
class Stall : public EventModule {
public:
    Value eventId() const override { return 31; }
    void open() {
        send(20009, {}, [](const Value& reply) { itemMod().saveAwardList(reply["Crate"]["Goods"]); });
    }

private:
    void forgetEvent() override {}
};
}

TEST_F(LateRepliesTest, AnAuthorIsToldOfAwardsThatALateReplyWouldLose) {
    login();
    Stall stall;
    stall.open();
    // This reply is in time. The report is a forecast: it names the award, as type_id, that would
    // be lost if the same reply came after a change of event.
    agree(20009, R"({"Crate":{"Goods":[[37,8,1]]}})");
    EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"A late reply to 20009 would lose its award 37_8"});
}
