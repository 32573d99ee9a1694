/*
 * Checks the bag: a test logs in with chosen server records, changes them through itemMod() and
 * compares the counts, records or order that result. The same calls have to reach different
 * stores, because the bag, the activity lists and the role's resources each hold some of the item
 * types. Tests that change counts in several cases log in again for each case, so that no case
 * sees what the one before it left. Lists are written as JSON text and indexed from 1.
 */
#include "modules/player/item/ItemMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

#include <stdexcept>

namespace {
class ItemTest : public ClientTest {
protected:
    // Both lists are JSON text. The resources are the same in every test that logs in this way,
    // and expected values such as 70 gold and 4 pieces of equipment stuff come from here.
    void loginWith(const char* items, const char* crossItems = "[]") {
        login({{"TbItem", Value::parse(items)}, {"CrossActivityItem", Value::parse(crossItems)},
            {"TbResources", {{"Golds", 70}, {"EquipmentStuffNormal", 4}}}});
    }
    static Value cross(int activityId, int type, int id) {
        return {{"ActivityId", activityId}, {"ItemType", type}, {"ItemId", id}};
    }
    // A space follows every id, the last one too, so expected texts end in a space and an empty
    // list gives an empty text.
    static std::string ids(const Value& list) {
        std::string text;
        for (Value item : list.items()) text += item["ItemId"].text() + " ";
        return text;
    }
};
}

