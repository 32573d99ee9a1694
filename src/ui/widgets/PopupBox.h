// A framed box over the screen, with a title on its upper edge and a rope button that closes it.
#pragma once
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"

#include <optional>
#include <string>

struct BoxFrame {
    std::string background = "box_paper";    // for figures and places "box_lacquer"
    std::string title = {};
    float titleSize = 24;
    bool gradient = false;
    float width = 800, height = 548;
    bool hasCloseButton = true;
    std::optional<float> closeBtnX = {}, closeBtnY = {};    // in the box; else its upper right corner
    int ropeType = 1;
    Callback<> closeListener = {};
    bool useStackPopup = false;    // the back key closes it; otherwise the key does nothing
    GroupPtr parent = {};          // else it stands above the screen
    float maskAlpha = 0.7f;
};

class PopupBox : public Popup {
public:
    explicit PopupBox(const BoxFrame& frame);

    const GroupPtr& content() const { return inside; }      // from the box's upper left corner; its size is the frame's
    const GroupPtr& closeButton() const { return rope; }    // null if it has none
    void removeGroup() { closePopup(); }
    void fadeOut();                                             // then it closes, as with its own button
    void addButtons(const std::vector<ButtonLook>& buttons);    // in a row at its lower edge
    void setHeight(float height);                               // it stays in the middle of the screen

private:
    Size frameSize;
    const float firstHeight;
    GroupPtr place, box, inside, rope;
    std::shared_ptr<DisplayObject> ground;
};

struct RopeButton {
    int ropeType = 1;    // 3: without a knot, in a title band
    Callback<> onRelease = {};
};
GroupPtr ropeButton(const RopeButton& button);
