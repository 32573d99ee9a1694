/*
 * Builds a popup in layers: a mask, then a box with its background, an inner group for the
 * content, a title ribbon and a rope button. Two nested groups hold the box, so that setHeight()
 * can shift the outer one while the appearing effect works on the inner one. Closing by the rope
 * goes through fadeOut(), which blocks presses, fades the popup and then calls closePopup().
 */
#include "ui/widgets/PopupBox.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
void addTitle(Group& box, const BoxFrame& frame) {
    constexpr float ends = 130, narrowest = 240, lowest = 60, edge = 28;    // of the ribbon
    constexpr float closeButton = 48;                                       // it stays clear of it
    constexpr float twoLines = 60;
    TextStyle style{.size = frame.titleSize, .face = TextStyle::title};
    if (frame.gradient) style.bottomColour = Colour::heading;
    auto title = std::make_shared<Text>(frame.title, style);
    // In a box 800 wide the text gets 800 - 96 - 130 = 574. A title that keeps to this has a
    // ribbon of at most 704, which leaves 48 free on each side.
    fontAdaptation(*title, {frame.width - 2 * closeButton - ends, twoLines});
    const float width = std::max(narrowest, title->width() + ends), height = std::max(lowest, title->height() + edge);
    box.add<Panel>("ribbon_title", width, height)->setXY(frame.width / 2, 0);
    box.insert(title);
    title->setXY(frame.width / 2, -3);
}
}

PopupBox::PopupBox(const BoxFrame& frame) : frameSize{frame.width, frame.height}, firstHeight(frame.height) {
    constexpr float inwards = 16;    // the rope button's middle, from the corner
    auto mask = uiCommon().createMaskLayer();
    insert(mask);
    transition().to(mask, {.alpha = frame.maskAlpha, .time = 120});
    place = add<Group>();
    box = place->add<Group>();    // it moves while it appears
    box->setXY(screenMiddle.x - frame.width / 2, screenMiddle.y - frame.height / 2);
    ground = box->add<Panel>(frame.background, frame.width, frame.height);
    ground->setXY(frame.width / 2, frame.height / 2);
    inside = box->add<Group>();
    if (!frame.title.empty()) addTitle(*box, frame);
    if (frame.hasCloseButton) {
        rope = ropeButton({frame.ropeType, [this] { fadeOut(); }});
        // Without given places, a box 800 wide has the knob at 784, 16.
        rope->setXY(frame.closeBtnX.value_or(frame.width - inwards), frame.closeBtnY.value_or(inwards));
        box->insert(rope);
    }
    closeListener = frame.closeListener;
    popUpEffect(box);
}

void PopupBox::fadeOut() {
    insert(uiCommon().createMaskLayer());    // nothing inside can be pressed any more
    transition().to(shared_from_this(), {.alpha = 0, .time = 120, .onComplete = [this] { closePopup(); }});
}

// The width starts at minus one gap because n buttons have n - 1 gaps. Two buttons of 200 in a box
// of 800 take 424, start at 188 and have their middles at 288 and 512. Set the height first:
// buttons that are already placed keep their y.
void PopupBox::addButtons(const std::vector<ButtonLook>& buttons) {
    constexpr float gap = 24, fromEdge = 56;
    float width = -gap;
    for (const ButtonLook& look : buttons) width += look.label.width + gap;
    float left = (frameSize.width - width) / 2;
    for (const ButtonLook& look : buttons) {
        inside->add<Button>(look)->setXY(left + look.label.width / 2, frameSize.height - fromEdge);
        left += look.label.width + gap;
    }
}

void PopupBox::setHeight(float height) {
    frameSize.height = height;
    // From 548 to 400 the box moves down by 74, half of what it lost, so its middle stays where it
    // was.
    place->y = (firstHeight - height) / 2;
    ground->setSize(frameSize);
    ground->y = height / 2;
}

GroupPtr ropeButton(const RopeButton& button) {
    constexpr float ropeLength = 60, ropeEnd = -22;
    auto group = std::make_shared<Group>();
    auto rope = group->add<Group>();
    // Pieces are stacked upwards until they cover a whole content height, so the rope's upper end
    // stays out of view even with the button low on the screen.
    for (float y = ropeEnd; y > -::contentHeight; y -= ropeLength)
        rope->add<Image>("close_rope")->setXY(0, y - ropeLength / 2);
    if (button.ropeType != 3) rope->add<Image>("close_knot")->setXY(0, 51);
    auto knob = rope->add<Image>("btn_close_default", 56.f, 56.f);
    // The handlers hold plain pointers, so they don't keep the knob or the rope alive.
    const auto show = [knob = knob.get()](bool isDown) {
        const char* picture = isDown ? "btn_close_pressed" : "btn_close_default";
        knob->setPicture(picture);
    };
    // The rope goes down by 8 and comes back after a delay as long as the way down. The release
    // callback runs at the lowest point, not after the return.
    const auto pulled = [rope = rope.get(), released = button.onRelease] {
        transition().to(rope->shared_from_this(), {.y = 8, .time = 80, .onComplete = released});
        transition().to(rope->shared_from_this(), {.y = 0, .time = 80, .delay = 80});
    };
    onPress(*knob, show, pulled);
    return group;
}
