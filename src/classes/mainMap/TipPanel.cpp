/*
 * Shows one tip at a time as a chain of transitions and callbacks: the panel fades in, the window
 * widens, the first line writes itself, the second replaces it, and after a time to read the panel
 * fades out and the caller is told. Portraits are built ahead and switched by type; bubble,
 * decorations and lines are made anew for each tip. The transitions carry `tag`, so stop() can
 * break the chain at any of them.
 */
#include "classes/mainMap/TipPanel.h"

#include "classes/mainMap/BuildingTips.h"
#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/rewards/welfare/CardPetMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/ReverseUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr Size windowSize{492, 200};
constexpr Point bubbleCorner{-5, -5}, portraitAt{-18, 10}, lineAt{20, -23};
constexpr float bubbleHeight = 34, portraitSide = 60, textSize = 18, aroundText = 40;
constexpr double fading = 200, opening = 300, reading = 2000;

// The pet is hidden only if the feature that allows hiding is unlocked and the state is 1; without
// the feature a stored 1 has no effect.
bool isPetShown() {
    const bool canHide = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::WELFARE::CAT_IN_COMPAN);
    return cardPetMod().checkIsBuyCard() && !(canHide && cardPetMod().getCatHideState() == 1);
}

DisplayPtr petPortrait() {
    const std::string animal = cardPetMod().getCurrentAnimal().text();
    const Value offset = cfgManager()["catEnvset"]["MIAN_TIPS_POS_CFG"][animal];
    auto pet = std::make_shared<Image>("assets/unpack/welfare/new_welfare/map_tips_cat_" + animal + ".png");
    pet->setXY(portraitAt.x - 10 + float(offset[1].number()), portraitAt.y + float(offset[2].number()));
    return pet;
}

DisplayPtr speakerPortrait(int type) {
    std::string frame = "map_tips_head_" + std::to_string(type);
    if (type == BuildingTips::harem) frame += "_" + std::to_string(haremMod().getConcubineSex(1));
    auto head = packImg().create({}, "placemap", frame);
    head->setScale(portraitSide / head->height());
    head->setXY(portraitAt.x, portraitAt.y);
    return head;
}
}

TipPanel::TipPanel(int types, std::string transitionTag)
    : tag(std::move(transitionTag)), window(add<Container>(windowSize.width, windowSize.height)) {
    reverseUI().reverseUI(*this);
    alpha = 0;
    setXY(HALF_W, HALF_H);
    // Types are added in order from 1, so the portrait of type 3 has index 2.
    for (int type = 1; type <= types; type++) portraits.push_back(addPortrait(type));
    eventManager().addEventListener("update_map_tips_for_cat", onPet);
}

DisplayPtr TipPanel::addPortrait(int type) {
    const DisplayPtr portrait =
        type == BuildingTips::throneRoom && isPetShown() ? petPortrait() : speakerPortrait(type);
    portrait->isVisible = false;
    insert(portrait);
    return portrait;
}

// Rebuilds the throne room's portrait alone. The new one starts hidden and appears with the next
// tip for that building. With no types there is nothing to replace.
void TipPanel::showPet() {
    if (portraits.empty() || !cardPetMod().checkIsBuyCard()) return;
    portraits.front()->removeSelf();
    portraits.front() = addPortrait(BuildingTips::throneRoom);
}

void TipPanel::showTips(int type, Point at, Callback<> ended) {
    const Value lines = cfgManager().contents("MAP_TIPS")[type];
    // A throwaway text measures the second line, and that width sizes the bubble for both lines.
    const float textWidth = Text(lines[2].text(), {.size = textSize}).width();
    setXY(at.x + (switches().LANGUAGE == "ar-sa" ? textWidth - 20 : 0), at.y);
    alpha = 0;
    // A tip starts from zero width, which open() then widens. The bubble and its decorations lie
    // in the window and go with clear(); the lines are children of the panel and need
    // removeLines().
    window->setSize({0, windowSize.height});
    window->clear();
    removeLines();

    addBubble(textWidth + aroundText);
    // The second line waits hidden until the first has finished, and its own end starts the
    // fading.
    secondLine = addLine(lines[2], [this, ended] { fadeOut(ended); });
    secondLine->isVisible = false;
    firstLine = addLine(lines[1], [this] {
        firstLine->clean();
        secondLine->isVisible = true;
        secondLine->playText();
    });
    for (std::size_t i = 0; i < portraits.size(); i++) portraits[i]->isVisible = int(i) + 1 == type;
    open(textWidth + aroundText);
}

