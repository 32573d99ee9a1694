/*
 * Tests the exchange shop with goods that are written as short JSON rows. The subclass answers the
 * shop's questions about limits, score and currency from those rows, and it collects purchases
 * instead of carrying them out. A test therefore plays the server: it changes the rows or the gems
 * first and then calls the listener of a collected purchase. The tests look at counts, prices,
 * locks, tiers and scrolling, and at answers that come late or to a shop already gone.
 */
#include "classes/shop/ExchangeShop.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/timed/shopTiers.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "value/lists.h"

namespace {
struct Shop : ExchangeShop {
    using ExchangeShop::createBox;
    Value rows = Value::table();
    TierHeaders headers;
    std::int64_t gems = 100, score = 50;
    // Purchases in the order they were asked for; nothing is answered until a test calls the
    // listener.
    std::vector<BuyCall> calls;

    Value row(const Value& shopId) const { return findRecord(rows, {{"ShopId", shopId}}); }
    Value getShopItemList() const override { return shopTiersOf(rows); }
    TierHeaders getShopItemListSpecialNum() const override { return headers; }
    Value getShopItemLimitNum(const Value& id) const override {
        // An empty value means locked, which differs from a limit of 0. With a score of 50, goods
        // asking for 50 are open and those asking for 51 are not.
        return row(id)["Score"].integer() > score ? Value() : Value(getIconLimitNum(id));
    }
    std::int64_t getIconLimitNum(const Value& id) const override { return row(id)["BuyLimit"].integer(); }
    std::int64_t getRoleSubItemBuyNum(const Value& id) const override { return row(id)["Bought"].integer(); }
    // Empty when the row has no Left, and the shop then shows the BuyLimit.
    Value getRoleSubItemLeftBuyNum(const Value& id) const override { return row(id)["Left"]; }
    std::int64_t getRoleLeftGemNum() const override { return gems; }
    std::int64_t curScoreNum() const override { return score; }
    std::string createIconUnlockTxt(const Value&) const override { return "Not yet"; }
    void getCallData(const BuyCall& call) override { calls.push_back(call); }
};

class ExchangeShopTest : public ClientTest {
protected:
    ExchangeShopTest() {
        login();
        // A box gets this look when it is opened with the shopType "new". limitCfg has texts for
        // the limit types 1 and 2 only.
        cfgManager()["shopEnvset"].set("new", Value::parse(R"({"packFile": "island", "iconPath": "icon_gem",
            "iconItmeScale": 0.4, "newStyle": true, "unlockTxt": "{num} points", "limitEnum": {"DAILY": 1, "WEEK": 2},
            "limitCfg": ["Today: {num}", "This week: {num}"]})"));
    }
    // Needs a shop, so a test that lets go of its own has to stock another before it ends.
    ~ExchangeShopTest() override { shop->close(); }

    // Rows are numbered from 1 and cost 10 unless they say otherwise.
    void stock(const std::string& rows) {
        if (shop) shop->close();
        shop = openView<Shop>();
        for (Value given : Value::parse(rows).items()) {
            const Value row = Value::parse(R"({"AwardList": [[200, 0, 1]], "CostNum": 10})");
            row.set("ShopId", shop->rows.size() + 1);
            // Merged last, so what the test wrote replaces the defaults and even the number.
            row.merge(given);
            shop->rows.push(row);
        }
    }
    void stockPlain(int count) {
        // One row is there from the start and the loop adds the others: 3 gives [{},{},{}]. The
        // count has to be at least 1.
        std::string rows = "[{}";
        while (--count > 0) rows += ",{}";
        stock(rows + "]");
    }
    // Reaches the first row only, with columns from 1: column 2 is at x 129 + 163 = 292.
    static void tapCell(int column) { tapAt(129 + 163 * float(column - 1), 160); }

    // Taps the slider, which stands below its count, near its left end.
    static void chooseFewer(const std::string& most) {
        // The height of the slider depends on what is shown above it, so it is measured from the
        // count. If that text is missing, nothing is tapped.
        for (const auto& text : textsIn(*stage().root()))
            if (text->text() == most) tapAt(860, text->localToContent({0, 0}).y + 38);
    }

    std::shared_ptr<Shop> shop;
};
}

