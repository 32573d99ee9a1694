/*
 * Builds a tab from two grounds, of which one is visible at a time, with a group for the host's
 * content and a red dot above them. The constructor ends in the unselected state, and that also
 * gives the still empty name its first colour, which `setName` later carries over.
 */
#include "scene/activity/ActivityTab.h"

#include "engine/display/Image.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

ActivityTab::ActivityTab(Size size, Callback<> tapped) : content(add<Group>()), dot(add<RedDot>()) {
    constexpr float dotInset = 8;
    const auto addGround = [&](const char* picture) {
        auto ground = add<Panel>(picture, size.width, size.height);
        ground->setAnchor(0, 0);
        // The content and the dot were added first, so a ground must go to the back or it would
        // cover them.
        ground->toBack();
        return ground;
    };
    atRest = addGround("tab_default");
    selected = addGround("tab_selected");
    dot->setXY(size.width - dotInset, dotInset);
    name = content->add<Text>("");
    name->anchorX = 0;
    setSelected(false);
    onPress(
        *this, [](bool) {}, std::move(tapped));
}

void ActivityTab::setName(const std::string& text, const Bounds& room) {
    name->setXY(room.xMin, room.middle().y);
    rewrite(*name, text, {.colour = name->style().colour, .width = room.width(), .align = TextStyle::left},
        {room.width(), room.height()});
}

void ActivityTab::setSelected(bool isSelected) {
    uiCommon().setNewFontColorId(*name, isSelected ? Colour::heading : Colour::quiet);
    selected->isVisible = isSelected;
    atRest->isVisible = !isSelected;
}
