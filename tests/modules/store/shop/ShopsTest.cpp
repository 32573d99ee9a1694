// The item shop, the festival shop, and the offers that reward recharging.
#include "PayTest.h"
#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/shop/ShopMod.h"
#include "modules/store/shopActivity/ShopActivityMod.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "modules/store/topUp/TopUpMod.h"
#include "modules/store/topUp/TopUpPosterMod.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"

namespace {
class ShopsTest : public PayTest {
protected:
    // Logs in a role of VIP level 2 with 100 Golds and adds `blocks` to its login data. Setting
    // `role` first makes it another player.
    void enter(const char* blocks = "{}", const char* now = "2026-05-01 12:00:00") {
        const Value roleData = Value::parse(blocks);
        roleData.merge(
            {{"TbResources", {{"Golds", 100}}}, {"TbRole", {{"RoleGuid", role}, {"NickName", "Ann"}, {"VipLv", 2}}}});
        login(roleData, now);
    }

    template <class Pick> static Value each(const Value& list, Pick pick) {
        const Value all = Value::table();
        for (const Value& entry : list.items()) all.push(pick(entry));
        return all;
    }
};

constexpr const char* festival =
    R"({"CrossFestivalShopActivity": {"AwardRed": true, "ActivityData": {"ActivityId": 5, "EndTime": "2026-05-02 22:00:00"}}})";
// Gifts 2 and 3 share condition 2, so one progress value can reach both; the parameter of gift 2
// is text. Gift 4 asks for 99 but is listed in CanUnlockList.
constexpr const char* milestones =
    R"({"CashTimeLimitGift": {"CanUnlockList": [4], "RoleRecordList": [], "CashTimeLimitCfgList": [
    {"CashTimeLimitId": 1, "ConditionId": 1, "ConditionParam": 9, "Amount": 9}, {"CashTimeLimitId": 2, "ConditionId": 2, "ConditionParam": "5", "Amount": 1},
    {"CashTimeLimitId": 3, "ConditionId": 2, "ConditionParam": 6, "Amount": 2}, {"CashTimeLimitId": 4, "ConditionId": 5, "ConditionParam": 99, "OpenStatus": 2}]}})";
}

// Row 3 has the ItemId of row 1 but another ItemType. It stays in the shop with the switch off, so
// the id alone does not hide a product.
TEST_F(ShopsTest, GoodsOfAFeatureThatIsOffAreNotSold) {
    enter();
    setTable("TcShop", R"([{"Id": 1, "ItemType": 3, "ItemId": 23}, {"Id": 2, "ItemType": 3, "ItemId": 109},
        {"Id": 3, "ItemType": 5, "ItemId": 23, "VipLimitNum": {"2": 4}}])");
    // Kept so that the switch can be put back after the loop. A failing EXPECT does not leave the
    // function, so that line still runs.
    const Value before = switches().i18n["IF_OPEN_REINCARNATION"];
    for (const bool isOn : {false, true}) {
        switches().i18n.set("IF_OPEN_REINCARNATION", isOn);
        EXPECT_EQ(shopMod().getTcShopCfg().size(), isOn ? 3 : 1);
        EXPECT_EQ(shopMod().isInShop(3, 109), isOn);
    }
    switches().i18n.set("IF_OPEN_REINCARNATION", before);
    // Without a second argument the player's own VIP level 2 is looked up, giving 4. Level 0 has
    // no entry in VipLimitNum and yields 0.
    EXPECT_EQ(shopMod().getShopItemVipLimitNum(3), 4);
    EXPECT_EQ(shopMod().getShopItemVipLimitNum(3, 0), 0);
}

// BuyNum in a reply is the new total: after replies of 1 and 2 the count is 2, where adding them
// would give 3. Another RoleGuid starts again at 0.
TEST_F(ShopsTest, APurchaseIsCountedForItsRoleAlone) {
    enter();
    const Value request{{"ShopId", 1}, {"ItemCfgId", 9}};
    for (const char* reply : {R"({"BuyNum": 1, "GameGold": 70})", R"({"BuyNum": 2, "Award": [[3, 9, 1]]})"}) {
        // The replies carry no ItemCfgId, so the 9 that the callback sees has to come from the
        // request.
        shopMod().buyItem(request, [](const Value& answered) { EXPECT_EQ(answered["ItemCfgId"], 9); });
        agree(13403, reply);
    }
    EXPECT_EQ(request.size(), 2);
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
    EXPECT_EQ(shopMod().getBuyNum(1), 2);
    role = 8;
    enter();
    EXPECT_EQ(shopMod().getBuyNum(1), 0);
}

