/*
 * Lays out a strip of tab buttons and shows the page of the chosen one. A tap goes to tapped,
 * which asks mayShow if it is set, and from there to showTabContent, which asks nothing. A page is
 * either put in ready-made by addPage, or made by a builder from addCreateFunc when its tab is
 * shown and has none yet. Tab numbers begin at 1, while `tabs` is indexed from 0.
 */
#include "ui/widgets/NewTabPanel.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
std::shared_ptr<Text> addLabel(Group& button, const Tab& tab) {
    constexpr float edge = 24, markRoom = 78, markLine = 34;
    const bool isBeside = tab.mark && !tab.isNarrow(), isBelow = tab.mark && tab.isNarrow();
    auto text = button.add<Text>(tab.decTxt, TextStyle{.size = tab.size});
    if (isBeside) text->setStyle({.size = tab.size, .align = TextStyle::left});
    // A tab 200 wide with its mark beside the text leaves 200 - (78 + 12) = 110 for the words; a
    // narrow one gives up 34 of its height instead.
    fontAdaptation(*text, {tab.width - (isBeside ? markRoom + edge / 2 : edge), tab.height - (isBelow ? markLine : 8)});
    if (!tab.mark) return text;
    button.insert(tab.mark);
    if (isBeside) {
        text->anchorX = 0;
        // The words begin 78 from the left edge: at -22 for a width of 200, counted from the
        // middle of the button.
        text->x = markRoom - tab.width / 2;
        tab.mark->setXY((markRoom - tab.width) / 2 + 1, 0);
    } else {
        text->y = markLine / 2;
        tab.mark->setXY(0, markLine / 2 + 6 - tab.height / 2);
    }
    return text;
}
}

TabPanel::TabPanel(TabStrip strip) {
    constexpr float dotInwards = 10;
    Point place{strip.startX, strip.startY};
    for (const Tab& tab : strip.tabCfg) {
        auto button = add<Group>();
        button->setXY(place.x, place.y);
        place.x += strip.increaseX;
        place.y += strip.increaseY;
        const auto face = [&](const std::string& picture) {
            return button->add<Panel>(PictureName(tab.packType, picture), tab.width, tab.height);
        };
        tabs.push_back({face(tab.overTabImg), face(tab.defaultTabImg), tab});
        tabs.back().text = addLabel(*button, tab);
        tabs.back().text->x += strip.txtAddX;
        tabs.back().dot = button->add<RedDot>();
        tabs.back().dot->setXY(dotInwards - tab.width / 2, dotInwards - tab.height / 2);
        // Taken after the push_back, so the size is already this tab's number, counted from 1.
        btnClick(*button, [this, number = int(tabs.size())] { tapped(number); });
    }
}

void TabPanel::tapped(int number) {
    // A tap on the tab that is already shown does nothing, so its page does not fade in again.
    if (number != shown && (!mayShow || mayShow(number))) showTabContent(number);
}

void TabPanel::addPage(int number, DisplayPtr page) {
    // A page that already has a parent stays where it is; the panel then only switches its
    // visibility.
    if (!page->parent()) insert(page);
    page->isVisible = number == shown;
    const DisplayPtr former = std::exchange(tabs.at(std::size_t(number - 1)).page, page);
    // Putting in the same page again must not remove it.
    if (former && former != page) former->removeSelf();
}

void TabPanel::addCreateFunc(int number, Builder builder) {
    // A number outside the strip is ignored.
    if (number >= 1 && number <= int(tabs.size())) tabs[std::size_t(number - 1)].build = std::move(builder);
}

void TabPanel::showTabContent(int number) {
    constexpr double coming = 120;
    shown = number;
    for (int i = 1; i <= int(tabs.size()); i++) {
        auto& tab = tabs[std::size_t(i - 1)];
        const bool isChosen = i == number;
        tab.over->isVisible = isChosen;
        tab.atRest->isVisible = !isChosen;
        uiCommon().setNewFontColorId(*tab.text, isChosen ? tab.look.strokeColor1 : tab.look.defaultColor);
        if (tab.page) tab.page->isVisible = isChosen;
        if (!isChosen) continue;
        // The page is kept in the tab, so later visits show it again instead of building it anew.
        if (!tab.page && tab.build) insert(tab.page = tab.build());
        if (!tab.page) continue;
        // Set at every showing, so a page seen before fades in again too.
        tab.page->alpha = 0.01f;
        transition().to(tab.page, {.alpha = 1, .time = coming});
        // Runs at every showing, right after the fade has been started, and only for pages that
        // are a TabPage.
        if (const auto page = std::dynamic_pointer_cast<TabPage>(tab.page)) page->afterShowTab();
    }
    // Runs last, when the pages are switched, and also for a tab that has no page.
    onShown(number);
}
