/*
 * Checks the siege part of the alliance battle: buying and using items, the wall's strength, the
 * purchase record and the notices. The siege's state arrives inside the reply to the battle's
 * entry, so the fixture enters the battle through the other module before any siege call. After
 * that, replies and pushes both write to the same state, and several tests fix which of them wins
 * when they cross. Prices and sold-out items follow from the purchase record, which is kept by
 * stage and item.
 */
#include "modules/social/allianceFight/AllianceSiegeMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/social/hasFields.h"

namespace {
class AllianceSiegeModTest : public ClientTest {
protected:
    // Gold 15, silver 30 and contribution 29 lie just around the prices in the table, so that one
    // purchase or one silver less tips a check. The player's side is 2, which leaves item 1 of
    // building type 1 out of the choice.
    AllianceSiegeModTest() {
        setTable("TcAllianceSiegeFightItemCfg", R"([{"Id":1,"BuildingType":1,"MaxNum":9,"GoldCost":[1]},
            {"Id":2,"BuildingType":2,"MaxNum":3,"GoldCost":[10,20],"SilverCost":[]},
            {"Id":3,"BuildingType":2,"MaxNum":1,"GoldCost":[],"SilverCost":[30],"MoneyCost":[1]},
            {"Id":4,"BuildingType":2,"MaxNum":0}])");
        login(Value::parse(R"({"TbRole":{"NickName":"Me"},"TbResources":{"Golds":15,"Silvers":30},
            "TbAllianceMember":{"CanUseDonate":29}})"));
        allianceFightMod().enterAllianceFight(1, 10, {});
        agree(
            14601, R"({"ActivityType":2,"AllianceSiege":{"SiegeRoleType":2,"WallHp":100,"WallLevel":3,"WallExp":7}})");
    }
    static AllianceSiegeMod& siege() { return allianceSiegeMod(); }
    // Stage 5 is the fighting stage and the default. Purchases of another stage are recorded apart
    // and do not use up an item's limit in the fight.
    static void buy(int item, int times, int stage = 5) {
        siege().updateSiegeBuyRecord({{"SiegeStage", stage}, {"ItemId", item}, {"BuyNum", times}});
    }
};
}

TEST_F(AllianceSiegeModTest, ThePriceRisesToTheLastOfTheFirstListAndEveryListIsTested) {
    EXPECT_EQ(siege().getBuyNeedMoney(siege().getSiegeItemCfg(2)), 10);
    EXPECT_TRUE(siege().judgeNeedMoneySuff(2));
    // With two purchases made, the next price would be the third in a list of two, so the last
    // one, 20, goes on applying.
    buy(2, 2);
    EXPECT_EQ(siege().getBuyNeedMoney(siege().getSiegeItemCfg(2)), 20);
    EXPECT_FALSE(siege().judgeNeedMoneySuff(2));
    // The price is 30, from the first list that has entries, and it is held against each currency
    // with a list. Silver 30 is enough but contribution 29 is not. With 29 silver as well, silver
    // is named, as it is tested first.
    EXPECT_FALSE(siege().judgeNeedMoneySuff(3));
    roleMod().updateResource("Silvers", 29);
    EXPECT_FALSE(siege().judgeNeedMoneySuff(3));
    EXPECT_EQ(toasts(),
        (std::vector<std::string>{"You don't have enough Gold.", "Insufficient Contribution", "Insufficient Silver"}));
    // Without any cost list there is no price, which is not the same as a price of 0.
    EXPECT_EQ(siege().getBuyNeedMoney(siege().getSiegeItemCfg(4)), std::nullopt);
}

TEST_F(AllianceSiegeModTest, AChosenItemStaysWhenSoldOutAndWithoutAnyNothingIsSent) {
    // Asking for the choice also changes it: the first call picks an item and reports that it
    // needs a look, and a repeated call does not.
    const auto choice = [] {
        const auto [item, needsLook] = siege().getChooseItem();
        return std::pair(int(item.integer()), needsLook);
    };
    buy(2, 3, 4);
    EXPECT_EQ(choice(), std::pair(2, true));
    EXPECT_EQ(choice(), std::pair(2, false));
    buy(2, 3);
    EXPECT_EQ(choice(), std::pair(2, true));
    // Item 2 has reached its limit of 3 and item 4 allows none, so 3 is the next to offer. The
    // exhausted choice is still kept until it is cleared.
    EXPECT_EQ(siege().getItemAllianceSiegeActivity(), 3);
    // With item 3 used up too and the choice cleared, no item remains and no request may leave.
    buy(3, 1);
    siege().setChooseItem({});
    siege().useItemGuardOrAttack(2, {});
    EXPECT_FALSE(isAsked(14633));
}

