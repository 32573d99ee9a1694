/*
 * Wraps what a screen shows in a container of the content's size.
 */
#include "ui/widgets/playground.h"

#include "ui/widgets/UiCommon.h"

GroupPtr addPlayground(Group& screen, const Callback<>& tapped) {
    const GroupPtr ground = addContentWindow(screen);
    uiCommon().createMaskLayer({.alpha = 1, .parent = ground, .tapListener = tapped});
    return ground;
}

GroupPtr addContentWindow(Group& screen) {
    const auto window = screen.add<Container>(contentWidth, contentHeight);
    window->setXY(screenMiddle.x, screenMiddle.y);
    const auto inside = window->add<Group>();
    // Takes back the window's own shift, so a child at screenMiddle stands at the window's point.
    inside->setXY(-screenMiddle.x, -screenMiddle.y);
    return inside;
}
