// Tells a developer which pictures lie under a touch, while its switch is on. The switch can be dragged aside.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

void detectPos(float x, float y);    // writes the pictures there into the log

class ImageDetection : public Group {
public:
    ImageDetection();

private:
    bool detect(const TouchEvent& event);
    bool press(const TouchEvent& event);

    std::shared_ptr<Text> label;
    Point before;
    bool isOn = false, isDragged = false;
};
