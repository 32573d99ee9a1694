/*
 * Lays out the health plate, the title with the building's number, the leap bar and a hint, and
 * passes the scene's calls on to them. Bar and hint are invisible until the first `aim`; `endAim`
 * hides the bar again but removes the hint for good. As the scene makes a new hud for each try,
 * the hint returns with the next one.
 */
#include "scene/haremFight/Hud.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "scene/haremFight/haremFight.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace haremFight {
namespace {
// On the street, as everything above it is needed for aiming.
GroupPtr newHint() {
    constexpr Point middle{640, 606};
    constexpr float longestLine = 900, edge = 14;
    const auto hint = std::make_shared<Group>();
    // The text is made first because the panel is measured from it, but inserted after the panel
    // so that it lies on top.
    const auto line = std::make_shared<Text>(text("HINT"), TextStyle{.size = 18, .width = longestLine});
    hint->add<Panel>("panel_tip", line->width() + 2 * edge, line->height() + edge);
    hint->insert(line);
    hint->setXY(middle.x, middle.y);
    return hint;
}
}

Hud::Hud(const Face& face, const std::string& fighter, const std::string& battle, Health full)
    : health(add<HealthPlate>(face, fighter, full)) {
    constexpr Point healthPlace{196, 52}, titlePlace{812, 40}, barPlace{262, 318};
    health->setXY(healthPlace.x, healthPlace.y);

    constexpr float titleWidth = 290;
    add<Panel>("panel_tip", titleWidth, 64.f)->setXY(titlePlace.x, titlePlace.y);
    const auto title = addText(*this, {titlePlace.x, titlePlace.y - 11}, battle,
        {.size = 22, .colour = Colour::heading, .face = TextStyle::title});
    // Long battle names are fitted into 266, which leaves 12 free on either side of the panel.
    fontAdaptation(*title, {titleWidth - 24, 0});
    place = addText(*this, {titlePlace.x, titlePlace.y + 15}, "", {.size = 16});

    bar = add<LeapBar>();
    bar->setXY(barPlace.x, barPlace.y);
    hint = newHint();
    insert(hint);
    bar->isVisible = hint->isVisible = false;
}

void Hud::enter(int building, int buildings) {
    place->setText(text("BUILDING", {{"{num}", building}, {"{max}", buildings}}));
}

void Hud::cheer(const std::string& words) {
    constexpr Point middle{584, 400};
    constexpr double rest = 700;
    const TextStyle style{
        .size = 46, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline, .outlineWidth = 3};
    const auto text = addText(*this, middle, words, style);
    text->setScale(0.4f);
    transition().to(text, {.xScale = 1, .yScale = 1, .time = 220, .easing = Easing::outBack});
    // The words grow for 220 ms, rest until 700 ms, then rise by 40 and fade, and are gone after
    // 960 ms.
    removeAfter(text, {.y = middle.y - 40, .alpha = 0, .time = 260, .delay = rest, .easing = Easing::inQuad});
}

void Hud::aim(const Climb& climb) {
    bar->show(climb);
    bar->isVisible = true;
    // Empty once she has leapt, so later aims show the bar alone.
    if (hint) hint->isVisible = true;
}

// Who has leapt once knows how it goes.
void Hud::endAim() {
    bar->isVisible = false;
    if (hint) std::exchange(hint, {})->removeSelf();
}
}
