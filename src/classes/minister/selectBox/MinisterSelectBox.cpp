/*
 * Fills the picker: a title, a scrolling grid of cards, a count, two sorting tabs, and on the
 * right the chosen minister's figure and details. `createBox` gathers the records into
 * `tIconGroup`, which keeps the list's order throughout; `shownOrder` only changes where `placeOf`
 * puts each entry. Cards are made when the list reports their place as seen, so code that walks
 * the entries has to expect a null card. Each choice, by tap or by index, goes through `select`,
 * which moves the frame and makes or refreshes the two parts on the right.
 */
#include "classes/minister/selectBox/MinisterSelectBox.h"

#include "classes/minister/selectBox/FigureArea.h"
#include "classes/minister/selectBox/LevelPanel.h"
#include "classes/minister/selectBox/titleStyle.h"
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Pictures.h"
#include "engine/display/shapes.h"
#include "i18n/I18nUiManager.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/pickerOrder.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "tools/numbers.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

namespace {
constexpr float boxWidth = 1040, boxHeight = 572, edge = 24;
constexpr float listTop = 64, listHeight = 436, column = 136, row = 212, aboveCard = 6, tabsWidth = 124;
constexpr int columns = 3;
constexpr float listWidth = column * columns, besideList = 12;
constexpr float dividerX = edge + tabsWidth + 16 + listWidth + besideList;

// Without tabs beside it the list stands in the middle of the room for both.
float listLeft(const SelectBoxLook& look) {
    // The divider is at 24 + 124 + 16 + 408 + 12 = 584. With tabs the list begins at 584 - 12 -
    // 408 = 164, without them at (24 + 584 - 408) / 2 = 100.
    return look.hideSort ? (edge + dividerX - listWidth) / 2 : dividerX - besideList - listWidth;
}
constexpr float figureMiddle = 802, lowerEdge = boxHeight - edge;

// A tab page without content of its own: being shown is what matters, and it passes that on to the
// picker.
class SortPage : public TabPage {
public:
    explicit SortPage(std::function<void()> show) : shown(std::move(show)) {}
    void afterShowTab() override { shown(); }

private:
    const std::function<void()> shown;
};
}

MinisterSelectBox::MinisterSelectBox()
    : PickerBox({.background = "box_lacquer", .width = boxWidth, .height = boxHeight}) {
    // Cards out of sight so far are skipped; they read the lock themselves when they are made.
    hear("minister_naadam_cooling", [this](const Value&) {
        for (const Listed& choice : tIconGroup)
            if (choice.card) choice.card->updateIcon();
    });
    hear("update_siege_lord_minister_status", [this](const Value& ministerId) {
        for (const Listed& choice : tIconGroup)
            if (choice.card && isSameId(choice.minister["Id"], ministerId))
                uiCommon().cancelFillColor(*choice.card->imgIcon);
    });
}

// The cards come before the count, which counts the entries they gather, and before the layout,
// which places them. The selection comes last because it needs `shownOrder` for the frame's place.
void MinisterSelectBox::createBox(const SelectBoxLook& look) {
    if (useStackPopup) stackPopup().push(std::static_pointer_cast<Popup>(group()));
    if (look.parent) look.parent->insert(group());
    addTitle(look);
    addCards(look);
    addCount(look);
    // Only -1 without `hideSort` turns the list round; any other value, given or stored, counts as
    // 1. So `sortValue` -1 together with `hideSort` still shows the list's own order.
    const int order = look.sortValue.value_or(pickerOrder().integer(1)) == -1 && !look.hideSort ? -1 : 1;
    // Has to be settled before the first layout, since `layOut` already saves. An order forced by
    // the caller, or a picker without tabs, leaves the player's stored choice alone.
    storesOrder = !look.sortValue && !look.hideSort;
    if (look.hideSort) layOut(1);
    else {
        addSortTabs();
        sortTabs->showTabContent(order == 1 ? 1 : 2);
    }
    // Selects whoever stands first on screen: entry 1, or in reverse the last entry. With an empty
    // list both indices are out of range and nothing is selected.
    setSelectIndex(order == 1 ? 1 : int(tIconGroup.size()));
}

void MinisterSelectBox::addTitle(const SelectBoxLook& look) {
    constexpr float y = 34;
    // A picture that cannot be found falls back to the written title.
    if (!look.titleImg.empty() && pictures().find(look.titleImg)) {
        auto image = content().add<Image>(look.titleImg);
        image->setScale(look.titleScale);
        image->setXY(boxWidth / 2, y);
        return;
    }
    const std::string title = look.title.empty() ? academyText("SELECT_SEND_MINISTER").text() : look.title;
    content().add<Text>(title, titleStyle(title))->setXY(boxWidth / 2, y);
}

