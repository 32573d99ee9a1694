/*
 * Follows the group purchase from login to the end of its event. The login gives the sale window,
 * the later award window and the daily hours; list() then opens the shop and supplies the gifts,
 * and purchases, stage awards and the daily award work on that list. Red dots are read both from
 * the module and through the hub that gathers them. Logging in again, with the same or another
 * role, shows which state outlives a session.
 */
#include "modules/store/groupShopPack/GroupPurchaseMod.h"

#include "PayTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"

namespace {
using Status = GroupPurchaseMod::Status;

class GroupPurchaseModTest : public PayTest {
protected:
    GroupPurchaseModTest() { enter(); }

    // Kept apart from the constructor so that a test can log in a second time, after changing the
    // role if it needs to.
    void enter() {
        login(Value::parse(R"({"TbRole": {"RoleLv": 7}, "TbResources": {"Golds": 100}, "CrossGroupPurchaseActivity": {
            "ActivityId": 5, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-02 12:00:00",
            "AwardEndTime": "2026-05-03 12:00:00", "OpenTime": ["10:00:00", "22:00:00"]}})"));
    }

    // Gift 1 has stages at 10, 20, 40 and 80, which their keys do not tell in order.
    void list(const char* more) {
        const Value gifts =
            Value::parse(R"({"1": {"GiftCumulateCfgDict": {"2": [10], "1": [20], "7": [40], "9": [80]}}})");
        // Merged key by key, so a test can add fields to gift 1 without losing its stages.
        gifts.mergeDeep(Value::parse(more));
        groupPurchaseMod().enterGroupShopPack();
        EXPECT_EQ(answer(20101, {{"Stat", 0}, {"GiftInfoDict", gifts}, {"DailyAwardFlag", true}})["ActivityId"], 5);
    }
};
}

TEST_F(GroupPurchaseModTest, ItIsOpenWithinItsHoursBothEndsIncluded) {
    struct Case {
        const char* now;
        // These stand for getGroupShopIsOpen, getGroupShopIsOpen2 and getGroupActivityIsEntry, in
        // that order.
        bool isOpen, sells, hasEntry;
    };
    const GroupPurchaseMod& group = groupPurchaseMod();
    // The daily hours include 22:00:00, and sales include EndTime but not the second after it. The
    // entry shows even before StartTime and is gone at AwardEndTime, when getGroupShopIsOpen still
    // holds.
    for (const Case& c : {Case{"2026-04-30 12:00:00", false, false, true}, {"2026-05-01 09:59:59", false, false, true},
             {"2026-05-01 22:00:00", true, true, true}, {"2026-05-02 12:00:00", true, true, true},
             {"2026-05-02 12:00:01", true, false, true}, {"2026-05-03 12:00:00", true, false, false}}) {
        setNow(c.now);
        EXPECT_EQ(std::tuple(group.getGroupShopIsOpen(), group.getGroupShopIsOpen2(), group.getGroupActivityIsEntry()),
            std::tuple(c.isOpen, c.sells, c.hasEntry))
            << c.now;
    }
    setNow("2026-05-01 12:00:00");
    EXPECT_TRUE(groupShopPackMod().getGroupPopupShowBoxFlag());
    // The role is at level 7, so a limit of 8 stops the sale although the hour is right.
    setTable("TcActivityLimitCfg", R"([{"ActivityType": 2017, "RoleLvLimit": 8}])");
    EXPECT_FALSE(group.getGroupShopIsOpen2());

    // An empty block in the synced data takes the event away, and with it the hub's entry.
    updateTaskMod().compulsorySyncGameData(10053);
    agree(10053, R"({"CrossGroupPurchaseActivity": {}})");
    EXPECT_FALSE(groupShopPackMod().getMainGiftActivityIsEntry());
}

TEST_F(GroupPurchaseModTest, WhatSellsOutKeepsItsPlaceUntilTheNextListButIsNotSoldAgain) {
    list(
        R"({"1": {"GiftType": 1, "Price": 9, "LimitType": 1, "LimitTimes": 1}, "4": {"GiftType": 2, "Price": 1}, "5": {},
        "3": {"GiftType": 2, "Price": 1}, "2": {"GiftType": 1, "Price": 1, "LimitType": 0, "LimitTimes": 2, "TodayBuyCount": 3}})");
    // Gift 5 is empty and is not listed. Gift 2 arrives with 3 bought of 2 allowed and goes last,
    // although it shares its type with gift 1.
    GroupPurchaseMod& group = groupPurchaseMod();
    group.useGoldGetGift(1);
    agree(20104, R"({"GameGold": 91, "BuyCount": 1, "AwardList": [[3, 1, 2]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 91);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // One bought of one allowed leaves 0, but gift 1 still heads the list, because buying does not
    // sort it again; 3 and 4 follow by id.
    EXPECT_EQ(group.getLeft(group.getGiftInfoList(1)), 0);
    std::string order;
    for (const Value& gift : group.getGiftInfoList().items()) order += gift["GiftId"].text();
    EXPECT_EQ(order, "1342");
}

