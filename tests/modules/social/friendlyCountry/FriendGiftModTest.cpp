/*
 * Checks the gift shop of the friends: the order of its goods, what a purchase or a present
 * changes, and the chat line about a present. Purchases are kept as records of ProductId and
 * BuyNum, which decide what is sold out. Entering the friend country drops these records, and
 * entering the shop fetches them again.
 */
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "FriendsTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "sdkManager/SdkManager.h"

using FriendGiftModTest = FriendsTest;

TEST_F(FriendGiftModTest, WhatIsSoldOutMovesToTheEndOfItsSection) {
    setTable("TcFriendGiftShop", R"([{"ShopType":2,"ShopId":1,"SortId":1},{"ShopType":1,"ShopId":4,"SortId":0},
        {"ShopType":2,"ShopId":2,"SortId":3,"LimitType":1,"LimitNum":5},{"ShopType":2,"ShopId":3,"SortId":2,"LimitType":1,"LimitNum":5}])");
    const auto order = [] { return column(friendGiftMod().getTcFriendGiftShop(2), "ShopId"); };
    friendGiftMod().enterFriendlyGiftShop({});
    agree(15246, R"({"ShopRoleRecordList":[{"ProductId":3,"BuyNum":4}]})");
    EXPECT_TRUE(same(order(), "[3,2,1]"));
    friendGiftMod().buyFriendlyGift(3, 3, 2, {});
    // The record of product 3 is replaced, not added to: 4 becomes 7, which is past the limit of
    // 5, so 3 goes behind 1 and 2.
    agree(15247, R"({"GameGold":10,"AwardList":[[9046,3,3]],"ProductRecord":{"ProductId":3,"BuyNum":7}})");
    EXPECT_TRUE(same(order(), "[2,1,3]"));
    EXPECT_EQ(stored("ShopRoleRecordList").size(), 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 10);
    EXPECT_EQ(itemMod().getItemNum(9046, 3), 3);
    // Sorting must not leave its mark in the shared table.
    EXPECT_FALSE(dataMod().getTcData("TcFriendGiftShop")[1]["buyStatus"]);
    enter("{}");
    EXPECT_EQ(friendGiftMod().getProductRecord(3), 0);

    friendGiftMod().enterFriendlyGiftShop({});
    friendGiftMod().setProductRecord({{"ProductId", 2}, {"BuyNum", 1}});
    agree(15246, R"({"ShopRoleRecordList":[]})");
    EXPECT_EQ(friendGiftMod().getProductRecord(2), 1) << "paid for while the reply was on its way";
}

TEST_F(FriendGiftModTest, AGiftRaisesTheIntimacyOfAFriend) {
    Heard heard{"update_give_gift_friendly_intimacy_num", "update_friendly_gift_have_num"};
    for (const char* receiver : {"a", "stranger"}) {
        friendGiftMod().giveFriendlyGift(3, 1, receiver, {});
        // Count is what is left, not a change, so it is still 2 after both gifts. The stranger has
        // no intimacy to raise, hence three events and not four.
        agree(15248, R"({"IntimacyNum":30,"ItemLeft":[{"ItemType":9046,"ItemId":3,"Count":2}]})");
    }
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("a")["IntimacyNum"], 30);
    EXPECT_EQ(itemMod().getItemNum(9046, 3), 2);
    EXPECT_EQ(heard.take().size(), 3u);
}

TEST_F(FriendGiftModTest, CashOffersAreFoundByTheirAmount) {
    setTable("TcRecharge", R"([{"ProductId":"1","Amount":6},{"ProductId":"32","Amount":6,"Id":2},{"ProductId":"32"}])");
    EXPECT_EQ(FriendGiftMod::getCashRechargeInfo(6)["Id"], 2);
    EXPECT_EQ(FriendGiftMod::getCashRechargeInfo(7).length(), 2);
}

TEST_F(FriendGiftModTest, TheChatLineTakesANameAsItIs) {
    sdkManager().getServerInfo = [](const Value& id) { return Value{{"name", id == "12" ? "S12" : "other"}}; };
    // The receiver's name looks like the placeholder for the count and must not be filled in with
    // 3. SrvId is a number here but is looked up as the text "12".
    const std::string line = FriendGiftMod::getChatMsg(
        Value::parse(R"({"CfgId":1,"Count":3,"ReceiveRole":{"SrvId":12,"NickName":"#{num}#"}})"));
    EXPECT_TRUE(line.starts_with("I sent 3 ") && line.ends_with("to #{num}# of [S12].")) << line;
    EXPECT_EQ(FriendGiftMod::getChatMsg({}), "");
}