TEST_F(ExchangeShopTest, TheCountBeginsAtWhatLimitAndCurrencyAllow) {
    // The count is the smaller of what the limit leaves and what the gems pay for: with 5 - 2 = 3
    // left, 20 gems at 10 each allow 2. Too few gems still give 1, free goods give 1 or their
    // limit, and sold out or locked goods give 0.
    const struct {
        const char* row;
        int gems, most, cost;
    } cases[] = {{"{}", 79, 7, 70}, {"{}", 9, 1, 10}, {R"({"BuyLimit": 5, "Bought": 2})", 20, 2, 20},
        {R"({"BuyLimit": 5, "Bought": 2})", 100, 3, 30}, {R"({"BuyLimit": 5, "Bought": 5})", 100, 0, 0},
        {R"({"Score": 51})", 100, 0, 10}, {R"({"CostNum": 0})", 100, 1, 0},
        {R"({"CostNum": 0, "BuyLimit": 4})", 0, 4, 0}};
    for (const auto& [row, gems, most, cost] : cases) {
        SCOPED_TRACE(row);
        stock("[" + std::string(row) + "]");
        shop->gems = gems;
        shop->createBox();
        const auto texts = shownTexts();
        // The price is the text that directly follows its label.
        EXPECT_EQ(*(std::ranges::find(texts, "Cost: ") + 1), std::to_string(cost));
        EXPECT_EQ(timesShown("/" + std::to_string(most)), 1);
        tapText("Exchange");
        // Even a count of 0 is passed on to getCallData().
        ASSERT_EQ(shop->calls.size(), 1u);
        EXPECT_EQ(shop->calls[0].chooseItemNum, most);
    }
}

TEST_F(ExchangeShopTest, DiscountsAreToldInPercent) {
    stockPlain(1);
    // Below 100 the difference is told, so 85 becomes -15%. Above 100 the percentage itself is
    // told, while 100 and 0 give no text.
    for (const auto& [percent, text] :
        {std::pair{80, "-20%"}, {85, "-15%"}, {5, "-95%"}, {120, "120%"}, {100, "none"}, {0, "none"}})
        EXPECT_EQ(shop->getDiscount({{"Discount", percent}}).value_or("none"), text);
}

TEST_F(ExchangeShopTest, CellsTellTheirLimitsAndLocks) {
    const char* rows = R"([{"BuyLimit": 5, "Bought": 2}, {"BuyLimit": 1, "Bought": 1}, {"Bought": 9},
        {"Score": 60, "CostNum": 777, "BuyLimit": 2}])";
    // Bought counts upwards, so the first cell tells 5 - 2 = 3 left. The third has no limit and
    // tells none, whatever was bought.
    stock(rows);
    shop->createBox();
    for (const char* text : {"3/5", "Sold Out", "2/2", "Not yet"}) EXPECT_EQ(timesShown(text), 1) << text;
    EXPECT_EQ(timesShown("777"), 0);

    stock(rows);
    switches().LANGUAGE = "pl-pl";
    shop->createBox({.shopType = "new"});
    EXPECT_EQ(timesShown("777"), 1) << "the newer look keeps a locked price";
    // Of the three rows with a limit two have some left and one is used up; words take the place
    // of the numbers.
    EXPECT_EQ(timesShown("Left"), 2);
    EXPECT_EQ(timesShown("Sold"), 1);
    EXPECT_EQ(timesShown("3/5") + timesShown("Not yet"), 0);
}

TEST_F(ExchangeShopTest, TiersHaveHeadersAndRowsTheirPeriods) {
    stock(R"([{"LimitType": 1, "BuyLimit": 5, "Left": 4, "Discount": 85}, {"LimitType": 2, "BuyLimit": 7},
        {"LimitType": 3}, {"Score": 50, "CostNum": 500}, {"Score": 51}])");
    // The score is exactly 50, so the tier at 50 is open and the one at 51 is still locked.
    shop->headers = {{1, 2}, {0, 50, 51}};
    shop->createBox({.title = "Shop", .shopType = "new"});
    for (const char* text : {"Open to all", "50 points（Unlocked）", "51 points（Locked）", "Today: 4"})
        EXPECT_EQ(timesShown(text), 1) << text;
    passTime(200);
    picture("shop_tiers");
    tapCell(2);
    EXPECT_EQ(timesShown("This week: 7"), 1);
    // Limit type 3 has no text, so the line of the cell chosen before has to disappear.
    tapCell(3);
    EXPECT_EQ(timesShown("This week: 7"), 0);
}