TEST_F(GroupPurchaseModTest, StagesStandAtEqualStepsOfTheBar) {
    list(R"({"1": {"Count": 30, "ProcessList": [1, 4]}, "2": {"Count": 1}})");
    GroupPurchaseMod& group = groupPurchaseMod();
    // The entries of ProcessList are positions in order of need, not stage keys. Position 1 needs
    // 10 and is claimed, position 2 needs 20 and is covered by the 30 bought, and position 4 stays
    // ahead despite its entry because 80 is not reached.
    EXPECT_EQ(group.getGiftProgressStatus(1),
        (std::vector{Status::claimed, Status::claimable, Status::ahead, Status::ahead}));
    // Four stages take a quarter of the bar each, and the way between two is filled evenly. A
    // count of 30 lies halfway from 20 to 40, which gives 0.5 + 0.125 = 0.625.
    for (auto [count, share] : {std::pair(5, 0.125), {10, 0.25}, {30, 0.625}, {80, 1.0}})
        EXPECT_DOUBLE_EQ(group.getGiftProcessValue(1, count), share);
    // Gift 2 has no stages, so its bar stays at 0 instead of dividing by their number.
    EXPECT_EQ(group.getGiftProcessValue(2, 1), 0);

    using Direction = GroupPurchaseMod::Direction;
    // By need the keys run 2, 1, 7, 9. Going back from 7 or forward from 2 passes over 1, and
    // where nothing is found the result is false.
    EXPECT_EQ(group.getProgressIndexId(1, 7, Direction::back), 2);
    EXPECT_EQ(group.getProgressIndexId(1, 2, Direction::forward), 7);
    EXPECT_FALSE(group.getProgressIndexId(1, 2, Direction::back) || group.getProgressIndexId(1, 7, Direction::forward));
    EXPECT_TRUE(same(group.getGiftCumulateCfg(1, 7), "[40]"));
}

TEST_F(GroupPurchaseModTest, OnlyABuyersStagesAndTheDailyAwardAreRed) {
    list(R"({"1": {"Count": 10}})");
    GroupPurchaseMod& group = groupPurchaseMod();
    EXPECT_TRUE(groupShopPackMod().getSummaryRed());
    group.getGiftDailyAward();
    agree(20103);
    // Ten are bought in all and the first stage needs 10, yet it is not red, since this player has
    // bought nothing.
    EXPECT_FALSE(groupShopPackMod().getSummaryRed());

    Heard heard{"update_group_shop_left_tab_red", "ui_update_new_group_purchase_btn_point"};
    // The payment makes the player a buyer, so the stage lights up. GiftId comes as text here and
    // must still find gift 1.
    deliver(R"({"Stat": 16, "GroupPurchasePayFeedBack": {"GiftId": "1", "BuyCount": 1, "RedDot": false}})");
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_TRUE(group.getProcessRed());
    EXPECT_FALSE(groupShopPackMod().getRedList().at("group_purchase")()) << "the server's word comes last";

    // Index 1 is the stage that needs 10, although the key 1 belongs to the one that needs 20.
    // Once it is claimed nothing is red.
    group.getGiftProcessAward(1, 1);
    EXPECT_TRUE(same(
        agree(20102, R"({"ProcessList": [1]})"), R"({"ActionId": 20102, "ActivityId": 5, "GiftId": 1, "Index": 1})"));
    EXPECT_FALSE(group.getProcessRed());
}

TEST_F(GroupPurchaseModTest, TheDailyAwardIsRememberedForTheSamePlayerAndEvent) {
    list("{}");
    enter();
    // The flag outlives a new login of the same role, while the gifts must be fetched again.
    EXPECT_TRUE(groupPurchaseMod().getDailyAwardFlag());
    EXPECT_EQ(groupPurchaseMod().getGiftInfoList().size(), 0);
    // Another role must not inherit the flag.
    role = 8;
    enter();
    EXPECT_FALSE(groupPurchaseMod().getDailyAwardFlag());
    list("{}");
    // A new ActivityId clears the flag as well, even within one session.
    groupPurchaseMod().updateGroupShopActivityCfg({{"ActivityId", 6}, {"AwardEndTime", "2026-05-03 12:00:00"}});
    EXPECT_FALSE(groupPurchaseMod().getDailyAwardFlag());
    groupPurchaseMod().setDailyAwardFlag(true);
    EXPECT_TRUE(groupShopPackMod().getSummaryRed());
    groupPurchaseMod().updateGroupShopActivityCfg(Value::table());
    EXPECT_FALSE(groupShopPackMod().getSummaryRed()) << "it is over";
}
