// Buttons and the native text field.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"

#include <optional>
#include <string>

// One with a text in a style of the house, or one that is a picture.
struct ButtonLook {
    struct Label {
        std::string text;
        std::optional<Colour> color1 = {}, color2 = {};    // at rest and pressed
        float width = 200;
    };

    enum Style { gold = 1, plain = 2, red = 3 } normalType = gold;
    Label label = {};
    std::string defaultFile = {}, packType = {};
    Callback<> onRelease = {};
};

class Button : public Group {
public:
    explicit Button(ButtonLook look);

    void setSlightGray(bool isGray);

private:
    ButtonLook look;
};
std::shared_ptr<Button> newButton(ButtonLook look);
