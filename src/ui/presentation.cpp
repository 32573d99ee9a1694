#include "ui/presentation.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "ui/boxTexts.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

std::shared_ptr<Popup> present(
    const std::string& title, const std::string& name, const GroupPtr& picture, Callback<> closed) {
    constexpr float middle = screenMiddle.x, edge = 60, plateHeight = 46;
    auto popup = stackPopup().newPopup();
    stage().root()->insert(popup);
    popup->closeListener = std::move(closed);
    popup->insert(
        uiCommon().createMaskLayer({.alpha = 0.8f, .tapListener = [popup = popup.get()] { popup->closePopup(); }}));
    auto shown = popup->add<Group>();
    shown->setXY(middle, 300);
    shown->add<Image>("moon");
    shown->insert(picture);
    if (!name.empty()) {
        auto text = std::make_shared<Text>(name, TextStyle{.size = 24, .face = TextStyle::title});
        shown->add<Panel>("plate", text->width() + edge, plateHeight)->y = 210;
        shown->insert(text);
        text->y = 208;
    }
    popup->add<Text>(title, TextStyle{.size = 28, .colour = 3, .face = TextStyle::title, .outline = 20})
        ->setXY(middle, 70);
    popup->add<Text>(boxTexts()["TAP_ON"].text(), TextStyle{.size = 18, .colour = 8})->setXY(middle, 600);
    popUpEffect(shown);
    return popup;
}