TEST_F(ItemTest, LoginDropsWhatIsUsedUpOrExpired) {
    // Item 1 is used up and item 2 ran out a second before noon. Item 3 expires at noon exactly
    // and still stays, so the limit itself is not yet too late. Item 4 has a date long past, which
    // must be ignored because IsTimeLimit is 0.
    loginWith(R"([{"ItemType":3,"ItemId":1,"Count":0,"IsTimeLimit":0},
        {"ItemType":3,"ItemId":2,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-05-01 11:59:59"},
        {"ItemType":3,"ItemId":3,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-05-01 12:00:00"},
        {"ItemType":3,"ItemId":4,"Count":1,"IsTimeLimit":0,"ExpireTime":"2010-01-01 00:00:00"}])");
    EXPECT_EQ(ids(itemMod().getTbItemData()), "3 4 ");
    EXPECT_EQ(ids(dataMod().getRoleData("TbItem")), "3 4 ") << "the login record holds the same list";
}

TEST_F(ItemTest, CountsEveryKindWhereItIsKept) {
    using namespace ITEMTYPE;
    // The two images differ in CharacterType, and that decides where they are counted. Image 1 has
    // 8 in the bag and 5 in activity 31, and 5 is expected; image 2 has CharacterType 0 and is
    // counted in the bag, 9, even when an activity is given.
    setTable("TcItemCharacter", R"([{"ItemId":1,"CharacterType":2},{"ItemId":2,"CharacterType":0}])");
    const std::string image = std::to_string(MONOPOLY_IMAGE_ITEM);
    loginWith((R"([{"ItemType":3,"ItemId":75,"Count":6}, {"ItemType":)" + image +
                  R"(,"ItemId":1,"Count":8}, {"ItemType":)" + image + R"(,"ItemId":2,"Count":9}])")
                  .c_str(),
        (R"([{"ActivityId":31,"ItemType":37,"ItemId":8,"Count":3}, {"ActivityId":31,"ItemType":)" + image +
            R"(,"ItemId":1,"Count":5}])")
            .c_str());
    struct Case {
        int type, id;
        Value activity;
        int count;
    };
    // Gold and equipment stuff are read from the resources, so gold gives 70 even for the id 7. An
    // activity item counts only for its own activity: 3 for activity 31, but 0 for 32 or when no
    // activity is named.
    for (const auto& [type, id, activity, count] : {Case{SPECIAL_ITEM, 75, {}, 6}, Case{SPECIAL_ITEM, 76, {}, 0},
             Case{GAME_GOLD, 7, {}, 70}, Case{ADD_EQUIP_LV_1, 0, {}, 4}, Case{ITEM_ACTIVITY, 8, 31, 3},
             Case{ITEM_ACTIVITY, 8, 32, 0}, Case{ITEM_ACTIVITY, 8, {}, 0}, Case{MONOPOLY_IMAGE_ITEM, 1, 31, 5},
             Case{MONOPOLY_IMAGE_ITEM, 2, 31, 9}, Case{EQUIP, 1, {}, 0}})
        EXPECT_EQ(itemMod().getItemNum(type, id, activity), count) << type << " " << id << " " << activity.text();
    // The record of a resource is made up on request: its ItemId is 0 although 7 was asked for.
    EXPECT_TRUE(same(itemMod().getItemInfo(GAME_GOLD, 7), R"({"ItemType":203,"ItemId":0,"Count":70})"));
}

TEST_F(ItemTest, AServerMayNameAnyNumber) {
    // Both numbers are 2 to the power of 53 in size, far beyond 32 bits, so a type or id that is
    // narrowed on the way would no longer be found.
    loginWith(R"([{"ItemType":-9007199254740992,"ItemId":9007199254740992,"Count":3}])");
    EXPECT_EQ(itemMod().getItemNum(-9007199254740992, 9007199254740992), 3);
}

TEST_F(ItemTest, AddingGrowsOrAppends) {
    loginWith(R"([{"ItemType":3,"ItemId":1,"Count":2,"IsTimeLimit":1,"ExpireTime":"2026-06-01 00:00:00"}])");
    // The record already held grows from 2 to 7 and keeps its expiry.
    itemMod().addItemNum(3, 1, 5);
    itemMod().addItemNum(3, 2, 1, "2026-07-01 00:00:00", 1);
    // Without a time the new record gets IsTimeLimit 0 and the filler date of 2010.
    itemMod().addItemNum(3, 3, 1);
    // Neither of these two types may end up as a bag record, and gold is not added to the resource
    // either: it stays at 70.
    itemMod().addItemNum(ITEMTYPE::GAME_GOLD, 0, 5);
    itemMod().addItemNum(ITEMTYPE::SEA_TRADE_HANG_COIN, 1, 5);
    EXPECT_TRUE(same(itemMod().getTbItemData(), R"([
        {"ItemType":3,"ItemId":1,"Count":7,"IsTimeLimit":1,"ExpireTime":"2026-06-01 00:00:00"},
        {"ItemType":3,"ItemId":2,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-07-01 00:00:00"},
        {"ItemType":3,"ItemId":3,"Count":1,"IsTimeLimit":0,"ExpireTime":"2010-01-01 00:00:00"}])"));
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    // An item without an id is an error of the caller, not something to be skipped quietly.
    EXPECT_THROW(itemMod().addItemNum(3, {}, 1), std::logic_error);
    EXPECT_EQ(toasts().size(), 1u);
}

TEST_F(ItemTest, ReducingAndSettingDropTheItemAtNothingUnlessKept) {
    enum Change { reduce, set };
    struct Case {
        Change change;
        int amount;
        bool keep;
        Value left;
    };
    // Each case begins with 2 pieces. Reaching 0 removes the record, so its Count reads as null;
    // with keep it stays, and the count may even fall below zero: 2 - 3 = -1.
    for (const auto& [change, amount, keep, left] : {Case{reduce, 1, false, 1}, Case{reduce, 2, false, {}},
             Case{reduce, 3, true, -1}, Case{set, 5, false, 5}, Case{set, 0, false, {}}, Case{set, 0, true, 0}}) {
        loginWith(R"([{"ItemType":3,"ItemId":1,"Count":2}])");
        if (change == reduce) itemMod().reuduceItemNum(3, 1, amount, keep);
        else itemMod().updateItemNum(3, 1, amount, keep);
        EXPECT_EQ(itemMod().getItemInfo(3, 1)["Count"], left) << change << " " << amount;
    }
    // Setting an item that is not held to 0 must not create an empty record, while a count of 4
    // creates one that takes its time limit from the extra fields.
    itemMod().updateItemNum(3, 9, 0);
    EXPECT_FALSE(itemMod().getItemInfo(3, 9));
    itemMod().updateItemNum(3, 9, 4, false, {{"IsTimeLimit", 1}, {"ExpireTime", "2026-07-01 00:00:00"}});
    EXPECT_TRUE(same(itemMod().getItemInfo(3, 9),
        R"({"ItemType":3,"ItemId":9,"Count":4,"IsTimeLimit":1,"ExpireTime":"2026-07-01 00:00:00"})"));
}

TEST_F(ItemTest, SettingACountReachesTheListOfItsKind) {
    loginWith("[]");
    const int type = ITEMTYPE::ITEM_ACTIVITY;
    // Without an ActivityId the count does not appear in the list of activity 31.
    itemMod().updateItemNum(type, 8, 3);
    EXPECT_EQ(itemMod().getCrossItemActivityWithType(31, type).size(), 0);
    itemMod().updateItemNum(type, 8, 3, false, {{"ActivityId", 31}});
    // Adds to the record that the line above created, 3 + 2 = 5, instead of appending a second
    // one.
    itemMod().addCrossItemActivity({{"ActivityId", 31}, {"ItemType", type}, {"ItemId", 8}, {"Count", 2}});
    EXPECT_EQ(itemMod().getItemNum(type, 8, 31), 5);
    itemMod().updateItemNum(type, 8, 0, false, {{"ActivityId", 31}});
    EXPECT_EQ(itemMod().getCrossItemActivity(cross(31, type, 8))["Count"], 0) << "an emptied record stays";
    // For this type the count is written to the role's resource, replacing the 4 from the login.
    itemMod().updateItemNum(ITEMTYPE::ADD_EQUIP_LV_1, 0, 9);
    EXPECT_EQ(roleMod().getResource("EquipmentStuffNormal"), 9);
}

TEST_F(ItemTest, RemovesRecordsByTypeAndId) {
    struct Case {
        Value type, id;
        const char* left;
    };
    // The records held are 3/1, 3/2 and 4/1; 4/2 has a count of 0 and shows up in no result.
    // Without a type nothing else goes, a type alone removes all its records, and type with id
    // removes just that one.
    for (const auto& [type, id, left] : {Case{{}, {}, "1 2 1 "}, Case{3, {}, "1 "}, Case{3, 2, "1 1 "}}) {
        loginWith("[]");
        for (auto [itemType, itemId, count] : {std::array{3, 1, 1}, {3, 2, 1}, {4, 1, 1}, {4, 2, 0}})
            itemMod().addItemNum(itemType, itemId, count);
        itemMod().deleteNullItem(type, id);
        EXPECT_EQ(ids(itemMod().getTbItemData()), left);
    }
}

TEST_F(ItemTest, AnOwnedHeadFrameOnlyGetsANewExpiry) {
    loginWith("[]");
    const Value frame = Value::parse(
        R"({"ItemType":27,"ItemId":5,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-06-01 00:00:00","Extra":1})");
    // Extra is not among the fields that are stored.
    itemMod().addItemInfo(frame);
    // The frame is already owned, so the 3 is not added and IsTimeLimit stays 1; only the later
    // date is taken over.
    itemMod().addItemInfo(
        Value::parse(R"({"ItemType":27,"ItemId":5,"Count":3,"IsTimeLimit":0,"ExpireTime":"2026-07-01 00:00:00"})"));
    // An award is a triple of type, id and count, with no room for a time.
    itemMod().saveAwardList(Value::parse("[[27,5,1]]"));
    EXPECT_TRUE(same(itemMod().getTbItemData(),
        R"([{"ItemType":27,"ItemId":5,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-07-01 00:00:00"}])"))
        << "an award without a time leaves it";
}

