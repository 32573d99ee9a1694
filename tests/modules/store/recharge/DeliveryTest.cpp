/*
 * Feeds replies of the server to a logged-in client and checks what each one leaves behind: role,
 * items, records of the modules, boxes on the screen and events heard. A test logs in with the
 * state it needs, calls deliver with a reply and sometimes an order's listeners, then reads the
 * modules back. The order of effects matters as much as their result: state is stored first, then
 * the listener is told, then the event goes out. Several replies are bare, odd or met by failing
 * listeners, to show that the remaining effects still happen.
 */
#include "PayTest.h"
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/festivals/charity/CharityMod.h"
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/PlanCardMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "runtime/Switches.h"
#include "tools/random.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "value/lists.h"

#include <algorithm>

namespace {
using DeliveryTest = PayTest;
using Names = std::vector<std::string>;
}

// The amount is added to VipExp (30 + 4.5 = 34.5) and to TotalRecharge (10 + 4.5 = 14.5), while
// MonthRecharge is taken from the reply as it stands: 8.5, not 4 + 8.5.
TEST_F(DeliveryTest, TheRoleIsUpdatedBeforeAnybodyHearsOfIt) {
    login(Value::parse(R"({"TbRole": {"VipLv": 2, "VipExp": 30, "TotalRecharge": 10, "MonthRecharge": 4}})"));
    Value rise, report;
    sdkManager().sendEvent = [&](const std::string& name, const Value& told) {
        if (name == "roleviplvup") rise = told;
    };
    sdkManager().statistics = [&](const Value& told) { report = told; };
    // Taken before the delivery, because the event about the rise must carry the role as it was at
    // level 2.
    const Value before = roleMod().getBasicInfo();
    Heard heard{"recharge_success"};
    Names told;
    // Runs in the middle of the delivery: the two items must be owned already, and
    // recharge_success must not have been heard yet.
    const auto success = [&](Value) {
        told.push_back("owns " + std::to_string(itemMod().getItemNum(3, 1)));
        EXPECT_EQ(heard.take(), Names{});
    };
    deliver(
        R"({"Stat": 0, "Amount": 4.5, "VipLv": 3, "MonthRecharge": 8.5, "HasFirstRecharge": 1, "AwardList": [[3, 1, 2]]})",
        {.successListener = success, .rechargeAwardClose = [&] { told.push_back("closed"); }});

    EXPECT_TRUE(
        same(picked(roleMod().getRoleInfo(), {"VipLv", "VipExp", "TotalRecharge", "MonthRecharge", "HasFirstRecharge"}),
            R"({"VipLv": 3, "VipExp": 34.5, "TotalRecharge": 14.5, "MonthRecharge": 8.5, "HasFirstRecharge": 1})"));
    EXPECT_TRUE(rise["oldParam"]["extra"].sameContent(before));
    EXPECT_TRUE(same(report, R"({"cmd": "spPay", "amount": 4.5, "gold": 45})"));
    EXPECT_EQ(heard.take(), Names{"recharge_success"});
    passTime(500);
    tapText("OK");
    // The order counts: the listener hears first, and rechargeAwardClose follows only when the box
    // is closed with OK.
    EXPECT_EQ(told, (Names{"owns 2", "closed"}));
}

// Fields that the reply leaves out keep their values, and a HasFirstRecharge of 0 does not take
// back the 1 that the role already has.
TEST_F(DeliveryTest, ABareReplyShowsNothingAndForgetsNothing) {
    login(Value::parse(R"({"TbRole": {"VipLv": 2, "MonthRecharge": 4, "HasFirstRecharge": 1}})"));
    passTime(1000);
    // Clears what the login asked for, so that the request found at the end can only come from the
    // delivery.
    dropRequests(10051);
    deliver(R"({"Stat": 21, "AddVit": 5, "HasFirstRecharge": 0})");
    EXPECT_FALSE(isShown("Rewards"));
    EXPECT_TRUE(same(picked(roleMod().getRoleInfo(), {"VipLv", "MonthRecharge", "HasFirstRecharge"}),
        R"({"VipLv": 2, "MonthRecharge": 4, "HasFirstRecharge": 1})"));
    EXPECT_TRUE(isAsked(10051));
}

