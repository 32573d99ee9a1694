/*
 * Walks through the store pages as a player would and checks the client against the practice
 * court. A test opens an entrance with visit(), presses rows and buttons by their texts, then
 * looks at the request that was sent, the text on screen and the state on both sides. Purchases
 * for money can go through pay(), which stops at the delivery box, so the caller has to press OK
 * before going on. Where a test needs another situation, it changes the court's data, the client's
 * data or the clock.
 */
#include "Fault.h"
#include "WalkTest.h"
#include "interceptRequests.h"
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/groupShopPack/DragonLotteryMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/store/monthEndFund/MonthEndFundMod.h"
#include "moveDeviceClock.h"
#include "practice/Till.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "topLayer.h"

namespace {
class StorePagesTest : public WalkTest {
protected:
    // Up to the box of the delivery.
    void pay(const std::string& row, const std::string& price) {
        // An empty row, as the passes use it, leaves the price text alone to find the button.
        press(row, price);
        EXPECT_TRUE(sees("it costs you nothing"));
        look("store_payment");
        press("Pay Nothing");
        passTime(3600);
    }

    // Orders count from 1 with the newest first: after eleven orders the oldest stands at index
    // 11, as EveryPendingOrderCanBeReached shows.
    static Value lastProduct() { return court().state("Orders")[1]["ProductId"]; }

    void expectAllIsWell(const std::string& entrance) {
        expectOwnsWhatTheServerSays();
        expectCleanVisits(entrance);
    }
};
}

TEST_F(StorePagesTest, GiftsOfEveryKindAreBoughtUpToTheirLimit) {
    struct Case {
        const char *entrance, *tab, *gift, *price, *product, *boxTitle, *afterwards;
    };
    enter();
    passTime(35000);    // offers come with the second sync
    // The last column tells the limits apart: a gift sold once turns to Sold Out, the Coronation
    // Gift has 1 left, and Army Supplies keeps its price because it can be bought again.
    for (const Case& c :
        {Case{"Gift Bags", "Palace Packs", "Daily Purse", "US$0.99", "4_501_1", "Daily Purse", "Sold Out"},
            {"Gifts", nullptr, "Army Supplies", "US$0.99", "4_502_1", "Army Supplies", "US$0.99"},
            {"Exclusive", nullptr, "Earl's Investiture", "US$9.99", "4_503_1", "Earl's Investiture", "Sold Out"},
            {"Offers", nullptr, "Coronation Gift", "US$1.99", "24_4105", "Coronation Gift", "1 left"},
            {"Market", "Weekly", "Scholar's Chest", "US$2.99", "36_2_3", "Rewards", "Sold Out"},
            {"Gift Bags", nullptr, "Treasury Share", "US$4.99", "16_511_12", "Rewards", "Sold Out"}}) {
        SCOPED_TRACE(c.gift);
        visit(c.entrance);
        if (c.tab) press(c.tab);
        look(std::string("store_") + c.product);
        pay(c.gift, c.price);
        // Two of the gifts cost US$0.99, so the product of the order is what proves that the right
        // row was pressed.
        EXPECT_EQ(lastProduct(), c.product);
        EXPECT_TRUE(sees(c.boxTitle));
        press("OK");
        EXPECT_TRUE(sees(c.afterwards));
        expectAllIsWell(c.entrance);
    }
    EXPECT_FALSE(cashGiftShopMod().getIconRedStatus());
}

TEST_F(StorePagesTest, TheLooksAmongTheAwardsAreShown) {
    for (const auto& [entrance, tab, looks] :
        {std::tuple("Gift Bags", "Palace Packs", "Looks to collect 30/04-06/05 Applause"),
            {"Gift Bags", "Dragon Lottery", "Looks to collect"}, {"Exclusive", "", "Looks to collect Plum Blossom"}}) {
        visit(entrance);
        if (*tab) press(tab);
        EXPECT_TRUE(sees(looks)) << entrance;
    }
}

