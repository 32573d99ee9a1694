/*
 * Draws the state of an Angling frame by frame and plays short effects over it. The constructor
 * sets the layers from back to front: scenery and angler, the things in the water, rope, hook and
 * reel, and the effects on top. show() moves on one clock, from which the drifting, bobbing and
 * wriggling are computed, and then places things and rope from the Angling it is handed. The other
 * public methods put a picture or text among the effects and leave it to transitions to move and
 * remove it.
 */
#include "scene/fishGames/Pond.h"

#include "engine/display/Transition.h"
#include "enum/FISH_GAMES.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/games/fishGames/tables.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"

#include <cmath>
#include <numbers>

using namespace fishGames;

namespace fishingPage {
namespace {
constexpr Point anglerAt{568, 98};
// y grows downwards, so a point is under water when its y is greater than this.
constexpr float surface = Angling::water.yMin;
constexpr double degrees = 180 / std::numbers::pi;

// The same picture for the same time, so nothing has to be kept.
float wave(double ms, double period, double phase = 0) {
    // The phase counts in whole turns, not radians: 0.25 at 0 ms gives 1. Callers scale the
    // result, which lies between -1 and 1.
    return float(std::sin((ms / period + phase) * 2 * std::numbers::pi));
}
}

std::string pictureOf(const Value& elementId) {
    const Value row = getFishGamesTcCrossFishElement(elementId);
    const char* otherwise = row["IsBomb"] == 1 ? "keg" : row["StoryId"].integer() != 0 ? "turtle" : "carp";
    return "fish_" + row["Picture"].text(otherwise);
}

Pond::Pond(const GroupPtr& angler) {
    const auto addImage = [this](const char* name, float x, float y) {
        const auto image = add<Image>(name);
        image->setXY(x, y);
        return image;
    };
    addImage("scene_fishing", screenMiddle.x, screenMiddle.y);
    angler->setXY(anglerAt.x, anglerAt.y);
    // Goes in between backdrop and bridge, so that the bridge is drawn over the angler.
    insert(angler);
    addImage("fish_bridge", screenMiddle.x, 149);
    waves = addImage("fish_waves", screenMiddle.x, surface);
    addImage("fish_lotus", 96, surface - 6);
    addImage("fish_lotus", 1010, surface - 6);
    // Waters that are open for a short time only lie in the evening light.
    if (getFishGamesCfg("TcCrossFishMapType", fishGamesMod().getActivityData()["MapId"])["MapType"] ==
        FISH_GAMES::MAP_TYPE::LIMIT_TIME_MAP)
        uiCommon().setFillColor(*this, {138, 150, 205});
    water = add<Group>();
    rope = add<Rect>(3.f, 1.f, Colour(244, 236, 214));
    rope->setXY(Angling::reel.x, Angling::reel.y);
    // Held at its upper end, the rope grows away from the reel and turns about it.
    rope->setAnchor(0.5f, 0);
    hook = add<Image>("fish_hook");
    hook->setAnchor(0.5f, 0.08f);
    reel = addImage("fish_reel", Angling::reel.x, Angling::reel.y);
    effects = add<Group>();
}

void Pond::show(const Angling& angling, double ms) {
    passed += ms;
    waves->x = screenMiddle.x + 60 * wave(passed, 9000);
    showThings(angling);
    showRope(angling, ms);
}

// Only the width is fitted to the box, and the height follows: a box 50 wide and a picture 116
// wide give a scale of 0.5.
std::shared_ptr<Image> Pond::drawn(const Thing& thing) {
    constexpr float overBox = 1.16f;    // tails and fins stand out
    const auto image = std::make_shared<Image>(pictureOf(thing.elementId));
    image->setScale(thing.size.width * overBox / std::max(image->width(), 1.f));
    return image;
}

// All pictures first count as gone. Each thing that is still there takes its own back or gets a
// new one, and what is left over at the end is removed from the water.
void Pond::showThings(const Angling& angling) {
    Pictures gone = std::exchange(things, {});
    double phase = 0;
    for (const Thing& thing : angling.things()) {
        const std::pair key(thing.uuid, thing.elementId);
        auto& image = things[key];
        if (const auto known = gone.extract(key)) image = known.mapped();
        else water->insert(image = drawn(thing));
        const bool isHooked = thing.uuid == angling.hooked(), swims = thing.range > 0 && !angling.isCalm;
        if (isHooked && water->children().back() != image) image->toFront();
        // Each thing is 0.37 of a turn ahead of the one before, so that they don't bob in step.
        phase += 0.37;
        image->setXY(thing.place.x, thing.place.y + (swims ? 3 * wave(passed, 2600, phase) : 0));
        image->rotation = isHooked ? 9 * wave(passed, 420) : swims ? 4 * wave(passed, 900, phase) : 0;
        // The sign is set anew from the absolute value in each frame. Multiplying the old scale by
        // a direction of -1 would turn the fish round every frame.
        image->xScale = std::abs(image->xScale) * float(thing.range > 0 ? thing.direction : 1);
    }
    for (const auto& [key, image] : gone) image->removeSelf();
}

// The angle is in radians from straight down, positive to the right. The rope's length includes
// the hook: at length 124 and 30 degrees, 100 are drawn, and the hook hangs 50 to the right of the
// reel and about 87 below it.
void Pond::showRope(const Angling& angling, double ms) {
    constexpr float hookLength = 24, reelRadius = 19;
    const double length = angling.ropeLength(), angle = angling.angle();
    const float shown = float(length) - hookLength;
    rope->setSize({3, shown});
    rope->rotation = hook->rotation = float(-angle * degrees);
    hook->setXY(Angling::reel.x + shown * float(std::sin(angle)), Angling::reel.y + shown * float(std::cos(angle)));
    // The change in length is taken as an arc on the reel's rim: 19 points let out turn it by one
    // radian, about 57 degrees, and hauling in turns it back.
    reel->rotation += float((length - lastRope) / reelRadius * degrees);
    lastRope = length;

    const Point tip = angling.tip();
    const bool isInWater = tip.y > surface, isOut = angling.hook() != Angling::Hook::swings;
    // The splash belongs where the rope cuts the surface, not at the tip. With the surface 100
    // below the reel and the tip 110 below and 55 aside, that is 50 aside.
    if (isOut && isInWater != wasInWater)
        splash(Angling::reel.x + (tip.x - Angling::reel.x) * (surface - Angling::reel.y) / (tip.y - Angling::reel.y));
    wasInWater = isInWater;

    constexpr double betweenBubbles = 90;
    // The time is added only while the hook is out and under water, as the earlier tests end the
    // condition. Frames of 16 ms give a bubble on every sixth.
    if (!isOut || !isInWater || (sinceBubble += ms) < betweenBubbles) return;
    sinceBubble = 0;
    const auto bubble = effects->add<Image>("fish_bubble");
    bubble->setXY(tip.x + 8 * wave(passed, 310), tip.y);
    bubble->setScale(0.7f + 0.3f * wave(passed, 470));
    removeAfter(bubble, {.y = std::max(tip.y - 90, surface + 8), .alpha = 0, .time = 900});
}

void Pond::splash(float x) {
    const auto drops = effects->add<Image>("fish_splash");
    drops->setAnchor(0.5f, 0.82f);
    drops->setXY(x, surface);
    drops->setScale(0.5f);
    removeAfter(drops, {.xScale = 1.2f, .yScale = 1.1f, .alpha = 0, .time = 480, .easing = Easing::outQuad});
}

// The water shakes in six steps of 45 ms, to 7, -7, 7, -7, 7 and finally 0, which puts it back in
// its place.
void Pond::blowUp(Point middle) {
    const auto flash = effects->add<Image>("fish_blast");
    flash->setXY(middle.x, middle.y);
    flash->setScale(0.3f);
    transition().to(flash, {.xScale = 1.1f, .yScale = 1.1f, .time = 160, .easing = Easing::outBack});
    removeAfter(flash, {.alpha = 0, .time = 260, .delay = 200});
    // Not the whole pond, or the edge of its picture would be bared.
    for (int shake = 0; shake < 6; shake++)
        transition().to(water, {.x = shake == 5 ? 0 : shake % 2 ? -7.f : 7.f, .time = 45, .delay = 45. * shake});
}

// Flies a picture of its own among the effects, since showThings() drops the one in the water as
// soon as the Angling no longer lists the thing.
void Pond::land(const Thing& caught, double delay) {
    const auto image = drawn(caught);
    effects->insert(image);
    image->setXY(caught.place.x, caught.place.y);
    const float scale = image->yScale * 0.4f;
    removeAfter(image, {.x = anglerAt.x - 30,
                           .y = anglerAt.y - 40,
                           .xScale = scale,
                           .yScale = scale,
                           .time = 460,
                           .delay = delay,
                           .easing = Easing::outQuad});
}

void Pond::tellGain(const std::vector<std::string>& lines) {
    const auto gain = effects->add<Group>();
    gain->setXY(450, 32);
    float y = 0;
    for (const std::string& line : lines) {
        // y is 0 for the first line only, so it also tells which one is large. Three lines stand
        // at 0, 28 and 50.
        const bool isFirst = y == 0;
        addText(*gain, {0, y}, line,
            {.size = isFirst ? 28.f : 18.f,
                .colour = isFirst ? Colour::own : Colour::onPicture,
                .isBold = true,
                .outline = Colour::outline});
        y += isFirst ? 28.f : 22.f;
    }
    gain->setScale(0.6f);
    transition().to(gain, {.xScale = 1, .yScale = 1, .time = 200, .easing = Easing::outBack});
    removeAfter(gain, {.y = gain->y - 30, .alpha = 0, .time = 500, .delay = 1100});
}

void Pond::proclaim(const std::string& text) {
    const GroupPtr ribbon = addRibbon(*effects, {screenMiddle.x, 280}, text);
    ribbon->setScale(0.5f);
    transition().to(ribbon, {.xScale = 1.2f, .yScale = 1.2f, .time = 240, .easing = Easing::outBack});
    removeAfter(ribbon, {.alpha = 0, .time = 300, .delay = 1500});
}
}
