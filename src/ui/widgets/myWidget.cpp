/*
 * Puts a text field at an image's place, as high as the image and 16 narrower.
 */
#include "ui/widgets/myWidget.h"

std::shared_ptr<TextField> createCommonInputBox(
    Group& parent, const DisplayObject& imgChat, const TextFieldStyle& style) {
    constexpr float edge = 8;
    auto field = parent.add<TextField>(imgChat.contentWidth() - 2 * edge, imgChat.contentHeight(), style);
    field->setXY(imgChat.x, imgChat.y);
    return field;
}
