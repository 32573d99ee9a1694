/*
 * Checks the island's scenes, cells and treasures by putting records in place, sending a request,
 * answering it by hand and reading back the records and the player's pay. The modules send the
 * requests while answer() and agree() play the server, so a reply has to follow its request. Lists
 * inside a Value count from 1, as in mine[1] for the first treasure.
 */
#include "modules/expeditions/island/IslandGridMod.h"

#include "IslandFixture.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/IslandTreasureMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class IslandGridModTest : public IslandFixture {
protected:
    IslandGridModTest() {
        setTable("TcCrossIslandScene", R"([{"SceneId": 1, "RefreshOpenGridNum": 2},
            {"SceneId": 2, "Name": "Coral", "NeedDebrisId": 1, "NeedDebrisCount": 3, "NeedItemList": [[3, 9002, 1]]},
            {"SceneId": 3, "NeedDebrisId": 2, "NeedDebrisCount": 9, "NeedItemList": [[3, 9002, 2]]}])");
    }
};
}

TEST_F(IslandGridModTest, ScenesOpenOneAfterAnotherAndOnlyInTheDailyHours) {
    using Status = IslandSceneMod::Status;
    const auto statuses = [] {
        std::vector<Status> all;
        for (int scene = 1; scene <= 3; scene++) all.push_back(IslandSceneMod::checkIslandUnlockStatus(scene));
        return all;
    };
    // No SceneId is held, so the player counts as being on scene 1. Scene 2 is the next one but
    // has only 2 of its 3 pieces of debris, and scene 3 is two steps away.
    hold(R"({"DebrisData": {"1": 2}})");
    EXPECT_EQ(statuses(), (std::vector{Status::current, Status::locked, Status::far}));
    // One item 9002 is enough to make scene 2 unlockable while its debris still stands at 2 of 3.
    itemMod().addItemNum(3, 9002, 1);
    EXPECT_EQ(statuses(), (std::vector{Status::current, Status::unlockable, Status::far}));
    hold(R"({"SceneId": 3})");
    EXPECT_EQ(statuses(), (std::vector{Status::passed, Status::passed, Status::current}));
    EXPECT_FALSE(IslandSceneMod::getUpgradeSceneCfg() || IslandSceneMod::getUpgradeSceneCfg(1));
    setNow("2026-05-01 23:00:00");
    EXPECT_EQ(statuses(), std::vector(3, Status::closed));
    // It is still 23:00 here, so this also shows that being off the roster is told before the
    // closed hours.
    activity().set("IsOnRoster", {});
    EXPECT_EQ(statuses(), std::vector(3, Status::offRoster));
}

TEST_F(IslandGridModTest, TheNextIslandIsOfferedOnceWhenItsDebrisIsComplete) {
    int ended = 0;
    const auto afterAffair = [&] { islandSceneMod().showAfterEvent([&] { ended++; }); };
    itemMod().addItemNum(3, 9002, 1);
    afterAffair();
    // With no box to show, the callback runs at once. EnterNextScene2 is noted already, yet the
    // box still comes below when the debris is complete, so that note alone does not hold it back.
    EXPECT_TRUE(ended == 1 && islandMod().getThisActivityData("EnterNextScene2")) << "the item alone opens no box";
    hold(R"({"DebrisData": {"1": 3}})");
    afterAffair();
    // The callback waits for as long as the box is open.
    EXPECT_TRUE(shows("Coral") && ended == 1);
    closeBox();
    afterAffair();
    // The count goes from 1 to 3: closing the box runs the waiting callback, and the third call
    // runs its own without a box.
    EXPECT_TRUE(!shows("Coral") && ended == 3);
}

TEST_F(IslandGridModTest, GoldIsMissedBeforeTheLimitOfVitalityPurchases) {
    using Check = IslandSceneMod::VitBuy;
    setTable("TcCommonVitCfg", R"([{"VitType": 7, "VitId": 2, "LimitCount": 2, "ConsumeItemList": [[203, 0, 50]]},
        {"VitType": 7, "VitId": 3, "ConsumeItemList": [[3, 5, 1]]}])");
    const struct {
        int vitality, gold, bought;
        // The checks have an order. At 30 vitality the answer is full whatever the gold and the
        // purchases; at 29 with 49 gold and both purchases used it is goldShort, since the price
        // of 50 is looked at before the limit of 2. One more gold turns the same case into
        // limitReached.
        Check result;
    } cases[] = {{30, 0, 2, Check::full}, {29, 49, 2, Check::goldShort}, {29, 50, 2, Check::limitReached},
        {29, 50, 1, Check::possible}};
    for (const auto& [vitality, gold, bought, result] : cases) {
        islandMod().setIslandRoleData(
            {{"VitData", {{"Remaining", vitality}}}, {"VitBuyCountStat", Value::list({bought})}});
        roleMod().updateResource("Golds", gold);
        EXPECT_EQ(IslandSceneMod::checkBuyVitLimit(island::forGold), result)
            << vitality << " " << gold << " " << bought;
    }
    // Vitality is still 29 from the last case, so the check gets past full and stops at the
    // missing item.
    EXPECT_EQ(IslandSceneMod::checkBuyVitLimit(island::forItem), Check::noItem);
}