TEST_F(AllianceSiegeModTest, AUseIsAnnouncedWithTheItemThatWasSent) {
    Value notices;
    const Listener onNotice([&](Value event) { notices = event["SiegeFightHistory"]; });
    eventManager().addEventListener("alliance_fight_get_newnotice", onNotice);
    siege().useItemGuardOrAttack(2, {});
    // The choice changes while the request is under way. The notice and the record must still name
    // item 2, so the id has to be remembered with the request.
    siege().setChooseItem(3);
    EXPECT_TRUE(
        hasFields(agree(14633, R"({"GameGold":5,"CanUseDonate":9,"DiffValue":8,"WallHp":92,"AwardList":[[3,1,1]],
        "SiegeBuy":{"SiegeStage":5,"ItemId":2,"BuyNum":1},"SiegeRank":4})"),
            R"({"ItemId":2})"));
    // The notice is made on the client from the reply plus the player's own name, side and id,
    // stamped with the present time.
    EXPECT_TRUE(same(notices, R"([{"NickName":"Me","ItemId":2,"DiffValue":8,"WallHp":92,"SiegeRoleType":2,"RoleGuid":7,
        "CreatedAt":"2026-05-01 12:00:00"}])"));
    EXPECT_TRUE(same(roleMod().getResource(), R"({"Golds":5,"Silvers":30})"));
    EXPECT_EQ(allianceMod().getAllianceMember()["CanUseDonate"], 9);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 1);
    EXPECT_EQ(siege().getSiegeBuyRecord(2, AllianceSiegeMod::fighting), 1);
    EXPECT_EQ(siege().getAllianceSiege()["SiegeRank"], 4);
    EXPECT_EQ(siege().getAllianceSiege()["WallHp"], 100) << "that is the listener's to store";
}

TEST_F(AllianceSiegeModTest, TheOwnHitIsNewerThanWhatWasPushedBeforeItsReply) {
    siege().setChooseItem(3);
    Value reply;
    siege().useItemGuardOrAttack(2, [&](const Value& told) { reply = told; });
    // This push comes after the request but before its reply. The reply holds the result of the
    // player's own hit, so the callback must see 60 and not the pushed 70.
    siege().updateAllianceSiege("WallHp", 70);
    agree(14633, R"({"WallHp":60})");
    EXPECT_EQ(reply["WallHp"], 60);
}

TEST_F(AllianceSiegeModTest, AReplyOnItsWayDoesNotUndoWhatWasPushedOfTheWall) {
    // Three requests that can report the wall are sent before the push, so their answers 99, 98
    // and 97 are older than 70 and must not replace it. Only a request made after the push may set
    // a new value.
    allianceFightMod().enterAllianceFight(1, 10, {});
    siege().enterHetuala({});
    siege().getWallHp({});
    siege().updateAllianceSiege("WallHp", 70);
    agree(14601, R"({"ActivityType":2,"AllianceSiege":{"SiegeRoleType":2,"WallHp":99}})");
    EXPECT_EQ(siege().getAllianceSiege()["WallHp"], 70);
    agree(14632, R"({"WallHp":98})");
    agree(14634, R"({"WallHp":97})");
    EXPECT_EQ(siege().getAllianceSiege()["WallHp"], 70);
    siege().getWallHp({});
    agree(14634, R"({"WallHp":60})");
    EXPECT_EQ(siege().getAllianceSiege()["WallHp"], 60);
}

