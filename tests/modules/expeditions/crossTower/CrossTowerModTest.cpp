/*
 * Checks the cross tower modules against a played server: a test prepares tables, role data and
 * the clock, calls a module, answers the numbered request and looks at the result. The role data
 * behind own() are shared by the modules, so a reply handled by one is visible to the others. The
 * visit module also keeps a queue of boxes that wait to be shown; loading the main data starts it
 * afresh, the second data and moves fill it, and ending the visit silences it. Tests that reuse
 * the queue for several cases must therefore clear it in between.
 */
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "DailyEventFixture.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerGuessMod.h"
#include "modules/expeditions/crossTower/TowerHonourMod.h"
#include "modules/expeditions/crossTower/TowerLotteryMod.h"
#include "modules/expeditions/crossTower/TowerMapMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace CROSS_TOWER_ACTIVITY::FORCE_POP_EVENT;
using namespace crossTower;

namespace {
class CrossTowerModTest : public DailyEventFixture {
protected:
    CrossTowerModTest() { loginTo("CrossTowerActivity"); }

    // Starts a visit; an empty reply is enough for tests that need just the fresh state and not
    // its data.
    void loadMain(const char* reply = "{}") {
        visit.getCrossTowerMainData();
        agree(20801, reply);
    }
    // Collects the kinds in ascending order and relies on them being consecutive numbers from
    // PASS_CARD to BOSS_PREVIEW; a kind outside that range would go unnoticed here.
    std::vector<int> waiting() const {
        std::vector<int> kinds;
        for (int kind = PASS_CARD; kind <= BOSS_PREVIEW; kind++)
            if (visit.isWaiting(kind)) kinds.push_back(kind);
        return kinds;
    }
    // The returned Value shares its data with the module, so own().set() and own().merge() change
    // the real role data.
    static Value own() { return crossTowerMod().getCrossTowerRoleData(); }

    CrossTowerMod& tower = crossTowerMod();
    TowerVisitMod& visit = towerVisitMod();
};
}

TEST_F(CrossTowerModTest, APartialReplyTellsTheScreensWhatItBrought) {
    Heard heard{"update_second_dialog_tower_vit", "delete_tower_affair_icon", "move_head_and_affair_pos",
        "update_tower_affair_data", "update_tower_rank_info"};
    struct Case {
        const char* reply;
        Names events;
        bool moves;
    };
    // Empty dictionaries tell nothing. A finished affair normally moves the head at once, but if
    // the column changes too, the head's event is left out and a MOVE is queued in its place.
    for (const auto& [reply, events, moves] :
        {Case{
             R"({"Column":1,"MinisterData":[1],"LotteryRound":2,"FinishAffairDict":{},"CurAffairDict":{}})", {}, false},
            Case{R"({"FinishAffairDict":{"a":{}}})", {"delete_tower_affair_icon", "move_head_and_affair_pos"}, false},
            Case{R"({"FinishAffairDict":{"a":{}},"Column":2})", {"delete_tower_affair_icon"}, true},
            Case{R"({"Vit":{},"NextAffairDict":{"b":{}},"Rank":3})",
                {"update_second_dialog_tower_vit", "update_tower_affair_data", "update_tower_rank_info"}, false}}) {
        // Without this the MOVE of the third row would still wait in the fourth, which expects
        // none.
        visit.clearForcePopEventList();
        tower.updateTowerPartialRoleData(Value::parse(reply));
        EXPECT_EQ(heard.take(), events) << reply;
        EXPECT_EQ(visit.isWaiting(MOVE), moves) << reply;
    }
    // These two fields came with the first row's reply, and a partial update must not take them
    // over.
    EXPECT_FALSE(own()["MinisterData"] || own()["LotteryRound"]);
}

