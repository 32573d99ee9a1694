// One with a text in a style of the house, a round one with a mark and its label below, or one that is a picture.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"

#include <optional>
#include <string>

struct ButtonLook {
    // In the order of the tables: the main action, one that spends, ends or fights, and every other.
    enum Style { gold = 1, red = 2, plain = 3 };
    struct Label {
        std::string text;
        std::optional<Colour> color1 = {}, color2 = {};    // at rest and pressed
        float size = 22;
        float width = 200, height = 56;    // of the button; of a round one, for the label alone
    };

    int normalType = gold;
    Label label = {};
    std::string glyph = {};    // makes it round: "glyph_mail"
    std::string defaultFile = {}, packType = {};
    Callback<> onRelease = {};
    int sound = 1;    // of the table's "button" sounds
};

class Button : public Group {
public:
    explicit Button(const ButtonLook& look);

    void setSlightGray(bool toGray);    // what it does would be refused; a press still runs, and tells why
    bool isGray() const { return isGrayed; }
    void setBadge(int count);    // how many new things; -1: some, 0: none

private:
    enum State { atRest, pressed, gray };
    using Faces = std::array<DisplayPtr, 3>;
    void addLabelled(const ButtonLook& look);
    void addRound(const ButtonLook& look);
    void show();

    Faces faces;    // none: it is a picture
    std::shared_ptr<Text> text;
    std::optional<Colour> textAtRest, textPressed;
    Point corner;    // for the badge
    GroupPtr badge;
    bool isDown = false, isGrayed = false;
};
std::shared_ptr<Button> newButton(const ButtonLook& look);
