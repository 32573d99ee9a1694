#include "adapter/AdapterGroup.h"

#include "engine/Window.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "runtime/Switches.h"

namespace {
constexpr float edge = 62;    // the part of a bar that lies at the content, with its border

// The bar before the content, which reaches from its place to the upper left; the one behind it is its mirror image.
GroupPtr newBar(Size size, Point anchor) {
    auto bar = stage().whole()->add<Group>();
    bar->onTouch([](const TouchEvent&) { return true; });
    bar->onTap([](const TapEvent&) { return true; });
    auto ground = bar->add<Rect>(size.width, size.height, Colour(28, 46, 53));    // where the picture is absent
    ground->setAnchor(anchor.x, anchor.y);
    return bar;
}

void addPart(Group& bar, const char* picture, Bounds part, float x, float y) {
    if (part.width() <= 0) return;
    auto image = bar.add<Image>(PictureName(picture).cut(part), part.width(), part.height());
    image->setAnchor(0, 0);
    image->setXY(x, y);
}
}

AdapterGroup::AdapterGroup() {
    const Bounds screen = window().screen();
    addSides(-screen.xMin);
    if (screen.yMin < 0) addTopAndBottom(-screen.yMin);
    if (switches().IS_IPHONEX) setVisible(false);
}

void AdapterGroup::addSides(float margin) {
    const char* picture = "assets/pre_update/mask_bg.jpg";
    const float outer = (margin < 21 ? 143 : margin + 40) - 61;
    for (const bool isLeft : {true, false}) {
        auto bar = newBar({outer + edge, SCREEN_H}, {1, 0});
        addPart(*bar, picture, {outer, 0, outer + edge, SCREEN_H}, -edge, 0);
        addPart(*bar, picture, {0, 0, outer, SCREEN_H}, -edge - outer, 0);
        if (!isLeft) bar->x = SCREEN_W, bar->xScale = -1;
        all.push_back(bar);
    }
}

void AdapterGroup::addTopAndBottom(float margin) {
    const char* picture = "assets/pre_update/mask_bg_2.jpg";
    const float outer = margin < 62 ? 1 : margin - 61;
    for (const bool isTop : {true, false}) {
        auto bar = newBar({SCREEN_W, outer + edge}, {0, 1});
        addPart(*bar, picture, {0, outer, SCREEN_W, outer + edge}, 0, -edge);
        const float overlap = isTop ? 1 : 0;
        addPart(*bar, picture, {0, 0, SCREEN_W, outer}, 0, overlap - edge - outer);
        if (!isTop) bar->y = SCREEN_H, bar->yScale = -1;
        all.push_back(bar);
    }
}

void AdapterGroup::setVisible(bool isVisible, bool isCounted) {
    if (isVisible && isCounted) index++;
    if (!isVisible && --index > 0) return;
    index = std::max(index, 0);
    for (const GroupPtr& bar : all) bar->isVisible = isVisible;
}

void AdapterGroup::resetVidible() {
    index = 0;
    if (switches().IS_IPHONEX) setVisible(false);
}