TEST_F(IslandGridModTest, TheGridTellsWhatIsLeftToDo) {
    using Next = IslandGridMod::FirstToDo;
    // One finished cell (Status 2) gives nothing to flash for, but there are cells left to search.
    hold(R"({"GridNum": 2, "SceneAffairDict": {"1": {"AffairType": 6, "Status": 2}}})");
    EXPECT_FALSE(IslandGridMod::checkIslandFlashStatus());
    EXPECT_EQ(IslandGridMod::checkSceneEventStatus(), Next::search);
    // Cells 2, 7 and 9 are now begun but not finished. Only 2 and 7 count as fights; the affair of
    // type 7 in cell 9 does not.
    own()["SceneAffairDict"].merge(Value::parse(R"({"2": {"AffairType": 1, "AffairId": "a", "Status": 1},
        "7": {"AffairType": 8, "AffairId": "b", "Status": 1}, "9": {"AffairType": 7, "Status": 1}})"));
    EXPECT_TRUE(IslandGridMod::checkIslandFlashStatus());
    EXPECT_EQ(IslandGridMod::checkSceneEventStatus(), Next::finish);
    EXPECT_TRUE(same(
        IslandGridMod::checkFightEventStatus(), R"({"PvENum": 1, "PvPNum": 1, "AllNum": 2, "EventIdList": [2, 7]})"));
    // An empty cell number means the one the player stands on, here GridNum 2. With that fight
    // finished, the next open one is in cell 7, affair "b".
    IslandGridMod::setIslandGridData({}, IslandGridMod::finished);
    EXPECT_EQ(IslandGridMod::checkFightEventStatus()["NowAffairId"], "b");
    // Cells 1 and 2 are finished already, so this completes 1 to 30. It also overwrites the open
    // affairs in 7 and 9, which would otherwise still ask to be finished.
    for (int cell = 3; cell <= 30; cell++) own()["SceneAffairDict"].set(cell, {{"Status", 2}});
    EXPECT_EQ(IslandGridMod::checkSceneEventStatus(), Next::nothing);
}

TEST_F(IslandGridModTest, EachReplyReplacesTheAffairInHand) {
    activity().set("TreasureRemainNum", 4);
    islandGridMod().searchIslandGird(5, {});
    agree(19306, R"({"AffairRecord": {"AffairType": 2, "AffairId": "x", "AffairContent": {"BossId": 3}}, "AddGem": 2,
        "AddScore": 0, "ItemAwardList": [[200, 0, 8]]})");
    // AffairCfgId is drawn from the BossId inside AffairContent, and the gain of zero, AddScore,
    // is left out of ShowBeforeList.
    Value affair = islandGridMod().getNowUseData();
    EXPECT_TRUE(
        affair["AffairId"] == "x" && affair["AffairCfgId"] == 3 && same(affair["ShowBeforeList"], R"({"AddGem": 2})"));
    // The reply names no TreasureRemainNum, so the stored 4 has to stay.
    EXPECT_TRUE(silver() == 8 && activity()["TreasureRemainNum"] == 4);

    // This reply has no AffairRecord; the affair is found in SceneAffairDict under the cell
    // entered. It has neither id nor content, so anything left of "x" would show up below.
    islandGridMod().enterIslandGird(6, {});
    agree(19305, R"({"IslandRoleRecord": {"GridNum": 6, "SceneAffairDict": {"6": {"AffairType": 7}}}})");
    affair = islandGridMod().getNowUseData();
    EXPECT_EQ(affair["AffairType"], 7);
    EXPECT_FALSE(affair["AffairId"] || affair["AffairCfgId"]);
}

