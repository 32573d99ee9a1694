// A screen that is a framed box above the others.
#pragma once
#include "ui/GameUi.h"
#include "ui/widgets/View.h"

class BoxView : public View {
protected:
    explicit BoxView(const BoxFrame& frame) : View(gameUi().createPopupBoxBg(frame)) {}

    PopupBox& box() const { return static_cast<PopupBox&>(*group()); }
    Group& content() const { return *box().content(); }    // from the box's upper left corner
};
