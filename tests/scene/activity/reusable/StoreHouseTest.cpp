/*
 * Tests the shop and the bag of the store house that opens above the hub. The fixture's rows are
 * changed before the store is opened, then items are bought or chosen by pressing, and the results
 * are read from the screen, the toasts and the module. Buying goes from a row's button through a
 * box that asks for the count, and a refusal can come at either step.
 */
#include "modules/player/role/RoleMod.h"
#include "scene/activity/reusable/HubFixture.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"

namespace {
class StoreHouseTest : public HubFixture {
protected:
    void openStore(int theme = 1) {
        visit(theme);
        press("Shop");
    }
    // Rows are counted from 1 in the order shown. The count starts at 1, so a count of 3 takes two
    // presses of the plus. It needs a row that asks for a count.
    static void buy(int row, int count) {
        press("Buy", row);
        for (int chosen = 1; chosen < count; ++chosen) press("+");
        press("OK");
    }
};
}

TEST_F(StoreHouseTest, APurchaseIsPaidCountedAndChosen) {
    for (const int theme : {1, cross}) {
        openStore(theme);
        const std::int64_t gold = roleMod().getResource("Golds");
        picture(theme == cross ? "boss_store_cross" : "boss_store");
        EXPECT_TRUE(shows("Price: 2,000"));
        press("Buy", 2);
        press("+");
        // Two pieces at 10 gold each make the 20 shown once as the price.
        EXPECT_TRUE(shows("Amount: 2/100") && count("20") == 1);
        if (theme == cross) picture("boss_buy_count");
        press("OK");
        EXPECT_EQ(mod().getItemNum(2), 22);
        EXPECT_EQ(mod().getChooseItem(), 2);
        // The gold and the silver are matched as one joined text, so both have to be right and
        // stand side by side.
        EXPECT_TRUE(shows("Left: 98") && shows(uiCommon().numberWithSeparator(gold - 20) + "250K"));
    }
}

TEST_F(StoreHouseTest, WhatCannotBePaidOrHeldIsRefused) {
    struct Case {
        // The row holds the fields that differ from the usual ones. A null toast means that the
        // purchase has to succeed.
        const char *row, *toast;
        int count;    // 0: no count is asked for
    };
    // The player holds 60 pieces. A limit of 60 refuses at once; with 62, three pieces would make
    // 63 and are refused after the count, while two just fit. The last case shows that a price in
    // gold goes before one in silver, however high.
    const Case cases[]{{R"({"GoldCost": 9999999})", "You don't have enough Gold.", 0},
        {R"({"SilverCost": 999999999})", "Insufficient Silver", 0},
        {R"({"BuyLimitNum": 60})", "You can't hold more of this item.", 0},
        {R"({"BuyLimitNum": 62})", "You can't hold more of this item.", 3}, {R"({"BuyLimitNum": 62})", nullptr, 2},
        {R"({"GoldCost": 1, "SilverCost": 999999999})", nullptr, 1}};
    for (const auto& [row, toast, pieces] : cases) {
        SCOPED_TRACE(row);
        // Puts the usual values back first, so that nothing of the case before remains in the row.
        itemRow(1).merge({{"GoldCost", 0}, {"SilverCost", 10}, {"BuyLimitNum", 200}});
        itemRow(1).merge(Value::parse(row));
        openStore();
        const std::int64_t before = mod().getItemNum(1);
        if (pieces > 0) buy(1, pieces);
        else press("Buy", 1);
        EXPECT_EQ(count("OK"), 0);
        EXPECT_EQ(mod().getItemNum(1), before + (toast ? 0 : pieces));
        // A case without a toast expects an empty list, so it relies on the toasts starting afresh
        // with the visit.
        EXPECT_EQ(toasts().empty() ? "" : toasts().back(), toast ? toast : "");
    }
}

