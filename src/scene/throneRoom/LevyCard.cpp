#include "scene/throneRoom/LevyCard.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "modules/player/role/RoleMod.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

namespace {
constexpr Size card{320, 244};
constexpr float top = -card.height / 2, storeY = 6;
constexpr const char* marks[]{"mark_silver", "mark_grain", "mark_soldiers"};

Value texts() { return cfgManager().contents("THRONE_ROOM"); }

const char* obstacleOf(ThroneRoomMod::Levy levy) {
    switch (levy) {
    case ThroneRoomMod::Levy::noTimes: return "NO_TIMES";
    case ThroneRoomMod::Levy::full: return "FULL";
    case ThroneRoomMod::Levy::noGrains: return "NO_GRAINS";
    case ThroneRoomMod::Levy::canCollect: break;
    }
    return nullptr;
}
}

LevyCard::LevyCard(Group& scene, TaxKind levied) : View(scene.add<Group>()), kind(levied) {
    constexpr float textLeft = -40, firstLine = -66, lineHeight = 30;
    const int number = int(kind);
    Group& box = *group();
    box.add<Panel>("box_paper", card.width, card.height);
    addRibbon(box, {0, top}, texts()["LEVIES"][number].text());
    box.add<Image>(marks[number - 1], 84.f, 84.f)->setXY(-92, firstLine + lineHeight / 2);
    roundsText = box.add<Text>("", TextStyle{.colour = 3, .isBold = true});
    nextText = box.add<Text>("", TextStyle{.size = 18, .colour = 7});
    for (const auto& line : {roundsText, nextText}) line->setAnchor(0, 0.5f);
    roundsText->setXY(textLeft, firstLine);
    nextText->setXY(textLeft, firstLine + lineHeight);
    storeBar = box.add<ProgressBar>(card.width - 56, 0);
    storeText = box.add<Text>("", TextStyle{.size = 16, .colour = 1, .isBold = true, .outline = 20});
    storeBar->y = storeText->y = storeY;
    button =
        box.add<Button>(ButtonLook{.label = {texts()["COLLECT"][number].text()}, .onRelease = [this] { collect(); }});
    button->y = card.height / 2 - 56;

    hear("collect_event_for_type_" + std::string(resourceOf(kind)), [this](const Value& rounds) {
        std::int64_t gain = 0;
        for (int round = 1; round <= rounds.length(); ++round) gain += rounds[round].integer();
        showGain(gain);
    });
    hear("throneroom_udateRemainings", [this](Value) { showRounds(); });
    for (const char* event : {"role_update_res", "throneroom_store_raised"})
        hear(event, [this](Value) { showStore(); });
    box.performWithDelay(
        1000, [this] { takeDueRounds(); }, 0);
    takeDueRounds();
    showStore();
}

// Several are due after the phone has slept.
void LevyCard::takeDueRounds() {
    for (Value before; before != counter()["Remaining"];) {
        before = counter()["Remaining"];
        throneRoomMod().changeTaxation(kind);
    }
    showRounds();
}

void LevyCard::showRounds() {
    const std::int64_t ready = counter()["Remaining"].integer(), most = counter()["MaxRounds"].integer();
    roundsText->setText(extraStringGsub(texts()["ROUNDS"], {{"{num}", ready}, {"{max}", most}}));
    const std::string wait = getRemainTimeInFormat(counter()["ChargeAt"]).text;
    nextText->setText(
        ready >= most ? texts()["ALL_READY"].text() : extraStringGsub(texts()["NEXT_ROUND"], {{"{time}", wait}}));
    button->setSlightGray(throneRoomMod().canCollect(kind) != ThroneRoomMod::Levy::canCollect);
    button->setBadge(ready >= most ? -1 : 0);
}

void LevyCard::showStore() {
    const std::int64_t held = roleMod().getResource(resourceOf(kind)), capacity = throneRoomMod().getCapacity(kind);
    storeBar->setRatio(capacity > 0 ? double(held) / double(capacity) : 1);
    storeText->setText(numericConversion(held) + " / " + numericConversion(capacity));
}

void LevyCard::collect() {
    if (collecting.isOpen()) return;
    if (const char* obstacle = obstacleOf(throneRoomMod().canCollect(kind)))
        return uiCommon().prompt(texts()[obstacle].text());
    throneRoomRequestMod().oneTimesCollect(
        kind, collecting.answer([this](const Value&, const Value& rounds) { showGain(rounds[1]); }));
}

void LevyCard::showGain(const Value& amount) {
    auto gain = group()->add<Text>("+" + uiCommon().numberWithSeparator(amount),
        TextStyle{.size = 28, .colour = 38, .isBold = true, .outline = 20});
    gain->y = top - 48;
    transition().to(gain, {.y = gain->y - 60, .time = 1200, .easing = Easing::outQuad});
    transition().to(
        gain, {.alpha = 0, .time = 300, .delay = 900, .onComplete = [gain = gain.get()] { gain->removeSelf(); }});
}