TEST_F(CrossTowerModTest, PlacesAndDaysAreCounted) {
    EXPECT_EQ(tower.getCrossTowerFloorAndGrid(2), 0);
    own().set("Column", 2);
    EXPECT_EQ(tower.getCrossTowerFloorAndGrid(2, 12), "1-2");
    // Mode 1 packs the place into one number, 12 * 100 + 3 = 1203.
    EXPECT_EQ(tower.getCrossTowerFloorAndGrid(1, 12, 3), 1203);
    EXPECT_EQ(tower.getCrossTowerOpenDays(), 4);
    // Started days are counted by rounding up from midnight on the first of May: one second later
    // is day 1, exactly 24 hours is still day 1, and a second more is day 2.
    for (const auto& [now, day] : {std::pair("2026-05-01 00:00:00", 0), {"2026-05-01 00:00:01", 1},
             {"2026-05-02 00:00:00", 1}, {"2026-05-02 00:00:01", 2}}) {
        setNow(now);
        EXPECT_EQ(tower.getCrossTowerOpenDays(true), day) << now;
    }
}

TEST_F(CrossTowerModTest, GiftsAndGuessesLastThroughASyncButNotIntoTheNextEvent) {
    towerGiftMod().addNewCrossTowerLimitGiftData({{"AffairId", "a"}});
    towerGuessMod().getCrossTowerGuessData().set("GuessList", Value::list({1}));
    // The same event id, 31, keeps the data and a different one, 32, drops them. The order
    // matters, as nothing would be left to keep after the drop.
    for (const auto& [id, kept] : {std::pair(31, 1), {32, 0}}) {
        tower.syncCrossTowerData(block(id));
        EXPECT_EQ(towerGiftMod().getCrossTowerLimitGift().size(), kept) << id;
        EXPECT_EQ(towerGuessMod().getCrossTowerGuessData().size(), kept) << id;
    }
}

TEST_F(CrossTowerModTest, FloorsLoopAfterTheFirstStretch) {
    setTable("TcCrossTowerFloorCfg", R"([{"LoopType":1,"Floor":1,"BossId":4},{"LoopType":1,"Floor":2,"BossId":5}])");
    // Floor 3 lies past the first stretch and there is no loop to continue with, so nothing is
    // found.
    EXPECT_FALSE(getTcCrossTowerFloorCfg(3));
    setTable("TcCrossTowerFloorCfg", R"([{"LoopType":1,"Floor":1,"BossId":4},{"LoopType":1,"Floor":2,"BossId":5},
        {"LoopType":2,"Floor":1,"BossId":0},{"LoopType":2,"Floor":2,"BossId":9},{"LoopType":2,"Floor":3,"BossId":6}])");
    // Past the two floors of the first stretch the three loop floors repeat. Floor 5 is loop floor
    // 5 - 2 = 3 with boss 6, floor 6 starts again at loop floor 1, and floor 8 is loop floor 3
    // once more. A BossId of 0 is a valid result and differs from no row.
    for (const auto& [floor, boss] : {std::pair(2, 5), {3, 0}, {5, 6}, {6, 0}, {8, 6}})
        EXPECT_EQ(getTcCrossTowerFloorCfg(floor)["BossId"], boss) << floor;
    setTable("TcCrossTowerBoss", R"([{"BossId":6,"IsSecret":1,"SpecialAwardList":[[3,1,1],[9020,2,1]]},
        {"BossId":5,"IsSecret":0,"SpecialAwardList":[[3,1,5],[9020,3,1]]},{"BossId":7,"SpecialAwardList":[[3,2,1]]},
        {"BossId":4,"IsSecret":1,"SpecialAwardList":[[9020,3,1]]}])");
    EXPECT_EQ(getSecretCurrentFloor()[2], 1);
    EXPECT_EQ(getSecretCurrentFloor(2)[1]["BossId"], 6);
    EXPECT_FALSE(getSecretCurrentFloor(4));
    // Bosses 6, 5 and 4 have an award of type 9020, but only 4 and 6 are returned, the lower id
    // first although the table has them the other way round.
    const Value givers = getBossToGuardCfg();
    EXPECT_TRUE(givers.size() == 2 && givers[1]["BossId"] == 4 && givers[2]["BossId"] == 6);
}

TEST_F(CrossTowerModTest, RefreshesBeyondTheTableCostWhatTheLastDoes) {
    setTable("TcCrossTowerPvpRefresh", R"([{"RefreshTimes":5},{"RefreshTimes":1},{"RefreshTimes":2}])");
    // The table is unsorted on purpose, so the last row is the one with the highest RefreshTimes,
    // 5, and not the one written last. Zero gets the first step, 6 and an absent count get the row
    // of 5, and 3 finds nothing because it is a gap inside the table.
    for (const auto& [times, row] : {std::pair<Value, Value>(0, 1), {2, 2}, {3, {}}, {6, 5}, {{}, 5}})
        EXPECT_EQ(getTcCrossTowerPvpRefresh(times)["RefreshTimes"], row) << times.json();
}

