/*
 * Plays the player's finger and eyes on the global stage(): touches go in as began, moved and
 * ended, and passTime() then runs the loop so that the answer can be seen. tapText() finds its
 * target through textsIn() and taps its middle.
 */
#include "ui/Finger.h"

#include "engine/Loop.h"
#include "engine/display/Stage.h"

#include <gtest/gtest.h>

void passTime(double ms) {
    constexpr double frame = 10;
    // Goes in frames of 10 ms with a shorter last one, so 25 ms are 10, 10 and 5; 0 does nothing.
    for (; ms > 0; ms -= frame) loop().advance(std::min(ms, frame));
}

void tapAt(float x, float y) {
    stage().touch(TouchEvent::began, x, y);
    stage().touch(TouchEvent::ended, x, y);
    // Runs one short frame, so that what the tap set off can begin.
    passTime(1);
}

void tap(const DisplayObject& object) {
    const Bounds box = object.contentBounds();
    tapAt((box.xMin + box.xMax) / 2, (box.yMin + box.yMax) / 2);
}

void drag(Point from, Point to, double ms) {
    constexpr int steps = 5;
    stage().touch(TouchEvent::began, from.x, from.y);
    for (int i = 1; i <= steps; i++) {
        // Time passes before each move, so the drag has a speed: by default 20 ms for every fifth
        // of the way. The last move reaches the end point itself.
        passTime(ms / steps);
        const float part = float(i) / steps;
        stage().touch(TouchEvent::moved, from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
    }
    stage().touch(TouchEvent::ended, to.x, to.y);
    passTime(1);
}

std::vector<std::shared_ptr<Text>> textsIn(const Group& group) {
    std::vector<std::shared_ptr<Text>> texts;
    for (const DisplayPtr& child : group.children()) {
        // A hidden or fully transparent group is skipped with everything in it. The group that was
        // passed in is not asked.
        if (!child->isVisible || child->alpha <= 0) continue;
        if (auto text = std::dynamic_pointer_cast<Text>(child)) texts.push_back(text);
        if (auto* inner = dynamic_cast<Group*>(child.get()))
            for (const auto& text : textsIn(*inner)) texts.push_back(text);
    }
    return texts;
}

std::vector<std::string> shownTexts() {
    std::vector<std::string> texts;
    for (const auto& text : textsIn(*stage().whole())) texts.push_back(text->text());
    return texts;
}

void tapText(const std::string& text) {
    std::shared_ptr<Text> found;
    // Goes on to the end, since later texts lie above earlier ones.
    for (const auto& shown : textsIn(*stage().whole()))
        if (shown->text() == text) found = shown;    // the topmost
    if (found) tap(*found);
    else ADD_FAILURE() << "nothing says " << text;
}
