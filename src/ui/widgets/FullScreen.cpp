/*
 * Puts together a mask layer, a frame of the content's size, a title fitted to its room and a rope
 * button that leads back.
 */
#include "ui/widgets/FullScreen.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "ui/widgets/PopupBox.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

FullScreen::FullScreen(const std::string& title, Callback<> back) {
    constexpr float titleY = 32;
    constexpr Size titleRoom{760, 54};
    insert(uiCommon().createMaskLayer());
    add<Panel>("frame_screen", ::contentWidth, ::contentHeight)->setXY(screenMiddle.x, screenMiddle.y);
    auto text = add<Text>(title, TextStyle{.size = 28, .colour = Colour::heading, .face = TextStyle::title});
    fontAdaptation(*text, titleRoom);
    text->setXY(screenMiddle.x, titleY);
    // The button holds `back` itself, so it outlives the constructor. A given `back` replaces the
    // closing: the screen then stays until something else removes it.
    auto rope = ropeButton({.ropeType = 3, .onRelease = [this, back = std::move(back)] {
                                if (back) back();
                                else removeSelf();
                            }});
    rope->setXY(1092, titleY);
    insert(rope);
}