void MinisterSelectBox::addCards(const SelectBoxLook& look) {
    const float left = listLeft(look);
    content().add<Rect>(2.f, listHeight, Colour::heading)->setXY(dividerX, listTop + listHeight / 2);
    list = content().add<ScrollView>(ScrollArea{.left = left,
        .top = listTop,
        .width = listWidth,
        .height = listHeight,
        .bottomPadding = 10,
        .fade = "fade_lacquer"});
    const Value ministers = look.ministerList ? look.ministerList : getMinisterList();
    for (const Value minister : ministers.items()) tIconGroup.push_back({minister});
    if (tIconGroup.empty() && look.showEmpty)
        content()
            .add<Text>(cfgManager().contents("CROSS_SIEGE_LORD")["WAREHOUSE_TXT"][22].text(),
                TextStyle{.size = 28, .colour = Colour::faint, .width = listWidth})
            ->setXY(left + listWidth / 2, listTop + listHeight / 2);
}

void MinisterSelectBox::addCount(const SelectBoxLook& look) {
    constexpr float dotSide = 18, gap = 8;
    std::string text = look.countTxt.value_or("");
    if (!look.countTxt) {
        // Asks the virtual `checkMinisterLock`, so a derived picker decides who counts as free: 5
        // entries with 2 locked give "3/5".
        const auto free = std::ranges::count_if(
            tIconGroup, [this](const Listed& choice) { return !checkMinisterLock(choice.minister); });
        text = academyText("CAN_PLAY_MINISTER_NUM").text() + std::to_string(free) + "/" +
               std::to_string(tIconGroup.size());
    }
    // A `countTxt` given as an empty string leaves out both the line and its dot, while one not
    // given at all is replaced by the count above.
    if (text.empty()) return;
    const bool isPortuguese = switches().LANGUAGE == "pt-pt";
    const float y = lowerEdge - float(i18nUiManager()["MINISTERMANSION"]["PROMPT_YOFFSET"].number(20));
    auto line = content().add<Text>(text, TextStyle{.size = isPortuguese ? 14 : look.countTxtSize,
                                              .width = isPortuguese ? 390.f : 400.f,
                                              .align = TextStyle::left});
    line->setAnchor(0, 0.5f);
    line->setXY(listLeft(look) + dotSide + gap, y);
    content().add<Image>("info_point_green_1", dotSide, dotSide)->setXY(listLeft(look) + dotSide / 2, y);
}

void MinisterSelectBox::addSortTabs() {
    constexpr float tabHeight = 56, apart = 64;
    const Value words = cfgManager().contents("BUTTON");
    const auto tab = [&](Key name) {
        return Tab{.decTxt = words[name].text(), .size = 18, .width = tabsWidth, .height = tabHeight};
    };
    sortTabs = newTabPanel().createTabPanel({.tabCfg = {tab("DESCENEDING"), tab("ASCENEDING")},
        .startX = edge + tabsWidth / 2,
        .startY = listTop + tabHeight / 2,
        .increaseY = apart});
    content().insert(sortTabs);
    // Three steps are nested here: `shows` binds an order, its result creates the tab's page, and
    // the page's callback runs whenever that tab is shown.
    const auto shows = [this](int order) {
        return [this, order] {
            return std::make_shared<SortPage>([this, order] {
                // `shownOrder` is still 0 while the box opens, so the first showing is silent.
                // Showing the current order again does not rebuild the list.
                if (shownOrder != 0) musicMod().play("other", 5);    // the player tapped it
                if (shownOrder != order) layOut(order);
            });
        };
    };
    sortTabs->addCreateFunc(1, shows(1));
    sortTabs->addCreateFunc(2, shows(-1));
}

// `shownOrder` is set first because `placeOf` reads it. Clearing the list takes the cards and the
// frame out of it, so the frame is made anew and the card pointers are reset, which keeps updates
// away from cards no longer shown.
void MinisterSelectBox::layOut(int order) {
    shownOrder = order;
    list->clearContent();
    selectionFrame = ministerUi().createMinisterSelectBox();
    if (selectMinisterInfo) placeSelection();
    for (std::size_t index = 0; index < tIconGroup.size(); index++) {
        tIconGroup[index].card = nullptr;
        // The band to watch is the card's whole row: the fifth place has its middle at 212 + 75 +
        // 6 = 293, so its band runs from 212 to 424.
        const float top = placeOf(index).y - SelectCard::pictureHeight / 2 - aboveCard;
        list->whenSeen(top, top + row, [this, index] { showCard(index); });
    }
    if (storesOrder) savePickerOrder(order);
}

