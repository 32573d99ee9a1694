/*
 * Lays out the head of a sheet in lines of one height: a countdown at the right of the first, the
 * title or the first statuses at its left, and more statuses below. `drawBanner` adds the grounds
 * first, so that they lie behind the texts, but sizes them last, as the height follows from the
 * line on which `addStatuses` ends. The clock goes back to the caller, who can bring it up to date
 * with `setClock`.
 */
#include "scene/page/view/banner.h"

#include "engine/display/Image.h"
#include "scene/page/view/pieces.h"
#include "scene/page/words.h"
#include "tools/time.h"
#include "ui/widgets/CountDownText.h"

namespace page {
namespace {
constexpr float insetX = 24, insetY = 14, lineHeight = 32, blank = 6, apart = 28;

float middleOf(int line) { return insetY + (float(line) + 0.5f) * lineHeight; }

// Gives the width that it takes.
float addCountdown(Group& parent, Text& clock, const Contents& contents) {
    // The clock must have its text and its place before this, as the label ends 6 to the left of
    // where the clock begins.
    constexpr float widest = 280;
    const auto label = addFitted(parent, {clock.x - clock.width() - blank, clock.y}, widest, contents.countdownLabel,
        {.colour = Colour::onPicture, .isBold = true, .outline = Colour::outline}, 1);
    label->toBack();    // it is read first
    return clock.width() + blank + label->width() + apart;
}

// From its left end. Gives its width.
float addStatus(Group& parent, const Status& status, float room) {
    float x = 0;
    if (status.icon.kind != Icon::Kind::none) {
        addIcon(parent, {lineHeight / 2, 0}, lineHeight, status.icon);
        x = lineHeight + blank;
    }
    // With a value, the label may take 60% of what the icon leaves: of a room of 300 with an icon,
    // 0.6 * 262, about 157. The value then gets all that the label did not use.
    const float labelRoom = (room - x) * (status.value.empty() ? 1 : 0.6f);
    x += addFitted(
        parent, {x, 0}, labelRoom, status.label, {.size = 18, .colour = Colour::onPicture, .outline = Colour::outline})
             ->width();
    if (status.value.empty()) return x;
    x += blank;
    const TextStyle style{.size = 18, .colour = Colour::value, .isBold = true, .outline = Colour::outline};
    return x + addFitted(parent, {x, 0}, room - x, status.value, style)->width();
}

// Side by side, from this place of the first line on. Gives the last line; what would need more than four is left out.
int addStatuses(Group& texts, const std::vector<Status>& statuses, float x, float firstRoom, float room) {
    constexpr int mostLines = 4;
    int line = 0;
    for (const Status& status : statuses) {
        // It is drawn first to learn its width, and only then placed, or removed again if there is
        // no line left for it.
        const auto shown = texts.add<Group>();
        const float needed = addStatus(*shown, status, room);
        // A status too wide for what the countdown leaves of the first line moves to the next one
        // whole, even if nothing stands before it.
        if (x + needed > (line == 0 ? firstRoom : room)) {
            if (line + 1 == mostLines) {
                shown->removeSelf();
                // Ends the whole list: a later status is not tried, even if it were narrow enough
                // for the last line.
                break;
            }
            line++;
            x = 0;
        }
        shown->setXY(insetX + x, middleOf(line));
        x += needed + apart;
    }
    return line;
}
}

void setClock(Text& clock, const Value& end) {
    // An end that has passed counts as 0 seconds left, for the colour and for the text.
    const std::int64_t left = std::max<std::int64_t>(0, getRemainTimeInFormat(end).seconds);
    clock.setStyle({.colour = countDownColour(left), .isBold = true, .outline = Colour::outline});
    clock.setText(formatTime(left));
}

Banner drawBanner(Group& parent, float width, const std::string& title, const Contents& contents) {
    constexpr float belowLanterns = -72;    // in a single line they would stand behind the countdown
    const auto picture = parent.add<Container>(width, 0.f);
    const auto scene = picture->add<Image>("scene_night");
    const auto frame = parent.add<Panel>("frame_picture_paper", width, lineHeight);
    const auto texts = parent.add<Group>();

    Banner banner;
    const float room = width - 2 * insetX;
    float firstRoom = room;
    if (contents.countdownEnd) {
        banner.clock = texts->add<Text>("");
        banner.clock->anchorX = 1;
        banner.clock->setXY(width - insetX, middleOf(0));
        // Before `addCountdown`, which measures the clock with its text.
        setClock(*banner.clock, contents.countdownEnd);
        firstRoom -= addCountdown(*texts, *banner.clock, contents);
    }
    if (!title.empty()) {
        const TextStyle style{
            .size = 26, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline};
        addFitted(*texts, {insetX, middleOf(0)}, firstRoom, title, style);
    }
    const int line = addStatuses(*texts, contents.statuses, title.empty() ? 0 : room, firstRoom, room);
    if (line == 0) scene->y = belowLanterns;
    // If the last line is 1, the height is 2 * 32 + 28 = 92.
    const Size size{width, float(line + 1) * lineHeight + 2 * insetY};
    for (const DisplayPtr& ground : {DisplayPtr(picture), DisplayPtr(frame)}) {
        ground->setSize(size);
        // The grounds are placed by their middle, while the texts count from the upper left
        // corner.
        ground->setXY(size.width / 2, size.height / 2);
    }
    banner.height = size.height;
    return banner;
}
}