TEST_F(ItemTest, OfEqualRecordsTheFirstCountsUntilItIsUsedUp) {
    loginWith(R"([{"ItemType":3,"ItemId":1,"Count":2},{"ItemType":3,"ItemId":1,"Count":5}])");
    // The first record goes from 2 to 1 and alone is counted. The next piece empties and removes
    // it, and only then does the second record with its 5 answer.
    itemMod().reuduceItemNum(3, 1, 1);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 1);
    itemMod().reuduceItemNum(3, 1, 1);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
}

TEST_F(ItemTest, EveryGiftIsKeptOnceUntilItIsReceived) {
    // HasReceive 2 marks a gift that is no longer waiting, so at first only gift 2 waits.
    login(
        {{"GiftItemData", Value::parse(R"({"GiftItem":[{"GiftId":1,"HasReceive":2},{"GiftId":2,"HasReceive":1}]})")}});
    Heard heard{"update_gift_btn_status"};
    // Gift 2 is already known, so it is neither stored twice nor announced.
    itemMod().useGiftItemData(ItemMod::add, {{"GiftId", 2}});
    EXPECT_TRUE(heard.take().empty());
    itemMod().useGiftItemData(ItemMod::add, {{"GiftId", 3}});
    EXPECT_EQ(heard.take().size(), 1u);
    // Now gift 3 is the only one still waiting, which makes it the first.
    itemMod().useGiftItemData(ItemMod::markReceived, 2);
    auto [first, waiting] = itemMod().getGiftItemData();
    EXPECT_EQ(first["GiftId"], 3);
    EXPECT_EQ(waiting, 1);
}

