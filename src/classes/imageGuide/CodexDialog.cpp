/*
 * Shows a figure at full size beside a list of cards and a column of its variants. A tapped card
 * leads through selectImageCard and selectColor to showVariant, which a tapped variant calls
 * directly; each way ends in updateCharacter. That draws the figure anew, with what the player can
 * do: wear it if it is unlocked, otherwise buy it or go to a shop. The chosen figure and item ids
 * are the shared state and must be set before the drawing. The event that reports a change runs
 * only the last part again.
 */
#include "classes/imageGuide/CodexDialog.h"

#include "configs/CfgManager.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "ui/ImageGuideUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
// Places in the list of texts IMAGE_GUIDE.
enum Label { toShop = 4, inUse = 6 };
constexpr float variantSide = 64, variantsHeight = 240, lastVariantY = 160;
constexpr int offerStyle = 5;
constexpr const char* figureProduct = "13";

std::string labelOf(Label label) { return cfgManager().contents("CROSS_MONOPOLY")["IMAGE_GUIDE"][int(label)].text(); }

ButtonLook offerButton(std::string label, Callback<> released) {
    return {
        .normalType = offerStyle, .label = {.text = std::move(label), .width = 140}, .onRelease = std::move(released)};
}
}

// Nothing is built here, because virtual calls from a base constructor don't reach the deriving
// class. That is why `init` is separate.
CodexDialog::CodexDialog() : View(stackPopup().newPopup()) {}

void CodexDialog::init(CodexOpening with) {
    opening = std::move(with);
    // Filled before the first selection, which may already draw the offers and look in this table.
    initGoToShopList();
    createBg();
    // markSelected throws for a figure without a card. If the worn one isn't listed nothing is
    // selected, and updateCharacter does nothing until a card is tapped.
    if (listScrollView->cardOf(opening.wearingFigureId)) selectImageCard(opening.wearingFigureId);
    initGoToShopList1();
    initTipsList();
}

void CodexDialog::createBg() {
    uiCommon().createMaskLayer({.alpha = 0.8f, .parent = group()});
    group()->add<Panel>("box_lacquer", 780.f, 556.f)->setXY(592, screenMiddle.y + 20);
    characterGroup = group()->add<Group>();
    texts = group()->add<CodexTexts>(opening.pos);
    colorGroup = group()->add<Group>();
    colorGroup->setXY(opening.pos.colorGroupX, opening.pos.colorGroupY);
    // The list asks whether figures are unlocked while it is being built, to sort them and to draw
    // the locks. The deriving class must be able to answer by then.
    listScrollView = group()->add<CodexList>(
        opening, [this](const Value& figureId) { return getImageGuideUnlocked(figureId); },
        whileOpen([this](const Value& figureId) { selectImageCard(figureId); }));
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [this] { close(); }})->setXY(1085, 42);
    hear("update_image_guide_character", [this](Value) { updateCharacter(); });
}

void CodexDialog::selectImageCard(const Value& figureId) {
    selectFigureId = figureId;
    listScrollView->markSelected(figureId);
    selectColor();
}

void CodexDialog::selectColor() {
    const Value variants = imageGuideMod().getImageGuideByFigureId(selectFigureId);
    const auto count = float(variants.size());
    // The last variant is always at 160 and the others share the height above it: four stand at
    // -20, 40, 100 and 160, two at 40 and 160.
    const auto yOf = [count](int place) { return lastVariantY - (count - float(place)) * variantsHeight / count; };
    colorGroup->clear();
    for (int place = 1; place <= variants.size(); place++) addVariant(variants[place]["ItemId"], yOf(place));
    // Clearing the group has removed the old ring. The new one is added after the variants, to lie
    // over them, and before showVariant, which moves it.
    ring = colorGroup->add<Panel>("frame_highlight", variantSide, variantSide);
    // If the worn item is not a variant of this figure, the first one is shown.
    const int shown = std::max(1, positionOf(variants, {{"ItemId", opening.wearingItemId}}));
    showVariant(variants[shown]["ItemId"], yOf(shown));
}