TEST_F(IslandGridModTest, ATreasureThatCannotBeBoughtFinishesItsCell) {
    const struct {
        const char* reply;
        int outcome, status, left;
    } cases[] = {{R"({"Stat": 1, "extra": {"HasBuy": true}})", 2, 2, 4}, {R"({"Stat": 1, "BuyLimit": true})", 1, 2, 0},
        {R"({"Stat": 1, "extra": {}, "HasBuy": true})", -1, 1, 4}, {R"({"Stat": 0, "TreasureRemainNum": 0})", 9, 2, 0},
        {R"({"Stat": 0})", 9, 1, 4}};
    // Outcome 9 is a sale, 1 and 2 are the reasons of a NoSale and -1 is a plain failure. HasBuy
    // counts only inside extra: at the top level, as in the third case, the cell stays open.
    // BuyLimit also brings the remaining number from 4 down to 0. A sale whose reply tells
    // TreasureRemainNum finishes the cell, while the one without it leaves the status at 1.
    for (const auto& [reply, outcome, status, left] : cases) {
        hold(R"({"SceneAffairDict": {"3": {"AffairId": "t", "Status": 1}}})");
        activity().set("TreasureRemainNum", 4);
        int seen = 0;
        // Only the affair id "t" is passed, and the cell that holds it, 3, is the one whose status
        // changes.
        islandTreasureMod().getIslandEventStoreAward(
            "t", 1, [&](const Value&) { seen = 9; }, [&](IslandTreasureMod::NoSale why) { seen = int(why); },
            [&] { seen = -1; });
        answer(19330, Value::parse(reply));
        EXPECT_EQ(seen, outcome) << reply;
        EXPECT_EQ(own()["SceneAffairDict"][3]["Status"], status) << reply;
        EXPECT_EQ(IslandTreasureMod::getIslandTreasureRemainNum(), left) << reply;
    }
}

TEST_F(IslandGridModTest, OnlyTheLimitEndsATreasureThatCannotBeShelvedAndItsFinderIsPaid) {
    hold(R"({"SceneAffairDict": {"3": {"AffairId": "t", "Status": 1}}})");
    activity().set("TreasureRemainNum", 2);
    int limits = 0;
    // The plain refusal has to come first: the records are set once, before the loop, and the
    // limit finishes the cell for good.
    for (const bool isLimit : {false, true}) {
        islandTreasureMod().getShelveIslandEventStoreAward("t", 3, {}, [&] { limits++; });
        answer(19331, {{"Stat", 1}, {"BuyLimit", isLimit}});
        EXPECT_EQ(own()["SceneAffairDict"][3]["Status"], isLimit ? 2 : 1);
        EXPECT_EQ(IslandTreasureMod::getIslandTreasureRemainNum(), isLimit ? 0 : 2);
    }
    EXPECT_EQ(limits, 1);

    islandTreasureMod().getIslandEventStoreFindAward("t", {});
    // RemainNum replaces the 0 left by the limit, so the number can go up again.
    agree(19332, R"({"RemainNum": 4, "ItemAwardList": [[200, 0, 6]], "AddGem": 2})");
    EXPECT_TRUE(silver() == 6 && IslandTreasureMod::getIslandTreasureRemainNum() == 4);
    // One entry is the gain of 2 gems, the other the silver.
    EXPECT_EQ(islandGridMod().getNowUseData()["DealAwardList"].size(), 2);
}

TEST_F(IslandGridModTest, AFailedPageOfTreasuresIsAskedForAgain) {
    const auto next = [] { islandTreasureMod().getIslandEventStoreAwardList({}, {}); };
    next();
    agree(19333, R"({"MyselfTreasure": [{"IsBuy": 1, "BuyRoleGuid": 8}, 5], "FriendTreasure": [{"IsBuy": 0}]})");
    next();
    // This page fails, so the page number must not move on; the next request asks for 2 again.
    EXPECT_EQ(answer(19333)["Page"], 2);
    next();
    // An agreed reply without treasures ends the list, and the call after it sends nothing.
    EXPECT_EQ(agree(19333)["Page"], 2);
    next();
    EXPECT_FALSE(isAsked(19333));
    // The stray 5 in the reply is dropped, leaving one treasure.
    const Value mine = IslandTreasureMod::getEventAwardData(IslandTreasureMod::Whose::own);
    ASSERT_EQ(mine.size(), 1);
    EXPECT_EQ(IslandTreasureMod::getTreasureAward(mine[1]).share, IslandTreasureMod::Share::finder);
    mine[1].set("BuyRoleGuid", role);
    EXPECT_EQ(IslandTreasureMod::getTreasureAward(mine[1]).share, IslandTreasureMod::Share::buyer);
}

TEST_F(IslandGridModTest, APoolTellsItsChances) {
    activity().merge(Value::parse(
        R"({"BuyTreasureAward": [[200, 0, 5, 1], [201, 0, 5, 2]], "FindTreasureAward": [[200, 0, 1, 0]]})"));
    // The fourth number of an award is its weight, replaced by a percentage of the pool's sum: 1
    // of 3 gives 33.3 and 2 of 3 gives 66.7.
    EXPECT_TRUE(same(IslandTreasureMod::getTreasureItemAward(IslandTreasureMod::Share::buyer),
        R"([[200, 0, 5, "33.3"], [201, 0, 5, "66.7"]])"));
    // The weights of this pool add up to 0, which must give 0.0 and not a division by zero.
    EXPECT_EQ(IslandTreasureMod::getTreasureItemAward(IslandTreasureMod::Share::finder)[1][4], "0.0");
}