TEST_F(CrossTowerModTest, TheNextFloorOpensAtTheLastColumnWithNothingLeft) {
    TowerMapMod& map = towerMapMod();
    EXPECT_FALSE(map.checkCrossTowerGoToNextFloor()) << "nothing is known yet";
    setTable("TcCrossTowerRegion", R"([{"RegionId":1,"ColumnCount":3,"EndFloor":2}])");
    // Floor 2 is the region's EndFloor and column 3 its last, so the remaining affair "a" is the
    // one thing that blocks the way.
    own().merge(Value::parse(R"({"Floor":2,"Column":3,"NextAffairDict":{"a":{}},"TrapMark":{"AffairStatus":1}})"));
    EXPECT_FALSE(map.checkCrossTowerGoToNextFloor());
    own().set("NextAffairDict", {});
    map.setGoToNextRegionRed();
    EXPECT_TRUE(map.checkCrossTowerGoToNextRegion());
    map.gotoCrossTowerNextFloor();
    agree(20806, R"({"Floor":3,"Column":1,"FloorCount":6})");
    // The region flag is worked out again after the floor has changed. Floor 3 lies beyond this
    // region's end and column 1 is not the last, so it goes out; the trap of the old floor is
    // emptied as well.
    map.setGoToNextRegionRed();
    EXPECT_FALSE(map.checkCrossTowerGoToNextRegion());
    EXPECT_EQ(own()["TrapMark"].size(), 0);
    EXPECT_EQ(tower.getCrossTowerData()["FloorCount"], 6);
}

TEST_F(CrossTowerModTest, TheMainDataBeginTheVisit) {
    // Leftovers from an earlier visit: a waiting box that must vanish, a guess that an empty
    // GuessRole must not erase, and a lottery round that must fall back to 1 because the reply
    // names no round.
    visit.initForcePopEventList(WORSHIP);
    own().merge({{"GuessRole", {{"RoundId", 1}}}, {"LotteryRound", 4}});
    loadMain(R"({"TowerRole":{"Floor":3},"LotteryRole":{"LotteryFloor":2},"GuessRole":{},"AlliesId":8,"JoinStatus":0,
        "ShowRed":true,"RedDict":{"GuessRed":true}})");
    EXPECT_EQ(waiting(), std::vector<int>{}) << "the last visit's box";
    // TowerRole and LotteryRole are flattened into one record, while GuessRole stays nested.
    // AlliesId goes to the local data and the red flags to their own store, so neither appears
    // here.
    EXPECT_TRUE(
        same(own(), R"({"Floor":3,"LotteryFloor":2,"LotteryRound":1,"GuessRole":{"RoundId":1},"JoinStatus":0})"));
    EXPECT_TRUE(same(tower.getTowerLocalData(), R"({"specialTaskShow":true,"AlliesId":8})"));
    EXPECT_TRUE(same(tower.getTowerRedDotData(), R"({"ShowRed":true,"GuessRed":true})"));
}

TEST_F(CrossTowerModTest, TheSecondDataQueueWhatThePlayerMustSeeButNotInTheAwardStage) {
    const Value reply =
        Value::parse(R"({"Stat":0,"TrapMark":{"AffairStatus":1},"HonorAchieve":{"1":{}},"AssistRed":false})");
    reply.set("MinisterData", recordOf(5));
    // The dot is already lit, and the reply's AssistRed of false must not put it out.
    tower.updateTowerRedDotData({{"AssistRed", true}});
    for (const char* now : {awardStage, closedHours, "2026-05-02 12:00:00"}) {
        setNow(now);
        visit.getCrossTowerSecondData();
        // A copy is handed over because Values share their data; otherwise handling one round
        // could change the reply for the next.
        answer(20802, reply.copy());
        // The award stage queues nothing, the open hours queue four boxes and the closed hours one
        // fewer.
        EXPECT_EQ(waiting().size(), tower.checkTowerInAward() ? 0u : tower.checkTowerInDailyOpen() ? 4u : 3u) << now;
        EXPECT_TRUE(own()["MinisterData"] && tower.getTowerRedDotData()["AssistRed"]);
    }
    // With the queue emptied, the guide seen, the ministers checked and no honours in the reply,
    // no reason for a box is left.
    visit.clearForcePopEventList();
    visit.noteGuideSeen();
    towerTeamMod().noteChecked();
    visit.getCrossTowerSecondData();
    answer(20802, {{"Stat", 0}, {"MinisterData", recordOf(5)}, {"HonorAchieve", Value::table()}});
    EXPECT_EQ(waiting(), std::vector<int>{});
}