// Stat 100 says that no gift is left: it runs the second callback without a toast and turns
// isHaveGift() off. A reply with GiftData counts as having gifts even when its BuyNumList is
// empty.
TEST_F(ShopsTest, TheEndOfTheGiftsIsNoError) {
    enter();
    bool isOver = false;
    shopMod().getGiftData({});
    agree(13402, R"({"GiftData": {"BuyNumList": []}})");
    EXPECT_TRUE(shopMod().isHaveGift());
    shopMod().getGiftData({}, [&] { isOver = true; });
    answer(13402, {{"Stat", 100}, {"Info", "Over"}});
    EXPECT_TRUE(isOver && toasts().empty());
    EXPECT_FALSE(shopMod().isHaveGift());
}

// The next time is strictly later than now, so at 10:00:00 it is already 18:00:00. After the day's
// last time it moves to the next day, and it is empty if that lies beyond the activity's end.
TEST_F(ShopsTest, TheStockIsRefilledAtTheNextOfItsTimes) {
    enter(festival);
    const Value times = Value::list({"10:00:00", "18:00:00"}), products = Value::list({{{"RefreshTime", times}}});
    struct Case {
        const char *now, *next;
        bool isNear;
    };
    // The notice starts 90 seconds ahead: at 09:58:29 there are 91 left and it is off. In the last
    // row the next refill would be on 3 May, after the festival.
    for (const Case& c :
        std::initializer_list<Case>{{"2026-05-01 09:58:29", "2026-05-01 10:00:00", false},
            {"2026-05-01 09:58:30", "2026-05-01 10:00:00", true}, {"2026-05-01 10:00:00", "2026-05-01 18:00:00", false},
            {"2026-05-01 19:00:00", "2026-05-02 10:00:00", false}, {"2026-05-02 18:00:00", "", false}}) {
        setNow(c.now);
        EXPECT_EQ(shopActivityMod().getNextRefreshTime(times).text(), c.next) << c.now;
        EXPECT_EQ(shopActivityMod().ifShowUpdateNotice(products), c.isNear) << c.now;
    }
}

// The input is the exact reverse of the expected order. Product 1, bought twice with a limit of 1,
// sinks to the end. Of the two with IsSnapUp, 7 has a RefreshTime and leads, while 2 has none and
// falls behind the ordinary goods.
TEST_F(ShopsTest, ProductsThatCanBeHadComeFirst) {
    enter(festival);
    const Value products = Value::parse(R"([{"ProductId": 1, "BuyLimit": 1, "BuyTimes": 2},
        {"ProductId": 2, "BuyLimit": 1, "IsSnapUp": 1}, {"ProductId": 3, "BuyLimit": 1, "Price": [0, 5], "OrderId": 2},
        {"ProductId": 4, "BuyLimit": 1, "Price": [0, 5], "OrderId": 1}, {"ProductId": 5, "BuyLimit": 1, "Price": [0, 9]},
        {"ProductId": 6, "BuyLimit": 1, "Discount": 0.5}, {"ProductId": 7, "BuyLimit": 1, "IsSnapUp": 1, "RefreshTime": ["10:00:00"]}])");
    // sortItemGroup() reorders the list it is given and reads each product under `itemData`.
    // Products 3 and 4 cost the same, so the lower OrderId puts 4 first.
    const Value wrapped = each(products, [](const Value& product) { return Value{{"itemData", product}}; });
    shopActivityMod().sortItemGroup(wrapped);
    EXPECT_TRUE(
        same(each(wrapped, [](const Value& one) { return one["itemData"]["ProductId"]; }), "[7, 6, 5, 4, 3, 2, 1]"));
}

TEST_F(ShopsTest, ARefusedPurchaseCorrectsTheStock) {
    enter(festival);
    ShopActivityMod& shop = shopActivityMod();
    int refreshes = 0;
    shop.buyItem({9, 0, 1, 2}, {}, [&] { refreshes++; });
    // Refresh 0 makes the shop ask for the stock anew, while the refresh callback runs after
    // either kind of refusal.
    answer(18402, {{"Stat", 1}, {"Info", "Late"}, {"Refresh", 0}});
    EXPECT_TRUE(same(agree(18401, R"({"SnapUpProductRemaining": [{"8": 1}, {"9": 4}]})"),
        R"({"ActionId": 18401, "ProductType": 2, "ActivityId": 5})"));
    EXPECT_EQ(shop.getSnapUpProductRemaining(2, 9), 4);
    shop.buyItem({9, 0, 1, 2}, {}, [&] { refreshes++; });
    // Refresh 1 sets the stock of product 9 to 0 on the spot, without another 18401 request.
    answer(18402, {{"Stat", 1}, {"Info", "Gone"}, {"Refresh", 1}});
    EXPECT_EQ(shop.getSnapUpProductRemaining(2, 9), 0);
    EXPECT_EQ(refreshes, 2);
    EXPECT_FALSE(isAsked(18401));
}

