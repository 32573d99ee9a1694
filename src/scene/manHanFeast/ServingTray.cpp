/*
 * Draws the tray with the dish in hand and the next one, the dotted line of an aim and the dish in
 * flight. While a finger moves, `aim` is called again and again, and `endAim` wipes its traces.
 * `serve` starts a flight whose dish stays at its stop until the owner calls `takeBack` or
 * `giveUp`. Whether the knife picture is visible is also the state by which the other methods tell
 * if a dish is in hand.
 */
#include "scene/manHanFeast/ServingTray.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "scene/manHanFeast/DishRow.h"
#include "scene/manHanFeast/feastShared.h"
#include "ui/widgets/captions.h"

#include <cmath>
#include <numbers>

namespace {
constexpr float fromTray = 62, betweenDots = 22;
// The dots are made once and reused. The last one stands at 62 + 23 * 22 = 568 from the tray's
// middle, so the line grows no longer than that.
constexpr int mostDots = 24;

double lengthTo(Point to) { return std::hypot(to.x - brook::tray.x, to.y - brook::tray.y); }
}

ServingTray::ServingTray() {
    line = add<Group>();
    for (int dot = 0; dot < mostDots; dot++) dots.push_back(line->add<Image>("spark", 18.f, 18.f));
    ghost = add<Group>();
    ghost->alpha = 0.85f;
    ghost->setScale(0.85f);
    tray = add<Image>("feast_tray", 132.f, 132.f);
    tray->setXY(brook::tray.x, brook::tray.y);
    after = add<Group>();
    after->setXY(brook::tray.x + 66, brook::tray.y + 44);
    after->setScale(0.62f);
    addText(*this, {brook::tray.x + 66, brook::tray.y + 70}, feastScreens::text("NEXT"),
        {.size = 16, .colour = Colour::onPicture, .outline = Colour::outline});
    hand = add<Group>();
    hand->setXY(brook::tray.x, brook::tray.y);
    knife = add<Image>("feast_knife", 60.f, 60.f);
    knife->setXY(brook::tray.x, brook::tray.y);
    knife->isVisible = false;
    flying = add<Group>();
    endAim();
}

void ServingTray::show(int inHand, int next) {
    shownDish = inHand;
    hand->clear();
    hand->insert(dishPicture(inHand));
    after->clear();
    after->insert(dishPicture(next));
    // `aim` fills the ghost when it is empty, so an old picture left here would stay.
    ghost->clear();    // which showed the dish before
    hand->isVisible = !knife->isVisible;
    hand->setScale(0.6f);
    transition().to(hand, {.xScale = 1, .yScale = 1, .time = 180, .easing = Easing::outBack});
}

void ServingTray::holdKnife(bool isHeld) {
    knife->isVisible = isHeld;
    hand->isVisible = !isHeld;
}

void ServingTray::turnTo(Point towards) {
    const double angle = std::atan2(towards.y - brook::tray.y, towards.x - brook::tray.x);
    // The picture points up when it is not turned: straight up gives an angle of -90, and 90 more
    // makes 0.
    tray->rotation = float(angle * 180 / std::numbers::pi + 90);
}

void ServingTray::aim(Point towards, const std::optional<brook::Target>& target) {
    const double distance = lengthTo(towards);
    // A point in the very middle has no direction, and the division below would be by zero.
    if (distance == 0) return endAim();
    turnTo(towards);
    const float x = float((towards.x - brook::tray.x) / distance), y = float((towards.y - brook::tray.y) / distance);
    // Without a target the line ends at 62 + 7 * 22 = 216, which shows seven faint dots.
    const auto end = float(target ? lengthTo(target->stop) : fromTray + betweenDots * 7);
    float at = fromTray;
    for (const auto& dot : dots) {
        dot->isVisible = at < end;
        dot->setXY(brook::tray.x + x * at, brook::tray.y + y * at);
        dot->alpha = target ? 0.95f : 0.35f;
        at += betweenDots;
    }
    ghost->isVisible = target.has_value();
    if (!target) return;
    ghost->setXY(target->gap.x, target->gap.y);
    // Within one aim the ghost is filled once and then just moved. With the knife it is the ring
    // alone.
    if (!ghost->children().empty()) return;
    ghost->add<Image>("guide_ring", 76.f, 76.f);
    if (!knife->isVisible) ghost->insert(dishPicture(shownDish));
}

void ServingTray::endAim() {
    for (const auto& dot : dots) dot->isVisible = false;
    ghost->clear();
    ghost->isVisible = false;
}

double ServingTray::serve(int dish, Point stop) {
    constexpr double pointsEachMs = 1.7;
    // A stop 340 points away is reached in 200 ms.
    const double time = lengthTo(stop) / pointsEachMs;
    turnTo(stop);
    hand->isVisible = false;
    // A dish still on its way back would otherwise end with `giveUp` and clear the new one.
    transition().cancel(*flying);    // of a flight that was given up
    flying->clear();
    flying->insert(dishPicture(dish));
    flying->setXY(brook::tray.x, brook::tray.y);
    transition().to(flying, {.x = stop.x, .y = stop.y, .time = time});
    return time;
}

void ServingTray::takeBack() {
    transition().to(
        flying, {.x = brook::tray.x, .y = brook::tray.y, .time = 220, .easing = Easing::outQuad, .onComplete = [this] {
                     giveUp();
                     // The hand comes back when the flying dish has gone, so there are never two,
                     // and not at all while the knife is held.
                     hand->isVisible = !knife->isVisible;
                 }});
}

void ServingTray::giveUp() { flying->clear(); }
