/*
 * Lets the player choose a costume from a grid of pots and shows it on a figure with its details.
 * The event "ui_costume_box_select" brings a pot's id and its costume, which `select` stores
 * before it redraws the right side. `updateBox` later refreshes details and locks from these
 * stored values and leaves the figure as it is. The icons are all made at once in `createBox`,
 * which has to run before the update methods.
 */
#include "classes/costume/selectBox/CostumeSelectBox.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "ui/HaremUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

#include <algorithm>

namespace {
constexpr float boxWidth = 1000, boxHeight = 588, listLeft = 16, listTop = 44, listWidth = 430, rightMiddle = 730;

Value standIn() { return {{"CostumeId", 19}, {"CostumeType", ministerCostume}, {"CfgId", 43}, {"Name", "意气风发1"}}; }

std::string titleOr(const std::string& title) {
    return title.empty() ? cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][23].text() : title;
}
}

CostumeSelectBox::CostumeSelectBox(const std::string& title, Callback<> btnCloseFunc)
    : PickerBox({.background = "box_lacquer",
          .title = titleOr(title),
          .width = boxWidth,
          .height = boxHeight,
          .closeListener = std::move(btnCloseFunc),
          .useStackPopup = true}) {}

void CostumeSelectBox::createBox(float scrollHeight) {
    constexpr float figureY = 210, panelY = 478;
    const auto list = content().add<ScrollView>(
        ScrollArea{.left = listLeft, .top = listTop, .width = listWidth, .height = scrollHeight, .bottomPadding = 10});
    for (const Pot& pot : getCostumeList()) createCostumeIcon(*list->content(), pot);
    updateIconList();
    content()
        .add<Rect>(2.f, scrollHeight, Colour::heading)
        ->setXY(listLeft + listWidth + 10, listTop + scrollHeight / 2);
    content().add<Image>("moon")->setXY(rightMiddle, figureY - 20);
    (costumeImgGroup = content().add<Group>())->setXY(rightMiddle, figureY);
    // Made before the first choice, since `select` writes to it.
    content().insert(baseInfoGroup = createCostumeBaseInfo());
    baseInfoGroup->setXY(rightMiddle, panelY);
    // One frame serves the whole list: `select` puts it inside the chosen icon, so it needs no
    // place of its own and scrolls along.
    selectionFrame = ministerUi().createMinisterSelectBox();

    // Has to listen before the first icon selects itself, or that choice would be lost. With no
    // pots nothing is chosen.
    hear("ui_costume_box_select", [this](const Value& told) { select(told["potId"], told["costumeInfo"]); });
    if (!tCostumeGroup.empty()) tCostumeGroup.front()->selectSelf();
}

void CostumeSelectBox::createCostumeIcon(Group& list, const Pot& pot) {
    constexpr int columns = 3, firstX = 90, column = 130, firstY = 95, row = 185;
    const int place = int(tCostumeGroup.size());
    // A pot without costume data still gets an icon, drawn from the fixed record, and keeps its
    // own id.
    const auto icon = list.add<PotIcon>(pot.costumeInfo.size() > 0 ? pot.costumeInfo : standIn(), pot.id);
    // Whole-number division gives the row: place 4 is in column 1 of row 1, at x = 90 + 130 = 220
    // and y = 95 + 185 = 280.
    icon->setXY(float(firstX + place % columns * column), float(firstY + place / columns * row));
    tCostumeGroup.push_back(icon);
}

void CostumeSelectBox::updateIconList() {
    for (const auto& icon : tCostumeGroup) setIconLock(*icon, checkCostumeLock(icon->id));
}

void CostumeSelectBox::select(const Value& potId, const Value& costumeInfo) {
    const auto icon = std::ranges::find_if(tCostumeGroup, [&](const auto& pot) { return isSameId(pot->id, potId); });
    // Choosing the same pot again changes nothing, and an unknown id is turned away before the
    // iterator is used.
    if (isSameId(potId, selectId) || icon == tCostumeGroup.end()) return;
    selectId = potId;
    selectedCostume = costumeInfo;
    // Set at every choice, so the inner panel comes back when the player leaves the jackpot's pot.
    baseInfoGroup->infoGroup->isVisible = !isSameId(potId, NaadamMysteryMod::getNaadamJackpotId());
    (*icon)->insert(selectionFrame);
    setImg(costumeInfo);
    baseInfoGroup->updateBaseInfo(potId, costumeInfo);
}

void CostumeSelectBox::setImg(const Value& costumeInfo) {
    constexpr float scale = 0.8f;
    const Value type = costumeInfo["CostumeType"], wearer = costumeInfo["CfgId"], costume = costumeInfo["CostumeId"];
    // A type other than `ministerCostume` goes to the harem's figure, with 1 for `womanCostume`
    // and 0 for the rest.
    const FigurePtr figure = type == ministerCostume
                                 ? ministerUi().createMinisterImg(wearer, {}, costume)
                                 : haremUi().createConcubineImg(wearer, type == womanCostume ? 1 : 0, costume);
    // Without this the figures of earlier choices would pile up.
    costumeImgGroup->clear();
    costumeImgGroup->insert(figure);
    figure->setScale(scale);
    figure->showSpine();
}

void CostumeSelectBox::updateBox() {
    baseInfoGroup->updateBaseInfo(selectId, selectedCostume);
    update(selectId);
    updateIconList();
}

GroupPtr CostumeSelectBox::createIconLockGroup() {
    // A new group for each call, so that each icon can hold a mark of its own.
    const auto mark = std::make_shared<Group>();
    mark->add<Image>("text_dispatched");
    return mark;
}

void CostumeSelectBox::setLockIcon(DisplayObject& shown, bool isLocked) {
    // Works both ways, so an object can be passed again whenever its lock changes.
    if (isLocked) uiCommon().setFillColor(shown);
    else uiCommon().cancelFillColor(shown);
}
