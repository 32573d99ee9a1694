/*
 * Plays a step's lines in a story player and moves the tutorial on, either after the last line or
 * at the press of a button. A step's button must be made before its dialogue, because the player
 * is told at its creation whether a button will end it.
 */
#include "classes/guide/Dialogue.h"

#include "classes/guide/script.h"
#include "modules/player/guide/GuideMod.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr Point textButtonPlace{970, 410};
constexpr float fontSize = 20;
}

Dialogue::Dialogue(Callback<> onAnswer) : answered(std::move(onAnswer)) {}

void Dialogue::createDialog(const Value& step) {
    dialogGroup->isVisible = step["content"] || step["plotCfg"];
    if (!dialogGroup->isVisible) return;
    // The mask is made once, ahead of the first player, so it stays behind those that follow.
    if (mask) mask->alpha = script::number(step["maskAlpha"], script::unseen);
    else mask = uiCommon().createMaskLayer({.parent = dialogGroup});
    // A player stays after its last line, so the previous one is cleared away before a new one is
    // made.
    removePlayer();
    const Value line{{"role", step["role"]}, {"content", step["content"]}};
    const auto told = [this] {
        if (btnGroup->children().empty()) finish();
    };
    // A step without a plot is played as a story of one line.
    player = poltUi().create({.plotCfg = step["plotCfg"] ? step["plotCfg"] : Value::list({line}),
        .listener = told,
        .notRemove = true,
        .fontSize = fontSize,
        .width = script::number(step["content"]["width"], Story{}.width),
        .contentX = script::number(step["content"]["contentX"], Story{}.contentX),
        .yOffset = script::number(step["content"]["yOffset"], 0),
        .endsByButton = !btnGroup->children().empty()});
    dialogGroup->insert(player);
}

void Dialogue::createBtn(const Value& button) {
    if (!button) return;
    // Cleared first, so there is one button at most. An empty step returns above and keeps the
    // present one.
    removeButton();
    if (button["btnType"] == "img") addImageButton(button);
    else addTextButton(button);
}

void Dialogue::addImageButton(const Value& button) {
    const auto image = btnGroup->add<Image>("assets/unpack/guide/" + button["imgPath"].text());
    const auto [x, y] = script::placeOf(button);
    image->setXY(x, y);
    guideMod().addGuideObj(image, {.event = GuideTarget::Event::tap});
    image->onTap([this](const TapEvent&) {
        removeButton();
        script::nextStep();
        return true;
    });
}

void Dialogue::addTextButton(const Value& button) {
    const auto released = [this] {
        // While a figure is on show that cannot be tapped yet, a press does nothing.
        if (!player || !player->haveRole || player->roleCanTap) finish();
    };
    const TextButton::Label label{.text = button["text"].text(),
        .size = script::number(button["size"], fontSize),
        .defaultColor = Colour::warning,
        .overColor = Colour::warning};
    const GroupPtr box = gameUi().createButtonBox2({{label, released}});
    box->setXY(textButtonPlace.x, textButtonPlace.y);
    btnGroup->insert(box);
}

// The old line and button go first: the next step may create new ones at once, and clearing
// afterwards would remove those.
void Dialogue::finish() {
    removePlayer();
    removeButton();
    answered();
    script::nextStep();
}

void Dialogue::removePlayer() {
    // The member is emptied before the cleaning, so a call that comes back here meanwhile finds
    // nothing to clean.
    if (player) std::exchange(player, {})->clean();
}
