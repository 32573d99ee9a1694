/*
 * Opens the codex on a small table of figures and works it by taps and events. A subclass answers
 * the dialog's questions from plain members and writes down the last request for a shop or an
 * offer, so no server or shop is needed. Changes go the same way as in play: the data changes
 * first, then update_image_guide_character tells the open dialog to draw itself again. The tests
 * cover worn, lacked and limited figures, and a dialog that is already closed.
 */
#include "classes/imageGuide/CodexDialog.h"

#include "ClientTest.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/widgets/StackPopup.h"

namespace {
struct Codex : CodexDialog {
    explicit Codex(CodexOpening with) { init(std::move(with)); }
    using CodexDialog::listScrollView;
    using CodexDialog::selectItemId;

    // Figures, not items: owning figure 1 covers its three colours, the items 10, 11 and 12.
    std::set<std::int64_t> owned{1, 3};
    // Holds just the latest request, as each one overwrites the one before.
    std::string asked;

    bool getImageGuideUnlocked(const Value& figureId) const override { return owned.contains(figureId.integer()); }
    void selectCharacter(const Value& itemId) override {
        // The worn item is set before the event goes out, so whoever redraws on it already finds
        // the new one.
        opening.wearingItemId = itemId;
        eventManager().dispatchEvent("update_image_guide_character");
    }
    Value getImageGuideAmount(const Value& figureId) const override {
        // Figure 2 alone has an offer; the others get an empty value.
        return figureId == 2 ? Value{{"Amount", 5}} : Value();
    }
    void unlockImageGuide(const Value& offer) override { asked = "offer " + offer["Amount"].text(); }
    void initGoToShopList() override { gotoShopList.set(20, "first"); }
    // Item 20 is in both lists and item 40 in this one only, which shows that the first list wins
    // where both have an entry.
    void initGoToShopList1() override { gotoShopList1.merge({{"20", "second"}, {"40", "second"}}); }
    void gotoShop(const Value& entry) override { asked = "shop " + entry.text(); }
    void gotoShop1(const Value& entry) override { asked = "other shop " + entry.text(); }
    void initTipsList() override { haveTipsList = {"40"}; }
    std::string getImageGuideTips() const override { return "A prize of the race"; }
};

class CodexDialogTest : public ClientTest {
protected:
    std::shared_ptr<Codex> open(CodexOpening opening = {.wearingItemId = 11}, Value items = Value::table()) {
        login({{"TbItem", items}});
        const Value rows = Value::table();
        // Figure 1 comes in three items, figure 3 alone has type 2, and figures 4 and 5 fill tiers
        // 2 and 3.
        const struct {
            int item, figure, tier, type;
            const char* name;
        } figures[] = {{10, 1, 1, 0, "Scholar"}, {11, 1, 1, 0, "Scholar"}, {12, 1, 1, 0, "Scholar"},
            {20, 2, 1, 0, "Merchant"}, {30, 3, 1, 2, "General"}, {40, 4, 2, 0, "Poet"}, {50, 5, 3, 0, "Sage"}};
        for (const auto& [item, figure, tier, type, name] : figures)
            rows.push({{"ItemId", item}, {"FigureId", figure}, {"CharacterLv", tier}, {"CharacterType", type},
                {"CharacterName", name}, {"Desc", "Every throw of the dice brings 5% more silver"},
                {"ActivityTypeList", Value::list({2018})}});
        // The rows must be in place before the view opens, since its cards are made from them.
        setTable("TcItemCharacter", rows.json().c_str());
        return openView<Codex>(std::move(opening));
    }
    static bool says(const std::string& words) {
        return std::ranges::any_of(
            shownTexts(), [&](const std::string& text) { return text.find(words) != std::string::npos; });
    }
    // The figure must have a card in the list, as the result is dereferenced at once.
    static void tapCard(const Codex& codex, int figure) { tap(*codex.listScrollView->cardOf(figure)); }
};
}

TEST_F(CodexDialogTest, ItOpensOnWhatIsWornAndPutsAnotherColourOn) {
    const auto codex = open();
    EXPECT_EQ(codex->selectItemId, 11);
    EXPECT_TRUE(says("In Use") && says("Permanent"));
    // In tier 1 the owned figures 1 and 3 stand before figure 2, each 110 further right. Figure 4
    // belongs to tier 2 and so starts a row of its own.
    for (const auto& [figure, x] : {std::pair{1, -100}, {3, 10}, {2, 120}, {4, 0}})
        EXPECT_EQ(codex->listScrollView->cardOf(figure)->x, x) << "what the player has comes first";

    // Choosing a colour only selects item 12. It is worn after the tap on the button below.
    tapAt(910, 445);
    EXPECT_EQ(codex->selectItemId, 12);
    EXPECT_FALSE(says("In Use"));
    picture("codex");
    tapAt(765, 560);
    EXPECT_TRUE(says("In Use"));
}

TEST_F(CodexDialogTest, WhatThePlayerLacksLeadsToAShopOrAnOffer) {
    const auto codex = open();
    switches().i18n.merge({{"CASH_GIFT_BAG_PRICE_TXT_CFG", "#{symbol}##{num}#"}, {"CURRENCY_SYMBOL_TXT", "US$"}});
    tapCard(*codex, 2);
    EXPECT_TRUE(says("US$"));
    picture("codex_locked");
    tapText("Get It");
    EXPECT_EQ(codex->asked, "shop first");
    // The same spot that puts on an owned figure takes up the offer for one that is lacking.
    tapAt(765, 560);
    EXPECT_EQ(codex->asked, "offer 5");
    tapCard(*codex, 4);
    EXPECT_TRUE(says("A prize of the race"));
    tapText("Get It");
    EXPECT_EQ(codex->asked, "other shop second");

    // The figure is gained while its card is still selected, so the event alone has to take the
    // button away.
    codex->owned.insert(4);
    eventManager().dispatchEvent("update_image_guide_character");
    EXPECT_FALSE(says("Get It"));
}

TEST_F(CodexDialogTest, ALimitedFigureTellsTheDaysItHasBegun) {
    // Days are rounded up: one second left tells 1 day, a day and a second tell 2. At the very
    // second of the end the figure counts as not owned, although the owned set still has figure 3.
    for (const auto& [end, text] : {std::pair{"2026-05-01 12:00:01", "1 day(s)"}, {"2026-05-02 12:00:01", "2 day(s)"},
             {"2026-05-01 12:00:00", "Not owned"}}) {
        const Value item{{"ItemType", 9056}, {"ItemId", 30}, {"Count", 1}, {"ExpireTime", end}};
        const auto codex = open({.wearingFigureId = 3}, Value::list({item}));
        EXPECT_TRUE(says(text)) << end;
        codex->close();
        logout();
    }
}

TEST_F(CodexDialogTest, ItScrollsToTheWornTierAndSelectsNothingThatItDoesNotList) {
    int closings = 0;
    // No row has figure 9, so the worn tier decides where the list scrolls, and no item is
    // selected.
    const auto codex = open({.wearingCharacterLv = 3, .wearingFigureId = 9, .closeListener = [&] { closings++; }});
    EXPECT_LT(codex->listScrollView->contentY(), -150);
    eventManager().dispatchEvent("update_image_guide_character");
    EXPECT_FALSE(codex->selectItemId);

    stackPopup().closeTopPopup();
    // An event after the closing must neither draw the dialog again nor call the listener a second
    // time.
    eventManager().dispatchEvent("update_image_guide_character");
    EXPECT_EQ(closings, 1);
    EXPECT_TRUE(shownTexts().empty());
}
