/*
 * Draws the lake with platforms, ladder and minister, and plays the motions of the ladder game.
 * The calls follow a fixed round: stand sets the scene for a gap and works out the size of a rung,
 * raise grows the ladder, lay tips it over, and cross or fall moves the minister. Lengths are
 * counted in rungs and turned into points here. Motions report their end through callbacks, and
 * the next round begins with stand.
 */
#include "scene/ministerRehearse/Platforms.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace rehearsalPage {
namespace {
constexpr float edge = 330, deck = 452, water = 560;    // where his platform ends, its height, and the lake's
constexpr float longestLadder = 390;
constexpr float figureHeight = 400, figureScale = 0.34f;
constexpr Colour wood{214, 176, 104}, shade{142, 104, 56};
}

Platforms::Platforms(const Value& ministerId) {
    const auto scene = add<Image>("scene_night");
    scene->setXY(screenMiddle.x, screenMiddle.y);
    world = add<Group>();
    stage = world->add<Group>();
    ladder = world->add<Group>();
    minister = world->add<Group>();
    const auto figure = minister->add<Group>();
    figure->insert(roleUi().createFeltOrHalfImg(FigureSize::full, FigureRole::minister, ministerId));
    figure->setScale(figureScale);
    // Lifts the figure by half its drawn height, 200 * 0.34 = 68, so that its feet are at the
    // group's origin, the point that is placed and turned.
    figure->y = -figureHeight / 2 * figureScale;
}

void Platforms::addPlatform(float left, float width) {
    constexpr float thickness = 30, wide = 110, fromEdge = 26;
    const auto addPost = [&](float x) {
        const auto post = stage->add<Image>("stage_post");
        post->setAnchor(0.5f, 0);
        post->setXY(x, deck + thickness - 4);
    };
    // Below 110 there is room for one post in the middle; from 110 on there are two, 26 from
    // either end.
    if (width < wide) {
        addPost(left + width / 2);
    } else {
        addPost(left + fromEdge);
        addPost(left + width - fromEdge);
    }
    stage->add<Panel>("stage_deck", width, thickness)->setXY(left + width / 2, deck + thickness / 2);
}

// He stands 40 from the right end, or in the middle if the platform is narrower than 80: with a
// width of 60 ending at 330 he is at 300. Both stand and cross use this, so his place does not
// jump between them.
float Platforms::standingPlace(float right, float width) const {
    constexpr float fromEdge = 40;
    return right - std::min(width / 2, fromEdge);
}

void Platforms::stand(const Gap& before) {
    gap = before;
    // Scales the gap so that its longest ladder measures 390 points: with a longest of 130, a rung
    // is 3 points. The platforms and the ladder below depend on it.
    rung = longestLadder / float(gap.longest());
    stage->clear();
    world->x = 0;
    addPlatform(edge - ownWidth, ownWidth);
    // At least 4 points wide, so that even the narrowest platform can be seen.
    addPlatform(edge + float(gap.near) * rung, std::max(float(gap.far - gap.near) * rung, 4.f));
    ladder->setXY(edge, deck);
    ladder->rotation = minister->rotation = 0;
    minister->setXY(standingPlace(edge, ownWidth), deck);
    minister->alpha = 1;
    raise(0);
}

void Platforms::raise(int rungs) {
    constexpr float width = 16, rail = 4, apart = 13;
    // Spares rebuilding an unchanged ladder on each frame. Zero is let through, so that stand and
    // a dropped press do clear it.
    if (rungs == length && rungs != 0) return;
    length = rungs;
    ladder->clear();
    const float tall = float(length) * rung;
    if (length == 0) return;
    // The bars are drawn 13 points apart whatever a rung measures, so their number is not the
    // ladder's length.
    for (float y = apart / 2; y < tall; y += apart) ladder->add<Rect>(width, 3.f, shade)->y = -y;
    for (const float side : {-width / 2, width / 2}) ladder->add<Rect>(rail, tall, wood)->setXY(side, -tall / 2);
}

void Platforms::lay(Callback<> laid) {
    // The ladder's foot is at the group's origin on the platform's edge, so a quarter turn lays it
    // to the right over the gap.
    Motion down{.rotation = 90, .time = 300, .easing = Easing::inQuad};
    down.onComplete = std::move(laid);
    transition().to(ladder, std::move(down));
}

void Platforms::walk(float to, Callback<> arrived) {
    constexpr double pace = 0.36;    // points in a ms
    // Keeps an even pace: 180 points take 500 ms. The least time is 1 ms, for a walk to where he
    // already stands.
    Motion steps{.x = to, .time = std::max(1., std::abs(to - minister->x) / pace)};
    steps.onComplete = std::move(arrived);
    transition().to(minister, std::move(steps));
}

void Platforms::cross(Callback<> arrived) {
    const float width = float(gap.far - gap.near) * rung, right = edge + float(gap.far) * rung;
    walk(standingPlace(right, width), whileAlive([=, this] {
        // Slides the world until the new platform ends at the edge. With a far side of 100 and
        // rungs of 3 points its right end is at 630, so the world moves by -300. The width is
        // taken over afterwards, and stand can then draw the same picture with the world back at
        // 0.
        Motion on{.x = edge - right, .time = 420, .easing = Easing::outCubic};
        on.onComplete = [=, this] {
            ownWidth = width;
            arrived();
        };
        transition().to(world, std::move(on));
    }));
}

void Platforms::fall(Callback<> gone) {
    constexpr float beyond = 12;
    // He walks to the ladder's own end and 12 beyond, whether it was too short or too long: 50
    // rungs of 3 points lead to 492.
    walk(edge + float(length) * rung + beyond, whileAlive([=, this] {
        transition().to(ladder, {.rotation = 140, .time = 520, .easing = Easing::inQuad});
        // Sinks by his drawn height, 400 * 0.34 = 136, below the water line before the splash
        // appears.
        Motion down{.y = water + figureHeight * figureScale, .rotation = 50, .time = 520, .easing = Easing::inQuad};
        down.onComplete = [=, this] {
            const auto splash = stage->add<Image>("fish_splash");
            splash->setAnchor(0.5f, 0.82f);
            splash->setXY(minister->x, water);
            minister->alpha = 0;
            Motion ebb{.xScale = 1.8f, .yScale = 1.6f, .alpha = 0, .time = 460, .easing = Easing::outQuad};
            ebb.onComplete = gone;
            transition().to(splash, std::move(ebb));
        };
        transition().to(minister, std::move(down));
    }));
}
}
