/*
 * Draws one levy's card and keeps it up to date. The constructor builds the parts, then listens:
 * events about the rounds lead to showRounds, those about resources and capacity to showStore, and
 * a timer takes the rounds that have become due. Taps go to collect and speedUp, which share one
 * request, so that a card has no second one under way. What a levy brought rises above the card as
 * a number.
 */
#include "scene/throneRoom/LevyCard.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr Size card{320, 304};
constexpr float top = -card.height / 2, storeY = -24;
constexpr float textLeft = -40, lineHeight = 30;
// Read at the kind's number less 1, so the order has to be that of TaxKind, which counts from 1.
constexpr const char* marks[]{"mark_silver", "mark_grain", "mark_soldiers"};

Value texts() { return cfgManager().contents("THRONE_ROOM"); }

// Gives the key of the text that tells why nothing can be levied, or nullptr if it can. The
// callers' check for an obstacle rests on that nullptr.
const char* obstacleOf(ThroneRoomMod::Levy levy) {
    switch (levy) {
    case ThroneRoomMod::Levy::noTimes: return "NO_TIMES";
    case ThroneRoomMod::Levy::full: return "FULL";
    case ThroneRoomMod::Levy::noGrains: return "NO_GRAINS";
    case ThroneRoomMod::Levy::canCollect: break;
    }
    return nullptr;
}

// Rounds are indexed from 1. An empty list sums to 0.
std::int64_t sumOf(const Value& rounds) {
    std::int64_t sum = 0;
    for (int round = 1; round <= rounds.length(); ++round) sum += rounds[round].integer();
    return sum;
}
}