// An entry drops the old record, so the three purchases of item 2 vanish. Rows without stage or
// item, or that are no object at all, are skipped.
TEST_F(AllianceSiegeModTest, EnteringRebuildsThePurchasesAndALevelUpAddsToThem) {
    setTable("TcAllianceSiegeBuildingUpgrade",
        R"([{"Id":1,"BuildingType":2,"AddExp":1000},{"Id":1,"BuildingType":1,"AddExp":10},{"Id":2,"BuildingType":1,"AddExp":3}])");
    buy(2, 3);
    siege().enterHetuala({});
    agree(14632, R"({"WallHp":80,"FirstAwardList":[[3,1,4]],"SiegeRankList":[["Wu",9,2],["Li",8,1],["Me",7,2]],
        "SiegeBuyRecord":[{"SiegeStage":4,"ItemId":1,"BuyNum":2},{"BuyNum":1},7]})");
    EXPECT_EQ(siege().getSiegeBuyRecord(2, AllianceSiegeMod::fighting), 0);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    // The third entry of a rank row is the side, and the list keeps side 2. The own rank counts
    // both sides, so "Me" is third.
    EXPECT_TRUE(same(siege().getAttackList(), R"(["Wu","Me"])"));
    siege().updateRoleRank();
    EXPECT_EQ(siege().getAllianceSiege()["SiegeRank"], 3);
    EXPECT_EQ(siege().getAllianceSiege()["SiegeScore"], 7);

    int failures = 0;
    // A refusal runs the failure callback and a success does not, which leaves the count at 1.
    siege().levelUpWall(2, {}, [&] { failures++; });
    answer(14631, {{"Stat", 1}, {"Info", "Too late."}});
    siege().levelUpWall(2, {}, [&] { failures++; });
    agree(14631, R"({"WallExp":99,"ArtilleryLevel":2,"SiegeBuy":{"SiegeStage":4,"ItemId":2,"BuyNum":1}})");
    EXPECT_EQ(failures, 1);
    // Two of item 1 at 10 and one of item 2 at 3 make 23. The row worth 1000 belongs to building
    // type 2 and must not be picked for the same Id.
    EXPECT_EQ(siege().getAddWallExp(), 23);
    const Value record = siege().getAllianceSiege();
    // The reply's WallExp of 99 is not stored, while the other fields are merged. The rank list
    // and the own rank are gone afterwards.
    EXPECT_TRUE(record["WallExp"] == 7 && record["ArtilleryLevel"] == 2 && record["WallHp"] == 80);
    EXPECT_FALSE(record["SiegeRankList"] || record["SiegeRank"] || record["SiegeScore"]);
}

// Both listeners get the same reply in turn: the first sees three notices, and the second only
// that of role 8, since the player's own were already announced when the items were used.
TEST_F(AllianceSiegeModTest, OwnNoticesLeaveTheReplyAfterThePushListenerHasSeenIt) {
    std::vector<int> counts;
    const Listener onPush([&](Value event) { counts.push_back(event["data"]["SiegeFightHistory"].size()); });
    const Listener onNotice([&](Value event) { counts.push_back(event["SiegeFightHistory"].size()); });
    eventManager().addEventListener("push1002", onPush);
    eventManager().addEventListener("alliance_fight_get_newnotice", onNotice);
    siege().getNotice({});
    EXPECT_TRUE(hasFields(
        agree(14635, R"({"SiegeFightHistory":[{"RoleGuid":7},{"RoleGuid":7},{"RoleGuid":8}]})"), R"({"Limit":4})"));
    EXPECT_EQ(counts, (std::vector{3, 1}));
}

TEST_F(AllianceSiegeModTest, AFreshNoticeIsShownOnlyOnceRecorded) {
    // This notice is 11 seconds old at 12:00:00 and counts as fresh, so it is shown only if
    // recorded for that role. At 12 seconds it is shown without a record.
    const Value notice = {{"RoleGuid", 8}, {"CreatedAt", "2026-05-01 11:59:49"}};
    EXPECT_FALSE(siege().judgeNoticeShow(notice));
    siege().updateNoticeData(Value::list({notice}));
    EXPECT_TRUE(siege().judgeNoticeShow(notice));
    EXPECT_FALSE(siege().judgeNoticeShow({{"RoleGuid", 9}, {"CreatedAt", notice["CreatedAt"]}}));
    EXPECT_TRUE(siege().judgeNoticeShow({{"RoleGuid", 9}, {"CreatedAt", "2026-05-01 11:59:48"}}));
}
