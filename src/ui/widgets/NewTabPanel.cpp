#include "ui/widgets/NewTabPanel.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

TabPanel::TabPanel(TabStrip strip) {
    constexpr float edge = 24, dotInwards = 10;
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
        auto text = button->add<Text>(tab.decTxt, TextStyle{.size = tab.size});
        fontAdaptation(*text, {tab.width - edge, tab.height - 8});
        text->x = strip.txtAddX;
        tabs.back().text = text;
        tabs.back().dot = button->add<RedDot>();
        tabs.back().dot->setXY(dotInwards - tab.width / 2, dotInwards - tab.height / 2);
        btnClick(*button, [this, number = int(tabs.size())] { tapped(number); });
    }
}

void TabPanel::tapped(int number) {
    if (number != shown && (!mayShow || mayShow(number))) showTabContent(number);
}

void TabPanel::addPage(int number, DisplayPtr page) {
    if (!page->parent()) insert(page);
    page->isVisible = number == shown;
    tabs.at(std::size_t(number - 1)).page = std::move(page);
}

void TabPanel::addCreateFunc(int number, Builder builder) {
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
        if (!tab.page && tab.build) insert(tab.page = tab.build());
        if (!tab.page) continue;
        tab.page->alpha = 0.01f;
        transition().to(tab.page, {.alpha = 1, .time = coming});
        if (const auto page = std::dynamic_pointer_cast<TabPage>(tab.page)) page->afterShowTab();
    }
    onShown(number);
}
