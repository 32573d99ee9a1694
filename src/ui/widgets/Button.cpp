/*
 * Builds a tappable group in one of three shapes and keeps its look in step with its state. The
 * constructor settles the shape: with a picture file it returns early and takes its touches
 * through btnClick, while the labelled and the round shape lay three faces over each other and
 * hand a press callback to onPress. That callback and setSlightGray each change one flag and then
 * call show, which works out face, text offset and colour from both flags together.
 */
#include "ui/widgets/Button.h"

#include "engine/display/Image.h"
#include "modules/session/music/MusicMod.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
// In the order of the State enum, because show compares the index of a face with the state.
constexpr const char* states[] = {"_default", "_pressed", "_disabled"};

std::string pictureOf(int normalType) {
    switch (normalType) {
    case 1:
    case 6: return "btn_gold";
    case 2: return "btn_red";
    default: return "btn_plain";
    }
}
}

Button::Button(const ButtonLook& look) : textAtRest(look.label.color1), textPressed(look.label.color2) {
    const auto released = [run = look.onRelease, sound = look.sound] {
        musicMod().play("button", sound);
        run();
    };
    if (!look.defaultFile.empty()) {
        auto image = add<Image>(PictureName(look.packType, look.defaultFile));
        // 8 inwards from the upper right corner: a picture of 100 by 60 gives (42, -22).
        corner = {image->width() / 2 - 8, 8 - image->height() / 2};
        btnClick(*this, released);
        return;
    }
    if (look.glyph.empty()) addLabelled(look);
    else addRound(look);
    const auto press = [this](bool toDown) {
        isDown = toDown;
        show();
    };
    onPress(*this, press, released);
    show();
}

void Button::addLabelled(const ButtonLook& look) {
    const auto& label = look.label;
    for (int i = 0; i < 3; i++)
        faces[std::size_t(i)] = add<Panel>(pictureOf(look.normalType) + states[i], label.width, label.height);
    text = add<Text>(label.text, TextStyle{.size = label.size, .isBold = true});
    fontAdaptation(*text, {label.width - 32, label.height - 12});
    corner = {label.width / 2 - 8, 8 - label.height / 2};
}

void Button::addRound(const ButtonLook& look) {
    constexpr float side = 72, glyphSide = 40, labelTop = 33, edge = 8;
    for (int i = 0; i < 3; i++) faces[std::size_t(i)] = add<Image>(std::string("btn_round") + states[i], side, side);
    add<Image>(look.glyph, glyphSide, glyphSide);
    corner = {26, -26};
    if (look.label.text.empty()) return;
    auto label = add<Text>(look.label.text,
        TextStyle{.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    label->anchorY = 0;
    label->y = labelTop;
    fontAdaptation(*label, {look.label.width, look.label.height - edge});
}

void Button::show() {
    // Gray wins over a press, so a grayed button does not change its face under a finger.
    const State state = isGrayed ? gray : isDown ? pressed : atRest;
    // A picture has no faces to choose from, so it is tinted instead.
    if (!faces[0]) return uiCommon().setFillColor(*this, state == gray ? Colour(150, 150, 150) : Colour(255, 255, 255));
    for (int i = 0; i < 3; i++) faces[std::size_t(i)]->isVisible = i == state;
    // addRound leaves `text` empty, so the label of a round button keeps its place and colour in
    // every state.
    if (!text) return;
    text->y = state == pressed ? 2 : -1;
    const Colour colour = state == gray ? Colour::faint : (isDown ? textPressed : textAtRest).value_or(Colour::ink);
    uiCommon().setNewFontColorId(*text, colour);
}

void Button::setSlightGray(bool toGray) {
    isGrayed = toGray;
    show();
}

void Button::setBadge(int count) {
    // Made at the first call and kept from then on, also when the count goes back to 0.
    if (!badge) {
        badge = add<RedDot>();
        badge->setXY(corner.x, corner.y);
    }
    static_cast<RedDot&>(*badge).show(count);
}

std::shared_ptr<Button> newButton(const ButtonLook& look) { return std::make_shared<Button>(look); }