TEST_F(CrossTowerModTest, TheRecordOfMinistersIsRenewedBeforeTheFloorOpens) {
    struct Case {
        const char* fifth;
        bool wasChecked, renews;
    };
    const char* departed = R"({"MinisterId":106,"FightPower":940})";
    // The same departed minister 106 forces a renewal only once the check has been noted, while
    // the power of 1 for minister 105 does so before it.
    for (const auto& [fifth, wasChecked, renews] :
        {Case{R"({"MinisterId":105,"FightPower":1})", false, true}, Case{departed, false, false},
            Case{departed, true, true}, Case{R"({"MinisterId":105,"FightPower":950})", true, false}}) {
        // Begins a new visit in every row, which also forgets the check noted in an earlier row;
        // the second row depends on that.
        loadMain();
        visit.clearForcePopEventList();
        if (wasChecked) towerTeamMod().noteChecked();
        const Value record = recordOf(4);
        record.push(Value::parse(fifth));
        bool isOpen = false;
        visit.enterCrossTowerSecondDialog([&] { isOpen = true; });
        answer(20802, {{"Stat", 0}, {"MinisterData", record}});
        // Stops the test on a mismatch, since the steps after it depend on whether request 20805
        // is open. If a renewal is needed, the floor opens only after its reply.
        ASSERT_EQ(isAsked(20805), renews) << fifth;
        EXPECT_EQ(isOpen, !renews);
        if (renews) agree(20805);
        EXPECT_TRUE(isOpen);
    }
}

TEST_F(CrossTowerModTest, AMoveWaitsForTheLastBoxAndNeverShowsAfterLeaving) {
    loadMain();
    visit.clearForcePopEventList();
    Heard heard{"update_second_dialog_tower_head_move", "update_tower_progress_info", "update_golden_table_status"};
    const auto moveBehindABox = [&](auto meanwhile) {
        // The box counts as shown for as long as this object lives. It is destroyed when the
        // lambda returns, and that lets the queue go on, so meanwhile() runs just before the
        // waiting move gets its turn.
        const PopupQueue::Shown box = visit.holdPopups();
        towerMapMod().crossTowerAutoMove();
        agree(20823, R"({"Column":2})");
        visit.startForcePopEvent();
        EXPECT_EQ(heard.take(), Names{});
        meanwhile();
    };
    moveBehindABox([] {});
    EXPECT_EQ(heard.take(),
        (Names{"update_tower_progress_info", "update_golden_table_status", "update_second_dialog_tower_head_move"}));
    // While the guide runs the head's move is dropped, but the progress and the table are still
    // brought up to date.
    moveBehindABox([] { guideMod().setRunning(true); });
    EXPECT_EQ(heard.take(), (Names{"update_tower_progress_info", "update_golden_table_status"}));
    guideMod().setRunning(false);
    moveBehindABox([&] { visit.end(); });
    // Starting the queue by hand must not bring back a move from a visit that has ended.
    visit.startForcePopEvent();
    EXPECT_EQ(heard.take(), Names{});
}

TEST_F(CrossTowerModTest, VitalityIsBoughtForGoldOrItems) {
    // The shown gain is 20 * 3 = 60 and is worked out here, as the request carries only the id and
    // the count. The new vitality of 70 comes from the reply, and so do gold and items, with item
    // 37/9 booked under activity 31.
    towerMapMod().crossTowerBuyVit(2, 20, 3);
    EXPECT_TRUE(same(agree(20807, R"({"Vit":{"Remaining":70},"RemainItemList":[[203,0,5000],[37,9,4]]})"),
        R"({"ActivityId":31,"VitId":2,"Count":3})"));
    EXPECT_TRUE(same(gameUi().shownAwardEffects().back().itemList, R"([{"AddType":"monopoly_vit","AddNum":60}])"));
    EXPECT_EQ(roleMod().getResource("Golds"), 5000);
    EXPECT_EQ(itemMod().getItemNum(37, 9, 31), 4);
    EXPECT_EQ(own()["Vit"]["Remaining"], 70);
}

