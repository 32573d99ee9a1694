/*
 * Builds a button from a picture, or from three panels with a text, and draws it by the flags
 * isDown, isGray and isEnabled. Whoever changes a flag calls show() afterwards, which derives the
 * whole look from them. A missing text is how show() recognises a picture.
 */
#include "tools/myWidget.h"

#include "tools/animations.h"
#include "tools/fontUtils.h"
#include "ui/PackImg.h"
#include "ui/UiCommon.h"

namespace {
const char* styleName(int normalType) {
    switch (normalType) {
    case 1:
    case 6: return "gold";
    case 2: return "red";
    default: return "plain";
    }
}
}

Button::Button(const ButtonLook& look) : atRest(look.label.color1), whenPressed(look.label.color2) {
    // Asks at the moment of release, so a button disabled during the touch no longer runs its
    // listener. isGray is not asked.
    const auto released = [this, run = look.onRelease] {
        if (isEnabled) run();
    };
    if (!look.defaultFile.empty()) {
        add<Image>(PictureName(look.packType, look.defaultFile));
        btnClick(*this, released);
        return;
    }
    const auto& label = look.label;
    const auto face = [&](const char* state) {
        return add<Panel>(std::string("btn_") + styleName(look.normalType) + state, label.width, label.height);
    };
    defaultFace = face("_default");
    pressedFace = face("_pressed");
    disabledFace = face("_disabled");
    text = add<Text>(label.text, TextStyle{.size = label.size, .isBold = true});
    // Leaves a margin around the text: a button of 200 by 56 gives it 168 by 44.
    fontAdaptation(*text, {label.width - 32, label.height - 12});
    onPress(
        *this,
        [this](bool isPressed) {
            isDown = isPressed;
            show();
        },
        released);
    show();
}

void Button::show() {
    // Faint goes before pressed, so exactly one of the three faces is visible, even while a
    // disabled button is held down.
    const bool isFaint = isGray || !isEnabled;
    if (!text) return uiCommon().setFillColor(*this, isFaint ? Colour(150, 150, 150) : Colour(255, 255, 255));
    disabledFace->isVisible = isFaint;
    pressedFace->isVisible = isDown && !isFaint;
    defaultFace->isVisible = !isDown && !isFaint;
    text->setXY(0, pressedFace->isVisible ? 2.f : -1.f);
    // Without a colour of its own for this state, the label falls back to ink.
    const auto& colour = isFaint ? std::optional(Colour(8)) : isDown ? whenPressed : atRest;
    uiCommon().setNewFontColorId(*text, colour.value_or(Colour::ink));
}

void Button::setSlightGray(bool toGray) {
    isGray = toGray;
    show();
}

void Button::setEnabled(bool toEnabled) {
    isEnabled = toEnabled;
    show();
}

std::shared_ptr<Button> newButton(const ButtonLook& look) { return std::make_shared<Button>(look); }