// The two award lists add up, 2 + 7 = 9 of the same item. The item data then holds this one entry,
// so the 55 vitality has not become an item.
TEST_F(DeliveryTest, VitalityIsShownButNotStoredAndWebExtrasAreBoth) {
    login();
    deliver(R"({"Stat": 21, "AddVit": 55, "AwardList": [[3, 1, 2]], "XqWebPaySourceAwardList": [[3, 1, 7]]})");
    EXPECT_TRUE(isShown("55"));
    EXPECT_TRUE(isShown("7"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 9);
    EXPECT_EQ(itemMod().getTbItemData().size(), 1);
}

// There is no AwardList here. The buffs alone must be enough for a box to confirm, and the event
// must be heard exactly once.
TEST_F(DeliveryTest, AnIslandGiftOfBuffsAloneIsToldOfAndLeavesTheShelf) {
    login();
    Heard heard{"island_second_dialog_check_gift_event_order"};
    deliver(R"({"Stat": 0, "ProductId": "12_9_3", "BuffList": [4]})");
    tapText("OK");
    EXPECT_EQ(heard.take().size(), 1u);
}

// Event 9 is running and the product has only one number after the 12. As that 4 may be the
// gift's, it must not be read as another event's id, which would keep the shelf from hearing of
// the sale.
TEST_F(DeliveryTest, ANumberThatMayBeTheGiftsNamesNoOtherEvent) {
    login({{"CrossIslandActivity", {{"ActivityId", 9}}}});
    Heard heard{"island_second_dialog_check_gift_event_order"};
    deliver(R"({"Stat": 0, "ProductId": "12_4", "BuffList": [4]})");
    tapText("OK");
    EXPECT_EQ(heard.take().size(), 1u);
}

// Three listeners throw during one delivery: two on events and the order's own. The level, the
// items, the pay record and both later events must come through all the same.
TEST_F(DeliveryTest, AFailingListenerCostsNothingThatWasPaidFor) {
    login();
    const auto fails = [](Value) { throw std::runtime_error("broken screen"); };
    const Listener screen(fails);
    for (const char* event : {"role_update_info", "update_celebration_coin_num"})
        eventManager().addEventListener(event, screen);
    Heard heard{"celebration_success_recharge", "recharge_success"};
    deliver(R"({"Stat": 15, "VipLv": 1, "AwardList": [[3, 1, 2]], "AnniversaryPayRecord": {"4": 1}})",
        {.successListener = fails});
    EXPECT_EQ(roleMod().getVipLv(), 1);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_TRUE(same(celebrationMod().getRoleData()["PayRecord"], R"({"4": 1})"));
    EXPECT_EQ(heard.take(), (Names{"celebration_success_recharge", "recharge_success"}));
    // The failures are not swallowed: they are found in reports, which is emptied here as it is
    // read.
    EXPECT_FALSE(std::exchange(reports, {}).empty());
}

// Unlocking hands out the awards of days already signed, here 44 of an item. With an empty
// ReissueAwardList there is nothing to list, so a sentence is shown instead.
TEST_F(DeliveryTest, TheCalendarsTrackPaysForTheDaysThatAreSigned) {
    login();
    deliver(R"({"Stat": 5, "IsUnlockAdvancedAward": 1, "ReissueAwardList": [[3, 1, 44]]})");
    EXPECT_EQ(calendarActivityMod().getCalendarActivityRole()["IsUnlockAdvancedAward"], 1);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 44);
    EXPECT_TRUE(isShown("44"));
    deliver(R"({"Stat": 5, "IsUnlockAdvancedAward": 1, "ReissueAwardList": []})");
    EXPECT_TRUE(isShown("The surprises are unlocked."));
}

// A record in the reply replaces the one with the same GiftId, so a count goes from 0 to 2 as the
// server says. A gift without a record gets a new one, as GiftId 2 does.
TEST_F(DeliveryTest, FestivalsCountTheirGiftsAlsoWithoutAwards) {
    login();
    playerRegressMod().getPlayerRegressData().merge(Value::parse(R"({
        "RoleCashGift": [{"GiftId": 1, "GiftType": 1, "BuyCount": 0}], "RoleLimitGift": [{"GiftId": 1, "GiftType": 2}]})"));
    deliver(R"({"Stat": 10, "PlayerRegressCashGiftRecord": {"GiftId": 1, "GiftType": 1, "BuyCount": 2}})");
    EXPECT_EQ(playerRegressGiftMod().getPlayerRegressCashBuyTimes(1), 2);
    deliver(R"({"Stat": 10, "PlayerRegressCashGiftRecord": {"GiftId": 2, "GiftType": 1, "BuyCount": 1}})");
    EXPECT_EQ(playerRegressGiftMod().getPlayerRegressCashBuyTimes(2), 1) << "it was not bought before";
    deliver(R"({"Stat": 11, "PlayerRegressGiftName": "Welcome Back", "AwardList": [[3, 1, 1]],
        "PlayerRegressLimitGiftRecord": {"GiftId": 1, "GiftType": 2, "BuyCount": 3}})");
    EXPECT_EQ(playerRegressGiftMod().getPlayerRegressRoleLimitGiftCfg(1)["BuyCount"], 3);
    EXPECT_TRUE(isShown("Welcome Back"));

    Value bought;
    const Listener button([&](Value giftId) { bought = giftId; });
    eventManager().addEventListener("charity_update_buy_btn", button);
    deliver(R"({"Stat": 35, "CharityGiftBuyList": [{"GiftId": 4, "BuyCount": 1}], "CharityRole": {"Score": 9}})");
    EXPECT_EQ(charityMod().getCurrentGiftNum(4), 1);
    EXPECT_EQ(charityMod().getRoleData()["Score"], 9);
    EXPECT_EQ(bought, 4);

    // GiftData alone does not say whose gift it is. The same data is ignored with Stat 4 and
    // counted with Stat 37.
    deliver(R"({"Stat": 4, "GiftData": {"GiftId": 2, "BuyCount": 1}})");
    EXPECT_EQ(jadeFishShopMod().getRoleGiftDataList().size(), 0) << "another kind of product";
    deliver(R"({"Stat": 37, "GiftData": {"GiftId": 2, "BuyCount": 1}})");
    EXPECT_EQ(jadeFishShopMod().getRoleGiftDataList().size(), 1);
}

