// Buttons.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"

#include <optional>
#include <string>

// One with a text in a style of the house, or one that is a picture.
struct ButtonLook {
    // In the order of the tables: the main action, one that spends, ends or fights, and every other.
    enum Style { gold = 1, red = 2, plain = 3 };
    struct Label {
        std::string text;
        std::optional<Colour> color1 = {}, color2 = {};    // at rest and pressed
        float size = 22;
        float width = 200, height = 56;    // of the button
    };

    int normalType = gold;
    Label label = {};
    std::string defaultFile = {}, packType = {};
    Callback<> onRelease = {};
};

class Button : public Group {
public:
    explicit Button(const ButtonLook& look);

    void setSlightGray(bool isGray);    // it can still be pressed
    void setEnabled(bool isEnabled);

private:
    void show();

    DisplayPtr defaultFace, pressedFace, disabledFace;
    std::shared_ptr<Text> text;    // none: the button is a picture
    std::optional<Colour> atRest, whenPressed;
    bool isDown = false, isGray = false, isEnabled = true;
};
std::shared_ptr<Button> newButton(const ButtonLook& look);
