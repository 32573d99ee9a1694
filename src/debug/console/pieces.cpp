/*
 * Makes the texts, buttons and input fields of the tools inside a given parent and puts them in
 * place. Both kinds of field come from addBox(), which lays a white ground and has the input box
 * made on it. A number field also gets an onInput that empties it; a text field's is left to the
 * caller.
 */
#include "debug/console/pieces.h"

#include "engine/display/shapes.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/myWidget.h"
#include "value/value.h"

namespace console {
std::shared_ptr<Text> addText(Group& parent, Point at, const std::string& text, float width) {
    auto made = parent.add<Text>(text, TextStyle{.size = 18, .width = width, .align = TextStyle::left});
    made->anchorX = 0;
    made->setXY(at.x, at.y);
    return made;
}

GroupPtr addButton(Group& parent, Point at, const std::string& label, Callback<> pressed, float width) {
    auto button = parent.add<Button>(ButtonLook{
        .label = {.text = label, .size = 18, .width = width, .height = 46}, .onRelease = std::move(pressed)});
    button->setXY(at.x, at.y);
    return button;
}

namespace {
std::shared_ptr<TextField> addBox(Group& parent, Point at, float width, const std::string& label, bool isNumber) {
    constexpr float height = 40;
    const auto ground = parent.add<Rect>(width, height, Colour(255, 255, 255));
    ground->setXY(at.x, at.y);
    return createCommonInputBox(
        parent, *ground, {.size = 18, .colour = {0, 0, 0}, .placeholder = label, .isNumber = isNumber});
}
}

std::shared_ptr<TextField> addField(Group& parent, Point at, float width, const std::string& label) {
    return addBox(parent, at, width, label, false);
}

std::shared_ptr<TextField> addNumberField(Group& parent, Point at, float width, const std::string& label) {
    auto field = addBox(parent, at, width, label, true);
    // Holds the field by reference, as a shared pointer inside its own callback would keep it
    // alive for good.
    field->onInput = [&own = *field](TextField::Event event) { emptyAt(event, own); };
    return field;
}

void emptyAt(TextField::Event event, TextField& field) {
    // Only the start of an input empties the field; later events leave what was typed.
    if (event == TextField::began) field.setText("");
}

std::int64_t valueOf(const TextField& field) { return Value(field.text()).integer(1); }

// Returning true ends the event here, so that it does not go on to a mask beneath, whose tap
// closes the window.
void swallowTouches(DisplayObject& object) {
    object.onTouch([](const TouchEvent&) { return true; });
    object.onTap([](const TapEvent&) { return true; });
}
}
