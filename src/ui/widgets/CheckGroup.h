// A check box with its label; either can be tapped.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Colour.h"
#include "engine/display/Group.h"

#include <string>

struct CheckText {
    std::string label;
    bool selectedFlag = false;
    bool boxIsLeft = true;
    Colour colorId = Colour::body;
    float size = 18;
    Callback<bool> listener = {};    // the new state
};

class CheckGroup : public Group {
public:
    explicit CheckGroup(const CheckText& check);

    void changeSelect();    // flips it and tells the listener
    bool isSelected() const { return selected; }

private:
    const Callback<bool> listener;
    bool selected;
    DisplayPtr on, off;
};
