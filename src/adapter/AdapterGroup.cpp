/*
 * Builds a pair of bars left and right of the content area, and a pair above and below it if the
 * screen goes on there, and shows or hides them all together. fit() lays them out from the
 * window's margins and can be called again, as it removes the old bars first. Each pair is one bar
 * and its mirror image, cut from one picture in two parts. setVisible() counts the requests, so
 * the bars go only with the last one.
 */
#include "adapter/AdapterGroup.h"

#include "engine/Window.h"
#include "engine/display/Image.h"
#include "engine/display/Pictures.h"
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

// A picture of any size is stretched over the sheet, whose parts the bars show.
struct Sheet {
    const char* picture;
    Size size;

    void addPart(Group& bar, Bounds part, float x, float y) const {
        if (part.width() <= 0) return;
        const PicturePtr file = pictures().find(picture);
        const Size pixels = file ? file->size : size;
        // Without the picture the sheet's own size stands in, which makes the scale 1.
        const Transform toPixels{pixels.width / size.width, 0, 0, pixels.height / size.height, 0, 0};
        auto image =
            bar.add<Image>(PictureName(picture).cut(boundsThrough(toPixels, part)), part.width(), part.height());
        image->setAnchor(0, 0);
        image->setXY(x, y);
    }
};
}

AdapterGroup::AdapterGroup() {
    fit();
    if (switches().IS_IPHONEX) setVisible(false);
}

void AdapterGroup::fit() {
    // The first bar stands for all, as they are switched together; new bars take over its state.
    // The first time there is none, and they show.
    const bool areVisible = all.empty() || all.front()->isVisible;
    for (const GroupPtr& bar : std::exchange(all, {})) bar->removeSelf();
    const Bounds screen = window().screen();
    addSides(-screen.xMin);
    if (screen.yMin < 0) addTopAndBottom(-screen.yMin);
    for (const GroupPtr& bar : all) bar->isVisible = areVisible;
}

void AdapterGroup::addSides(float margin) {
    // The sheet is 144 wide for margins below 21, otherwise margin + 41: a margin of 60 gives
    // outer 39 and 101 in all. At 21 outer is 0, and addPart() leaves that part out.
    const float outer = (margin < 21 ? 143 : margin + 40) - 61;
    const Sheet sheet{"assets/pre_update/mask_bg.jpg", {outer + edge, SCREEN_H}};
    for (const bool isLeft : {true, false}) {
        auto bar = newBar({outer + edge, SCREEN_H}, {1, 0});
        sheet.addPart(*bar, {outer, 0, outer + edge, SCREEN_H}, -edge, 0);
        sheet.addPart(*bar, {0, 0, outer, SCREEN_H}, -edge - outer, 0);
        if (!isLeft) bar->x = SCREEN_W, bar->xScale = -1;
        all.push_back(bar);
    }
}

void AdapterGroup::addTopAndBottom(float margin) {
    const float outer = margin < 62 ? 1 : margin - 61;
    const Sheet sheet{"assets/pre_update/mask_bg_2.jpg", {SCREEN_W, outer + edge}};
    for (const bool isTop : {true, false}) {
        auto bar = newBar({SCREEN_W, outer + edge}, {0, 1});
        sheet.addPart(*bar, {0, outer, SCREEN_W, outer + edge}, 0, -edge);
        const float overlap = isTop ? 1 : 0;
        sheet.addPart(*bar, {0, 0, SCREEN_W, outer}, 0, overlap - edge - outer);
        if (!isTop) bar->y = SCREEN_H, bar->yScale = -1;
        all.push_back(bar);
    }
}

void AdapterGroup::setVisible(bool isVisible, bool isCounted) {
    if (isVisible && isCounted) index++;
    // With two requests open the first end brings the count to 1 and the bars stay; the second
    // hides them. An end without a request gives -1, which the next line lifts to 0, so that later
    // requests count right.
    if (!isVisible && --index > 0) return;
    index = std::max(index, 0);
    for (const GroupPtr& bar : all) bar->isVisible = isVisible;
}

void AdapterGroup::resetVidible() {
    index = 0;
    if (switches().IS_IPHONEX) setVisible(false);
}