void CodexDialog::addVariant(const Value& itemId, float y) {
    constexpr float frame = 5, scale = 0.22f, feetY = 30;
    auto variant = colorGroup->add<Group>();
    variant->y = y;
    variant->add<Panel>("row", variantSide, variantSide);
    // The place within the little window is set by hand for each figure and item.
    const Value offset = cfgManager()["crossMonopolyEnvset"]["IMAGE_CLOTHES_POS"][selectFigureId][itemId];
    const auto figure = imageGuideUi().createBigSpriteRole(selectFigureId, itemId);
    figure->setScale(scale);
    figure->setXY(float(offset[1].number()), feetY + float(offset[2].number()));
    figure->show();
    // The window is 54 by 54, which leaves 5 of the row visible on each side.
    variant->add<Container>(variantSide - 2 * frame, variantSide - 2 * frame)->insert(figure);
    btnClick(*variant, [=, this] { showVariant(itemId, y); });
}

void CodexDialog::showVariant(const Value& itemId, float y) {
    // Comes before updateCharacter, which reads the item from this field.
    selectItemId = itemId;
    ring->y = y;
    texts->show(itemId);
    updateCharacter();
}

void CodexDialog::updateCharacter() {
    if (!selectFigureId) return;
    const CodexOpening::Layout& pos = opening.pos;
    // Button, label and offers are in this group too, so they vanish with the old figure and can't
    // pile up when the event calls this again.
    characterGroup->clear();
    characterGroup->add<Image>("assets/unpack/image_guide/role_shadow.png")->setXY(pos.characterX, pos.characterY - 10);
    const auto figure = imageGuideUi().createBigSpriteRole(selectFigureId, selectItemId);
    figure->setXY(pos.characterX, pos.characterY);
    figure->xScale = pos.characterScaleX;
    figure->yScale = pos.characterScaleY;
    figure->play();
    characterGroup->insert(figure);
    if (getImageGuideUnlocked(selectFigureId)) addWearing();
    else addOffers();
}

void CodexDialog::addWearing() {
    const CodexOpening::Layout& pos = opening.pos;
    // The locks were drawn when the list was built. A figure unlocked since then loses its lock
    // here, on the redraw that follows the event.
    listScrollView->hideLock(selectFigureId);
    if (isSameId(selectItemId, opening.wearingItemId)) {
        const TextStyle look{.size = 22, .colour = opening.color.wearTxtColor};
        return characterGroup->add<Text>(labelOf(inUse), look)->setXY(pos.wearTxtX, pos.wearTxtY);
    }
    const std::string label =
        pos.confirmTxt.empty() ? cfgManager().contents("BUTTON")["CONFIRM"].text() : pos.confirmTxt;
    auto button = characterGroup->add<Button>(ButtonLook{.normalType = pos.normalType,
        .label = {.text = label},
        .onRelease = [this] { selectCharacter(selectItemId); }});
    button->setXY(pos.confirmBtnX, pos.confirmBtnY);
}

void CodexDialog::addOffers() {
    auto offers = characterGroup->add<Group>();
    offers->setXY(opening.pos.confirmBtnX, opening.pos.confirmBtnY);
    // The first way to a shop wins if the item has both. With neither there is no shop button.
    if (const Value first = gotoShopList[selectItemId], second = gotoShopList1[selectItemId]; first || second) {
        const auto go = [=, this] { first ? gotoShop(first) : gotoShop1(second); };
        // To the left of the price button, which stays at 0.
        offers->add<Button>(offerButton(labelOf(toShop), go))->x = -150;
    }
    // An empty offer means that the figure can't be bought directly, and then the price button is
    // left out.
    const Value offer = getImageGuideAmount(selectFigureId);
    if (offer) {
        const std::string price = commonMod().getShowRechargeText(figureProduct, offer["Amount"]);
        offers->add<Button>(offerButton(price, [=, this] { unlockImageGuide(offer); }));
    }
    // The set holds ids as text, so the item id is turned into text before the lookup.
    if (!haveTipsList.contains(selectItemId.text())) return;
    offers->y -= 10;
    auto tip = offers->add<Text>(
        getImageGuideTips(), TextStyle{.size = 18, .colour = opening.color.unHaveTxtColor, .width = 200});
    fontAdaptation(*tip, {0, 36});
    // Without an offer the tip takes the place where the price button would have been.
    if (offer) tip->y = -52;    // above its button
}
