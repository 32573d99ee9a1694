/*
 * Checks how the cash gift shop sorts its gifts, counts purchases, keeps to the running times and
 * finds the skins to show. Most data comes in through with(), which builds the login block from
 * short gift rows and purchase records; deliveries and syncs then change it. Value lists count
 * from 1, so [1] is the first gift. Both the clock and the order of answers matter, since a gift
 * depends on the current second and a late sync may describe an older state.
 */
#include "modules/store/cashGiftShop/CashGiftShopMod.h"

#include "PayTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/store/cashGiftShop/skinPreview.h"

namespace {
using CashGiftShopModTest = PayTest;
using Ids = std::vector<std::int64_t>;

// Activity 1 is ordinary, 2 discounted, 3 exclusive. Unless they say otherwise, the gifts run today in activity 1.
Value with(const char* gifts, const char* records = "[]") {
    const Value rows = Value::table();
    // The gift's own fields are merged last, so they win over the default activity and times.
    for (const Value& own : Value::parse(gifts).items()) {
        const Value row = {{"ActivityId", 1}, {"StartTime", "2026-05-01 12:00:00"}, {"EndTime", "2026-05-02 00:00:00"}};
        row.merge(own);
        rows.push(row);
    }
    const Value activities = Value::table();
    for (int id : {1, 2, 3}) activities.push({{"ActivityId", id}, {"ActivityType", id}});
    return {{"CashGiftActivity", {{"CashGiftActivityData", activities}, {"CashGiftActivityRecordData", rows},
                                     {"CashGiftRoleData", Value::parse(records)}}}};
}

Ids column(const Value& rows, const char* field = "CashGiftId") {
    Ids ids;
    for (const Value& row : rows.items()) ids.push_back(row[field].integer());
    return ids;
}

Ids listed() { return column(cashGiftShopMod().getCashGiftData("CashGiftData")); }
}

TEST_F(CashGiftShopModTest, GiftsAreSplitByKindAndSoldOutOnesComeLast) {
    // Gift 1 has a daily limit, so 1 of 2 is used and the total of 9 does not matter. Gift 2 has
    // Ceiling 0, which means no limit. Gift 4 has 3 bought of 2. Gift 7 belongs to no known
    // activity and must appear in none of the lists.
    login(with(R"([{"CashGiftId": 1, "Amount": 1, "Ceiling": 2, "IsDailyCeiling": 1}, {"CashGiftId": 3, "Amount": 5},
        {"CashGiftId": 2, "Amount": 5, "Ceiling": 0}, {"CashGiftId": 4, "Amount": 2, "Ceiling": 2},
        {"CashGiftId": 5, "ActivityId": 2, "BookmarkId": 7}, {"CashGiftId": 6, "ActivityId": 3}, {"CashGiftId": 7, "ActivityId": 9}])",
        R"([{"ActivityId": 1, "CashGiftId": 1, "DailyPurchaseTimes": 1, "PurchaseTimes": 9},
            {"ActivityId": 1, "CashGiftId": 2, "PurchaseTimes": 9}, {"ActivityId": 1, "CashGiftId": 4, "PurchaseTimes": 3}])"));
    EXPECT_EQ(listed(), (Ids{1, 2, 3, 4})) << "a count past the limit is sold out, too";
    // Discounted gifts are grouped by BookmarkId, here 7, while the exclusive ones form a plain
    // list.
    EXPECT_EQ(column(cashGiftShopMod().getCashGiftData("DiscountsGiftDataList")[7]), Ids{5});
    EXPECT_EQ(column(cashGiftShopMod().getCashGiftData("ExclusiveGiftDataList")), Ids{6});

    Heard heard{"update_cash_gift_Limit"};
    for (int id : {1, 2, 3}) cashGiftShopMod().setCashGiftRoleData({{"ActivityId", 1}, {"CashGiftId", id}});
    EXPECT_EQ(heard.take().size(), 3u);
    // The second purchase today uses up gift 1, so it moves behind 2 and 3, which have no limit,
    // but stays ahead of gift 4.
    EXPECT_EQ(listed(), (Ids{2, 3, 1, 4}));
    EXPECT_EQ(cashGiftShopMod().getCashGiftData("CashGiftData")[3]["RemainTime"], 0);
    const Value records = cashGiftShopMod().getCashGiftData("CashGiftRoleData");
    // An existing record without a daily count gets just its total raised, from 9 to 10; a gift
    // bought for the first time gets a new record with both counts at 1.
    EXPECT_TRUE(same(records[2], R"({"ActivityId": 1, "CashGiftId": 2, "PurchaseTimes": 10})"));
    EXPECT_TRUE(same(records[4], R"({"ActivityId": 1, "CashGiftId": 3, "DailyPurchaseTimes": 1, "PurchaseTimes": 1})"));
}