TEST_F(CrossTowerModTest, AGuessIsMadeAndRewarded) {
    TowerGuessMod& guesses = towerGuessMod();
    for (const int round : {1, 2}) {
        guesses.selectCrossTowerGuessChoice(1);
        answer(20832, {{"Stat", 0}, {"GuessRole", {{"RoundId", round}, {"GuessChoice", 1}, {"IsGetGuessAward", 0}}}});
    }
    EXPECT_EQ(guesses.getCrossTowerGuessData()["GuessCountList"][2], 1);
    EXPECT_FALSE(guesses.getGuessIsGetAwardStatus(1)) << "the answer is not known";
    guesses.enterCrossTowerGuessViewPort();
    // Round 1 is listed twice, and the entry with a result must win over the one without. Choice 1
    // is then right for round 1 and wrong for round 2, whose result is 0.
    agree(
        20831, R"({"QuestionList":[{"RoundId":1},{"RoundId":1,"QuestionResult":1},{"RoundId":2,"QuestionResult":0}]})");
    EXPECT_TRUE(guesses.getGuessIsGetAwardStatus(1));
    EXPECT_FALSE(guesses.getGuessIsGetAwardStatus(2));
    // Round 3 was never guessed, so the reply to its award must not create an entry in the guess
    // list.
    for (const int round : {1, 3}) {
        guesses.getCrossTowerGuessAward(round);
        answer(20833, {{"Stat", 0}, {"GuessRole", {{"RoundId", round}, {"GuessChoice", 1}, {"IsGetGuessAward", 1}}}});
    }
    EXPECT_FALSE(guesses.getGuessIsGetAwardStatus(1) || guesses.getCrossTowerGuessList(3));
    EXPECT_TRUE(guesses.getGuessIsGetAwardStatus()) << "the wrong one has had no award";
    setNow("2026-05-01 23:00:00");
    EXPECT_FALSE(guesses.checkCrossTowerGuessIsOvered());
    // Guessing is over strictly after 23:00:00; at that very second it is still open.
    setNow("2026-05-01 23:00:01");
    EXPECT_TRUE(guesses.checkCrossTowerGuessIsOvered());
}