void MinisterSelectBox::showCard(std::size_t index) {
    Listed& choice = tIconGroup[index];
    choice.card = list->content()->add<SelectCard>(*this, choice.minister);
    const Point at = placeOf(index);
    choice.card->setXY(at.x, at.y);
    // The frame is inserted again after each new card, or that card would cover it.
    if (selectMinisterInfo) placeSelection();
}

// Reverse order mirrors the index before it is split into row and column. Of 7 entries, index 2
// then takes place 4, which is column 1 of row 1, with its middle at x = 136 * 1.5 = 204 and y =
// 293.
Point MinisterSelectBox::placeOf(std::size_t index) const {
    const int place = int(shownOrder == 1 ? index : tIconGroup.size() - 1 - index);
    return {column * (float(place % columns) + 0.5f),
        row * float(place / columns) + SelectCard::pictureHeight / 2 + aboveCard};
}

void MinisterSelectBox::setSelectIndex(int index) {
    if (index >= 1 && index <= int(tIconGroup.size())) select(tIconGroup[std::size_t(index - 1)].minister);
}

// On top of his card, which may be made later.
void MinisterSelectBox::placeSelection() {
    const auto chosen = std::ranges::find_if(
        tIconGroup, [this](const Listed& choice) { return isSameId(choice.minister["Id"], selectMinisterInfo["Id"]); });
    const Point at = placeOf(std::size_t(chosen - tIconGroup.begin()));
    list->content()->insert(selectionFrame);
    selectionFrame->setXY(at.x, at.y);
}

// `selectMinisterInfo` changes before the frame is placed, as `placeSelection` looks the entry up
// by it. `figure` and `detail` are made together at the first selection, so testing `detail`
// answers for both; later selections only update them.
void MinisterSelectBox::select(const Value& minister) {
    if (isSameId(selectMinisterInfo["Id"], minister["Id"])) return;
    selectMinisterInfo = minister;
    placeSelection();
    if (detail) {
        figure->update(minister);
        detail->update(minister);
        return;
    }
    figure = createBaseImgGroup(minister);
    detail = createDetailInfoGroup(minister);
    figure->nameAddY = detail->nameAddY;
    figure->setXY(figureMiddle, listTop);
    detail->setXY(figureMiddle, lowerEdge);
    content().insert(figure);
    content().insert(detail);
    // The base `createBaseImgGroup` ignores the record, so the figure receives it here, once
    // `nameAddY` has been copied from the detail panel.
    figure->update(minister);
}

void MinisterSelectBox::update() {
    for (const Listed& choice : tIconGroup)
        if (choice.card) choice.card->updateIcon();
    // Nothing has been selected yet, so there are no parts on the right to refresh.
    if (!detail) return;
    figure->update(selectMinisterInfo);
    detail->update(selectMinisterInfo);
}

Value MinisterSelectBox::getMinisterList() const { return ministerMod().getMinisterList(); }

MinisterPartPtr MinisterSelectBox::createIconInfo(const Value& minister) {
    const std::string& language = switches().LANGUAGE;
    const auto write = [](const Value& shown) -> std::vector<std::string> {
        // The sign is dropped, so a clone with Id -12 shows the total of minister 12.
        const auto total = ministerAttributeMod().getMinisterAttributeTotalAdd(ministerIdOf(shown));
        return {academyText("INFO_LV").text() + ":" + shown["Lv"].text(),
            academyText("ICON_INFO_ATTRIBUTE").text() + ":" + numericConversion(total)};
    };
    const float size = language == "ru-ru" || language == "es-es" ? 14 : 16;
    auto lines = std::make_shared<MinisterLines>(minister, write, TextStyle{.size = size}, column - 4);
    lines->x = -float(i18nUiManager()["MINISTER"]["TXTLV_X"].number());
    return lines;
}

MinisterPartPtr MinisterSelectBox::createIconLockGroup(const Value&) {
    auto mark = std::make_shared<MinisterPart>();
    mark->add<Image>("text_dispatched")->y = -18;
    return mark;
}

// The colour covers the whole card, its lock mark included; `SelectCard::updateIcon` clears the
// mark again afterwards.
void MinisterSelectBox::setLockIcon(SelectCard& card, const Value&, bool isLocked) {
    if (isLocked) uiCommon().setFillColor(card);
    else uiCommon().cancelFillColor(card);
}

MinisterPartPtr MinisterSelectBox::createBaseImgGroup(const Value&) { return std::make_shared<FigureArea>(); }

// The panel keeps a reference to this picker and must not outlive it.
MinisterPartPtr MinisterSelectBox::createDetailInfoGroup(const Value& minister) {
    return std::make_shared<LevelPanel>(*this, minister);
}
