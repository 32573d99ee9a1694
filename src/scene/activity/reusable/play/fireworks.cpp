/*
 * Shows fireworks from sprite sheets or a skeletal animation, and builds them from sparks where
 * those are absent. `createSky` makes a lasting show: each sprite goes round its three sequences,
 * driven by its own listener. `createSalvo` plays once and removes itself. Both fall back on
 * `addRocket`, which moves a single spark to its place and hands its group to `burst`, and that
 * removes the group when it has faded.
 */
#include "scene/activity/reusable/play/fireworks.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>
#include <numbers>

namespace reusable {
namespace {
// The last number of the sheet's three times is left at its default of 3000. The rounds differ in
// length, 5600 ms for the first row and 7600 ms for the second, so the fireworks drift apart
// instead of repeating one pattern.
constexpr std::array<Firework, 8> festiveSky{{
    {"deer_fireworks", {780, 236}, 1, 0, 26, 0, 2600},
    {"deer_fireworks", {361, 273}, 0.72f, 297, 26, 2000, 2600},
    {"santa_claus_fireworks", {890, 350}, 1, 0, 26, 2636, 1200},
    {"christmas_tree_fireworks", {304, 315}, 1, 0, 12, 1545, 1200},
    {"christmas_tree_fireworks", {707, 326}, 0.35f, 0, 12, 2545, 1200},
    {"christmas_tree_fireworks", {991, 209}, 1, 300, 12, 3000, 1200},
    {"christmas_tree_fireworks", {231, 179}, 1, 77, 12, 2000, 1200},
    {"christmas_tree_fireworks", {491, 179}, 1, 0, 12, 3900, 1200},
}};

void addSpark(Group& parent, Colour colour, float side, Point place) {
    auto spark = parent.add<Image>("spark", side, side);
    spark->tint = colour;
    spark->blendMode = DisplayObject::Blend::add;
    spark->setXY(place.x, place.y);
}

// The sparks stand still in a group that grows, so a burst costs three transitions however many they are.
void burst(const GroupPtr& sparks, float radius, Colour colour) {
    constexpr int rays = 18, rings = 4;
    constexpr double time = 1800;
    for (int ray = 0; ray < rays; ray++)
        for (int ring = 0; ring < rings; ring++) {
            // Every other ring is turned by half a ray, 10 degrees, so that its sparks stand in
            // the gaps of its neighbours. With radius 110 the rings lie at 110, 88, 66 and 44, and
            // the sparks shrink from about 24 to 13 towards the middle.
            const float angle = (float(ray) + float(ring % 2) / 2) * 2 * std::numbers::pi_v<float> / rays;
            const float distance = radius * (1 - 0.2f * float(ring));
            addSpark(*sparks, colour, radius * (0.22f - 0.035f * float(ring)),
                {distance * std::cos(angle), distance * std::sin(angle)});
        }
    sparks->setScale(0.1f);
    transition().to(sparks, {.xScale = 1, .yScale = 1, .time = time, .easing = Easing::outQuart});
    // Runs beside the growth and lasts as long. The group sinks by a quarter of the radius and
    // fades, slowly at first, so the burst is wide before it dims. Only this one has a callback,
    // so the group is removed once.
    transition().to(sparks,
        {.y = sparks->y + radius / 4, .alpha = 0, .time = time, .easing = Easing::inQuad, .onComplete = [sparks] {
             sparks->removeSelf();
         }});
}

void addFirework(Group& sky, const Firework& firework, std::size_t number) {
    // The sprite must outlast its sequences, because the listener below starts the next one on the
    // same object. A sheet of 26 frames plays 26, 25 and 26.
    const SpritePtr shown = sprite().create({.sprName = firework.sheet,
        .autoRemove = false,
        .loopCfg = {{"num1", firework.frames}, {"num2", firework.frames - 1}, {"num3", firework.frames},
            {"time1", firework.time1}, {"time2", firework.time2}, {"time3", firework.time3}}});
    sky.insert(shown);
    shown->setXY(firework.place.x, firework.place.y);
    shown->setScale(firework.scale);
    shown->blendMode = DisplayObject::Blend::add;
    if (firework.hue != 0) uiCommon().addHueEffect(*shown, firework.hue);
    // The sprite is captured by reference, since a shared pointer to it in its own listener would
    // keep it alive for good. `sky` is a reference too, and the sprite is its child.
    shown->listener = [&sky, &shown = *shown, firework, number](const SpriteEvent& ended) {
        const bool hasRisen = ended.sequence == "play1";
        shown.setSequence(hasRisen ? "play2" : ended.sequence == "play2" ? "play3" : "play1");
        // Without art the rocket goes off when the first sequence ends, so `time1` still sets its
        // moment and the round its repetition.
        if (hasRisen && shown.children().empty())
            addRocket(sky, {.place = firework.place, .radius = 110 * firework.scale, .colour = number});
    };
    shown->play();
}
}

void addRocket(Group& parent, const Rocket& rocket) {
    static constexpr std::array<Colour, 5> colours{
        {{255, 205, 110}, {255, 120, 110}, {120, 235, 185}, {140, 190, 255}, {240, 150, 240}}};
    // Any number finds a colour: 7 takes index 2, the green one.
    const Colour colour = colours[rocket.colour % colours.size()];
    auto sparks = parent.add<Group>();
    sparks->setXY(rocket.start.x, rocket.start.y);
    addSpark(*sparks, colour, 32, {});
    // A rocket that starts at its place gets a time of 0 but still goes through the transition, so
    // there is one way to the burst. The rising spark stays in the group and becomes the middle of
    // the burst.
    transition().to(sparks, {.x = rocket.place.x,
                                .y = rocket.place.y,
                                .time = rocket.start == rocket.place ? 0. : 280.,
                                .easing = Easing::outQuad,
                                .onComplete = [sparks, rocket, colour] { burst(sparks, rocket.radius, colour); }});
}

DisplayPtr createSky(std::span<const Firework> fireworks, const GroupPtr& layer) {
    auto sky = std::make_shared<Group>();
    // The layer goes in before the lantern, which therefore lies over the fireworks.
    sky->insert(layer);
    for (std::size_t number = 0; number < fireworks.size(); number++) addFirework(*layer, fireworks[number], number);
    const auto lantern = spine().create({"shengdandiandengxx", "shengdandiandengxx"}).animation;
    sky->insert(lantern);
    lantern->setXY(screenMiddle.x, screenMiddle.y);
    lantern->setAnimation(0, "lantern", true);
    lantern->play();
    return sky;
}

DisplayPtr createFestiveSky() { return createSky(festiveSky, std::make_shared<Group>()); }

DisplayPtr createSalvo(std::int64_t kind, Point launcher) {
    static constexpr std::array<Point, 3> places{{{400, 270}, {590, 230}, {790, 260}}};
    auto salvo = std::make_shared<Group>();
    const auto [animation, status] = spine().create({"reusableactivity_fireworks", "reusableactivity_fireworks"});
    if (status == 0) {
        // Neighbouring rockets take successive colours, wrapped by `addRocket`: kind 4 gives
        // indexes 4, 0 and 1.
        auto colour = std::size_t(kind);
        for (const Point place : places) addRocket(*salvo, {place, launcher, 150, colour++});
        // Has to outlast the rockets, which need 280 ms to rise and 1800 to burst, 2080 in all.
        salvo->performWithDelay(2200, [&salvo = *salvo] { salvo.removeSelf(); });
        return salvo;
    }
    animation->setXY(screenMiddle.x, screenMiddle.y);
    animation->setAnimation(0, std::to_string(kind), false);
    animation->addOnCompleteListener([&animation = *animation] { animation.removeAnimation(); });
    animation->play();
    return animation;
}
}
