/*
 * Shows a step's words either as a plain text or as one that writes itself over a backdrop. The
 * backdrop takes the taps, and tapped decides by two fields, hasFadedIn and tipsPlayText: a tap
 * during the fade is ignored, one during the writing shows the whole text, and one after it ends
 * the step.
 */
#include "classes/guide/GuideTips.h"

#include "classes/guide/script.h"
#include "engine/display/Transition.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float usualSize = 32;
}

void GuideTips::createTips(const Value& tips) {
    // Runs for absent tips too, so the words of the step before go in any case.
    clear();
    if (tips["mask"] || tips["playFlag"]) {
        // The backdrop goes in first, so that the text is drawn above it.
        addBackdrop(tips);
        addWritten(tips);
    } else if (tips) addPlain(tips);
}

void GuideTips::addPlain(const Value& tips) {
    const TextStyle style{.size = script::number(tips["size"], usualSize), .colour = Colour::of(tips["color"])};
    const auto [x, y] = script::placeOf(tips, screenMiddle);
    add<Text>(tips["text"].text(), style)->setXY(x, y);
}

void GuideTips::addWritten(const Value& tips) {
    constexpr float usualWidth = 500, yOffset = 45;
    constexpr double letterTime = 100;
    constexpr Point usualPlace{screenMiddle.x - 200, screenMiddle.y};
    const WrittenText::Label label{.label = tips["text"].text(),
        .color = Colour::of(tips["color"]),
        .width = script::number(tips["width"], usualWidth),
        .yOffset = yOffset,
        .size = script::number(tips["size"], usualSize)};
    tipsPlayText = gameUi().createPlayText({.text = label, .wordTime = letterTime, .notBg = true});
    const auto [x, y] = script::placeOf(tips, usualPlace);
    // With setAnchorX the text is centred by its own width and the given x is ignored: a width of
    // 300 puts x 150 left of the middle.
    tipsPlayText->x = tips["setAnchorX"] ? screenMiddle.x - tipsPlayText->txtWidth / 2 : x;
    tipsPlayText->y = tips["setAnchorY"] ? y - tipsPlayText->txtHeight : y;
    insert(tipsPlayText);
    tipsPlayText->playText();
}

void GuideTips::addBackdrop(const Value& tips) {
    constexpr float usualStart = 0.5f;
    constexpr double fading = 300;
    const DisplayPtr backdrop = uiCommon().createMaskLayer(
        {.alpha = script::number(tips["maskInitAlpha"], usualStart), .tapListener = [this] { tapped(); }});
    insert(backdrop);
    hasFadedIn = false;
    Motion fade{.alpha = script::number(tips["alpha"], 1), .time = fading};
    fade.onComplete = [this] { hasFadedIn = true; };
    transition().to(backdrop, std::move(fade));
}

void GuideTips::tapped() {
    if (!hasFadedIn || !tipsPlayText) return;
    if (!tipsPlayText->finish) return tipsPlayText->showText();
    // The field is emptied before the step ends, so a further tap finds no text and cannot end
    // another step.
    std::exchange(tipsPlayText, {})->clean();
    script::nextStep();
}