TEST_F(CrossTowerModTest, GiftsRunOutOneAfterAnother) {
    TowerGiftMod& gifts = towerGiftMod();
    // The limits are minutes. Gift 1 is in both templates, and the times below fit 60 from
    // template 2 and not 999.
    setServerTable("TbCrossTowerLimitGiftCfg", R"([{"TemplateId":1,"GiftId":1,"TimeLimit":999},
        {"TemplateId":2,"GiftId":1,"TimeLimit":60},{"TemplateId":2,"GiftId":2,"TimeLimit":10}])");
    // Gift "a" ends at 10:10, "b" at 11:00 and "c" at 10:40. At 10:35 "a" is gone and "c" is the
    // next to end, which leaves five minutes or 300 seconds.
    gifts.replaceGifts(Value::parse(R"([{"GiftId":2,"AffairId":"a","CreateTime":"2026-05-01 10:00:00"},
        {"GiftId":1,"AffairId":"b","CreateTime":"2026-05-01 10:00:00"},{"GiftId":2,"AffairId":"c","CreateTime":"2026-05-01 10:30:00"}])"));
    // The affair "c" tells apart two gifts with the same GiftId; the request itself carries just
    // the GiftId.
    gifts.goldToBuyLimitGiftPort("c", 2);
    EXPECT_TRUE(same(agree(20835, R"({"GameGold":40})"), R"({"ActivityId":31,"GiftId":2})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    setNow("2026-05-01 10:35:00");
    EXPECT_EQ(gifts.getCrossTowerLimitGiftRemainTime(), 300) << "the first has run out, and the bought one counts";
    EXPECT_TRUE(gifts.checkCrossTowerLimitGiftData());
    setNow("2026-05-01 11:00:00");
    // At exactly 11:00 gift "b" has no time left. Cleaning still keeps it, yet the check no longer
    // reports a running gift.
    gifts.autoCleanCrossTowerLimitGiftData();
    EXPECT_EQ(gifts.getCrossTowerLimitGift().size(), 1) << "in its last second";
    EXPECT_FALSE(gifts.checkCrossTowerLimitGiftData());
    EXPECT_FALSE(gifts.getCrossTowerLimitGift(1));
}

TEST_F(CrossTowerModTest, HonoursWaitUntilTheHighestIsWorshipped) {
    TowerHonourMod& honours = towerHonourMod();
    EXPECT_FALSE(honours.checkSelfHonorWorShipStatus());
    honours.updateHonorAchieve(Value::parse(R"({"1":"a","3":"b","5":"c","10":"d"})"));
    own().set("HonorWorshipStatus", {{"7", 3}});
    // Honours above the worshipped 3 are left, highest first. The keys are compared as numbers: as
    // text, "10" would sort below "5".
    EXPECT_TRUE(same(honours.getNotCompleteHonorAchieve(), R"([[10,"d"],[5,"c"]])"));
    honours.getWorShipAwardPort(7, 10);
    // Worshipping 10 settles the lower 5 too, because the status keeps only the highest.
    agree(20834, R"({"HonorWorshipStatus":{"7":10}})");
    EXPECT_FALSE(honours.checkSelfHonorWorShipStatus());
}

TEST_F(CrossTowerModTest, TheLotterysPriceFollowsThePlace) {
    TowerLotteryMod& lottery = towerLotteryMod();
    EXPECT_FALSE(lottery.canDraw()) << "without its table";
    setServerTable("TbCrossTowerLotteryShopCfg", R"([{"RoundId":1,"FloorId":1,"ConsumeTicket":[[37,14,1]]},
        {"RoundId":2,"FloorId":1,"ConsumeTicket":[[37,14,2]]},{"RoundId":2,"FloorId":2,"ConsumeTicket":[[37,14,3]]}])");
    // Round 5 has no rows of its own, yet a price is still found, and the two tickets suffice on
    // floor 1. The second reply names no round and no tickets, so both stay; floor 2 asks for
    // three, and two are too few.
    for (const auto& [reply, canDraw] :
        {std::pair(R"({"LotteryRound":5,"LotteryFloor":1,"RemainItemList":[[37,14,2]]})", true),
            {R"({"LotteryFloor":2,"RemainItemList":[[203,0,77]]})", false}}) {
        lottery.nineTowerLotteryDraw();
        agree(20837, reply);
        EXPECT_EQ(lottery.canDraw(), canDraw) << reply;
    }
    EXPECT_EQ(roleMod().getResource("Golds"), 77);
}

TEST_F(CrossTowerModTest, TheDailyTaskShowsItsNextStepAndLightsNoDot) {
    TowerAchievementMod& achievements = towerAchievementMod();
    EXPECT_FALSE(achievements.getTowerSpecialAchievementIndexCfg(5).count);
    setServerTable("TbCrossTowerAchievementCfg",
        R"([{"TemplateId":2,"TaskClass":9019,"TaskType":1,"CountData":[10,20,30],"AwardList":["a","b","c"]}])");
    // The award shown is that of the next step, so 25 has reached two steps and shows the third.
    // At 30 there is no further step, and the last award stays.
    for (const auto& [value, awards, reached] : {std::tuple(9, "a", 0), {25, "c", 2}, {30, "c", 3}}) {
        EXPECT_EQ(achievements.getTowerSpecialAchievementIndexCfg(value).awardList, awards);
        EXPECT_EQ(achievements.getTowerSpecialAchievementIndexCfg(value).reached, reached);
    }
    // A value of 10 just reaches the first step, which makes the task claimable without setting
    // TaskRed.
    own().set("DailyAchieve", Value::parse(R"([{"TaskType":1,"AchieveData":10}])"));
    achievements.setAchievementTaskRed();
    EXPECT_TRUE(achievements.ofClass(9019).canClaim() && !tower.getTowerRedDotData()["TaskRed"]);
}
