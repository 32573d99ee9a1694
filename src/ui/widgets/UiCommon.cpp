/*
 * Builds the small pieces that screens are put together from, and shows the toasts. Most functions
 * make an object and return it without keeping it, so the caller places it and holds it. The
 * lasting state is the list of past messages, a weak pointer to the toast now shown, and two
 * replaceable picture functions set in the constructor.
 */
#include "ui/widgets/UiCommon.h"

#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/Toast.h"
#include "ui/widgets/animations.h"

UiCommon::UiCommon()
    : createNinePatchImage([](const NinePatch& patch) -> DisplayPtr {
          // Only the sizes of the outer cells are passed on; the middle ones, `widths[1]` and
          // `heights[1]`, are not used.
          const auto& [path, widths, heights, width, height] = patch;
          return std::make_shared<Panel>(path, width, height, std::array{heights[0], widths[2], heights[2], widths[0]});
      }),
      updateImgObj([](Image& image, const std::string& path, const std::string& packName) {
          image.setPicture(PictureName(packName, path));
      }) {}

void UiCommon::prompt(const std::string& text) {
    constexpr std::size_t remembered = 100;
    // Every message is recorded, even an empty one or a repeated one that puts up no new toast.
    // Past 100 the oldest drops out.
    toasts.push_back(text);
    if (toasts.size() > remembered) toasts.erase(toasts.begin());
    if (text.empty()) return;
    const auto shown = toast.lock();
    if (shown && !shown->isRemoved()) {
        // The same text again prolongs the toast that is there, so repeated requests do not make
        // it flicker. Another text replaces it, so this function leaves one toast at a time.
        if (shown->text() == text) return shown->restart();
        shown->removeSelf();
    }
    toast = stage().root()->add<Toast>(text);
}

// Goes down through nested groups and tints the images and panels in them; other kinds of objects
// keep their colour.
void UiCommon::setFillColor(DisplayObject& object, Colour tint) {
    if (auto* group = dynamic_cast<Group*>(&object))
        for (const DisplayPtr& child : group->children()) setFillColor(*child, tint);
    else if (auto* image = dynamic_cast<Image*>(&object)) image->tint = tint;
    else if (auto* panel = dynamic_cast<Panel*>(&object)) panel->tint = tint;
}

// Reaches images only, at any depth; unlike `setFillColor` it passes over panels.
void UiCommon::addHueEffect(DisplayObject& object, float angle) {
    if (auto* group = dynamic_cast<Group*>(&object))
        for (const DisplayPtr& child : group->children()) addHueEffect(*child, angle);
    else if (auto* image = dynamic_cast<Image*>(&object)) image->hue = angle;
}

void UiCommon::setNewFontColorId(Text& text, Colour colour) {
    TextStyle style = text.style();
    if (style.colour == colour) return;
    style.colour = colour;
    text.setStyle(style);
}

// Without a `parent` the mask is in no group yet, and the caller has to insert it.
DisplayPtr UiCommon::createMaskLayer(const MaskLayer& layer) {
    const Bounds screen = window().screen();
    auto mask = std::make_shared<Rect>(
        layer.width > 0 ? layer.width : screen.width(), layer.height > 0 ? layer.height : screen.height());
    mask->setXY(layer.x, layer.y);
    mask->alpha = layer.alpha;
    mask->onTouch([](const TouchEvent& event) {
        // The press is registered here because the tap handler below asks `lastPress` whether it
        // counts.
        if (event.phase == TouchEvent::began) lastPress().begin(*event.target);
        return true;
    });
    mask->onTap([tapped = layer.tapListener](const TapEvent& event) {
        // The tap is answered with true even when nothing runs, or else it would go on to what the
        // mask covers.
        if (!tapped || !lastPress().counts(*event.target)) return true;
        lastPress().note(*event.target);
        tapped();
        return true;
    });
    if (layer.parent) layer.parent->insert(mask);
    return mask;
}

std::shared_ptr<FilledText> UiCommon::mulColorText2(TemplateText text) {
    return std::make_shared<FilledText>(std::move(text));
}

GroupPtr UiCommon::mulColorText(const std::vector<InlinePiece>& runs, float txtSize, float width) {
    auto group = std::make_shared<Group>();
    layOut(*group, runs, {.style = {.size = txtSize, .width = width}, .anchorX = 0, .anchorY = 0});
    return group;
}

GroupPtr UiCommon::createLineTitle(const std::string& title) {
    constexpr float lineWidth = 120, gap = 16;
    auto group = std::make_shared<Group>();
    auto text = group->add<Text>(title, TextStyle{.colour = Colour::heading, .face = TextStyle::title});
    // Each line's middle lies half the text, the gap and half a line from the centre. For a title
    // 200 wide that is 100 + 16 + 60 = 176, so the line runs from 116 to 236.
    for (const float side : {-1.f, 1.f})
        group->add<Rect>(lineWidth, 2.f, Colour::heading)->setXY(side * (text->width() / 2 + gap + lineWidth / 2), 0);
    return group;
}

std::shared_ptr<CountDownText> UiCommon::createCountDownText(CountDown countDown) {
    return std::make_shared<CountDownText>(std::move(countDown));
}

std::string UiCommon::numberWithSeparator(const Value& number) const {
    std::string text = number.text();
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    // Goes leftwards from the decimal point, or from the end if there is none, so places still to
    // come do not shift. "-1234567.5" becomes "-1234,567.5", then "-1,234,567.5". Stopping at
    // `first + 3` keeps a comma from standing before the first digit or after the minus sign.
    for (std::size_t end = std::min(text.find('.'), text.size()); end > first + 3;) text.insert(end -= 3, ",");
    return text;
}

std::shared_ptr<Text> UiCommon::numberUsingPackImage(const Value& number, float size) {
    return std::make_shared<Text>(number.text(),
        TextStyle{.size = size, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline});
}

GroupPtr UiCommon::strokeLine(Point from, Point to, Colour colour, Colour outline) {
    constexpr float thickness = 2, edge = 2;
    auto group = std::make_shared<Group>();
    group->setXY(from.x, from.y);
    // The group stands at `from`, so the end is given relative to it.
    const Point end{to.x - from.x, to.y - from.y};
    // The outline goes in first and lies beneath: 6 thick under a line of 2, it shows 2 on either
    // side.
    group->add<Line>(end, outline, thickness + 2 * edge);
    group->add<Line>(end, colour, thickness);
    return group;
}

SpritePtr UiCommon::createBigSprite(
    const std::string& prefix, int frameCount, double ms, Callback<> ended, int playCount) {
    Sprite::Sequence sequence{.time = ms, .plays = playCount};
    for (int i = 1; i <= frameCount; i++) sequence.frames.emplace_back(prefix + std::to_string(i) + ".png");
    // The sprite asks for a sequence by name; here each name gets the same one.
    auto made = std::make_shared<Sprite>([sequence](const std::string&) { return sequence; });
    made->listener = [ended = std::move(ended)](const SpriteEvent& event) {
        if (event.phase == SpriteEvent::ended) ended();
    };
    return made;
}

void UiCommon::createMapTouchLight(const std::shared_ptr<Image>& image, Callback<> tapped) {
    constexpr float lit = 1.25f;
    // The handler is kept by the image itself, so it holds a bare pointer; a shared one would keep
    // the image alive for good.
    onPress(
        *image, [image = image.get()](bool isDown) { image->brightness = isDown ? lit : 1; }, std::move(tapped));
}
