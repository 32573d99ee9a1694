#include "ui/PickerBox.h"

std::shared_ptr<Button> PickerBox::createBoxBtn(const BoxBtn& look) {
    constexpr float besideLabel = 32;
    // The touch ends first. Whatever closes the box meanwhile takes the call with it.
    const auto released = [this, listener = look.listener, closes = look.closFlag] {
        group()->performWithDelay(1, [this, listener, closes] {
            listener(selection());
            if (closes) box().removeGroup();
        });
    };
    auto button = newButton({.label = {.text = look.label, .width = look.width + besideLabel},
        .onRelease = look.listener ? Callback<>(released) : Callback<>()});
    button->setSlightGray(look.isGray);
    return button;
}
