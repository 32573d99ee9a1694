// A line to type in that may be covered: its field, which would stand above everything, is there only while the player
// writes. Its place is its middle.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/TextField.h"

namespace page {
class TypingLine : public Group {
public:
    TypingLine(float width, std::string placeholder, int mostLetters, Callback<> submitted);

    std::string text() const;    // without blanks at its ends
    void setText(const std::string& text);
    void edit();
    void endEditing();

private:
    void showResting();

    const float room;
    const std::string hint;
    GroupPtr resting;
    std::shared_ptr<TextField> field;
};
}