LevyCard::LevyCard(Group& scene, TaxKind levied) : View(scene.add<Group>()), kind(levied) {
    constexpr float firstLine = -96;
    const int number = int(kind);
    Group& box = *group();
    box.add<Panel>("box_paper", card.width, card.height);
    addRibbon(box, {0, top}, texts()["LEVIES"][number].text());
    // The mark stands halfway between the two lines of text: they are at -96 and -66, the mark at
    // -96 + 30 / 2 = -81.
    box.add<Image>(marks[number - 1], 84.f, 84.f)->setXY(-92, firstLine + lineHeight / 2);
    roundsText = box.add<Text>("");
    nextText = box.add<Text>("");
    for (const auto& line : {roundsText, nextText}) line->setAnchor(0, 0.5f);
    roundsText->setXY(textLeft, firstLine);
    nextText->setXY(textLeft, firstLine + lineHeight);
    storeBar = box.add<ProgressBar>(card.width - 56, 0);
    storeText = box.add<Text>(
        "", TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    storeBar->y = storeText->y = storeY;
    addButtons();

    // The name of the event ends in the resource, so each card hears only of its own levy.
    hear("collect_event_for_type_" + std::string(resourceOf(kind)),
        [this](const Value& rounds) { showGain(sumOf(rounds)); });
    hear("throneroom_udateRemainings", [this](Value) { showRounds(); });
    for (const char* event : {"role_update_res", "throneroom_store_raised"})
        hear(event, [this](Value) { showStore(); });
    // takeDueRounds ends in showRounds, so the timer renews the waiting time on the card as well.
    box.performWithDelay(
        1000, [this] { takeDueRounds(); }, 0);
    // Has to come after the texts, the bar and the buttons were made, because both calls write to
    // them.
    takeDueRounds();
    showStore();
}

void LevyCard::addButtons() {
    constexpr float firstRow = 38, secondRow = 102, fromMiddle = 70;
    const auto add = [&](Point at, ButtonLook::Style style, const Value& label, float width, Callback<> released) {
        auto button = group()->add<Button>(ButtonLook{.normalType = style,
            .label = {.text = label.text(), .size = width < 200 ? 20.f : 22.f, .width = width},
            .onRelease = released});
        button->setXY(at.x, at.y);
        return button;
    };
    oneButton = add({0, firstRow}, ButtonLook::gold, texts()["COLLECT"][int(kind)], 200, [this] { collect(false); });
    guideMod().addGuideObj(oneButton);
    allButton = add({-fromMiddle, secondRow}, ButtonLook::plain, texts()["ALL_ROUNDS"], 132, [this] { collect(true); });
    speedButton = add({fromMiddle, secondRow}, ButtonLook::plain, texts()["SPEED_UP"], 132, [this] { speedUp(); });
}

// Several are due after the phone has slept.
void LevyCard::takeDueRounds() {
    // Repeats until a call leaves Remaining as it was. If it goes from 0 to 1 to 2 and then stays,
    // changeTaxation is called three times, the last time without effect on it.
    for (Value before; before != counter()["Remaining"];) {
        before = counter()["Remaining"];
        throneRoomMod().changeTaxation(kind);
    }
    showRounds();
}

void LevyCard::showRounds() {
    const std::int64_t ready = counter()["Remaining"].integer(), most = counter()["MaxRounds"].integer();
    // From the left edge of the text to 14 before the card's right edge: 320 / 2 + 40 - 14 = 186
    // wide. The height of 45 gives the second text more than one line.
    constexpr Size room{card.width / 2 - textLeft - 14, 1.5f * lineHeight};
    rewrite(*roundsText, extraStringGsub(texts()["ROUNDS"], {{"{num}", ready}, {"{max}", most}}),
        {.colour = Colour::heading, .isBold = true}, {room.width, lineHeight});
    const std::string wait = getRemainTimeInFormat(counter()["ChargeAt"]).text;
    rewrite(*nextText,
        ready >= most ? texts()["ALL_READY"].text() : extraStringGsub(texts()["NEXT_ROUND"], {{"{time}", wait}}),
        {.size = 18, .colour = Colour::body}, room);
    // The gray is no more than a hint: collect() asks canCollect itself and tells the obstacle.
    for (const auto& button : {oneButton, allButton})
        button->setSlightGray(throneRoomMod().canCollect(kind) != ThroneRoomMod::Levy::canCollect);
    speedButton->setSlightGray(ready >= most);
    oneButton->setBadge(ready >= most ? -1 : 0);
}

void LevyCard::showStore() {
    const std::int64_t held = roleMod().getResource(resourceOf(kind)), capacity = throneRoomMod().getCapacity(kind);
    // 300 of 1200 gives 0.25. Without a capacity the bar is full, which also keeps the division
    // from a zero.
    storeBar->setRatio(capacity > 0 ? double(held) / double(capacity) : 1);
    storeText->setText(numericConversion(held) + " / " + numericConversion(capacity));
}

void LevyCard::collect(bool allRounds) {
    // The request is shared with speedUp, so a levy also waits until the answer to a speed-up is
    // there.
    if (collecting.isOpen()) return;
    if (const char* obstacle = obstacleOf(throneRoomMod().canCollect(kind)))
        return uiCommon().prompt(texts()[obstacle].text());
    // Only the second value of the answer is used: the rounds, whose sum is shown as the gain.
    const auto levied = collecting.answer([this](const Value&, const Value& rounds) { showGain(sumOf(rounds)); });
    if (allRounds) throneRoomRequestMod().allTimesCollect(kind, levied);
    else throneRoomRequestMod().oneTimesCollect(kind, levied);
}

void LevyCard::speedUp() {
    constexpr int speedUpToken = 6;
    const Value token = Value::list({ITEMTYPE::SPECIAL_ITEM, speedUpToken, 1});
    if (counter()["Remaining"].integer() >= counter()["MaxRounds"].integer())
        return uiCommon().prompt(texts()["ALL_READY"].text());
    // Comes before the picker, so that its upper limit, the number of tokens held, is not 0 when
    // it opens.
    if (const std::string lack = page::lackOf(Value::list({token})); !lack.empty()) return uiCommon().prompt(lack);
    page::pickCount({.counted = page::itemName(token),
                        .icon = page::Icon::item(token[1], token[2]),
                        .most = itemMod().getItemNum(token[1], token[2])},
        whileOpen([this](std::int64_t count) {
            // Asked here and not at the tap, since a levy may have been started while the picker
            // was open. Then the count is dropped and no tokens are sent.
            if (!collecting.isOpen())
                throneRoomRequestMod().speedUp(kind, count, collecting.answer([](const Value&) {}));
        }));
}

// Grain is less after a levy of everything if the new soldiers ate more than came in. It stays below the buttons' labels.
void LevyCard::showGain(std::int64_t amount) {
    constexpr float rise = 24;
    // A negative amount brings its own minus sign, so only the others get a sign here.
    auto gain = group()->add<Text>((amount < 0 ? "" : "+") + uiCommon().numberWithSeparator(amount),
        TextStyle{.size = 28, .colour = Colour::rising, .isBold = true, .outline = Colour::outline});
    gain->y = top - 48;
    // The text starts at -152 - 48 = -200 and rises to -224 within 1200 ms. The fading starts at
    // 900 and takes 300, so both end together.
    transition().to(gain, {.y = gain->y - rise, .time = 1200, .easing = Easing::outQuad});
    removeAfter(gain, {.alpha = 0, .time = 300, .delay = 900});
}