TEST_F(ItemTest, TreasuresGiveTheirAttributesOnceEach) {
    setTable(
        "TcItemTreasure", R"({"7":{"ItemId":7,"AddType":2,"AddValue":10},"8":{"ItemId":8,"AddType":4,"AddValue":3}})");
    loginWith("[]");
    // Treasure 7 is added twice by 2, which gives 4 pieces, yet its AddValue of 10 counts once.
    // AddType is the place in the attribute list, counted from 1: 10 stands second and 3 fourth.
    for (int id : {7, 7, 8}) itemMod().addTreasureNum(id, 2);
    itemMod().updateTreasureUseNum(7, 1);
    EXPECT_TRUE(same(itemMod().getTreasureInfo(7), R"({"ItemId":7,"Count":4,"UseCount":1})"));
    EXPECT_TRUE(same(itemMod().getAllTreasureAtt(), "[0,10,0,3]"));
}

TEST_F(ItemTest, RemembersHowOftenAnItemWasUnlocked) {
    loginWith("[]");
    // The later report replaces the earlier one: the result is 2 and not 3, in a single record.
    for (int times : {1, 2}) itemMod().updateItemUnlockTime({{"ItemType", 11}, {"ItemId", 5}, {"UnlockTimes", times}});
    // A report without an ItemId is passed over.
    itemMod().updateItemUnlockTime({{"ItemType", 11}, {"UnlockTimes", 9}});
    EXPECT_EQ(itemMod().getItemUnlockTime(11, 5), 2);
    EXPECT_EQ(dataMod().getRoleData("TbItemUnlockTimes").size(), 1);
}

TEST_F(ItemTest, BagTabsShowTheirItemsInOrder) {
    // In tab 1 the type 600 box leads in spite of its OrderId 7, then 2 and 1 follow by their
    // OrderIds 0 and 9. Items 23 and 78 belong to the tab too but are left out at first.
    setTable("TcItem",
        R"({"_3_1":{"ShowTabId":1,"OrderId":9}, "_3_2":{"ShowTabId":1,"OrderId":0}, "_3_3":{"ShowTabId":2,"OrderId":1},
                           "_3_23":{"ShowTabId":1,"OrderId":5}, "_3_78":{"ShowTabId":1,"OrderId":2}, "_600_6":{"ShowTabId":1,"OrderId":7}})");
    loginWith(
        R"([{"ItemType":3,"ItemId":900,"Count":1},{"ItemType":3,"ItemId":1,"Count":1},{"ItemType":3,"ItemId":2,"Count":1},
                  {"ItemType":3,"ItemId":3,"Count":1},{"ItemType":3,"ItemId":23,"Count":1},{"ItemType":3,"ItemId":78,"Count":1},
                  {"ItemType":11,"ItemId":1,"Count":1},{"ItemType":600,"ItemId":6,"Count":1},{"ItemType":3,"ItemId":800,"Count":1}])");
    EXPECT_EQ(ids(itemMod().getSortTbItem(1)), "6 2 1 900 800 ") << "boxes first, unknown items last";
    EXPECT_EQ(ids(itemMod().getSortTbItem(2)), "3 ");
    // Adding it again puts the record behind 800 in the bag, yet the tab must still show 900
    // before 800.
    itemMod().deleteNullItem(3, 900);
    itemMod().addItemNum(3, 900, 1);
    EXPECT_EQ(ids(itemMod().getSortTbItem(1)), "6 2 1 900 800 ") << "an unknown item keeps its first place";
    // The switch lets in item 23, whose OrderId 5 puts it between 2 and 1; item 78 stays hidden.
    switches().i18n.set("SHOW_MARRY_ITEM", true);
    EXPECT_EQ(ids(itemMod().getSortTbItem(1)), "6 2 23 1 900 800 ");
    itemMod().addTreasureNum(1, 1);
    // Here the tabs are not told apart and nothing is hidden: OrderIds 0, 1, 2, 5, 7 and 9 come
    // first, then what has no row in the table. The treasure is listed too.
    EXPECT_EQ(ids(itemMod().getSortedProps()), "2 3 78 23 6 1 1 800 900 1 ");
    itemMod().addItemNum(3, 4, 1);
    // The first record loses its id through the list itself, which shows that getTbItemData hands
    // out the live records. Sorting then has to fail loudly.
    itemMod().getTbItemData()[1].set("ItemId", {});
    EXPECT_THROW(itemMod().getSortTbItem(1), std::logic_error);
}