void TipPanel::addBubble(float bubbleWidth) {
    const DisplayPtr bubble = uiCommon().createNinePatchImage({.imgPath = "assets/unpack/box/box_map_tips_bg.png",
        .tWidth = {50, 44, 50},
        .tHeight = {10, 14, 10},
        .width = bubbleWidth,
        .height = bubbleHeight});
    bubble->setAnchor(0, 0);
    bubble->setXY(bubbleCorner.x, bubbleCorner.y);
    window->insert(bubble);
    addDecorations(bubbleWidth);
}

void TipPanel::addDecorations(float bubbleWidth) {
    const float middle = bubbleCorner.x + bubbleWidth / 2, right = bubbleCorner.x + bubbleWidth, top = bubbleCorner.y;
    if (activityMod().getOpenChristmasStatus()) {
        packImg().create(window, "christmas", "snow_chat")->setXY(middle + 10, top);
        packImg().create(window, "christmas", "hat")->setXY(right, top);
    } else if (switches().i18n["CHERRY_BLOSSOM_SEASON_UI"]) {
        window->add<Image>("assets/unpack/cherry_blossom_season_ui/cherry_tree_branch.png")->setXY(right - 34, top + 9);
    }
    // Once the anniversary has been seen open, its ornaments stay for the life of this panel, even
    // after the status turns off.
    hasSeenAnniversary = hasSeenAnniversary || activityMod().getOpenAnniversaryStatus();
    if (!hasSeenAnniversary) return;
    packImg().create(window, "en_aniversary", "chat_ribbon")->setXY(middle + 20, top - 2);
    packImg().create(window, "en_aniversary", "chat_icecrem")->setXY(right + 1, top + 6);
}

std::shared_ptr<PlayText> TipPanel::addLine(const Value& text, Callback<> written) {
    auto line = add<PlayText>(WrittenText{
        .text = {.label = text.text(), .color = Colour::body, .width = 650, .yOffset = -lineAt.y, .size = textSize},
        .notBg = true,
        .finishListener = std::move(written)});
    line->setXY(lineAt.x, lineAt.y);
    return line;
}

void TipPanel::removeLines() {
    for (const auto& line : {firstLine, secondLine})
        if (line) line->clean();
}

// The window grows to both sides, and the bubble lies in its right half.
void TipPanel::open(float bubbleWidth) {
    // A text 160 wide gives a bubble of 200 and a window of 430, whose right half of 215 holds the
    // bubble from -5 to 195.
    const Motion widening{
        .width = bubbleWidth * 2 + 30, .time = opening, .tag = tag, .onComplete = [this] { firstLine->playText(); }};
    const auto widen = [this, widening] { transition().to(window, widening); };
    transition().to(shared_from_this(), {.alpha = 1, .time = fading, .tag = tag, .onComplete = widen});
}

void TipPanel::fadeOut(Callback<> ended) {
    // The panel starts to fade after 2000 ms and is gone at 2200. The second transition changes
    // nothing and serves as a timer: it calls `ended` at 2400, leaving 200 ms without a bubble.
    transition().to(shared_from_this(), {.alpha = 0, .time = fading, .delay = reading, .tag = tag});
    transition().to(shared_from_this(), {.time = reading + 2 * fading, .tag = tag, .onComplete = std::move(ended)});
}

void TipPanel::stop() {
    // Cancelling comes first, so that no transition can start a line that has been cleaned; a
    // waiting `ended` is dropped as well.
    transition().cancel(tag);
    removeLines();
}