// The id is the second part of the product: 7_1 raises the count of record 1 from 1 to 2. A plain
// 7 has no second part and must not be mistaken for record 7, which is listed here to catch just
// that.
TEST_F(DeliveryTest, AMilestoneGiftIsCountedAlsoWithoutAwards) {
    login();
    timeLimitCashAwardMod().setRoleRecordList(
        Value::parse(R"([{"CashTimeLimitId": 1, "BuyCount": 1}, {"CashTimeLimitId": 7}])"));
    for (const char* reply : {R"({"Stat": 7, "ProductId": "7_1"})", R"({"Stat": 7, "ProductId": "7"})"}) deliver(reply);
    EXPECT_EQ(timeLimitCashAwardMod().getRoleRecordByCashTimeLimitId(1)["BuyCount"], 2);
    EXPECT_FALSE(timeLimitCashAwardMod().getRoleRecordByCashTimeLimitId(7)["BuyCount"]);
}

// The first entry is a plain list that names no event, the second names the running event 6. Both
// go to the same count: 5 + 2 = 7.
TEST_F(DeliveryTest, AnEventsCoinsAreCountedOnceWhetherOrNotTheyNameIt) {
    login(Value::parse(R"({"Anniversary": {"ActivityData": {"ActivityId": 6}}})"));
    deliver(R"({"Stat": 15, "AwardList": [[37, 1, 5], {"ItemType": 37, "ItemId": 1, "Count": 2, "ActivityId": 6}]})");
    EXPECT_EQ(celebrationMod().getItemActivityCount(1), 7);
}

// With awards a box opens, and the listener is called when OK closes it. With an empty list there
// is no box to wait for, so the listener is called during the delivery.
TEST_F(DeliveryTest, ACardsListenerWaitsForItsBoxIfThereIsOne) {
    login(Value::parse(R"({"Cat": {}, "TbRoleWelfare": {"MonthPlanCatStage": 0}})"));
    switches().i18n.set("OPEN_NEW_MONTH_AND_YEARS_CARD", true);
    int told = 0;
    Value pet;
    const OrderCheck order{.successListener = [&](Value) {
        told++;
        pet = welfareMod().getWelfareData("CurrentAnimal");
    }};
    deliver(
        R"({"Stat": 1, "MonthPlanExpireTime": "2026-06-01 00:00:00", "MonthPlanDayStatus": "then", "AwardList": [[3, 1, 1]]})",
        order);
    EXPECT_TRUE(isShown("Month Card"));
    EXPECT_EQ(told, 0);
    tapText("OK");
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(planCardMod().checkNewAndOldMonthAndYearCard(PlanCardMod::month))
        << "though its pet has made no progress";
    EXPECT_TRUE(same(welfareMod().getWelfareData(), R"({"MonthPlanCatStage": 0, "CurrentAnimal": 1,
        "MonthPlanExpireTime": "2026-06-01 00:00:00", "MonthPlanDayStatus": "then"})"));

    // The same order serves again, so told goes from 1 to 2 without a tap. ActivityClass and
    // ActivityType are in the reply to tempt the client into treating it as an event's product.
    deliver(
        R"({"Stat": 2, "YearPlanExpireTime": "2027-05-01 00:00:00", "ActivityClass": 1, "ActivityType": 100,
            "AwardList": []})",
        order);
    EXPECT_FALSE(isShown("Event Over")) << "2 is a year card";
    EXPECT_EQ(told, 2);
    EXPECT_EQ(pet, 2) << "the records are stored first";
    EXPECT_FALSE(planCardMod().isYearPlanExpired());
}

