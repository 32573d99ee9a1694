/*
 * Draws a celebration of bursts, falling papers and a banner with two lines. The objects are made
 * once, and show works out each of their places from the time alone, so nothing is carried from
 * one frame to the next and frames may be skipped. Announce sets the words, and show decides
 * whether they are seen.
 */
#include "scene/football/GoalShow.h"

#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "ui/widgets/captions.h"

#include <array>
#include <cmath>

namespace {
constexpr int fireworkCount = 7, paperCount = 70;

// A number from 0 to 1 that looks as if drawn by chance, and is always the same for the same object.
float scattered(int object, int kind) {
    const double wave = std::sin(object * 12.9898 + kind * 78.233) * 43758.5453;
    // Taking off the floor keeps negative waves in range, too: -2.3 gives 0.7.
    return float(wave - std::floor(wave));
}

// Leaps a little beyond its size before it rests.
float leaping(double part) {
    // Goes from 0 at part 0 to about 1.1 near part 0.58 and back to 1 at part 1, where the limit
    // holds it.
    const double back = std::min(part, 1.) - 1;
    return float(1 + 2.7 * back * back * back + 1.7 * back * back);
}
}

GoalShow::GoalShow() : fireworks(add<Group>()), papers(add<Group>()), banner(add<Group>()) {
    const std::array colours{Colour{214, 82, 60}, Colour{244, 204, 106}, Colour{78, 144, 179}, Colour{246, 238, 220}};
    for (int burst = 0; burst < fireworkCount; burst++) fireworks->add<Image>("board_burst");
    for (int paper = 0; paper < paperCount; paper++)
        papers->add<Rect>(9.f, 14.f, colours[std::size_t(paper) % colours.size()]);
    banner->setXY(568, 262);
    heading = addText(*banner, {0, -22}, "",
        {.size = 104,
            .colour = {255, 226, 140},
            .face = TextStyle::title,
            .outline = Colour{122, 42, 26},
            .outlineWidth = 5});
    line = addText(*banner, {0, 58}, "",
        {.size = 28, .colour = {255, 255, 255}, .isBold = true, .outline = Colour{20, 36, 42}, .outlineWidth = 3});
    isVisible = false;
}

void GoalShow::announce(const std::string& title, const std::string& detail) {
    heading->setText(title);
    line->setText(detail);
}

void GoalShow::show(double seconds, double until) {
    // Outside the span from 0 up to until everything is hidden, so a negative time can stand for a
    // show that has not begun.
    isVisible = seconds >= 0 && seconds < until;
    if (!isVisible) return;
    constexpr double leap = 0.35, fade = 0.5;
    // Stays 1 until the last half second: with until at 5, second 4.75 gives 0.5.
    const auto left = float(std::min((until - seconds) / fade, 1.));
    banner->setScale(leaping(seconds / leap));
    banner->alpha = std::min(left, float(seconds / 0.1));
    papers->alpha = left;
    for (int paper = 0; paper < paperCount; paper++) {
        DisplayObject& object = *papers->children()[std::size_t(paper)];
        // Papers start 40 to 300 above the top edge and fall 190 to 380 a second, so they come in
        // one after another.
        const double falls = 190 + 190 * scattered(paper, 1);
        object.setXY(scattered(paper, 2) * 1136 + float(std::sin(seconds * 3 + paper)) * 22,
            float(-40 - 260 * scattered(paper, 3) + falls * seconds));
        object.rotation = float(seconds * 200 * (scattered(paper, 4) - 0.5) + paper * 40);
        object.yScale = float(std::cos(seconds * 6 + paper));    // it turns in the air
    }
    for (int burst = 0; burst < fireworkCount; burst++) {
        DisplayObject& object = *fireworks->children()[std::size_t(burst)];
        // Each burst repeats every 1.2 seconds with its own delay. At second 0.9 with a delay of
        // 0.6, 1.5 wraps to 0.3, so a quarter is over: scale 1.5 and alpha 0.75.
        const double since = std::fmod(seconds + scattered(burst, 5) * 1.2, 1.2) / 1.2;
        object.setXY(90 + scattered(burst, 6) * 956, 40 + scattered(burst, 7) * 80);
        object.setScale(float(0.4 + 2.2 * std::sqrt(since)));
        object.alpha = float(1 - since) * left;
    }
}
