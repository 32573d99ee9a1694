/*
 * Checks the costume shop from request to purchase: which goods a reply puts on show and in what
 * order, how long the reply may be reused, and when an item is still worth buying. Replies are
 * kept per shop kind until leaveShop or until a time in them passes, and countDueRenewals tells
 * how many kept shops have run out. The clock is moved with setNow, and the expected results put
 * its start at noon or shortly after.
 */
#include "modules/family/lingSmokePavilion/CostumeShopMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/shopActivity/ShopActivityMod.h"

namespace {
class CostumeShopModTest : public ClientTest {
protected:
    // Item 100 + n unlocks costume n; costume 4 is not shown.
    CostumeShopModTest() {
        // SortId runs against the costume id, so goods sorted by their costume come out as 103,
        // 102, 101.
        setTable("TcCostume", R"([{"CostumeId":1,"SortId":3},{"CostumeId":2,"SortId":2},{"CostumeId":3,"SortId":1},
            {"CostumeId":4,"SortId":1}])");
        setTable("TcItemUnlockCostume", R"([{"CostumeId":1,"ItemId":101},{"CostumeId":2,"ItemId":102},
            {"CostumeId":3,"ItemId":103},{"CostumeId":4,"ItemId":104}])");
        setTable("ConfigEnvSet", R"({"CostumeShopStartTime":"2026-04-01 00:00:00"})");
        const Value seen = Value::table();
        for (int id : {1, 2, 3})
            seen.push(
                {{"ItemId", id}, {"AllCanSee", Value::list({cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"]})}});
        dataMod().getTcData().set("TcShowCostume", seen);
        login();
    }
    // Builds a reply whose two times are chosen by the test. Item 104 belongs to the hidden
    // costume and must drop out. Offers 3 and 4 both name item 103, one ending at noon and one
    // running on; the expected lists have 103 just once, among the ordinary goods.
    static Value shop(const char* refresh, const char* end) {
        const Value reply = Value::parse(R"({"Stat":0,"CostumeShop":{
            "CostumeList":[[3,50,9,1],[9025,101,5,2],[9025,103,5,0],[9025,104,5,0]],
            "SpecialCostumeList":[[9025,102,1],[3,60,0],[9025,103,0]]},
            "InSalePrivilege":[
            {"PrivilegeId":1,"CostumeItem":[9025,102],"InSale":1,"StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-02 00:00:00"},
            {"PrivilegeId":2,"CostumeItem":[3,60],"InSale":1,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-02 00:00:00"},
            {"PrivilegeId":3,"CostumeItem":[9025,103],"InSale":1,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-01 12:00:00"},
            {"PrivilegeId":4,"CostumeItem":[9025,103],"InSale":1,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-02 00:00:00"}]})");
        reply["CostumeShop"].set("RefreshTime", refresh);
        reply.set("CommonEndTime", end);
        return reply;
    }
    static std::string items(const Value& goodsList) {
        std::string ids;
        // Each id is followed by a space, the last one too, which the expected strings have to
        // repeat.
        for (Value goods : goodsList.items()) ids += goods["ItemId"].text() + " ";
        return ids;
    }
    CostumeShopMod& goods = costumeShopMod();
    Value shown;
    const Reply show = [this](const Value& reply) { shown = reply; };
};
}

TEST_F(CostumeShopModTest, PrivilegesComeBeforeOrdinaryGoods) {
    struct Case {
        const char *refresh, *end, *items, *commonEnd;
        bool isNotOpen, haveOrdinary;
    };
    const char *past = "2026-05-01 11:00:00", *next = "2026-05-01 13:00:00", *later = "2026-05-01 14:00:00";
    // Ordinary goods appear while either of the two times is still ahead, and the later of them
    // becomes the common end. With both at 11:00 just the privileges 60 and 102 remain. Ordinary
    // goods follow their costume's SortId (103 has 1, 101 has 3), and item 50, which has no
    // costume, comes last. A RefreshTime before the configured start leaves the shop closed and
    // empty.
    const Case cases[] = {{past, next, "60 102 103 101 50 ", next, false, true},
        {past, past, "60 102 ", past, false, false}, {later, past, "60 102 103 101 50 ", later, false, true},
        {"2000-01-01 00:00:00", next, "", next, true, true}};
    for (const Case& test : cases) {
        SCOPED_TRACE(std::string(test.refresh) + ", " + test.end);
        // Drops the reply of the previous case; otherwise it could be shown again without a
        // request.
        goods.leaveShop();
        goods.getCostumeShopData(1, show);
        answer(17201, shop(test.refresh, test.end));
        EXPECT_EQ(items(shown["costumeListData"]), test.items);
        EXPECT_EQ(shown["CommonEndTime"], test.commonEnd);
        EXPECT_EQ(bool(shown["isNotOpen"]), test.isNotOpen);
        EXPECT_EQ(bool(shown["haveOrdinary"]), test.haveOrdinary);
    }
    // With the start moved to 14:00 the shop is closed, and the common end is that start, not the
    // 13:00 of the reply.
    dataMod().getEnvCfg().set("CostumeShopStartTime", later);
    goods.leaveShop();
    goods.getCostumeShopData(1, show);
    answer(17201, shop(past, next));
    EXPECT_TRUE(shown["isNotOpen"]);
    EXPECT_EQ(shown["CommonEndTime"], later);
}

TEST_F(CostumeShopModTest, TheShopIsAskedOnceUntilThePlayerLeaves) {
    goods.getCostumeShopData(1, show);
    answer(17201, shop("2026-05-01 11:00:00", "2026-05-01 13:00:00"));
    EXPECT_TRUE(pushMod().joined().contains("COSTUME_SHOP"));
    const Value first = std::exchange(shown, {});
    // Answered from the kept reply, since no answer is given before the check.
    goods.getCostumeShopData(1, show);
    EXPECT_EQ(shown, first);
    EXPECT_EQ(goods.countDueRenewals(), 0);
    setNow("2026-05-01 13:00:01");
    EXPECT_EQ(goods.countDueRenewals(), 1);
    // The kept reply ran out at 13:00, so this call sends a request again. The new end of 14:00
    // clears the due renewal.
    goods.getCostumeShopData(1, show);
    answer(17201, shop("2026-05-01 11:00:00", "2026-05-01 14:00:00"));
    EXPECT_EQ(goods.countDueRenewals(), 0);
    goods.leaveShop();
    EXPECT_FALSE(pushMod().joined().contains("COSTUME_SHOP"));
    // Leaving has dropped the reply along with the push channel, so a new request is needed
    // although 14:00 had not come.
    goods.getCostumeShopData(1, show);
    answer(17201, shop("2026-05-01 11:00:00", "2026-05-01 13:00:00"));
    EXPECT_NE(shown, first);
    EXPECT_TRUE(pushMod().joined().contains("COSTUME_SHOP"));
}

TEST_F(CostumeShopModTest, TheShopIsAskedAnewWhenAnOfferBeginsOrEnds) {
    const Value reply = shop("2026-05-01 11:00:00", "2026-05-01 14:00:00");
    // Lists count from 1, so these are offers 1 and 2. Both changes fall before the common end of
    // 14:00, which shows that an offer's own start or end makes the reply due, at the very second
    // it is reached.
    reply["InSalePrivilege"][1].set("StartTime", "2026-05-01 12:30:00");
    reply["InSalePrivilege"][2].set("EndTime", "2026-05-01 13:00:00");
    goods.getCostumeShopData(1, show);
    answer(17201, reply);
    for (const char* change : {"2026-05-01 12:30:00", "2026-05-01 13:00:00"}) {
        EXPECT_EQ(goods.countDueRenewals(), 0) << change;
        setNow(change);
        EXPECT_EQ(goods.countDueRenewals(), 1) << change;
        goods.getCostumeShopData(1, show);
        answer(17201, reply);
    }
}

TEST_F(CostumeShopModTest, AShopIsRenewedThoughTheOtherOneIsOldAlready) {
    const auto open = [this](int kind, const char* until) {
        goods.getCostumeShopData(kind, {});
        answer(17201, shop("2026-05-01 11:00:00", until));
    };
    for (const int kind : {1, 2}) open(kind, "2026-05-01 13:00:00");
    setNow("2026-05-01 13:00:00");
    EXPECT_EQ(goods.countDueRenewals(), 2);
    // Renewing shop 1 must not hide that shop 2 is still due. Counting does not use up a renewal:
    // shop 2 is counted again here and once more at 14:00.
    open(1, "2026-05-01 14:00:00");
    EXPECT_EQ(goods.countDueRenewals(), 1);
    setNow("2026-05-01 14:00:00");
    EXPECT_EQ(goods.countDueRenewals(), 2);
}

TEST_F(CostumeShopModTest, GoodsAreOfUseAsLongAsTheirCostumeTakesMoreThanThePlayerHolds) {
    setTable("TcCostume", R"([{"CostumeId":1,"CostumeType":1}])");
    // The levels cost 1, 2 and 3 items, 6 in total. At level 0 five held items leave room for one
    // more and six do not; at level 2 just the 3 of the last level count; at level 3 nothing is
    // needed, so even 0 held is enough.
    setTable("TcCostumeLv", R"([{"CostumeId":1,"CostumeLv":1,"CostumeLvLimit":3,"Consume":[9025,101,1]},
        {"CostumeId":1,"CostumeLv":2,"CostumeLvLimit":3,"Consume":[9025,101,2]},
        {"CostumeId":1,"CostumeLv":3,"CostumeLvLimit":3,"Consume":[9025,101,3]}])");
    struct Case {
        int level, held;
        bool isOfUse;
    };
    // The first element names the type, which lets the compiler deduce it for the braces that
    // follow.
    for (const auto& [level, held, isOfUse] :
        {Case{0, 5, true}, {0, 6, false}, {2, 2, true}, {2, 3, false}, {3, 0, false}}) {
        const Value owned = Value::table();
        if (level > 0) owned.push({{"CostumeId", 1}, {"CostumeType", 1}, {"CostumeLv", level}});
        login({{"TbRoleCostume", owned},
            {"TbItem", Value::list({{{"ItemType", 9025}, {"ItemId", 101}, {"Count", held}}})}});
        EXPECT_EQ(goods.isOfUse(9025, 101), isOfUse) << "level " << level << ", " << held << " held";
        // This shop looks at the level reached and not at the items held, so enough items for the
        // top level do not yet count as having it.
        EXPECT_EQ(ShopActivityMod::tellIfHas(9025, 101), level == 3) << "in the festival's shop";
    }
    EXPECT_TRUE(goods.isOfUse(3, 101)) << "goods that belong to no costume";
}

TEST_F(CostumeShopModTest, ThePoolOfTheChannelMayTakeThePlaceOfTheOrdinaryGoods) {
    setTable("TcCostumePool", R"([{"PoolType":1,"CostumeList":[[9025,101,7,0],[9025,102,7,0],[9025,104,7,0]]},
        {"PoolType":2,"CostumeList":[[1,1,1,0]]},{"PoolType":2,"CostumeList":[[1,2,1,0]]},
        {"PoolType":3,"CostumeList":[[1,3,1,0]]}])");
    // The rows are handles, so setting a field on the loop's copy changes the stored table.
    // Without the player's own AppId the pools would not be those of this channel.
    for (Value row : dataMod().getTcData("TcCostumePool").items()) row.set("AppId", roleMod().getAppidRetailId().appId);
    // Kind 2 joins pool types 2 and 3. Of the two rows of type 2 the later one counts, so 1_1 is
    // missing.
    EXPECT_TRUE(same(goods.getCostumeShopIdList(2), R"(["1_2","1_3"])"));
    goods.getCostumeShopData2(1, show);
    answer(17201, shop("2026-05-01 11:00:00", "2026-05-01 11:00:00"));
    // The reply's times are both past, yet the pool still supplies ordinary goods. Item 104 is
    // left out as hidden, and the rest follow SortId.
    EXPECT_EQ(items(shown["ordinaryCostumeListData"]), "102 101 ");
    EXPECT_EQ(items(shown["specialCostumeListData"]), "60 102 ");
    EXPECT_EQ(items(shown["costumeListData"]), "60 102 102 101 ");
    const Value ordinary = shown["ordinaryCostumeListData"];
    EXPECT_EQ(ordinary[1]["BuyCount"], 0);
    // The pool itself says 0; the 2 comes from the entry for item 101 in the reply's CostumeList.
    EXPECT_EQ(ordinary[2]["BuyCount"], 2);
    // Item 102 stands at place 2 as a privilege and at place 3 as an ordinary good. The search
    // must tell them apart, so comparing item ids alone would give the wrong place.
    EXPECT_EQ(goods.getGoodsIndex(shown["costumeListData"], ordinary[1]), 3);
}

TEST_F(CostumeShopModTest, WhatIsBoughtIsSavedAndPaid) {
    itemMod().addItemNum(3, 1, 9);
    goods.getCostumeUnlockedItem(3, 9025, 101, 1, show);
    const Value sent = answer(17202, Value::parse(R"({"Stat":0,"RemainItem":[3,1,4],
        "AwardList":[{"ItemType":9025,"ItemId":101,"Count":1}]})"));
    // None of the arguments is 2, so the method works this value out and does not pass the 3 on.
    EXPECT_EQ(sent["CostumeType"], 2);
    // RemainItem holds the count that is left and replaces the old 9, whereas the award is added
    // to what is held.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    EXPECT_EQ(itemMod().getItemNum(9025, 101), 1);
    EXPECT_TRUE(shown);
}