// AwardStatus lists the claimed tasks. At a progress of 5, task 1 is claimed, task 2 can be
// claimed and task 3, which needs 6, is not reached and so does not keep the dot.
TEST_F(ShopsTest, TheFestivalsTasksKeepItsDotUntilAllAreClaimedOrAnotherBegins) {
    enter(festival);
    ShopActivityMod& shop = shopActivityMod();
    const auto load = [&] {
        shop.enterShopActivity(1, {});
        agree(18401, R"({"TaskData": [{"TaskType": 1, "ProgressValue": 5, "AwardStatus": [1]}], "TaskCfg": [
            {"TaskType": 1, "TaskId": 1, "ProgressValue": 1}, {"TaskType": 1, "TaskId": 2, "ProgressValue": 5}, {"TaskType": 1, "TaskId": 3, "ProgressValue": 6}]})");
    };
    load();
    EXPECT_TRUE(same(each(shop.getSortTask(), [](const Value& row) { return row["TaskId"]; }), "[3, 2, 1]"));
    shop.getActiveAward(2, 1, {});
    agree(18403, R"({"TaskData": {"TaskType": 1, "ProgressValue": 5, "AwardStatus": [1, 2]}})");
    EXPECT_FALSE(shop.ifShowRedPoint());
    // Loading again makes task 2 claimable once more, so it is the change of ActivityId from 5 to
    // 6 that has to clear the dot.
    load();
    shop.setCrossFestivalShopActivity({{"ActivityData", {{"ActivityId", 6}}}});
    EXPECT_FALSE(shop.ifShowRedPoint());
}

TEST_F(ShopsTest, ATopUpActivityIsRedWhileSomethingIsLeftToClaim) {
    enter();
    struct Case {
        int kind;
        const char* reply;
        bool isRed;
    };
    // The empty reply leaves the list's states [0, 1] in force, and the 1 is claimable. Kind 36
    // compares times reached with times claimed, up to AwardLimit: 2 against 1 is red, but 3
    // against 2 is not, because the limit of 2 is used up.
    for (const Case& c : std::initializer_list<Case>{{1, R"({"AchieveStatus": [2, 0]})", false}, {1, "{}", true},
             {36, R"({"AchieveDict": {"6": 1}})", true},
             {36, R"({"AchieveDict": {"6": 1}, "AwardDict": {"6": 1}})", false},
             {36, R"({"AchieveDict": {"6": 2}, "AwardDict": {"6": 1}})", true},
             {36, R"({"AchieveDict": {"6": 3}, "AwardDict": {"6": 2}})", false}}) {
        topUpMod().askTopUpList({});
        agree(11810,
            R"({"TbWelfareActivity": [{"ActivityId": 1, "AchieveState": [0, 1], "ConfigData": [[6]], "AwardLimit": [2]}]})");
        topUpMod().askAwards(1, 1, {}, c.kind);
        agree(11812, c.reply);
        EXPECT_EQ(topUpMod().getSingleTopUpData(1)["ShowRed"], Value(c.isRed)) << c.reply;
    }
}

// A synced [2, 1] raises the flag and a later [2, 0] does not take it back. It falls when a newly
// fetched list holds no claimable 1.
TEST_F(ShopsTest, AnAwardThatASyncTellsOfWaitsUntilANewerListComes) {
    enter();
    const auto fetchList = [] { topUpMod().askTopUpList({}); };
    fetchList();
    agree(11810, R"({"TbWelfareActivity": [{"ActivityId": 1, "AchieveState": [2]}]})");
    EXPECT_FALSE(topUpMod().hasAward());
    for (const char* states : {"[2, 1]", "[2, 0]"}) {
        topUpMod().noteWelfare(Value::list({0, 0, 0, 0, 0, Value::parse(states)}));
        EXPECT_TRUE(topUpMod().hasAward()) << states;
    }
    fetchList();
    agree(11810, R"({"TbWelfareActivity": [{"ActivityId": 1, "AchieveState": [2, 2]}]})");
    EXPECT_FALSE(topUpMod().hasAward());
}

