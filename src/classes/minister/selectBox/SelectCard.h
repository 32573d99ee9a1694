// A minister in the picker's list.
#pragma once
#include "classes/minister/selectBox/MinisterPart.h"

class MinisterSelectBox;

class SelectCard : public Group {
public:
    static constexpr float pictureWidth = 120, pictureHeight = 150;    // its middle is the card's place

    SelectCard(MinisterSelectBox& picker, const Value& minister);

    const Value ministerInfo;
    GroupPtr imgIcon;

    void selectIcon();
    void updateIcon();    // after whatever may have locked or released him

private:
    void addIcon();
    void addName();

    MinisterSelectBox& box;
    MinisterPartPtr lines, lock;
};
