/*
 * Fills the stage with a dark mask and, over it, a picture with its title, name and a hint; a tap
 * on the mask closes it.
 */
#include "ui/presentation.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "ui/boxTexts.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

std::shared_ptr<Popup> present(
    const std::string& title, const std::string& name, const GroupPtr& picture, Callback<> closed) {
    constexpr float middle = screenMiddle.x, edge = 60, plateHeight = 46, widest = 800;
    auto popup = stackPopup().newPopup();
    stage().root()->insert(popup);
    // Set before the mask goes in, so the listener is there before a tap can close the popup.
    popup->closeListener = std::move(closed);
    popup->insert(
        uiCommon().createMaskLayer({.alpha = 0.8f, .tapListener = [popup = popup.get()] { popup->closePopup(); }}));
    auto shown = popup->add<Group>();
    shown->setXY(middle, 300);
    shown->add<Image>("moon");
    shown->insert(picture);
    if (!name.empty()) {
        auto text = std::make_shared<Text>(name, TextStyle{.size = 24, .face = TextStyle::title});
        // Shortened before it is measured, as the plate takes its width from the text: a name 200
        // wide gets a plate of 260.
        shorten(*text, widest);
        shown->add<Panel>("plate", text->width() + edge, plateHeight)->y = 210;
        shown->insert(text);
        text->y = 208;
    }
    const auto heading = addText(*popup, {middle, 70}, title,
        {.size = 28, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline});
    fontAdaptation(*heading, {widest, 2 * plateHeight});
    addText(*popup, {middle, 600}, boxTexts()["TAP_ON"].text(), {.size = 18, .colour = Colour::faint});
    // Only the picture and its name plate pop up; heading and hint stay still.
    popUpEffect(shown);
    return popup;
}