// The third entry of ShowWelfare holds the prizes of two tiers, the sixth their states, where 2
// means taken. Frame 80 is found by following tier 2 through package 1, package 2 and exchange row
// 8. SkinOfNew pairs an id with an item type.
TEST_F(ShopsTest, PostersShowPrizesThatThePlayerLacksOnceALogin) {
    const char* event =
        R"({"SkinOfNew": [[4, 9025], [5, 11]], "ShowWelfare": [0, 0, [[[9029, 7, 1], [3, 81, 1]], [[9030, 1, 1]]], "now", 0, [2, 0]]})";
    enter(event);
    setTable("TcItemType", R"([{"ItemType": 9029, "CfgTable": "TcItemExchange", "KeyName": "ItemId"}])");
    setTable("TcItemExchange", R"([{"ItemId": 7, "ExchangeItemType": 27, "ExchangeItemId": 70},
        {"ItemId": 8, "ExchangeItemType": 27, "ExchangeItemId": 80}, {"ItemId": 9, "ExchangeItemType": 11, "ExchangeItemId": 90}])");
    setTable("TcItemChoosePackage",
        R"([{"ItemId": 1, "OptionsList": [[9030, 2, 1], [9025, 4, 1]]}, {"ItemId": 2, "OptionsList": [[9029, 8, 1], [9029, 9, 1]]}])");
    TopUpPosterMod& posters = topUpPosterMod();
    EXPECT_TRUE(same(posters.checkShowHeadFramePopups().ids, "[80]"));
    EXPECT_FALSE(posters.checkShowRechargeJoinBox()) << "the clothes lie two boxes deep";
    EXPECT_TRUE(same(posters.checkShowPalaceCostumePopups().ids, "[81]"));
    EXPECT_FALSE(posters.checkShowPalaceCostumePopups().isDue) << "its tier was taken";
    EXPECT_TRUE(same(posters.getTopUpSkinTable(), "[4]"));
    EXPECT_TRUE(same(topUpMod().getNewSkinList(11), "[5]"));
    posters.setHeadFrameShowPopups(true);
    EXPECT_FALSE(posters.checkShowHeadFramePopups().isDue);
    // Here SkinOfNew holds bare ids without a type; both then count as type 9025 and none as type
    // 11.
    enter(R"({"SkinOfNew": [4, 5]})");
    EXPECT_TRUE(posters.checkShowFramePopups() && posters.getTotalRecharge()["AwardList"]);
    EXPECT_TRUE(same(topUpMod().getNewSkinList(9025), "[4, 5]"));
    EXPECT_EQ(topUpMod().getNewSkinList(11).size(), 0);
}

// If progress reaches several gifts at once, the last becomes pending: level 6 meets the 5 of gift
// 2 and the 6 of gift 3, and 3 is chosen. Gifts already unlocked do not become pending again.
TEST_F(ShopsTest, ProgressMakesTheLastReachedGiftPendingUntilItIsUnlocked) {
    enter();
    TimeLimitCashAwardMod& gifts = timeLimitCashAwardMod();
    gifts.askForData();
    agree(10060, milestones);
    gifts.askForData();
    EXPECT_FALSE(isAsked(10060));
    // Clears the pending gift first, so that a result of 0 means this progress made none pending.
    const auto pendingAfter = [&](int condition, int progress) {
        gifts.setUnlockCashTimeLimitId();
        gifts.tellIfCanUnlock(condition, progress);
        return gifts.getUnlockCashTimeLimitId().integer();
    };
    EXPECT_EQ(pendingAfter(2, 4), 0);
    EXPECT_EQ(pendingAfter(2, 5), 2);
    roleMod().roleLvUp({});
    agree(10104, R"({"RoleLv": 6})");
    EXPECT_EQ(gifts.getUnlockCashTimeLimitId(), 3);
    EXPECT_EQ(pendingAfter(5, 0), 4);
    // Gift n ends n minutes after noon. Gift 3 is answered twice and still has one record, and
    // gift 4 does not appear in the record list.
    for (const int id : {1, 2, 3, 4, 3}) {
        gifts.unlockAward(id, {});
        const Value record{{"CashTimeLimitId", id}, {"EndTime", secToDate(dataMod().getNowTime() + 60 * id)}};
        answer(17702, {{"Stat", 0}, {"CashTimeLimitRoleRecord", record}});
    }
    EXPECT_EQ(pendingAfter(2, 6) + pendingAfter(5, 0), 0);
    EXPECT_TRUE(
        same(each(gifts.getRoleRecordList(), [](const Value& one) { return one["CashTimeLimitId"]; }), "[3, 2, 1]"));
    // Gift 1 ends at this very second and counts as over. The end reported is now that of gift 2,
    // the nearest among those still running.
    setNow("2026-05-01 12:01:00");
    EXPECT_FALSE(gifts.getActivityOrder(1));
    EXPECT_EQ(pendingAfter(1, 9), 0) << "it was on sale";
    EXPECT_EQ(gifts.getEndTime(), "2026-05-01 12:02:00");

    role = 8;
    enter();
    EXPECT_FALSE(gifts.getRoleRecordList());
    gifts.askForData();
    EXPECT_TRUE(isAsked(10060));
}

