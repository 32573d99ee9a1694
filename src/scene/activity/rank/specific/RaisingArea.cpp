#include "scene/activity/rank/specific/RaisingArea.h"

#include "configs/CfgManager.h"
#include "engine/display/shapes.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/rank/rankSubject.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"
#include "ui/ItemUi.h"
#include "ui/RankActivityUi.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

using namespace activityLook;

namespace {
constexpr Point itemAt{982, 540}, optionsAt{screenMiddle.x, 588};
constexpr float optionsHeight = 60;

void addOnTip(Group& parent, Point at, const std::string& text, float room) {
    constexpr float ends = 40, lines = 14;
    const auto line = addLine(parent, {at.x, at.y, 0.5f, room}, text, {.size = 18});
    parent.add<Panel>("panel_tip", line->width() + ends, line->height() + lines)->setXY(at.x, at.y);
    line->toFront();
}
}

std::int64_t RaisingArea::Item::held() const { return itemMod().getItemNum(type, id); }

RaisingArea::RaisingArea(GroupPtr place, Value ranking) : View(std::move(place)), record(std::move(ranking)) {
    controls = group()->add<Group>();
    addUseZone();
    choice = controls->add<Group>();
    hear("update_use_item", [this](const Value& item) { choose({item["ItemType"], item["ItemId"]}); });
    chooseFirstItem();
}

void RaisingArea::chooseFirstItem() {
    const Value items =
        isAboutMinister(record) ? itemMod().getStrengthenMinisterItemList() : itemMod().getConcubineIntimateItemList();
    if (items[1]) return eventManager().dispatchEvent("update_use_item", picked(items[1], {"ItemType", "ItemId"}));
    controls->removeSelf();
    addGetItemsButton();
}

void RaisingArea::addUseZone() {
    constexpr Size zoneSize{355, 340};
    constexpr float hintY = 128, hintRoom = 460;
    auto zone = controls->add<TouchArea>(zoneSize.width, zoneSize.height);
    zone->setXY(screenMiddle.x, screenMiddle.y);
    onPress(
        *zone, [](bool) {}, [this] { use(); });
    addOnTip(*controls, {screenMiddle.x, hintY}, specificText(isAboutMinister(record) ? 24 : 25), hintRoom);
    if (isAboutMinister(record)) return;

    const auto [animation, status] = spine().create({.jsonName = "heart", .atlasFile = "heart"});
    if (status == 0) return;
    animation->setAnimation(0, "animation", true);
    animation->play();
    animation->setXY(screenMiddle.x, screenMiddle.y);
    animation->isVisible = false;
    group()->insert(heart = animation);
}

void RaisingArea::addGetItemsButton() {
    const auto whose = isAboutMinister(record) ? RankActivityUi::minister : RankActivityUi::consort;
    group()
        ->add<Button>(ButtonLook{.label = {texts()["BTN_LABEL"]["GET_ITEMS"].text()},
            .onRelease = [whose] { rankActivityUi().itemPathBox(whose); }})
        ->setXY(itemAt.x, optionsAt.y);
}

void RaisingArea::choose(Item item) {
    constexpr float markInset = 40, markSide = 36, nameY = 596, nameRoom = 220;
    if (controls->isRemoved()) return;
    chosen = std::move(item);
    choice->clear();
    auto button = choice->add<Group>();
    button->setXY(itemAt.x, itemAt.y - 10);
    icon = button->add<ItemIconGroup>(
        ItemIcon{.itemType = chosen.type, .itemId = chosen.id, .count = chosen.held(), .notDescBox = true});
    button->add<Image>("btn_round_default", markSide, markSide)->setXY(markInset, -markInset);
    button->add<Image>("arrow", markSide / 2, markSide / 2)->setXY(markInset, -markInset);
    btnClick(*button, [isMinister = isAboutMinister(record)] {
        isMinister ? rankActivityUi().ministerItemsBox() : rankActivityUi().concubineItemsBox();
    });
    addOnTip(*choice, {itemAt.x, nameY}, itemMod().getItemName(chosen.type, chosen.id), nameRoom);
    addOptions();
}