TEST_F(StorePagesTest, LimitedGiftsCostGoldOrNothing) {
    visit("Market");
    press("Daily");
    look("store_limited");
    press("Morning Gift", "Free");
    press("OK");
    press("Clerk's Bundle", "Buy");
    // The free gift went out by the same action, so this looks at the later of the two requests:
    // GiftId 2 is the bundle.
    EXPECT_TRUE(same(sent(22602), R"({"TemplateId": 1, "IsNew": 0, "BoundType": 1, "GiftId": 2})"));
    press("OK");
    EXPECT_TRUE(sees("2 left"));
    EXPECT_TRUE(same(limitShopMod().getBoundTapRed(), R"({"2": true})"));
    expectAllIsWell("Market");
}

TEST_F(StorePagesTest, WhoeverLooksAtTheMarketAtMidnightGetsTheNextDaysGift) {
    // 11 hours and 59 minutes in seconds, 11 * 3600 + 59 * 60 = 43140, which added to the court's
    // noon gives 23:59.
    constexpr int toTheEvening = 43140;    // a minute before midnight
    moveDeviceClock(toTheEvening);
    // These goods are limited to 10, so ten bought leave none. It has to be written before the
    // visit, which reads the list.
    court().block("Market")["Bought"].push({{"ShopId", 1}, {"BuyNum", 10}});
    visit("Market");
    EXPECT_TRUE(sees("Sold Out"));
    press("Daily");
    for (int day = 1; day <= 2; day++) {
        press("Morning Gift", "Free");
        press("OK");
        EXPECT_EQ(timesSent(22602), day);
        // The first minute crosses midnight and renews the free gift; the second ends soon after
        // 00:01 on the same day, so no third list is asked for.
        passTime(60000);
    }
    EXPECT_EQ(timesSent(13401), 2) << "once for each day";
    press("Goods");
    EXPECT_FALSE(sees("Sold Out"));
}

TEST_F(StorePagesTest, EveryWayToTheMarketOpensItOnceItsGiftPacksAreOver) {
    constexpr int giftPacks = 13402;
    // Answers the action of the gift packs with Stat 100 in the court's place and hands the others
    // on, so the market has goods but no packs.
    interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
        if (action == giftPacks) answer({{"Stat", 100}});
        else server(action, fields, answer);
    });
    visit("Market");
    EXPECT_TRUE(sees("Goods"));
    visit("Gift Bags");
    press("Jigsaw Puzzle");
    press("Get Pieces");
    press("Universal Piece", "Shop");
    EXPECT_TRUE(sees("Goods"));
    look("store_without_packs");
}

TEST_F(StorePagesTest, ABuyerOfTheGroupPurchaseClaimsItsStage) {
    visit("Gift Bags");
    press("Daily Gift");
    press("OK");
    press("Treasury Share", "Stages");
    look("store_group_stages");
    // Treasury Share is not bought yet, so its stage is refused; Granary Share is bought below,
    // and its claim goes out as GiftId 11.
    press("Claim");
    EXPECT_EQ(lastToast(), "Only those who have bought this gift may claim.");
    back();
    press("Granary Share", "Buy");
    press("OK");
    press("Granary Share", "Stages");
    press("Claim");
    EXPECT_TRUE(same(sent(20102), R"({"ActivityId": 511, "GiftId": 11, "Index": 1})"));
    press("OK");
    expectAllIsWell("Gift Bags");

    moveDeviceClock(3 * oneDay);
    visit("Gift Bags");
    press("Granary Share", "Stages");
    press("Claim");
    EXPECT_EQ(sent(20102)["Index"], 2) << "as others buy it day by day";
    press("OK");
    back();
    // The new end is written at the court, so the client has to log in again to learn of it before
    // Buy can be refused.
    court().block("CrossGroupPurchaseActivity").set("EndTime", Court::timeOf("now-1"));
    enter();
    visit("Gift Bags");
    press("Granary Share", "Buy");
    EXPECT_EQ(lastToast(), "The sale is over.");
}

