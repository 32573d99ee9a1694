/*
 * Plays a fight as a chain of timed steps: the heroine leaps to a floor, the view closes in,
 * somebody may speak, and she meets the people there one by one until the bouts run out and over
 * is called. The outcome is settled beforehand in the Leap and is only shown here, with harmed
 * told of each blow. Buildings, fighters and effects all stand in world, so moving and scaling it
 * serves as the camera. The first enter has to come before play or tower, since both rely on
 * building.
 */
#include "scene/haremFight/Arena.h"

#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "scene/haremFight/sounds.h"
#include "scene/page/words.h"
#include "ui/GameUi.h"
#include "ui/widgets/animations.h"

namespace haremFight {
namespace {
constexpr Point foot{584, 600};    // of the building, on the screen
constexpr float fromBuildingToBuilding = 800, waitsBefore = 380;
constexpr float storeysThatFit = 4, largest = 1.2f;
}

Arena::Arena(const std::string& heroineFigure) : world(add<Group>()), heroine(world->add<Combatant>(heroineFigure, 1)) {
    world->setXY(foot.x, foot.y);
    // She starts at -620, which is 240 to the left of her first waiting place at -380, so the
    // first entry brings her in with a leap.
    heroine->x = -waitsBefore - 240;
}

void Arena::enter(std::shared_ptr<Tower> next, int storeys, Callback<> arrived) {
    constexpr double time = 900;
    // Buildings stand 800 apart: the first at 0, the second at 800.
    const float x = fromBuildingToBuilding * float(entered++);
    // Eight storeys give a scale of 4 / 8 = 0.5, while two would give 2 and are held at 1.2. A
    // count of 0 is taken as 1, so nothing is divided by 0.
    wholeView = std::min(largest, storeysThatFit / float(std::max(1, storeys)));
    world->insert(next, 1);
    next->x = x;
    look({x, 0}, foot, wholeView, time);
    // The new building takes over at once, but the old one is kept in left and removed only when
    // she lands, so it stays in sight during the leap. On the first entry left is empty.
    leapTo({x - waitsBefore, 0}, time, [left = std::exchange(building, next), arrived] {
        if (left) left->removeSelf();
        arrived();
    });
}

// Brings a point of the world to a place on the screen.
void Arena::look(Point at, Point onScreen, float scale, double time) {
    transition().cancel(*world);
    // A point p of the world appears at x + p * scale. To bring 800 to 584 at a scale of 0.5, the
    // world moves to 584 - 400 = 184.
    transition().to(world, {.x = onScreen.x - at.x * scale,
                               .y = onScreen.y - at.y * scale,
                               .xScale = scale,
                               .yScale = scale,
                               .time = time,
                               .easing = Easing::sine});
}

void Arena::play(Fight fight) {
    constexpr double time = 420;
    leapTo(placeOn(fight.leap.sector.floor), time, [this, fight = std::move(fight)] { land(fight); });
}

Point Arena::placeOn(std::int64_t floor) const {
    const Point door = building->doorOf(floor);
    // The door's place is counted from its building. Only x is shifted, because enter sets the
    // buildings apart along x alone.
    return {building->x + door.x, door.y};
}

void Arena::lookClosely(std::int64_t floor) {
    constexpr Point middle{584, 360};
    constexpr float closer = 1.6f, bodies = 40;
    look({building->x, building->doorOf(floor).y - bodies}, middle, wholeView * closer, 260);
}

void Arena::land(const Fight& fight) {
    constexpr double breath = 160, reading = 1600;    // the blows would cover what is said
    shake();
    lookClosely(fight.leap.sector.floor);
    const auto& people = building->peopleOn(fight.leap.sector.floor);
    // The bubble hangs above the first person on the floor, so nothing is said on an empty one.
    const bool isSpoken = !fight.line.empty() && !people.empty();
    if (isSpoken) {
        constexpr float aboveHead = 78;
        const GroupPtr bubble = gameUi().createDialog(fight.line);
        world->insert(bubble);
        bubble->setXY(building->x + people.front()->x, people.front()->y - aboveHead);
        popUpEffect(bubble);
        // The bubble's own timer holds a plain pointer, as a shared one would make the bubble keep
        // itself alive.
        bubble->performWithDelay(reading, [bubble = bubble.get()] { bubble->removeSelf(); });
    }
    performWithDelay(isSpoken ? reading : breath, [this, fight] { meet(fight, 0); });
}

// Takes turns with clash, which calls it again with the next number. With two bouts it meets
// persons 0 and 1, and the call with 2 widens the view and ends the fight. The floor must hold at
// least as many people as there are bouts.
void Arena::meet(const Fight& fight, std::size_t next) {
    constexpr float reach = 72;
    constexpr double stepBack = 320;
    if (next == fight.leap.bouts.size()) {
        look({building->x, 0}, foot, wholeView, stepBack);
        performWithDelay(stepBack, fight.over);
        return;
    }
    const CombatantPtr enemy = building->peopleOn(fight.leap.sector.floor)[next];
    Motion run{.x = building->x + enemy->x - reach, .time = 150, .easing = Easing::outQuad};
    run.onComplete = [=, this] { clash(fight, next, enemy); };
    transition().to(heroine, std::move(run));
}

// Both strike at once, and each loses what the other has.
void Arena::clash(const Fight& fight, std::size_t number, const CombatantPtr& enemy) {
    constexpr double hit = 80, rest = 420, defeat = 900;
    const Bout bout = fight.leap.bouts[number];
    heroine->strike();
    enemy->strike();
    performWithDelay(hit, [=, this] {
        const Point between{(heroine->x + building->x + enemy->x) / 2, enemy->y - 44};
        haremFight::play(Sound::slap);
        flashAt(between);
        flyNumber({heroine->x - 14, heroine->y - 78}, bout.harm, Colour::falling);
        flyNumber({building->x + enemy->x + 22, enemy->y - 78}, bout.harm, Colour::onPicture);
        fight.harmed(bout.harm);
        if (bout.isWon) enemy->fallBackwards();
        else heroine->sink();
    });
    // Counted from the start of the strikes, not from the blow at 80. A lost bout waits longer,
    // which leaves time to see her sink.
    performWithDelay(bout.isWon ? rest : defeat, [=, this] { meet(fight, number + 1); });
}

void Arena::flashAt(Point place) {
    const auto flash = world->add<Image>("blow");
    flash->setXY(place.x, place.y);
    flash->setScale(0.2f);
    transition().to(flash, {.xScale = 0.7f, .yScale = 0.7f, .rotation = 24, .time = 140, .easing = Easing::outBack});
    removeAfter(flash, {.alpha = 0, .time = 120, .delay = 140});
}

void Arena::flyNumber(Point from, Health harm, Colour colour) {
    constexpr float rise = 54;
    const auto number = world->add<Text>("-" + page::amount(harm),
        TextStyle{.size = 26, .colour = colour, .isBold = true, .face = TextStyle::title, .outline = Colour::outline});
    number->setXY(from.x, from.y);
    transition().to(number, {.y = from.y - rise, .time = 800, .easing = Easing::outQuad});
    // The fade begins at 500 and lasts 300, so it ends together with the rise at 800.
    removeAfter(number, {.alpha = 0, .time = 300, .delay = 500});
}

void Arena::leapTo(Point to, double time, Callback<> landed) {
    constexpr float arc = 60;
    // The curve bends towards a point halfway, 60 above the higher end. As y grows downwards, a
    // leap from 0 to -200 aims at -260.
    const Point over{(heroine->x + to.x) / 2, std::min(heroine->y, to.y) - arc};
    heroine->show(Combatant::Pose::leap);
    curve({.target = heroine, .posT = {over, to}, .time = time, .listener = [this, landed] {
               heroine->show(Combatant::Pose::stand);
               landed();
           }});
}

void Arena::shake() {
    constexpr float depth = 4;
    // The arena itself shakes, not world, whose transitions are cancelled by the look that follows
    // in land.
    const DisplayPtr whole = shared_from_this();
    transition().to(whole, {.y = depth, .time = 50, .easing = Easing::outQuad});
    transition().to(whole, {.y = 0, .time = 90, .delay = 50});
}
}