TEST_F(ShopsTest, ARechargeWorksTowardsTheNextDayUntilTodaysIsUnlocked) {
    enter(R"({"SuperWelfare": {"SuperWelfareActivity": {"ActivityId": 3}}})");
    SuperValuePurchaseMod& purchase = superValuePurchaseMod();
    EXPECT_FALSE(purchase.getActivityRedDotStatus());
    purchase.enterSuperValuePurchase({});
    // Day 1 has 300 and is past the amount of 299.99; day 2 has 299.5 and falls just short, so
    // page 2 is the one to recharge for.
    agree(19201, R"({"SuperWelfareActivity": {"CumulateAmount": 299.99},
        "SuperWelfareRecord": {"Recharge": [300, 299.5], "CurrentDayIdx": 1, "HasUnlockDays": 1, "CumulateAwardStatus": [2, 0, 0]}})");
    EXPECT_EQ(purchase.getShowPage(), 2);
    EXPECT_EQ(purchase.checkUnlockPageToRecharge(), 2);
    // Day 2 now has its 300, yet the page stays at 2 instead of moving to 3. The new status 1
    // turns the dot on.
    deliver(
        R"({"Stat": 0, "SuperWelfareRecord": {"Recharge": [300, 300], "HasUnlockDays": 2, "CumulateAwardStatus": [2, 1, 0]}})");
    EXPECT_EQ(purchase.checkUnlockPageToRecharge(), 2);
    EXPECT_TRUE(purchase.getActivityRedDotStatus());
}

// The two lists in GiftAwardList make two days of payment. A card bought on 1 May pays until the
// end of 2 May, although its sale ends as that day begins.
TEST_F(ShopsTest, ACardPaysADayAtATimeAlsoAfterItsSale) {
    enter(
        R"({"FestivalCashActivity": {"ActivityList": [{"ActivityId": 4, "ThemeId": 9, "StartTime": "2026-05-01 00:00:00",
        "EndTime": "2026-05-02 00:00:00", "GiftAwardList": [[], []]}]}})");
    WeeklyCardMod& cards = weeklyCardMod();
    const Value card = cards.getWeeklyCardInfo(4);
    EXPECT_EQ(cards.getOffer().name, "Festival Card");
    EXPECT_TRUE(groupShopPackMod().getGroupShopIconRed());
    WeeklyCardMod::setDayLoginRed(card);
    EXPECT_FALSE(cards.getSummaryRed());

    deliver(R"({"Stat": 19, "FestivalCashRoleRecord": {"ActivityId": 4, "BuyTime": "2026-05-01 11:30:00"}})");
    EXPECT_TRUE(cards.getWeeklyCardRed());
    EXPECT_FALSE(cards.getOffer().card) << "it still has its tab";
    // The claim is made with a copy, so the claimed day has to be recorded in the module's own
    // data for the dot to go out.
    cards.getDayAward(card.copy(), 1, {});
    agree(20110, R"({"GiftStat": [1]})");
    EXPECT_EQ(secToDate(WeeklyCardMod::judgeActivityOpen(card).paysUntil), "2026-05-02 23:59:59");
    struct Case {
        const char* now;
        bool isRed, hasTab;
    };
    // The day changes one second after midnight: at 00:00:00 on 2 May the claimed first day still
    // counts, at 00:00:01 the second award waits. At 00:00:01 on 3 May the dot and the tab are
    // gone.
    for (const Case& c :
        std::initializer_list<Case>{{"2026-05-02 00:00:00", false, true}, {"2026-05-02 00:00:01", true, true},
            {"2026-05-03 00:00:00", true, true}, {"2026-05-03 00:00:01", false, false}}) {
        setNow(c.now);
        EXPECT_EQ(groupShopPackMod().getRedList().at("weekly_card_4")(), c.isRed) << c.now;
        EXPECT_EQ(groupShopPackMod().getMainGiftActivityIsEntry(), c.hasTab) << c.now;
    }
}