TEST_F(CashGiftShopModTest, APaidGiftIsCountedAndAnOlderSyncDoesNotBringItBack) {
    const char* gifts = R"([{"CashGiftId": 1, "Ceiling": 1}])";
    login(with(gifts));
    updateTaskMod().pauseTask();
    // This sync is asked for before the delivery, so its answer knows nothing of the purchase and
    // must leave 0 to buy. The next was asked for afterwards, so its empty records count and 1 is
    // left again.
    updateTaskMod().compulsorySyncGameData(10051);
    deliver(R"({"Stat": 4, "CashGiftActivityRecord": {"ActivityId": 1, "CashGiftId": 1}})");
    const auto left = [] { return cashGiftShopMod().getLeft(cashGiftShopMod().getCashGiftData("CashGiftData")[1]); };
    for (int expected : {0, 1}) {    // the second is the one that the delivery asked for
        answer(10051, {{"Stat", 0}, {"CashGiftActivity", with(gifts)["CashGiftActivity"]}});
        EXPECT_EQ(left(), expected);
    }
}

TEST_F(CashGiftShopModTest, AGiftRunsFromItsFirstSecondUntilBeforeItsLast) {
    login(with(
        R"([{"CashGiftId": 1, "BookmarkId": 20}, {"CashGiftId": 2, "BookmarkId": 3, "EndTime": "2026-05-01 12:00:00"}])"));
    const CashGiftShopMod& shop = cashGiftShopMod();
    EXPECT_TRUE(shop.getCashGiftShopData() && shop.awardHasShopActivityIcon() && shop.getCashGiftShopIsExist(20));
    // Gift 2 ends at this very second: it can no longer be found under its bookmark 3, although
    // getCashGiftShopIsEnd() turns true just one second later.
    EXPECT_FALSE(shop.getCashGiftShopIsExist(3) || shop.getCashGiftShopIsExist({}) || shop.getExclusiveGiftData());
    EXPECT_FALSE(shop.getCashGiftShopIsEnd(2));
    // The tabs also cover the bookmark whose gift has just run out.
    EXPECT_EQ(shop.getCashGiftTabTable(), (std::set<std::int64_t>{3, 20}));
    setNow("2026-05-01 12:00:01");
    EXPECT_TRUE(shop.getCashGiftShopIsEnd(2));

    // The switch hides the shop and its bookmarks, but the data of a tab can still be fetched.
    cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::SHOP::CASH_GIFT_NEW_UI, false);
    EXPECT_FALSE(shop.getCashGiftShopData() || shop.getCashGiftShopIsExist(20));
    EXPECT_TRUE(shop.getCashGiftTabShopData(20));
}

TEST_F(CashGiftShopModTest, AnExclusiveGiftIsNewOnceForEachRole) {
    const char* gifts = R"([{"CashGiftId": 1, "ActivityId": 3, "NameId": 41}])";
    login(with(gifts));
    EXPECT_TRUE(cashGiftShopMod().getIconRedStatus(3, 41));
    cashGiftShopMod().noteSeen({{"ActivityId", 3}, {"NameId", 41}});
    // The flag is kept under the role's id as text. The delivery of an exclusive gift must set it
    // to false, not remove it.
    archiveMod().getLocalData().make("firstBuyFlag").set("7", true);
    deliver(R"({"Stat": 4, "CashGiftActivityRecord": {"ActivityId": 3, "CashGiftId": 1, "ActivityType": 3}})");
    logout();
    // The seen mark has to outlast both a new login and a change of language; role 8 has none and
    // sees the gift as new.
    setLanguage("en");
    login(with(gifts));
    EXPECT_FALSE(cashGiftShopMod().getIconRedStatus());
    EXPECT_EQ(archiveMod().getLocalData()["firstBuyFlag"]["7"], Value(false));
    role = 8;
    login(with(gifts));
    EXPECT_TRUE(cashGiftShopMod().getIconRedStatus());
}