TEST_F(StorePagesTest, TheLotteryPaysTheTokensOfTheLuckyShop) {
    visit("Gift Bags");
    sceneManager().goTo("scene.mainUi.groupShopDialog", {{"tabName", "dragon_lottery"}});
    passTime(500);
    press("Draw");
    EXPECT_EQ(lastToast(), "Choose a rare prize first.");
    press("Imperial Chest");
    look("store_lottery");
    press("Buy Tickets");
    EXPECT_TRUE(sees("1 for 20 Gold"));
    press("OK");
    press("Draw Ten");
    press("OK");
    // The ten draws have completed a task: the flag stays red until the reward is claimed and must
    // fall with the claim.
    EXPECT_TRUE(dragonLotteryMod().isFlaggedRed());
    press("Draw in the lottery", "Claim");
    press("OK");
    EXPECT_FALSE(dragonLotteryMod().isFlaggedRed());
    press("Lucky Shop");
    look("store_lucky_shop");
    press("Art of War", "Buy");
    press("OK");
    EXPECT_TRUE(same(sent(20305), R"({"ActivityId": 512, "ShopId": 1, "Count": 1})"));
    EXPECT_TRUE(sees("4 left"));
    EXPECT_TRUE(sees("Bronze Token 5"));
    expectAllIsWell("Gift Bags");

    visit("Gift Bags");
    // Writes into the client's own activity, so that it ends this evening without a new login. The
    // tokens left over from the shop then bring up the warning on leaving.
    dragonLotteryMod().getDragonBoatLotteryActivity()["ActivityData"].set("EndTime", "2026-05-01 22:00:00");
    back();
    EXPECT_TRUE(sees("you still have tokens to spend"));
    press("Leave");
    EXPECT_FALSE(sees("Gift Bags Group Purchase"));

    visit("Gift Bags");
    press("Jigsaw Puzzle");
    // Puts the lottery's end a day later, so that the next warning can come from the puzzle alone.
    dragonLotteryMod().getDragonBoatLotteryActivity()["ActivityData"].set("EndTime", "2026-05-02 22:00:00");
    jigsawPuzzleMod().getActivityCfg().set("EndTime", "2026-05-01 22:00:00");
    back();
    EXPECT_TRUE(sees("you still have pieces or points to use"));
}