void RaisingArea::addOptions() {
    constexpr int fewestForSlider = 5, atOnce = 10;
    constexpr float sliderPanel = 520, labelRoom = 100, checkEnds = 48;
    const bool isTreasure = chosen.type == ITEMTYPE::TREASURE_ITEM;
    perUse = 1;
    slider = nullptr;
    if (chosen.held() < (isTreasure ? fewestForSlider : atOnce)) return;

    auto options = choice->add<Group>();
    options->setXY(optionsAt.x, optionsAt.y);
    auto ground = options->add<Panel>("panel_tip", sliderPanel, optionsHeight);
    if (isTreasure) {
        addLine(
            *options, {18 - sliderPanel / 2, 0, 0, labelRoom}, specificText(15), {.size = 18, .colour = Colour::body});
        slider = options->add<CountSlider>(CountRange{
            .width = 200, .maxValue = chosen.held(), .updateUi = {[this](std::int64_t count) { perUse = count; }}});
        slider->x = labelRoom / 2;
    } else {
        const auto check = options->add<CheckGroup>(CheckText{.label = specificText(isAboutMinister(record) ? 14 : 22),
            .listener = [this](bool isTicked) { perUse = isTicked ? atOnce : 1; }});
        check->anchorChildren = true;
        ground->setSize({check->width() + checkEnds, optionsHeight});
    }
}

void RaisingArea::use() {
    constexpr int inFight = 1, unchecked = 2;
    if (raising.isOpen()) return;
    if (perUse > chosen.held())
        return uiCommon().prompt(extraStringGsub(cfgManager().contents("TRAVEL")["NO_ENOUGH"].text(),
            {{"#{txt}#", itemMod().getItemName(chosen.type, chosen.id)}}));
    const Value id = record["SpecificId"];
    if (isAboutMinister(record) && ministerMod().getMinisterInfo(id)["Status"] == inFight)
        return uiCommon().prompt(specificText(29));

    const auto used = raising.answer([this, item = chosen](const Value& reply) {
        showUse(item, reply);
        afterUse();
    });
    if (!isAboutMinister(record)) return haremActionMod().largessConcubine(id, chosen.id, perUse, used);
    const MinisterGrowthMod::Use given{
        .ministerId = id, .itemId = chosen.id, .count = int(perUse), .showGain = true, .paragonCheck = unchecked};
    if (chosen.type == ITEMTYPE::TREASURE_ITEM) ministerGrowthMod().ministerLargess(given, used);
    else ministerGrowthMod().ministerTrainByAptitude(given, used);
}

void RaisingArea::showUse(const Item& item, const Value& reply) {
    constexpr float rise = 250;
    if (!isAboutMinister(record)) showAffection(reply["AddIntimate"]);
    auto rising = group()->add<ItemIconGroup>(ItemIcon{.itemType = item.type, .itemId = item.id, .notDescBox = true});
    rising->setXY(itemAt.x, itemAt.y);
    removeAfter(rising, {.y = itemAt.y - rise, .time = 300});
}

void RaisingArea::showAffection(const Value& gain) {
    constexpr float gainY = 190;
    const GroupPtr number = haremUi().createConcubineAddNumEffect(gain.integer());
    number->setXY(screenMiddle.x, gainY);
    group()->insert(number);
    musicMod().play("harem", 3);
    if (!heart) return;
    heart->isVisible = true;
    timer().cancel(heartShown);
    heartShown = heart->performWithDelay(2000, [this] { heart->isVisible = false; });
}

void RaisingArea::afterUse() {
    const std::int64_t left = chosen.held();
    icon->setItemCount(left);
    if (slider) slider->setMaxValue(left);
    eventManager().dispatchEvent("update_specific_data");
    eventManager().dispatchEvent("get_rank_list_data");
    if (left == 0) chooseFirstItem();
}
