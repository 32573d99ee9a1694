// One activity in the column at the side of a screen. Its place is its upper left corner.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "ui/widgets/RedDot.h"

class ActivityTab : public Group {
public:
    ActivityTab(Size size, Callback<> tapped);

    void setName(const std::string& text, const Bounds& room);
    void setSelected(bool isSelected);

    const GroupPtr content;    // between its ground and its red dot
    const std::shared_ptr<RedDot> dot;

private:
    DisplayPtr atRest, selected;
    std::shared_ptr<Text> name;
};