TEST_F(StorePagesTest, BothPassesRiseByTasksAndPayMoreOnceTheyAreBought) {
    // Both passes run through the same steps with different action numbers. The action that buys
    // levels lies one below the one that claims, so 20903 gives 20902 and 22103 gives 22102.
    for (const auto& [entrance, product, claimLevel] :
        {std::tuple("Monthly Pass", "5_22", 20903), {"War Order", "33_531", 22103}}) {
        SCOPED_TRACE(entrance);
        visit(entrance);
        look(std::string("store_pass_") + product);
        press("Tasks");
        look("store_pass_tasks");
        press("Log in", "Claim");
        EXPECT_TRUE(sees("Level 2 Points 220"));
        press("Rewards");
        press("Premium", "Locked");
        EXPECT_EQ(lastToast(), "Unlock the Premium rewards first.");
        pay({}, "Premium US$9.99");
        EXPECT_EQ(lastProduct(), product);
        press("OK");
        press("Premium", "Claim");
        EXPECT_TRUE(same(sent(claimLevel), R"({"Lv": 1, "BuyLvList": "[2]"})"));
        press("OK");
        press("Level 3", "Reach Now");
        EXPECT_TRUE(same(sent(claimLevel - 1), R"({"DestLv": 3})"));
        EXPECT_TRUE(sees("Level 3 Points 300"));
        press("Claim All");
        press("OK");
        // The second press has to find nothing, which shows that the first took all that level 3
        // had opened.
        press("Claim All");
        EXPECT_EQ(lastToast(), "There is nothing to claim.");
        expectAllIsWell(entrance);
    }
    // Stands after the loop because a renewal needs the Premium that was bought there.
    visit("Monthly Pass");
    press("Renewals");
    pay("Premium", "US$9.99");
    press("OK");
    look("store_pass_renewals");
    press("Claim");
    EXPECT_TRUE(same(sent(20907), R"({"BuyLv": 2, "RepeatLv": 1})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(StorePagesTest, AFundIsNotPaidTwiceAndPaysByTheDay) {
    // An order that is paid but not collected waits at the till before the page opens, so the
    // client must offer it before it takes another payment.
    Till(court()).place({{"productId", "30_521_1"}, {"productName", "Silver Fund"}, {"roleId", 1001}}, 5);
    visit("Daily Fund");
    look("store_fund");
    // Another fund at another price raises the question too: the waiting order need not be for the
    // same product.
    press("Jade Fund", "US$14.99");
    EXPECT_TRUE(sees("An order like this is paid for") && sees("Pay Once More"));
    look("store_orders");
    press("Silver Fund", "Collect");
    passTime(3600);
    EXPECT_FALSE(sees("Collect"));
    look("store_fund_days");
    press("Day 1", "Claim");
    EXPECT_TRUE(same(sent(21902), R"({"ActivityId": 521, "Index": 1})"));
    EXPECT_FALSE(monthEndFundMod().getMonthEndFundRedPoint(521));
    expectAllIsWell("Daily Fund");
}

TEST_F(StorePagesTest, EveryPendingOrderCanBeReached) {
    // Eleven orders are more than the page shows at first, and one press on Show More has to bring
    // the rest. The first one placed bears its own name, so that Collect can be pressed on it and
    // not on the ten others.
    for (int order = 1; order <= 11; order++)
        Till(court()).place(
            {{"productId", "4_502_1"}, {"productName", order == 1 ? "Oldest" : "Newer"}, {"roleId", 1001}}, 1);
    visit("Pending Orders");
    press("Show More");
    EXPECT_FALSE(sees("Show More"));
    press("Oldest", "Collect");
    passTime(3600);
    press("OK");
    EXPECT_EQ(court().state("Orders")[11]["HasVerify"], 1);
    expectAllIsWell("Pending Orders");
}

TEST_F(StorePagesTest, WhatWasPaidForOnAnotherPhoneIsOfferedAtTheLogin) {
    hasSeenInvitations = true;
    Till(court()).place({{"productId", "4_502_1"}, {"productName", "Purse"}, {"roleId", 1001}}, 1);
    enter();
    passTime(1000);
    look("main_invitation_orders");
    press("Purse", "Collect");
    passTime(3600);
    press("OK");
    EXPECT_TRUE(isAtPalace()) << "the box closes with its last order";
}

TEST_F(StorePagesTest, TheMarketSellsGoodsAndPacksAndOpensWhereItWasLeft) {
    visit("Market");
    look("store_market");
    press("Levy Edict", "Buy");
    press("OK");
    EXPECT_TRUE(same(sent(13403), R"({"ShopId": 1, "ItemCfgId": 141, "Count": 1})"));
    EXPECT_TRUE(sees("9 left"));
    press("Gift Packs");
    backToPalace();
    visit("Market");
    // No tab is pressed here: the pack is found because the market opens on Gift Packs, where it
    // was left.
    press("Courtier's Pack", "Buy");
    press("OK");
    EXPECT_TRUE(sees("1 left"));
    expectAllIsWell("Market");
}

TEST_F(StorePagesTest, APurchaseAtTheFairFulfilsItsTask) {
    visit("Fair");
    look("store_fair");
    press("Falconer's Chest", "Buy");
    press("OK");
    EXPECT_TRUE(same(sent(18402), R"({"ActivityId": 521, "ProductId": 2, "BuyTimes": 0, "Count": 1})"));
    EXPECT_TRUE(sees("Sold Out"));
    EXPECT_TRUE(isTabMarked("Tasks"));
    press("Tasks");
    press("Claim");
    EXPECT_EQ(timesSent(18403), 1);
    press("Buyers");
    EXPECT_TRUE(sees("Regent Mio") && sees("Practice"));
    expectAllIsWell("Fair");
}

TEST_F(StorePagesTest, WhatIsSoldOutAtTheFairComesBackAtItsHour) {
    court().written(18401)["ProductData"][2].set("RefreshTime", Value::list({"12:00:30"}));
    // Copies of a Value share their data, so this const handle still writes the court's stock:
    // with 0 the product is sold out, with 1 it can be bought once more.
    const Value stock = court().block("Fair")["Stock"][1];
    stock.set(2, 0);
    visit("Fair");
    // The text is cut after the tens, so it fits 20 to 29 seconds; some of the 30 are spent on the
    // way to the page.
    EXPECT_TRUE(sees("New stock in 00:00:2") && sees("Sold Out"));
    // The stock is filled before the clock passes 12:00:30, because the client renews the product
    // at that time and would otherwise find 0 again.
    stock.set(2, 1);
    passTime(30000);
    press("Falconer's Chest", "Buy");
    press("OK");
    EXPECT_EQ(timesSent(18402), 1);
}

TEST_F(StorePagesTest, NewStockAtTheFairIsAnnouncedShortlyBefore) {
    court().written(18401)["ProductData"][2].set("RefreshTime", Value::list({"12:02:00"}));
    visit("Fair");
    // Nearly two minutes are left here, too long for a notice. After the wait at most 120 - 32 =
    // 88 seconds are left, which fits the cut text for 80 to 89.
    EXPECT_FALSE(sees("New stock"));
    passTime(32000);
    EXPECT_TRUE(sees("New stock in 00:01:2") && sees("Buy"));
    look("store_fair_refill");
}

TEST_F(StorePagesTest, WhatThePlayerHasIsSoldAtTheFairOnlyIfHeMeansIt) {
    court().written(18401)["ProductData"][1].merge({{"ItemType", 9029}, {"ItemId", 102}});
    court().give(Value::parse("[[9038, 102, 1]]"));
    visit("Fair");
    // Cancel comes first, so the count of 0 in the second round also proves that cancelling sent
    // nothing.
    for (const char* answer : {"Cancel", "Buy"}) {
        press("Applause Voucher (yours)", "Buy");
        press("OK");    // how many
        look("store_fair_owned");
        EXPECT_TRUE(sees("You already have all that Applause Voucher brings."));
        EXPECT_EQ(timesSent(18402), 0);
        press(answer);
    }
    EXPECT_EQ(timesSent(18402), 1);
}

TEST_F(StorePagesTest, RechargingEarnsTheAwardsOfBothActivities) {
    visit("Super Value");
    look("store_super_value");
    press("Recharge");
    press("US$4.99");
    press("Pay Nothing");
    passTime(3600);
    press("OK");
    back();
    press("Recharge on day 1", "Claim");
    EXPECT_TRUE(same(sent(19202), R"({"ActivityId": 523, "AwardType": 2, "AwardId": 1})"));
    press("OK");
    expectAllIsWell("Super Value");
    court().block("TopUp").set("EndTime", Court::timeOf("now-1"));    // what was reached can still be claimed
    visit("Top-Up");
    look("store_top_up");
    // One payment of US$4.99 serves both activities; here it counts as the US$5 of the total.
    press("Recharge US$5 in all", "Claim");
    EXPECT_TRUE(same(sent(11812), R"({"ActivityId": 522, "Index": 1})"));
    expectAllIsWell("Top-Up");
}

TEST_F(StorePagesTest, AMilestoneGiftIsUnlockedOnEnteringAndBoughtOnce) {
    // Loses the first 17702 and lets the rest through. The action is tested first, so other
    // requests don't use up isFirst, and mutable lets the lambda keep the change.
    disturbRequests([isFirst = true](int action, const Value&) mutable {
        return action == 17702 && std::exchange(isFirst, false) ? Fault::lost : Fault::none;
    });
    visit("Milestones");
    // A lost request is not counted. The unlocking has to be tried again at the next visit, and
    // the count of 1 at the end shows that it is then not repeated.
    EXPECT_EQ(timesSent(17702), 0);
    back();
    visit("Milestones");
    look("store_milestones");
    pay("Founder's Gift", "US$2.99");
    EXPECT_EQ(lastProduct(), "7_1");
    EXPECT_TRUE(sees("Milestones"));
    press("OK");
    EXPECT_TRUE(sees("Sold Out"));
    EXPECT_EQ(timesSent(17702), 1);
    expectAllIsWell("Milestones");
}

TEST_F(StorePagesTest, AFestivalCardPaysItsFirstDayAtOnce) {
    visit("Gift Bags");
    press("Festival Card");
    look("store_card");
    press("US$4.99");
    press("Pay Nothing");
    passTime(3600);
    press("OK");
    EXPECT_TRUE(sees("Pays for"));
    press("Day 1", "Claim");
    EXPECT_TRUE(same(sent(20110), R"({"ActivityId": 524, "DayNum": 1})"));
    press("OK");
    expectAllIsWell("Gift Bags");
}
