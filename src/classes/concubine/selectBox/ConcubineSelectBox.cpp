/*
 * Builds the list of cards and the view of the chosen consort, and ties them together by an event.
 * A pressed card sends "ui_concubine_box_select"; the box hears it, and `select` moves the frame
 * and refreshes figure, numbers and the subclass's panel. The cards are made as they scroll into
 * sight, so code that goes through the places must expect some without a card. The update methods
 * rely on the parts that `createBox` makes.
 */
#include "classes/concubine/selectBox/ConcubineSelectBox.h"

#include "classes/concubine/selectBox/ConcubineFigure.h"
#include "classes/concubine/selectBox/ConcubineInfo.h"
#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/guide/GuideMod.h"
#include "ui/HaremUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/animations.h"

namespace {
constexpr float boxWidth = 1000, boxHeight = 572, edge = 24, top = 54;
constexpr int columns = 3;
constexpr float column = 136, row = 190, cardMiddle = 84, rightMiddle = 712;

BoxFrame frameOf(const ConcubineSelectBox::Look& look) {
    const std::string common = cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][23].text();
    return {.background = "box_lacquer",
        .title = look.title.empty() ? common : look.title,
        .width = boxWidth,
        .height = boxHeight,
        .closeListener = look.closeListener,
        .useStackPopup = look.useStackPopup};
}

void tellChoice(const Value& concubineId) { eventManager().dispatchEvent("ui_concubine_box_select", concubineId); }
}

ConcubineCard::ConcubineCard(Value concubine, bool hasBar)
    : id(concubine["CfgId"]), record(concubine), goal(ConcubineInfo::goalOf(concubine)) {
    insert(haremUi().createConcubineRectIcon(concubine));
    bar = add<ProgressBar>(120.f, 0);
    bar->y = 92;
    bar->isVisible = hasBar;
    // Without a time the bar stands at its ratio from the start; `progressEffect` passes 300 ms to
    // let it grow.
    showProgress();
    btnClick(*this, [this] { tellChoice(id); });
}

void ConcubineCard::showProgress(double time) { bar->setRatio(ConcubineInfo::shareOf(record, goal), time); }

ConcubineSelectBox::ConcubineSelectBox(const Look& look) : PickerBox(frameOf(look)) {
    if (look.guideClose) guideMod().addGuideObj(static_cast<PopupBox&>(*group()).closeButton());
}

Value ConcubineSelectBox::getConcubineList() const {
    const Value roster = haremMod().getConcubineList();
    // The minus puts high titles first, and equal titles go by rising id: ids 2, 1 and 4 with
    // titles 5, 3 and 5 come out as 2, 4, 1.
    sortBy(roster, [](const Value& one) { return std::pair(-one["Title"].integer(), one["CfgId"].integer()); });
    return roster;
}

// Kept out of the constructor because it calls virtual methods, and there the subclass's versions
// would not be reached yet.
void ConcubineSelectBox::createBox(const List& list) {
    addCards(list);
    concubineImgGroup = content().add<ConcubineFigure>();
    concubineImgGroup->setXY(rightMiddle, top + ConcubineFigure::frame.height / 2);
    baseInfoGroup = content().add<ConcubineInfo>();
    // The figure is placed by its middle but this panel by its corner, so half the frame is taken
    // off: 712 - 264 = 448. It starts 8 below the figure, at 54 + 250 + 8 = 312.
    baseInfoGroup->setXY(rightMiddle - ConcubineFigure::frame.width / 2, top + ConcubineFigure::frame.height + 8);
    infoGroup = createInfoGroup();
    content().insert(infoGroup);
    infoGroup->setXY(rightMiddle, boxHeight - 52);
    // Listening starts once all that `select` touches exists, and before the first choice is told,
    // which would otherwise go unheard. An empty roster leaves nothing chosen.
    hear("ui_concubine_box_select", [this](const Value& concubineId) { select(concubineId); });
    if (!tConcubineGroup.empty()) tellChoice(tConcubineGroup.front().concubine["CfgId"]);
}

void ConcubineSelectBox::addCards(const List& list) {
    auto cards = content().add<ScrollView>(ScrollArea{
        .left = edge, .top = top, .width = columns * column, .height = list.scrollHeight, .fade = "fade_lacquer"});
    selectionFrame = ministerUi().createMinisterSelectBox();
    selectionFrame->isVisible = false;
    // Inserted ahead of the cards, so they are drawn above it.
    cards->content()->insert(selectionFrame);
    for (const Value& concubine : getConcubineList().items()) {
        // Place 4 is in column 1 of row 1, counted from 0: x = 136 * 1.5 = 204, y = 84 + 190 =
        // 274.
        const int place = int(tConcubineGroup.size());
        tConcubineGroup.push_back(
            {concubine, {column * (float(place % columns) + 0.5f), cardMiddle + row * float(place / columns)}});
    }
    // A second loop, because the callbacks keep references into the vector and growing it would
    // move the places. For the same reason nothing may be added to it or taken out later. Place 4
    // waits for the stretch from 190 to 380.
    for (Place& place : tConcubineGroup)
        cards->whenSeen(place.at.y - cardMiddle, place.at.y - cardMiddle + row,
            [this, &place, content = cards->content().get(), hasBar = !list.hideExpFlag] {
                place.card = content->add<ConcubineCard>(place.concubine, hasBar);
                place.card->setXY(place.at.x, place.at.y);
                setIconLock(*place.card, checkConcubineLock(place.card->id));
            });
}

const ConcubineSelectBox::Place* ConcubineSelectBox::placeOf(const Value& concubineId) const {
    const auto found = std::ranges::find_if(
        tConcubineGroup, [&](const Place& place) { return isSameId(place.concubine["CfgId"], concubineId); });
    return found == tConcubineGroup.end() ? nullptr : &*found;
}

void ConcubineSelectBox::select(const Value& concubineId) {
    const Place* place = placeOf(concubineId);
    // An id not in the list is ignored, and so is the chosen one, which spares rebuilding the
    // figure.
    if (!place || isSameId(concubineId, selectId)) return;
    selectId = concubineId;
    selectionFrame->setXY(place->at.x, place->at.y);
    selectionFrame->isVisible = true;
    concubineImgGroup->setImg(selectId);
    baseInfoGroup->updateBaseInfo(selectId);
    infoGroup->update(selectId);
}

void ConcubineSelectBox::updateBox() {
    if (selectId) {
        baseInfoGroup->updateBaseInfo(selectId);
        infoGroup->update(selectId);
    }
    updateIconList();
}

void ConcubineSelectBox::updateIconList() {
    // A card not made yet gets its lock when it comes into sight.
    for (const Place& place : tConcubineGroup)
        if (place.card) setIconLock(*place.card, checkConcubineLock(place.card->id));
}

void ConcubineSelectBox::progressEffect(const Value& concubineId) {
    if (const Place* place = placeOf(concubineId); place && place->card) place->card->showProgress(300);
    if (!isSameId(concubineId, selectId)) return;    // the player has chosen another meanwhile
    // Compares with the record on show, so it fits the chosen consort only.
    baseInfoGroup->updateProgress();
    concubineImgGroup->showChat();
}

void ConcubineSelectBox::showBoxMaid(const Value& maid) { concubineImgGroup->showMaid(maid); }