TEST_F(CashGiftShopModTest, SkinsAreShownOfGiftsThatCanStillBeBoughtInTheFirstWindow) {
    login(with(R"([{"CashGiftId": 1, "Ceiling": 2, "AwardList": [[9029, 1, 1], [9029, 2, 1]]},
        {"CashGiftId": 2, "AwardList": [[9029, 3, 1], [9029, 4, 1], [9029, 5, 1], [9029, 7, 1]]},
        {"CashGiftId": 3, "EndTime": "2026-05-01 18:00:00", "AwardList": [[9029, 6, 1]]}])",
        R"([{"ActivityId": 1, "CashGiftId": 1, "PurchaseTimes": 1}])"));
    setTable("TcItemType", R"([{"ItemType": 9029, "CfgTable": "TcVoucher", "KeyName": "ItemId"},
        {"ItemType": 11, "CfgTable": "TcSkin", "KeyName": "ItemId"}, {"ItemType": 22, "CfgTable": "TcSkin", "KeyName": "ItemId"}])");
    setTable(
        "TcSkin", R"([{"ItemId": 1}, {"ItemId": 2, "ItemLv": 5}, {"ItemId": 3, "ImgId": 9}, {"ItemId": 4, "ImgId": 8},
        {"ItemId": 5, "ItemLv": 4}, {"ItemId": 6}])");
    const Value vouchers = Value::table();
    for (int type : {11, 22, 11, 11, 22, 22, 11})    // the last one's garment is unknown
        vouchers.push(
            {{"ItemId", vouchers.size() + 1}, {"ExchangeItemType", type}, {"ExchangeItemId", vouchers.size() + 1}});
    dataMod().getTcData().set("TcVoucher", vouchers);

    // Vouchers 1, 3, 4 and 7 are for clothes. Skin 1 has no ImgId and 7 has no row in TcSkin,
    // which leaves 3 and 4.
    EXPECT_EQ(column(cashGiftShopMod().getCashSkinData(ITEMTYPE::CLOTHES).first, "ItemId"), (Ids{3, 4}));
    const auto [heads, window] = cashGiftShopMod().getCashSkinData(ITEMTYPE::HEAD_ITEM);
    // Voucher 6 is for a head item too, but its gift ends at 18:00 and so lies outside the window
    // of the first gifts.
    EXPECT_EQ(column(heads, "ItemId"), (Ids{2, 5}));
    EXPECT_NE(window, "");
    setNow("2026-05-01 11:59:59");
    const auto [none, noWindow] = cashGiftShopMod().getCashSkinData(ITEMTYPE::HEAD_ITEM);
    EXPECT_EQ(none.size(), 0);
    EXPECT_EQ(noWindow, "");
}

TEST_F(CashGiftShopModTest, CostumesAreFoundTwoBoxesDeepAndTheFinestComeFirst) {
    const char* costumes =
        R"([{"CostumeId": 1, "Quality": 5, "CostumeType": 1, "CfgId": 1}, {"CostumeId": 2, "Quality": 6, "CostumeType": 3},
        {"CostumeId": 3, "Quality": 4, "CostumeType": 1, "CfgId": 2}, {"CostumeId": 4}, {"CostumeId": 5}, {"CostumeId": 6}])";
    const char* awards = "[[9025, 1, 1], [9030, 1, 1], [9026, 5, 1], [9026, 99, 1]]";
    login(with((R"([{"ActivityId": 3, "AwardList": )" + std::string(awards) + "}]").c_str()));
    setTable("TcCostume", costumes);
    setTable("TcItemChoosePackage", R"([{"ItemId": 1, "OptionsList": [[9025, 1, 1], [9025, 2, 1], [9030, 2, 1]]},
        {"ItemId": 2, "OptionsList": [[9025, 3, 1], [9026, 6, 1], [9030, 3, 1]]}, {"ItemId": 3, "OptionsList": [[9025, 4, 1]]}])");

    // Costume 1 comes both directly and from box 1 but is listed once. Box 1 holds box 2, which
    // gives costume 3; box 3 lies one level deeper, so costume 4 is not found. Costume 3 stands
    // before 1 although its Quality is lower, 4 against 5.
    const Value found = skinPreview::skinsIn(Value::parse(awards), ITEMTYPE::COSTUME_ITEM, "ImgId");
    EXPECT_EQ(column(found, "CostumeId"), (Ids{2, 3, 1}));
    EXPECT_TRUE(
        same(found[1], R"({"CostumeId": 2, "Quality": 6, "CostumeType": 3, "RoleType": 2, "sex": 1, "Gear": 1})"));
    // The exclusive list also takes costume 5 from the gift's direct 9026 award; the unknown 99
    // and the boxed 6 stay out.
    EXPECT_EQ(column(cashGiftShopMod().getExclusiveSkinData(), "CostumeId"), (Ids{2, 3, 1, 5}));
    // The rows found carry added fields such as sex and Gear, which must not end up in the shared
    // table.
    EXPECT_TRUE(same(dataMod().getTcData("TcCostume"), costumes)) << "the table is everybody's";
}