TEST_F(StoreHouseTest, AnItemWithoutAHoldingLimitIsSold) {
    // A missing limit must mean no limit, and not a limit of zero that would refuse every
    // purchase.
    itemRow(1).remove("BuyLimitNum");
    openStore();
    buy(1, 2);
    EXPECT_EQ(mod().getItemNum(1), 62);
}

TEST_F(StoreHouseTest, TheLastSilverItemPutsOutTheDotsAndItsButton) {
    itemRow(1).set("MaxNum", 1);
    openStore();
    // Has to listen before the purchase, as it is the purchase that sends the event.
    Heard heard{"reusable_activity_sliver_left_tab"};
    buy(1, 1);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_FALSE(mod().getReusableActivitySilverPoint());
    press("Buy", 1);
    EXPECT_TRUE(shows("Sold Out") && count("OK") == 0);
}

TEST_F(StoreHouseTest, AcrossServersARareItemIsSoldUntilItHasToBeFoundElsewhere) {
    itemRow(1, true).merge({{"MaxNum", 1}, {"IsBuy", 2}, {"FromDesc", "From the beast"}});
    openStore(cross);
    // Before the purchase the row is an ordinary one: it shows the holding limit and no way to
    // another place.
    EXPECT_TRUE(count("Go") == 0 && shows("(Limit 200)") && !shows("1000)"));
    buy(1, 1);
    // The single piece is gone now, so the row tells where else the item is found and offers Go in
    // place of Buy.
    EXPECT_TRUE(shows("From the beast"));
    press("Go");
    EXPECT_EQ(toasts().back(), "You get this item in the event.");
}

TEST_F(StoreHouseTest, AChoiceClosesItOnlyWhileTheBossCanBeAttacked) {
    for (const auto& [opening, closes] : {std::pair{"13:00:00", false}, {"10:00:00", true}}) {
        // Entry 1 is the opening hour. At noon 13:00 is still to come and 10:00 has passed, so
        // only the second case lets the boss be attacked.
        setup()["Hours"].set(1, opening);
        openStore();
        Heard heard{"reusable_activity_show_top"};
        press("Bag");
        if (closes) picture("boss_bag");
        press("Choose", 2);
        EXPECT_EQ(mod().getChooseItem(), 2);
        EXPECT_EQ(shows("Storehouse"), !closes);
        EXPECT_EQ(heard.take().size(), closes ? 1u : 0u);
    }
}

TEST_F(StoreHouseTest, TheBagIsFilledAnewAndNothingIsSoldAfterTheEnd) {
    // Taken out before the visit, so the player starts with an empty bag.
    court().block("TbItem").removeIf([](const Value& item) { return item["ItemType"] == 9050; });
    openStore();
    press("Bag");
    EXPECT_TRUE(shows("There is nothing here yet."));
    press("Shop");
    buy(2, 1);
    press("Bag");
    // The bag was already looked at while empty. The new item appears only if the list is built
    // again on the way back.
    EXPECT_EQ(count("Choose"), 1);
    setNow("2026-05-09 00:00:00");
    passTime(1000);
    press("Choose");
    EXPECT_EQ(toasts().back(), "Event Over");
}

TEST_F(StoreHouseTest, AnItemOfTheGiftPacksLeadsToTheShop) {
    openStore();
    press("Go", 1);
    EXPECT_TRUE(shows("Courtier's Pack"));
    pressAt({1092, 32});    // its way back lies above the store house
    EXPECT_TRUE(!shows("Courtier's Pack") && shows("Storehouse"));
}

TEST_F(StoreHouseTest, TheBackKeyClosesItAndNotTheHubBelow) {
    openStore();
    press("Buy", 2);
    // The first call takes away the count box and the second the store, each leaving what lies
    // below.
    stackPopup().closeTopPopup();
    EXPECT_TRUE(count("OK") == 0 && shows("Storehouse"));
    stackPopup().closeTopPopup();
    EXPECT_FALSE(shows("Storehouse"));
    EXPECT_EQ(count("Enter"), 1);
}
