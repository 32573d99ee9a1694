// A box in which the player chooses one of several, and the buttons for what can be done with the chosen one.
#pragma once
#include "ui/BoxView.h"

struct BoxBtn {
    std::string label = {};
    bool isGray = false;
    Callback<const Value&> listener = {};    // hears the chosen one; without it the button does nothing at all
    bool closFlag = false;                   // closes the box then
    float width = 168;                       // of the label
};

class PickerBox : public BoxView {
public:
    std::shared_ptr<Button> createBoxBtn(const BoxBtn& look);

protected:
    using BoxView::BoxView;

private:
    virtual Value selection() const = 0;    // the chosen one
};
