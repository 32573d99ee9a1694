/*
 * Draws the climb's sectors as a vertical bar, coloured by how the threat of each floor compares
 * with her health. `show` rebuilds all sectors from the climb and puts the pointer back to the
 * bottom; `point` then only moves the pointer.
 */
#include "scene/haremFight/LeapBar.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/shapes.h"
#include "scene/haremFight/threat.h"

namespace haremFight {
namespace {
constexpr float thickness = 48, wholeHeight = 400, edge = 8;

// The bar is centred on 0 and y grows downwards: place 0 lies at 200, place 1 at -200.
float heightOf(double place) { return wholeHeight * float(0.5 - place); }
}

LeapBar::LeapBar() {
    add<Panel>("panel_tip", thickness + 2 * edge, wholeHeight + 2 * edge);
    sectors = add<Group>();
    pointer = add<Image>("leap_pointer");
    pointer->x = -thickness / 2 - 26;
}

void LeapBar::show(const Climb& climb) {
    sectors->clear();
    for (const Sector& sector : climb.bar()) addSector(sector, climb);
    point(0);
}

void LeapBar::addSector(const Sector& sector, const Climb& climb) {
    constexpr float gap = 2, sheen = 3, roomForText = 22;
    // Half the gap comes off each end: a sector from 0.25 to 0.5 spans 100 to 0, so its top is 1
    // and it is 98 tall.
    const float top = heightOf(sector.to) + gap / 2, tall = heightOf(sector.from) - gap / 2 - top;
    const auto fill =
        sectors->add<Rect>(thickness, tall, fillColourOf(threatOf(climb.threatOf(sector.floor), climb.health())));
    fill->y = top + tall / 2;
    const auto light = sectors->add<Rect>(thickness, sheen, Colour{255, 255, 255});
    light->y = top + sheen / 2;
    light->alpha = 0.35f;
    // Compared with a little tolerance, as the last end may fall just short of 1 through rounding.
    if (sector.to > 0.999) addGoal(fill->y);
    // A sector narrower than 0.06 of the bar keeps its colour but gets no number, which would not
    // fit.
    if (tall < roomForText) return;
    sectors
        ->add<Text>(std::to_string(sector.floor),
            TextStyle{.size = 20, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline})
        ->y = fill->y;
}

// The top floor wins the building.
void LeapBar::addGoal(float y) {
    constexpr float beside = thickness / 2 + 22, scale = 0.6f;
    const auto flag = sectors->add<Image>("flag_enemy");
    flag->setXY(beside, y);
    flag->setScale(scale);
}

void LeapBar::point(double place) { pointer->y = heightOf(place); }
}