TEST_F(ExchangeShopTest, APurchaseUpdatesItsOwnCellWhateverIsSelectedByThen) {
    stock(R"([{"BuyLimit": 3}, {}])");
    shop->createBox();
    tapText("Exchange");
    tapCell(2);
    tapText("Exchange");
    ASSERT_EQ(shop->calls.size(), 1u) << "one at a time";
    // The answer belongs to the first row, although the second is selected by now. Its 3 of 3 make
    // it sold out, while 75 gems at 10 each allow 7 of the second.
    shop->rows[1].set("Bought", 3);
    shop->gems = 75;
    shop->calls[0].listener();
    for (const char* text : {"Sold Out", "75", "/7"}) EXPECT_EQ(timesShown(text), 1) << text;
}

TEST_F(ExchangeShopTest, ADoubleTapBuysNoMoreThanWasChosen) {
    stock(R"([{"CostNum": 1}, {"BuyLimit": 9}])");
    shop->gems = 3600;
    shop->createBox();
    tapCell(2);
    EXPECT_EQ(timesShown("/9"), 1);
    // The chosen count has to fit into the limit twice, as it is bought a second time below.
    chooseFewer("/9");
    tapText("Exchange");
    ASSERT_EQ(shop->calls.size(), 1u);
    const std::int64_t chosen = shop->calls[0].chooseItemNum;
    EXPECT_LT(chosen, 9);
    shop->rows[2].set("Bought", chosen);
    shop->calls[0].listener();
    // Comes right after the answer and is ignored; only the tap after the pause buys again, with
    // the same count.
    tapText("Exchange");
    EXPECT_EQ(shop->calls.size(), 1u);
    passTime(500);
    tapText("Exchange");
    ASSERT_EQ(shop->calls.size(), 2u);
    EXPECT_EQ(shop->calls[1].chooseItemNum, chosen);
}

TEST_F(ExchangeShopTest, ALateAnswerLeavesAClosedShopAndTheNextOneAlone) {
    int closings = 0;
    stockPlain(1);
    shop->createBox({.closeListener = [&] { closings++; }});
    tapText("Exchange");
    // Copied out of the shop, since the shop itself is let go before the last call.
    const Callback<> late = shop->calls.at(0).listener;
    tapAt(1092, 32);
    passTime(200);
    EXPECT_EQ(closings, 1);
    late();
    // Leaves the pointer empty, so that stocking anew does not close the old shop again.
    std::exchange(shop, {}).reset();
    stockPlain(1);
    shop->createBox();
    // The new shop has not drawn this number yet. If the old listener reached it, 55 would show
    // up.
    shop->gems = 55;
    late();
    EXPECT_EQ(timesShown("55"), 0);
}

TEST_F(ExchangeShopTest, TheArrowStepsDownUntilTheEndIsInSight) {
    stockPlain(12);
    shop->createBox({.needArrow = true});
    // Twelve goods need no arrow even when one is asked for.
    EXPECT_FALSE(shop->page().btn->isVisible);

    stockPlain(20);
    shop->createBox({.needArrow = true});
    const ShopPage& page = shop->page();
    tap(*page.btn);
    passTime(100);
    tap(*page.btn);    // ignored while it moves
    passTime(500);
    // One step is 135, so two taps in quick succession have moved the page only once.
    EXPECT_FLOAT_EQ(page.scrollView->contentY(), -135);
    EXPECT_TRUE(page.btn->isVisible);
    tap(*page.btn);
    passTime(500);
    EXPECT_FALSE(page.btn->isVisible);
}

TEST_F(ExchangeShopTest, ItOpensAtTheGoodsAskedForOrElseTheFirst) {
    for (const auto& [asked, selected] : {std::pair{14, 14}, {99, 1}}) {
        stockPlain(40);
        shop->createBox({.scrollToShopId = asked});
        passTime(600);
        // Number 14 lies far enough down for the page to scroll. Number 99 does not exist, so the
        // page stays up and the first goods are selected.
        EXPECT_EQ(shop->page().scrollView->contentY() < -300, asked == selected);
        tapText("Exchange");
        EXPECT_EQ(shop->calls.at(0).nExitemCfg["ShopId"], selected);
    }
    stock("[]");
    // With no goods at all there is nothing to select, and the button to buy is left out too.
    shop->createBox({.scrollToShopId = 1});
    EXPECT_EQ(timesShown("Exchange"), 0);
}