// The same reply comes twice. The first finds HasPurchase at 0 and stores the purchase but leaves
// the steps at [0, 0]; the second finds it bought and marks a step.
TEST_F(DeliveryTest, ANationalFundTakesItsStepsOnlyOnceItIsBought) {
    login(Value::parse(R"({"FundData": {"FundStatus": {"HasPurchase": 0, "AchieveStatus": [0, 0]}}})"));
    const char* reply = R"({"Stat": 6, "FundType": 1, "HasPurchase": 2, "AchieveStatus": [1, 1]})";
    deliver(reply);
    EXPECT_TRUE(same(nationalFundMod().getNationalFundStatus()[1], R"({"HasPurchase": 2, "AchieveStatus": [0, 0]})"));
    deliver(reply);
    EXPECT_TRUE(same(nationalFundMod().getNationalFundStatus()[1]["AchieveStatus"], "[0, 1]"));
}

// Records of many modules come in one reply whose Stat is 10. Each module must take its own
// whatever the Stat, while a single OK shows that the boxes have not piled up.
TEST_F(DeliveryTest, EveryRecordOfAReplyIsTakenButOnlyOneBoxShown) {
    login();
    deliver(
        R"({"Stat": 10, "PlayerRegressGiftName": "Welcome Back", "AwardList": [[3, 1, 1]], "FirstRechargeTime": "now",
        "IsSpecialFirstRecharge": 1, "SpecialFirstRechargeStatus": [1], "RoleNewGrowthPlanData": {"PlanId": 3},
        "LimitFundData": {"401": {"FundStatus": 4}}, "MinisterFundData": {"ActivityId": 9}, "RoleRecord": {"IsGetWelfare": 1},
        "FriendCashGift": {"ProductRecord": {"ProductId": 2, "BuyNum": 5}}})");
    EXPECT_TRUE(isShown("Welcome Back"));
    EXPECT_EQ(timesShown("OK"), 1);
    EXPECT_EQ(picked(roleMod().getRoleInfo(), {"FirstRechargeTime", "IsSpecialFirstRecharge"}).size(), 2);
    EXPECT_TRUE(same(firstRechargeMod().getFirstRechargeData()["newGetStatus"], "[1]"));
    EXPECT_EQ(growthPlanMod().getNewGrowthPlanListData()["roleGrowthPlanData"]["PlanId"], 3);
    EXPECT_EQ(limitFundMod().getFundStatus(LimitFundMod::emperorFund), 4);
    EXPECT_TRUE(generalFundMod().getRoleDataByActivity(9));
    EXPECT_EQ(vipPackMod().getRoleRecord()["IsGetWelfare"], 1);
    EXPECT_EQ(friendGiftMod().getProductRecord(2), 5);
}

// The 7 and the "x" are skipped one by one, so the entry after them is still given: 2 of the first
// item and 5 of the second.
TEST_F(DeliveryTest, AnEntryThatIsNoAwardCostsThePlayerNoneOfTheOthers) {
    login();
    deliver(R"({"Stat": 0, "AwardList": [[3, 1, 2], 7, "x", [3, 2, 5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_EQ(itemMod().getItemNum(3, 2), 5);
}

// Repeats the same rise 20 times, setting the level back before each round, and counts the boxes
// by their Later button. The fixed seed makes the count the same on each run; the bounds only ask
// for sometimes, more than 0 and fewer than 12.
TEST_F(DeliveryTest, AReviewIsSometimesAskedForAfterARiseToTheMiddleLevels) {
    sdkManager().appReview = [] {};
    const auto timesAsked = [&](int from, int to, int hasReviewed) {
        login({{"Emperor", {{"EvaluationAwardStatus", hasReviewed}}}});
        seedRandom(1);
        for (int round = 0; round < 20; round++) {
            roleMod().updateRoleInfo("VipLv", from);
            deliver(Value{{"Stat", 0}, {"VipLv", to}}.json().c_str());
        }
        passTime(2000);
        return timesShown("Later");
    };
    for (const int level : {3, 6}) {
        const auto times = timesAsked(level - 1, level, 0);
        EXPECT_TRUE(times > 0 && times < 12) << level << ": " << times;
    }
    // No question for a rise to 7 or to 2, for a level that stays at 3, or for a player who has
    // reviewed. Counts cannot be negative, so a sum of 0 means that each is 0.
    EXPECT_EQ(timesAsked(6, 7, 0) + timesAsked(1, 2, 0) + timesAsked(3, 3, 0) + timesAsked(2, 3, 1), 0);
}
