/*
 * Plays a throw of six dice in a popup of its own. Each frame adds to the time passed, and the
 * position, turn and picture of a die follow from that total alone. When the last die has landed,
 * or the player taps the mask, the dice jump to their final places and the result, awards and OK
 * button are added, once only.
 */
#include "scene/gambling/DiceBowl.h"

#include "engine/Loop.h"
#include "engine/display/Transition.h"
#include "scene/page/view/pieces.h"
#include "scene/page/words.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr Point bowl{568, 250};
// Die n, from 0, sets out at 60 * n ms, so the sixth starts at 300 and lands at 1100. The whole
// roll is held to end at 800 + 60 * 6 = 1160.
constexpr double fall = 800, apart = 60;    // ms: of one die, and between two

struct Place {
    Point at;    // from the middle of the bowl
    float turn;
};
constexpr std::array places{Place{{-140, -30}, -12}, Place{{-36, -54}, 9}, Place{{84, -38}, -6}, Place{{-88, 48}, 14},
    Place{{28, 36}, -9}, Place{{146, 40}, 11}};

// The clamp keeps to the pictures die_1 to die_6, so a face of 0 shows as 1.
std::string pictureOf(std::int64_t face) { return "die_" + std::to_string(std::clamp<std::int64_t>(face, 1, 6)); }
}

DiceBowl::DiceBowl(Throw result) : View(stackPopup().newPopup()), thrown(std::move(result)) {
    group()->insert(uiCommon().createMaskLayer({.alpha = 0.92f, .tapListener = [this] { rest(); }}));
    group()->add<Image>("dice_bowl")->setXY(bowl.x, bowl.y);
    // One die for each place: roll() uses the same number for both lists.
    for (std::size_t die = 0; die < places.size(); die++) dice.push_back(group()->add<Image>(pictureOf(1)));
    group()->onFrame([this](double ms) {
        if (isResting) return;
        loop().keepPace();
        roll(ms);
    });
    hear("__scene", [this](const Value&) { close(); });
    // Puts the dice at their starting points before the first frame is drawn.
    roll(0);
}

void DiceBowl::roll(double ms) {
    constexpr double faceTime = 70;
    constexpr float height = 330, turns = 620, bounces = 4.7f;
    passed += ms;
    for (std::size_t number = 0; number < dice.size(); number++) {
        // Runs from 0 to 1 over the fall of this die: at 520 ms die 2 has (520 - 120) / 800 = 0.5.
        // The clamp holds a die at its start before its turn and at its end afterwards.
        const double part = std::clamp((passed - apart * double(number)) / fall, 0., 1.);
        const auto left = float(1 - part);
        const auto& [at, turn] = places[number];
        // Everything added to the final place shrinks with `left`, so the die ends exactly there,
        // without a jump.
        dice[number]->setXY(bowl.x + at.x * (1 - 0.6f * left),
            bowl.y + at.y - height * left * std::abs(std::cos(bounces * float(part))));
        dice[number]->rotation = turn + turns * left;
        // The step of 5 makes neighbours differ: at 140 ms die 0 shows 3 and die 1 shows 2.
        const std::int64_t seen = (std::int64_t(passed / faceTime) + std::int64_t(number) * 5) % 6 + 1;
        // The faces thrown count from 1, the dice from 0.
        dice[number]->setPicture(pictureOf(part < 1 ? seen : thrown.faces[number + 1].integer()));
    }
    if (passed >= fall + apart * double(dice.size())) rest();
}

// At once, if the player cannot wait.
void DiceBowl::rest() {
    // The flag must be set before roll() below, which finds the time used up and calls rest()
    // again.
    if (std::exchange(isResting, true)) return;
    // Adding the full length, whatever has passed, brings each die to its end.
    roll(fall + apart * double(dice.size()));
    for (int number = 0; number < std::min<int>(thrown.counting, int(dice.size())); number++) {
        const auto& die = dice[std::size_t(number)];
        transition().to(die, {.xScale = 1.18f, .yScale = 1.18f, .time = 200, .easing = Easing::outBack});
    }
    addRibbon(*group(), {bowl.x, 60}, thrown.name);
    addText(*group(), {bowl.x, 408}, thrown.text, {.size = 22, .colour = Colour::heading, .isBold = true});
    showAwards();
    const auto ok = group()->add<Button>(ButtonLook{.label = {page::common("OK")}, .onRelease = [this] { close(); }});
    ok->setXY(bowl.x, 588);
}

void DiceBowl::showAwards() {
    constexpr float side = 76, between = 130, y = 482;
    // Centres the icons: three of them stand at 438, 568 and 698.
    float x = bowl.x - between * float(thrown.awards.size() - 1) / 2;
    for (const Value& award : thrown.awards.items()) {
        page::addIcon(*group(), {x, y}, side, page::Icon::item(award));
        page::addFitted(
            *group(), {x, y + 54}, between - 8, page::itemName(award), {.size = 18, .colour = Colour::onPicture}, 0.5f);
        x += between;
    }
}
